import { type FabricObject, Point, util } from 'fabric';
import { savedCoordinates } from '../base/saved_numbers';

export type PathCommand = ['M' | 'L', number, number] | ['Q', number, number, number, number];

/** An eraser stroke as one object sees it: in the object's own space, and only where it passes the object. */
export class ErasedStroke {
  readonly commands: PathCommand[] = [];
  readonly width: number;
  private readonly points: Point[] = [];
  private readonly toObjectSpace;
  private lastIndex = -1;

  constructor(object: FabricObject, width: number) {
    const matrix = object.calcTransformMatrix();
    const [a, b, c, d] = matrix;
    this.toObjectSpace = util.invertTransform(matrix);
    this.width = width / Math.sqrt(Math.abs(a * d - b * c));
  }

  /** Follows the stroke to a point of the page, the one with this index. */
  extendTo(point: Point, index: number, previous?: Point): void {
    if (previous && this.lastIndex !== index - 1) {
      // The stroke comes from elsewhere, and erases on its way in too.
      const entry = this.convert(previous);
      this.points.push(entry);
      this.commands.push(['M', ...savedCoordinates(entry)]);
    }
    this.lastIndex = index;
    this.points.push(this.convert(point));
    this.updateCommands();
  }

  private updateCommands(): void {
    const { commands, points } = this;
    const [first, second, third] = points as [Point, ...Point[]];
    const last = points.at(-1) as Point;
    const previous = points.at(-2);
    commands[0] = [
      'M',
      ...savedCoordinates(first.subtract(this.lengthening(third && second, third))),
    ];
    if (previous) {
      if (commands.at(-1)?.[0] === 'L') commands.pop();
      commands.push([
        'Q',
        ...savedCoordinates(previous),
        ...savedCoordinates(previous.midPointFrom(last)),
      ]);
    }
    commands.push(['L', ...savedCoordinates(last.add(this.lengthening(third && previous, last)))]);
  }

  /** A little more at both ends, since a line between two equal points would not show. */
  private lengthening(from?: Point, to?: Point): Point {
    const direction =
      from && to ? new Point(Math.sign(to.x - from.x), Math.sign(to.y - from.y)) : new Point(1, 1);
    return direction.scalarMultiply(this.width / 1000);
  }

  private convert(point: Point): Point {
    return new Point(...savedCoordinates(point.transform(this.toObjectSpace)));
  }
}
