/*
 * Gives labels a border and a background with round corners, and sets up their controls and
 * editing colour. Border and background trace the same kind of path around the label's centre; one
 * strokes it and the other fills it.
 */
import { Textbox, type XY } from 'fabric';
import { Colors } from '../../../library/style/colors';
import { setDefaults } from '../base/class_defaults';
import { wrapMethod } from '../base/fabric_internals';

/** A label is as high as its text or more, so only its lower edge can be pulled. */
export function customTextboxInitialize(): void {
  setDefaults(Textbox, { editingBorderColor: Colors.border });
  const { mt } = Textbox.createControls().controls;
  if (mt) mt.visible = false;
}

/** A label's border lies on its edge, half inside and half outside. */
export function customTextboxRender(): void {
  const properties = ['textboxBorderColor', 'textboxBorderWidth', 'textboxBorderRadius'];
  // Labels are drawn from a cache, which would go on showing the old border if these were not
  // listed.
  Textbox.cacheProperties = [...Textbox.cacheProperties, ...properties];

  wrapMethod(
    Textbox.prototype,
    '_render',
    (render) =>
      function (this: Textbox, ctx) {
        render.call(this, ctx);
        const { textboxBorderColor, textboxBorderWidth, textboxBorderRadius, width, height } = this;
        if (!textboxBorderColor && !textboxBorderWidth) return;
        ctx.save();
        ctx.strokeStyle = textboxBorderColor || '#000000';
        ctx.lineWidth = textboxBorderWidth || 1;
        drawBox(ctx, ...boxOf(width, height, textboxBorderRadius));
        ctx.restore();
      },
  );
}

/** A label's background has the border's corners. */
export function addBackgroundBorderRadiusSupport(): void {
  wrapMethod(
    Textbox.prototype,
    '_renderBackground',
    (fillBox) =>
      function (this: Textbox, ctx) {
        // Square corners and labels without a background are left to Fabric.
        if (!this.backgroundColor || !this.textboxBorderRadius) return fillBox.call(this, ctx);
        const { x: width, y: height } = this._getNonTransformedDimensions();
        ctx.fillStyle = this.backgroundColor;
        traceBox(ctx, ...boxOf(width, height, this.textboxBorderRadius));
        ctx.fill();
        // The background has cast the shadow by now; the text drawn after it must not cast
        // another.
        this._removeShadow(ctx);
      },
  );
}

/**
 * The corners go clockwise from the top left, in the order in which the path visits them.
 */
type Box = [tl: XY, tr: XY, br: XY, bl: XY, radius: number];

/** Strokes a box with round corners in the context's own style. */
export function drawBox(ctx: CanvasRenderingContext2D, ...box: Box): void {
  traceBox(ctx, ...box);
  ctx.stroke();
}

/**
 * Starts just right of the top left corner and goes round clockwise. Each corner is a curve pulled
 * towards the corner point itself; with a radius of 0 it shrinks to that point and the corner is
 * sharp. Stroking or filling is up to the caller.
 */
function traceBox(ctx: CanvasRenderingContext2D, ...[tl, tr, br, bl, radius]: Box): void {
  ctx.beginPath();
  ctx.moveTo(tl.x + radius, tl.y);
  ctx.lineTo(tr.x - radius, tr.y);
  ctx.quadraticCurveTo(tr.x, tr.y, tr.x, tr.y + radius);
  ctx.lineTo(br.x, br.y - radius);
  ctx.quadraticCurveTo(br.x, br.y, br.x - radius, br.y);
  ctx.lineTo(bl.x + radius, bl.y);
  ctx.quadraticCurveTo(bl.x, bl.y, bl.x, bl.y - radius);
  ctx.lineTo(tl.x, tl.y + radius);
  ctx.quadraticCurveTo(tl.x, tl.y, tl.x + radius, tl.y);
  ctx.closePath();
}

/**
 * Fabric draws an object around its own centre, so a label of 100 by 80 has its corners at 50 and
 * 40 to either side of zero.
 */
function boxOf(width: number, height: number, radius?: number | null): Box {
  const [x, y] = [width / 2, height / 2];
  return [{ x: -x, y: -y }, { x, y: -y }, { x, y }, { x: -x, y }, radius ?? 0];
}
