import type { FabricObject } from 'fabric';
import type { StatusMessage } from '../../../library/status/transient_status_message';

export type ObjectContextMenuMode =
  'collapsed' | 'open' | 'link_insert' | 'audio_open' | 'style_open' | 'order_open' | 'lock_open';

/** In these an editor is open, with a link or a voice that is not stored yet. */
export const ATTACHMENT_EDITOR_MODES: readonly ObjectContextMenuMode[] = [
  'link_insert',
  'audio_open',
];

/** What the menus, buttons and messages over the canvas are rendered from. */
export interface InteractionState {
  /**
   * What the menu is anchored to: the selected object, but none while that is dragged or written in,
   * or while the page pans or zooms.
   */
  activeObject: FabricObject | null;
  objectContextMenuMode: ObjectContextMenuMode;
  activeObjectStatusMessage: StatusMessage | null;
  /** The buttons that play an object's voice or follow its link. */
  shouldActionButtonsShow: boolean;
  /** A pen is down. */
  isDrawingOnCanvas: boolean;
  /** The object whose voice is playing. */
  playbackAudioObject: FabricObject | null;
  /** The object that has the keyboard focus. */
  focusedObject: FabricObject | null;
  usingKeyboardNavigation: boolean;
}

export const IDLE: InteractionState = {
  activeObject: null,
  objectContextMenuMode: 'collapsed',
  activeObjectStatusMessage: null,
  shouldActionButtonsShow: true,
  isDrawingOnCanvas: false,
  playbackAudioObject: null,
  focusedObject: null,
  usingKeyboardNavigation: false,
};
