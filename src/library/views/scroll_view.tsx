/*
 * Lets the primitive scroll view take size-class styles through `Discrete`.
 */
import { ScrollView as PrimitiveScrollView } from '../primitives/scroll_view';
import { Discrete } from '../style/discrete';

export const ScrollView = Discrete(PrimitiveScrollView);
