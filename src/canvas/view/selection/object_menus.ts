import { type FabricObject, Textbox } from 'fabric';
import { maintainSoftKeyboardFocusOn } from '../../engine/labels/soft_keyboard';
import type { CanvasView } from '../canvas_view';
import { isEmptyLabel } from '../labels/label_editing';
import type { ObjectContextMenuMode } from './interaction_store';

/** When the context menu and the action buttons are shown: they make way for whatever moves. */
export class ObjectMenus {
  private showTimer?: ReturnType<typeof setTimeout>;

  constructor(private readonly view: CanvasView) {}

  /** Anchors the menu to the selected object. It would cover the text of a label that is being written. */
  showContextMenu(): void {
    const active = this.view.getActiveObject();
    const isWritten = active instanceof Textbox && active.isEditing && !isEmptyLabel(active);
    this.anchorTo(active && !isWritten ? active : null);
  }

  hideContextMenu(): void {
    this.anchorTo(null);
  }

  show(): void {
    this.showContextMenu();
    this.view.interaction.setState({ shouldActionButtonsShow: true });
  }

  /** Without a time in milliseconds, until whatever moves has come to rest and shows them. */
  hide(showAfter?: number): void {
    this.cancelShowing();
    this.hideContextMenu();
    this.view.interaction.setState({ shouldActionButtonsShow: false });
    if (showAfter !== undefined) this.showTimer = setTimeout(() => this.show(), showAfter);
  }

  cancelShowing(): void {
    clearTimeout(this.showTimer);
  }

  /** The press that asks for the mode doesn't take the on-screen keyboard from a label. */
  changeMode(objectContextMenuMode: ObjectContextMenuMode, press?: Event): void {
    const { interaction } = this.view;
    const { activeObject } = interaction.state;
    if (press && activeObject instanceof Textbox) maintainSoftKeyboardFocusOn(activeObject, press);
    interaction.setState({ objectContextMenuMode });
  }

  /** An open menu and a message are about the object that they were shown for. */
  private anchorTo(activeObject: FabricObject | null): void {
    const { interaction } = this.view;
    if (activeObject === interaction.state.activeObject) return;
    interaction.setState({
      activeObject,
      objectContextMenuMode: 'collapsed',
      activeObjectStatusMessage: null,
    });
  }
}
