import { isDrawing } from '../../../canvas/engine/brushes/stroke_targets';
import { Alert } from '../../../library/dialogs/alert';
import { Pens, type PenType } from '../../palette/pens/pens';
import { hasSelectableObjects } from '../page_contents';
import type { Surface } from '../surface';

/** Objects this many picker heights above the lower edge count as lying under the pens. */
const PEN_PICKER_REACH = 1.5;

function selectPen(surface: Surface, selectedPen: PenType): void {
  const { selectedPen: before, prevPen } = surface.state;
  if (selectedPen === before) return;
  const drew = before !== 'hand' && before !== 'pointer';
  surface.setState({ selectedPen, prevPen: drew ? before : prevPen });
}

/** For what has just been selected or is about to be: the selection stays as it is. */
export function selectHand(surface: Surface): void {
  selectPen(surface, 'hand');
}

/** The user's choice: the hand takes the topmost object, and every other pen lets go of it. */
export function changePen(surface: Surface, pen: PenType): void {
  const { view } = surface;
  selectPen(surface, pen);
  if (pen === 'hand') {
    void surface.onShownPage(() => {
      if (surface.state.selectedPen === 'hand') view.setMoveableObjectAsActive();
    });
  } else {
    view.exitEditingModeOnActiveLabel();
    view.deselectActiveObjects();
  }
}

/** To be called when the page has changed. */
export function leaveHandToolIfEmpty(surface: Surface): void {
  const { selectedPen, prevPen } = surface.state;
  if (selectedPen === 'hand' && !hasSelectableObjects(surface.page)) selectPen(surface, prevPen);
}

export function changePenSize({ props, state }: Surface, size: number): void {
  props.onPenSettingUpdate(state.selectedPen, { size });
}

export function stepPenSize(surface: Surface, step: 1 | -1): void {
  if (isDrawing(surface.view._canvas)) return;
  const { sizes } = Pens[surface.state.selectedPen];
  const current = sizes.findIndex(({ width }) => width === surface.pen.size);
  const next = sizes[current + step];
  if (next) changePenSize(surface, next.width);
}

export function eraseAll(surface: Surface): Promise<void> {
  return surface.onShownPage((view) => {
    view.eraseAll();
    changePen(surface, surface.state.prevPen);
  });
}

export async function confirmEraseAll(surface: Surface): Promise<void> {
  const isConfirmed = await Alert.danger(
    'Delete all drawing?',
    'Pictures, shapes, and labels will remain after this action.',
    { confirmLabel: 'Delete' },
  ).catch(() => false);
  if (isConfirmed) await eraseAll(surface);
}

/** The pens duck when the hand may want something that lies under them. */
export function updatePensOverlapContent(surface: Surface): void {
  const { width = 0, height = 0 } = surface.penPickerSize ?? {};
  surface.setState({
    pensOverlapContent:
      width > 0 &&
      height > 0 &&
      surface.view.getCanvasObjectOverlapsBottomSafeArea(width, PEN_PICKER_REACH * height),
  });
}
