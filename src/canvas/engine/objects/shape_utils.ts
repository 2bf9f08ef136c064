import { type FabricObject, Group, loadSVGFromURL } from 'fabric';
import { isGroup, ORVANE_GROUP_TYPE } from '../base/saved_keys';
import { OrvaneArrow, OrvaneLine, OrvaneRoundedRect } from './drawn_shapes';
import type { StyleProps } from './preset_styles';
import { keepsFillColor } from './shape_parts';
import type { ShapeDescriptor } from './standard_shapes';
import type { StylePreset } from './style_preset';

type DrawnShapeClass = typeof OrvaneArrow | typeof OrvaneLine | typeof OrvaneRoundedRect;

/** Stock shapes that are drawn for the size they have. The others are groups of parts. */
const drawnShapes: Record<string, DrawnShapeClass> = {
  arrow: OrvaneArrow,
  line: OrvaneLine,
  'rounded-rect': OrvaneRoundedRect,
};
const drawnTypes = Object.values(drawnShapes).map(({ type }) => type);

/** Works for an object on a canvas as well as for its record. */
export function isShape(
  object: { type?: string; orvaneGroupType?: unknown } | null | undefined,
): boolean {
  if (!object?.type) return false;
  return object.type === 'group'
    ? object.orvaneGroupType === ORVANE_GROUP_TYPE.SHAPE
    : drawnTypes.includes(object.type);
}

/** A part of a shape is judged by the whole. */
export function isSimpleShape(object: FabricObject): boolean {
  if (object.group) return isSimpleShape(object.group);
  return isShape(object) && !(isGroup(object) && object.orvaneIsComplexShape);
}

export function applyStylePropsToShape(styleProps: StyleProps, shape: FabricObject): void {
  if (isGroup(shape)) {
    for (const part of shape.getObjects()) if (!keepsFillColor(part)) part.set(styleProps);
    fitAroundParts(shape, 2 * (styleProps.strokeWidth ?? 0));
  } else {
    shape.set(styleProps);
  }
  shape.setCoords();
}

/** The corners of outlines are longer than the outlines are wide, and so need a margin. */
function fitAroundParts(shape: Group, margin: number): void {
  const center = shape.getCenterPoint();
  shape.triggerLayout();
  shape.set({ width: shape.width + margin, height: shape.height + margin });
  shape.setPositionByOrigin(center, 'center', 'center');
}

/**
 * Makes a stock shape: in its own colour, as the shape picker shows it, and for the rest in the given
 * style. Returns that style along with it.
 */
export async function getShapeFromShapeDescriptor(
  { id, src, width, height, snapAngle, ...descriptor }: ShapeDescriptor,
  shapeStylePreset: StylePreset,
): Promise<{ shape: FabricObject; stylePreset: StylePreset }> {
  const stylePreset = shapeStylePreset.withColor(descriptor.defaultColor);
  const DrawnShape = drawnShapes[id];
  const shape = DrawnShape
    ? new DrawnShape({ width, height })
    : new Group(await loadParts(src, descriptor.backgroundColor), {
        orvaneGroupType: ORVANE_GROUP_TYPE.SHAPE,
        orvaneIsComplexShape: descriptor.isComplexShape,
      });
  const lockUniScaling = Boolean(descriptor.lockNonUniformScaling);
  shape.set({ orvaneShapeId: id, snapAngle, lockUniScaling });
  applyStylePropsToShape(stylePreset.getStyle(), shape);
  return { shape, stylePreset };
}

async function loadParts(src: string, keptColor?: string): Promise<FabricObject[]> {
  const { objects } = await loadSVGFromURL(src);
  const parts = objects.filter((part) => part !== null);
  if (parts.length === 0) throw new Error(`The picture of a shape could not be loaded: ${src}`);
  for (const part of parts) if (part.fill === keptColor) part.set({ maintainFillColor: true });
  return parts;
}
