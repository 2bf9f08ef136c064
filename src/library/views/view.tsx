/*
 * Lets the primitive view take size-class styles through `Discrete`.
 */
import { View as PrimitiveView } from '../primitives/view';
import { Discrete } from '../style/discrete';

export const View = Discrete(PrimitiveView);
