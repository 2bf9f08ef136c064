import type { FabricObject } from 'fabric';
import { useSyncExternalStore } from 'react';
import type { StatusMessage } from '../../../library/status/transient_status_message';

export type ObjectContextMenuMode =
  'collapsed' | 'open' | 'link_insert' | 'audio_open' | 'style_open' | 'order_open' | 'lock_open';

/** In these an editor is open, with a link or a voice that is not stored yet. */
export const ATTACHMENT_EDITOR_MODES: readonly ObjectContextMenuMode[] = [
  'link_insert',
  'audio_open',
];

/** What the menus, buttons and messages over the canvas are drawn from. */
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

const IDLE: InteractionState = {
  activeObject: null,
  objectContextMenuMode: 'collapsed',
  activeObjectStatusMessage: null,
  shouldActionButtonsShow: true,
  isDrawingOnCanvas: false,
  playbackAudioObject: null,
  focusedObject: null,
  usingKeyboardNavigation: false,
};

/** Kept outside React, so that an event of the canvas reads what the event before it wrote. */
export class InteractionStore {
  private current = IDLE;
  private readonly listeners = new Set<() => void>();

  get state(): InteractionState {
    return this.current;
  }

  /** Each step of a drag writes the same values: only a change has anything drawn. */
  set(change: Partial<InteractionState>): void {
    const names = Object.keys(change) as (keyof InteractionState)[];
    if (names.some((name) => change[name] !== this.current[name])) this.publish(change);
  }

  /** Objects change in place. This has what lies over them laid out again. */
  invalidate(): void {
    this.publish({});
  }

  reset(): void {
    this.set(IDLE);
  }

  readonly subscribe = (listener: () => void): (() => void) => {
    this.listeners.add(listener);
    return () => this.listeners.delete(listener);
  };

  private publish(change: Partial<InteractionState>): void {
    this.current = { ...this.current, ...change };
    for (const listener of this.listeners) listener();
  }
}

export function useInteractionState(store: InteractionStore): InteractionState {
  return useSyncExternalStore(store.subscribe, () => store.state);
}
