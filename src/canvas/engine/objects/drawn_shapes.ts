/*
 * Defines shapes that are drawn from their width and height, and the handles that resize them. A
 * pulled handle passes the wanted size to pullTo, which fits it to the limits of the shape and
 * sets it; the next drawing traces the outline anew from that size. The limits hold for pulling
 * alone: a size given to the constructor is taken as it is.
 */
import {
  type Control,
  classRegistry,
  controlsUtils,
  FabricObject,
  type FabricObjectProps,
} from 'fabric';
import { setDefaults } from '../base/class_defaults';
import { type PulledSize, pullSizeBy } from '../controls/resizing';
import { rotateControl } from '../controls/rotate_control';

/** A shape that traces its outline for the size it has, so that pulling at it never distorts it. */
export abstract class DrawnShape extends FabricObject {
  /**
   * Only declared: a real field could be reset to undefined after the base constructor has set it
   * from the options.
   */
  declare orvaneShapeId?: string | null;

  constructor(options: Partial<FabricObjectProps> = {}) {
    super(options);
  }

  /** Starts at the context's empty path; the shape's centre is at 0, 0. */
  protected abstract trace(ctx: CanvasRenderingContext2D): void;

  abstract getUserManipulationMinWidth(): number;
  abstract getUserManipulationMinHeight(): number;
  getUserManipulationMaxHeight(): number {
    return Number.POSITIVE_INFINITY;
  }

  /** Takes on the size that a user asks for, as far as the shape allows it. */
  pullTo({ width = this.width, height = this.height }: PulledSize): void {
    const highest = Math.min(height, this.getUserManipulationMaxHeight());
    this.set({ height: Math.max(highest, this.getUserManipulationMinHeight()) });
    // Comes after the height, since the least width may depend on it: an arrow of 300 x 100 pulled
    // to a height of 340 needs 382.5, no longer 112.5.
    this.set({ width: Math.max(width, this.getUserManipulationMinWidth()) });
  }

  override _render(ctx: CanvasRenderingContext2D): void {
    ctx.beginPath();
    this.trace(ctx);
    // Draws the edge back to the starting point, which the arrow and the rounded rectangle leave
    // out.
    ctx.closePath();
    this._renderPaintInOrder(ctx);
  }
}
setDefaults(DrawnShape, { noScaleCache: false });

export class OrvaneArrow extends DrawnShape {
  static override type = 'orvaneArrow';
  /**
   * A function, because arrowControls gets its value further down; reading it while the class is
   * being defined would throw.
   */
  static override createControls = () => arrowControls;

  private getHeadWidth(): number {
    return 0.75 * this.height;
  }

  override getUserManipulationMinWidth(): number {
    return Math.max(1.5 * this.getHeadWidth(), 64);
  }

  override getUserManipulationMinHeight(): number {
    return 24;
  }

  protected override trace(ctx: CanvasRenderingContext2D): void {
    const right = this.width / 2;
    const bottom = this.height / 2;
    const neck = right - this.getHeadWidth();
    // Half the shaft's thickness: an arrow 100 high has a shaft 25 thick.
    const shaft = this.height / 8;
    ctx.moveTo(-right, -shaft);
    ctx.lineTo(neck, -shaft);
    ctx.lineTo(neck, -bottom);
    ctx.lineTo(right, 0);
    ctx.lineTo(neck, bottom);
    ctx.lineTo(neck, shaft);
    ctx.lineTo(-right, shaft);
  }
}

/** Free space above and below a line, so that a finger finds a thin one. */
const LINE_MARGIN = 12;

export class OrvaneLine extends DrawnShape {
  static override type = 'orvaneLine';
  static override createControls = () => lineControls;

  override getUserManipulationMinWidth(): number {
    return 64;
  }

  override getUserManipulationMinHeight(): number {
    return 6 + 2 * LINE_MARGIN;
  }

  override getUserManipulationMaxHeight(): number {
    return 50;
  }

  protected override trace(ctx: CanvasRenderingContext2D): void {
    const { width, height } = this;
    ctx.rect(-width / 2, LINE_MARGIN - height / 2, width, height - 2 * LINE_MARGIN);
  }
}

export class OrvaneRoundedRect extends DrawnShape {
  static override type = 'orvaneRoundedRect';
  static override createControls = () => roundedRectControls;

  private getRadius(): number {
    return Math.min(Math.min(this.width, this.height) / 8, 65);
  }

  override getUserManipulationMinWidth(): number {
    return Math.max(2 * this.getRadius(), 50);
  }

  override getUserManipulationMinHeight(): number {
    return 50;
  }

  protected override trace(ctx: CanvasRenderingContext2D): void {
    const radius = this.getRadius();
    const right = this.width / 2 - radius;
    const bottom = this.height / 2 - radius;
    const quarter = Math.PI / 2;
    // Each further arc is joined to the end of the one before by a straight line, which makes the
    // sides.
    ctx.arc(-right, -bottom, radius, 2 * quarter, 3 * quarter);
    ctx.arc(right, -bottom, radius, 3 * quarter, 0);
    ctx.arc(right, bottom, radius, 0, quarter);
    ctx.arc(-right, bottom, radius, quarter, 2 * quarter);
  }
}

for (const drawnClass of [OrvaneArrow, OrvaneLine, OrvaneRoundedRect]) {
  classRegistry.setClass(drawnClass);
}

const arrowControls = controlsWithout('mt');
const lineControls = controlsWithout('tl', 'tr', 'br', 'bl', 'mt');
const roundedRectControls = controlsWithout();

/** One set for each class. What is hidden still has its place, beside which buttons are put. */
function controlsWithout(...hidden: string[]): { controls: Record<string, Control> } {
  // A new set for each call, because the loop changes the controls themselves; in a shared set,
  // handles hidden for one class would be hidden for all.
  const controls: Record<string, Control> = controlsUtils.createObjectDefaultControls();
  for (const [name, control] of Object.entries(controls)) {
    pullSizeBy(control, (shape, size) => (shape as DrawnShape).pullTo(size));
    control.visible = !hidden.includes(name);
  }
  // The rotating handle replaces the default one, which the loop had also made to resize.
  return { controls: { ...controls, mtr: rotateControl } };
}
