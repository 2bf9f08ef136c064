/*
 * Exports the primitive image after passing it through `Discrete`.
 */
import { Discrete } from './discrete';
import { Image as PrimitiveImage } from './primitives/image';

export const Image = Discrete(PrimitiveImage);
