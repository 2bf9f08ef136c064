import type { ButtonRef } from '../../canvas/view/keyboard/focus_order';
import type { ButtonHandle } from '../../library/buttons/button';

/** A `ref` for a library button that puts its element where the canvas view looks for Tab stops. */
export const keepElementIn = (ref: ButtonRef) => (button: ButtonHandle | null) => {
  ref.current = button?.getNode() ?? null;
};
