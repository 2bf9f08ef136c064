import { ColorUtils } from '../../../library/style/colors';
import { type ColorStop, colorList } from './color_list';

/** Colours that differ by less look the same. */
const JUST_NOTICEABLE_DIFFERENCE = 1;

/** The bar as the browser paints it. The functions below work out the same pixels, row by row. */
export const GRADIENT_IMAGE = `linear-gradient(${colorList.map(({ color }) => `rgb(${color})`)})`;

const stopAt = (index: number) => colorList[Math.min(index, colorList.length - 1)] as ColorStop;

function channelsAt(y: number, height: number): number[] {
  const position = ((Math.floor(y) + 0.5) / height) * (colorList.length - 1);
  const index = Math.floor(position);
  const below = stopAt(index + 1).color;
  return stopAt(index).color.map((above, channel) =>
    Math.round(above + ((below[channel] ?? above) - above) * (position - index)),
  );
}

export function colorAt(y: number, height: number): string {
  return `rgba(${channelsAt(y, height)},1)`;
}

/** Each stop names an equal share of the height. */
export function colorNameAt(y: number, height: number): string {
  return stopAt(Math.floor((colorList.length * y) / height)).name;
}

/** The first row that looks like the colour, or else the nearest. Nothing without rows or a readable colour. */
export function findRow(color: string, height: number): number | undefined {
  let nearest: number | undefined;
  let smallest = Number.POSITIVE_INFINITY;
  try {
    for (let y = 0; y < height && smallest >= JUST_NOTICEABLE_DIFFERENCE; y++) {
      const difference = ColorUtils.distance(color, channelsAt(y, height));
      if (difference < smallest) [nearest, smallest] = [y, difference];
    }
  } catch {
    // The colour of a selected object comes from a stored page, and may be in any form.
  }
  return nearest;
}
