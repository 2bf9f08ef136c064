/*
 * Gives the primitive image styles that follow the size class.
 */
import { Image as PrimitiveImage } from '../primitives/image';
import { Discrete } from '../style/discrete';

export const Image = Discrete(PrimitiveImage);
