import { use } from 'react';
import { DimensionsContext } from '../../library/views/dimensions';

const LOW_SCREEN_BELOW = 420;

/** Size classes go by width. A phone on its side has no height for the layout that it would get. */
export function useIsLowScreen(): boolean {
  const { width, height } = use(DimensionsContext);
  return width !== null && height < Math.min(width, LOW_SCREEN_BELOW);
}
