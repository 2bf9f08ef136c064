/*
 * Gives the primitive view styles that follow the size class.
 */
import { Discrete } from './discrete';
import { View as PrimitiveView } from './primitives/view';

export const View = Discrete(PrimitiveView);
