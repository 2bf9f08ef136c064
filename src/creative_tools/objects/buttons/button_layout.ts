/** Where an object's voice and link buttons stand, and what pops out of them: in pixels of the canvas. */
import { FabricImage, type FabricObject, type XY } from 'fabric';
import {
  getControlPoints,
  getMidHandlePosition,
  getSortedSides,
  isObjectOutsideViewport,
  type ObjectSide,
} from '../../../canvas/engine/base/object_geometry';
import { isObjectFitToCanvas } from '../../../canvas/engine/page/background_image';
import type {
  CanvasDimensions,
  FreeCanvasDimensions,
} from '../../../canvas/view/canvas_view_props';
import { DiscreteButtonSizes } from '../../../library/buttons/creative_tool_button_styles';
import type { Style } from '../../../library/primitives/style';
import { DiscreteDimensionsContext, type SizeName } from '../../../library/style/discrete';
import { isObjectLinked } from '../../../links/canvas_link_utils';
import {
  BUTTON_GAP,
  type ContextMenuPosition,
  depthUnderPagesButton,
  getButtonOffset,
} from '../menu/context_menu_position';

/** From the side of an object that is not selected. */
const UNSELECTED_OFFSET = 19;

/** A picture that leaves no more of the view uncovered has no room beside it; in page units. */
const FULL_SCREEN_MARGIN = { width: 100, height: 100 };

/**
 * The row for such a picture, in the lower left corner. On a narrow canvas it keeps above the pens; if that is
 * also low, the tool column reaches down into the corner.
 */
const ROW = {
  narrowBelow: 850,
  abovePens: 110,
  besidePens: 55,
  inCorner: 30,
  besideControls: 80,
  gap: 8,
};

/** How far a pop-out reaches past the middle of its button. */
const POPOUT_OVERLAP = 25;
const POPOUT_OVER_ROW = { up: 80, left: 20 };

export interface ButtonScene {
  size: SizeName;
  dimensions: CanvasDimensions;
  freeCanvasDimensions: FreeCanvasDimensions;
  implicitZoom: number;
  activeObject?: FabricObject;
  contextMenu?: Pick<ContextMenuPosition, 'side' | 'offset'> | null;
  showCaptionButtonInMoreMenu?: boolean;
}

export interface ButtonPlace extends XY {
  diameter: number;
  /** Of the object, as it is seen; none in the row. */
  side?: 'left' | 'right';
}

export interface ObjectButtons {
  object: FabricObject;
  audio?: ButtonPlace;
  link?: ButtonPlace;
}

/** For each object with a voice or a link, back to front. Only one of them gets the row. */
export function layOutButtons(objects: FabricObject[], scene: ButtonScene): ObjectButtons[] {
  const withButtons = objects.filter((object) => object.audioSrc || isObjectLinked(object));
  const fullScreen = withButtons.find(
    (object) =>
      object instanceof FabricImage &&
      isObjectFitToCanvas(object, scene.dimensions, scene.implicitZoom, FULL_SCREEN_MARGIN),
  );
  return withButtons.map((object) => {
    const isPair = Boolean(object.audioSrc) && isObjectLinked(object);
    const places =
      object === fullScreen ? placeInRow(isPair, scene) : placeBeside(object, isPair, scene);
    places.sort((a, b) => Math.round(b.y - a.y) || a.x - b.x);
    const audio = object.audioSrc ? places.pop() : undefined;
    return { object, audio, link: places.pop() };
  });
}

function placeInRow(isPair: boolean, scene: ButtonScene): ButtonPlace[] {
  const { width, height } = scene.dimensions;
  const diameter = DiscreteDimensionsContext.getBestVariantForSize(
    DiscreteButtonSizes.SECONDARY,
    scene.size,
  );
  const isNarrow = width < ROW.narrowBelow;
  const isCornerFree = scene.showCaptionButtonInMoreMenu && !(isNarrow && width > height);
  const x = isCornerFree ? ROW.inCorner : ROW.besideControls;
  const y = height - (isNarrow ? ROW.abovePens : ROW.besidePens);
  return (isPair ? [0, diameter + ROW.gap] : [0]).map((step) => ({ x: x + step, y, diameter }));
}

