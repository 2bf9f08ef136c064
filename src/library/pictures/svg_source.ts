/** The address of a picture that is drawn here and now; nothing is loaded for it. */
export function picture(width: number, height: number, shapes: string, look = ''): string {
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}" stroke-linecap="round" stroke-linejoin="round"${look}>${shapes}</svg>`;
  return `data:image/svg+xml;base64,${btoa(svg)}`;
}

/** A drawing of lines in one colour. */
export function icon(color: string, shapes: string, width = 90, height = 90): string {
  const look = ` color="${color}" stroke="${color}" stroke-width="7" fill="none"`;
  return picture(width, height, shapes, look);
}
