import type { Canvas } from 'fabric';

/** The page as SVG, the same for the same page: ids count from 1, and numbers are whole. */
export function getPageSvg(canvas: Canvas): string {
  const ids: string[] = [];
  return canvas
    .toSVG()
    .replace(/(?<=SVGID_)\d+/g, (id) => {
      if (!ids.includes(id)) ids.push(id);
      return String(ids.indexOf(id) + 1);
    })
    .replace(/\d+\.\d+/g, (number) => String(Math.round(Number(number))));
}