function placeBeside(object: FabricObject, isPair: boolean, scene: ButtonScene): ButtonPlace[] {
  const diameter = DiscreteDimensionsContext.getBestVariantForSize(
    DiscreteButtonSizes.OBJECT,
    scene.size,
  );
  const distanceFrom = (side: ObjectSide['side']) => {
    if (object !== scene.activeObject) return UNSELECTED_OFFSET;
    const { side: takenSide, offset = 0 } = scene.contextMenu ?? {};
    return side === takenSide ? offset + BUTTON_GAP + diameter : getButtonOffset(object, side);
  };
  const placeOn = (
    { side, p1, p2 }: ObjectSide,
    seenAs: ButtonPlace['side'],
    distance = distanceFrom(side),
  ) =>
    (isPair ? [-2 / 3, 2 / 3] : [0]).map((along): ButtonPlace => {
      const { x, y } = getMidHandlePosition(p1, p2, distance, along * diameter);
      return { x, y, diameter, side: seenAs };
    });

  const free = scene.freeCanvasDimensions;
  const sides = getSortedSides(getControlPoints(object), ({ mid }) => mid.x);
  const [leftSide, rightSide] = [sides[0], sides.at(-1)] as [ObjectSide, ObjectSide];
  const onLeft = placeOn(leftSide, 'left');
  const isCovered = isObjectOutsideViewport(
    onLeft.map(({ x }) => x),
    onLeft.map(({ y }) => y),
    free,
  );
  let places = isCovered ? placeOn(rightSide, 'right') : onLeft;

  const end = free.x + free.width;
  const hasRoomBeside = onLeft.some(({ x }) => x >= free.x) || places.every(({ x }) => x <= end);
  // A zoomed view can be moved to where there is room.
  const isZoomedIn = object.getViewportTransform()[0] > scene.implicitZoom;
  if (!hasRoomBeside && !isZoomedIn) {
    const menu = object === scene.activeObject ? scene.contextMenu : null;
    const menuDepth = menu?.side === rightSide.side ? Math.max(0, -(menu.offset ?? 0)) : 0;
    places = placeOn(rightSide, 'right', -(menuDepth + BUTTON_GAP + diameter));
    const excess = Math.max(0, ...places.map(({ x }) => x + diameter / 2 - end));
    places = places.map((place) => ({ ...place, x: place.x - excess }));
  }
  return withinReach(places, scene.dimensions.width);
}

/**
 * Moves buttons down that the canvas's edge would cut off or the button for the pages would cover.
 * Those that are above the canvas altogether stay there: their object is out of sight.
 */
function withinReach(places: ButtonPlace[], canvasWidth: number): ButtonPlace[] {
  if (places.every(({ y }) => y <= 0)) return places;
  const depths = places.map((place) =>
    Math.max(depthUnderPagesButton(place, canvasWidth), place.diameter / 2 - place.y),
  );
  const shift = Math.max(0, ...depths);
  return places.map((place) => ({ ...place, y: place.y + shift }));
}

export interface PopoutPlace {
  /** Beside its button it opens away from the object, if the free area has the room. */
  opens: 'left' | 'right' | 'above';
  style: Style & { left: number; top: number };
}

export function placePopout(
  { x, y, side }: ButtonPlace,
  width: number,
  free: FreeCanvasDimensions,
): PopoutPlace {
  const box = { position: 'absolute', width } as const;
  if (!side) {
    const { up, left } = POPOUT_OVER_ROW;
    return { opens: 'above', style: { ...box, left: x - left, top: y - up } };
  }
  const lefts = { left: x - width + POPOUT_OVERLAP, right: x - POPOUT_OVERLAP };
  const opensLeft =
    side === 'left' ? lefts.left > free.x : lefts.right + width >= free.x + free.width;
  const opens = opensLeft ? 'left' : 'right';
  return {
    opens,
    style: { ...box, left: lefts[opens], top: y, transform: [{ translateY: '-50%' }] },
  };
}
