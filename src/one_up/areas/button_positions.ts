import {
  addComponentVectors,
  getXYComponents,
  type Point,
} from '../../canvas/engine/base/fabric_coordinates';
import { clamp } from '../../library/clamp';
import type { Box } from '../page/picture_fit';

/** Where an action button stands beside its area. */
export interface ButtonPosition {
  /** The button's centre, in the scaled picture. */
  position: Point;
  /** Whether what pops out of the button opens towards the left. */
  openLeft: boolean;
}

/** An area that is turned by less than this is level. */
const LEVEL_DEGREES = 5;
/** A level area this much narrower than the picture, or less, has no room beside it. */
const NARROWER_BY = 50;
/** How far inside the corner of such an area its button stands. */
const CORNER_INSET = 30;

/**
 * Places the buttons of an area: outside its left side if the view has room there, else outside its
 * right side, else inside its left one. `coords` are in the picture's own pixels.
 */
export function getButtonPositions(
  numButtons: number,
  coords: Record<'ml' | 'mr' | 'bl', Point>,
  angle: number,
  scale: number,
  popOutWidth: number,
  buttonWidth: number,
  boundingWidth: number,
  imageWidth: number,
): ButtonPosition[] {
  const margin = (boundingWidth - imageWidth) / 2;
  const roomForPopOut = popOutWidth - buttonWidth / 2;
  const inView = ({ x }: Point) => x + margin;

  /** One position for each offset down the area's side, moved on by the steps. */
  const place = (from: Point, offsets: number[], ...steps: Point[]) =>
    offsets
      .slice(0, numButtons)
      .map((offset) =>
        addComponentVectors([
          { x: from.x * scale, y: from.y * scale },
          getXYComponents(offset, angle + 90),
          ...steps,
        ]),
      );
  const openAwayFrom = (position: Point) => ({
    position,
    openLeft: inView(position) > roomForPopOut,
  });

  const isLevel = Math.abs(angle) < LEVEL_DEGREES;
  if (isLevel && (coords.mr.x - coords.ml.x) * scale >= imageWidth - NARROWER_BY) {
    const inset = buttonWidth / 2 + CORNER_INSET;
    const right = getXYComponents(inset, angle);
    const up = getXYComponents(-inset, angle + 90);
    return place(coords.bl, [0, (-4 / 3) * buttonWidth], right, up).map(openAwayFrom);
  }

  const spread = (2 / 3) * buttonWidth;
  const offsets = numButtons > 1 ? [spread, -spread] : [0];
  const left = getXYComponents(-spread, angle);
  const right = getXYComponents(spread, angle);
  let buttons = place(coords.ml, offsets, left).map(openAwayFrom);
  if (buttons.some(({ position }) => inView(position) < buttonWidth / 2)) {
    buttons = place(coords.mr, offsets, right).map((position) => ({
      position,
      openLeft: inView(position) > boundingWidth - roomForPopOut,
    }));
  }
  if (buttons.some(({ position }) => inView(position) > boundingWidth - buttonWidth)) {
    buttons = place(coords.ml, offsets, right).map((position) => ({ position, openLeft: false }));
  }
  return buttons;
}

/** Moves an area's buttons up or down together until the view, in whose middle the picture lies, cuts none off. */
export function moveIntoView(
  buttons: ButtonPosition[],
  buttonWidth: number,
  picture: Pick<Box, 'top' | 'height'>,
): ButtonPosition[] {
  const heights = buttons.map(({ position }) => position.y);
  const highest = buttonWidth / 2 - picture.top;
  const lowest = picture.height + picture.top - buttonWidth / 2;
  const down = Math.max(0, highest - Math.min(...heights));
  const up = Math.max(0, Math.max(...heights) - lowest);
  return buttons.map(({ position: { x, y }, openLeft }) => ({
    position: { x, y: y + down - up },
    openLeft,
  }));
}

/** Beside the middle of the view, the carousel has a button on each side that lies over everything. */
const PAGING_BUTTON_WIDTH = 40;
/** From the middle, this is how far up and down such a button meets what pops out of ours. */
const PAGING_BUTTON_REACH = 45;

/** Moves a button that would lie under a paging button, and turns what would open under one. */
export function keepOffPagingButtons(
  { position, openLeft }: ButtonPosition,
  popOutWidth: number,
  buttonWidth: number,
  boundingWidth: number,
  image: { width: number; height: number },
): ButtonPosition {
  if (Math.abs(position.y - image.height / 2) > PAGING_BUTTON_REACH) return { position, openLeft };
  const middle = image.width / 2;
  const edge = boundingWidth / 2 - PAGING_BUTTON_WIDTH;
  const farthest = edge - buttonWidth / 2;
  const fromMiddle = clamp(position.x - middle, -farthest, farthest);
  const end = fromMiddle + (popOutWidth - buttonWidth / 2) * (openLeft ? -1 : 1);
  return {
    position: { ...position, x: middle + fromMiddle },
    openLeft: Math.abs(end) > edge ? fromMiddle > 0 : openLeft,
  };
}
