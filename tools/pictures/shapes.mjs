// The few shapes that pictures are made of. Each gives the data of an SVG path, so that shapes join by `+`.

const round = (value) => Math.round(value * 10) / 10;

const radians = (degrees) => (degrees * Math.PI) / 180;

const pointAt = (x, y, distance, angle) =>
  `${round(x + distance * Math.cos(radians(angle)))} ${round(y + distance * Math.sin(radians(angle)))}`;

export const circle = (x, y, r) =>
  `M${round(x - r)} ${y}a${r} ${r} 0 1 1 ${2 * r} 0a${r} ${r} 0 1 1-${2 * r} 0`;

/** A box with round corners. */
export const box = (x, y, width, height, r = 6) => {
  const across = width - 2 * r;
  const down = height - 2 * r;
  const corner = (dx, dy) => `a${r} ${r} 0 0 1 ${dx} ${dy}`;
  return `M${x + r} ${y}h${across}${corner(r, r)}v${down}${corner(-r, r)}h${-across}${corner(-r, -r)}v${-down}${corner(r, -r)}z`;
};

/** A clockwise arc around a centre, from one angle to another (degrees: 0 is right, 90 is down). */
export const arc = (x, y, r, from, to) =>
  `M${pointAt(x, y, r, from)}A${r} ${r} 0 ${to - from > 180 ? 1 : 0} 1 ${pointAt(x, y, r, to)}`;

/** An arc that ends in an arrow head. */
export const turn = (x, y, r, from, to, head) => {
  // The head leans with the curve, else it looks twisted.
  const back = to - 90 - (Math.asin(head / 2 / r) * 180) / Math.PI;
  const [tipX, tipY] = pointAt(x, y, r, to).split(' ').map(Number);
  return `${arc(x, y, r, from, to)}M${pointAt(tipX, tipY, head, back + 45)}L${tipX} ${tipY} ${pointAt(tipX, tipY, head, back - 45)}`;
};

/** Spokes around a centre, between two distances from it. */
export const rays = (x, y, count, inner, outer, first = 0) =>
  Array.from({ length: count }, (_, index) => {
    const angle = first + (index * 360) / count;
    return `M${pointAt(x, y, inner, angle)}L${pointAt(x, y, outer, angle)}`;
  }).join('');

export const star = (x, y, r, points = 5) =>
  `M${Array.from({ length: points * 2 }, (_, index) =>
    pointAt(x, y, index % 2 ? r * 0.5 : r, -90 + (index * 180) / points),
  ).join('L')}z`;

/** A wheel with teeth. The stroke around it rounds their corners. */
export const cog = (x, y, teeth, inner, outer) => {
  const corners = [
    [inner, -0.18],
    [outer, -0.09],
    [outer, 0.09],
    [inner, 0.18],
  ];
  return `M${Array.from({ length: teeth }, (_, index) =>
    corners.map(([r, at]) => pointAt(x, y, r, ((index + at) * 360) / teeth)).join('L'),
  ).join('L')}z`;
};
