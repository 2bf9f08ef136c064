/*
 * Exports the primitive scroll view as wrapped by `Discrete`.
 */
import { Discrete } from './discrete';
import { ScrollView as PrimitiveScrollView } from './primitives/scroll_view';

export const ScrollView = Discrete(PrimitiveScrollView);
