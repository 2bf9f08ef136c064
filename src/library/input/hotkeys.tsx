import { type ReactNode, useContext, useEffect, useEffectEvent, useRef, useState } from 'react';
import { usePageEvent } from '../event_dispatcher';
import { isOnTop, LayerContext } from '../layers';
import { listen } from '../primitives/listen';
import { bindShortcuts, type ShortcutHandle } from './shortcuts';

/** Gets the shortcut that was pressed, as it is written in `keyName`. */
export type HotkeyHandler = (
  shortcut: string,
  event: KeyboardEvent,
  handle: ShortcutHandle,
) => void;

export interface HotkeyBindingProps {
  /** Shortcuts between commas, such as "ctrl+z,cmd+z". Like `filter` and `splitKey`, it is read at mounting. */
  keyName: string;
  /** Whether to handle an event at all; text fields keep their keys unless it says so. */
  filter?: (event: KeyboardEvent) => boolean;
  onKeyDown?: HotkeyHandler;
  onKeyUp?: HotkeyHandler;
  /** A held key is reported once, unless this is set. */
  allowRepeat?: boolean;
  /** Leaves its keys to the bindings before it. */
  disabled?: boolean;
  splitKey?: string;
  children?: ReactNode;
}

export interface HotkeysProps extends HotkeyBindingProps {
  preventDefault?: boolean;
}

const TEXT_FIELDS = ['INPUT', 'SELECT', 'TEXTAREA'];

function isOutsideTextFields({ target }: KeyboardEvent): boolean {
  return !(
    target instanceof HTMLElement &&
    (target.isContentEditable || TEXT_FIELDS.includes(target.tagName))
  );
}

/** @public */
export function preventDefaultWrapper(handler: HotkeyHandler) {
  return (...[shortcut, event, handle]: Parameters<HotkeyHandler>): false => {
    event.preventDefault();
    handler(shortcut, event, handle);
    return false;
  };
}

/**
 * Hears no key while a dialog, sheet or menu lies over the component, wherever the focus is.
 *
 * @public
 */
export function HotkeyBinding({
  keyName,
  filter = isOutsideTextFields,
  splitKey = '+',
  onKeyDown,
  onKeyUp,
  allowRepeat = false,
  disabled = false,
  children,
}: HotkeyBindingProps) {
  const [keys] = useState({ keyName, filter, splitKey });
  const layer = useContext(LayerContext);
  const pressed = useRef<ShortcutHandle>(null);

  const press = useEffectEvent((event: KeyboardEvent, handle: ShortcutHandle) => {
    if (pressed.current && !allowRepeat) return;
    pressed.current = handle;
    onKeyDown?.(handle.shortcut, event, handle);
  });

  // The first key to come up ends the press, whichever it is: letting go of Ctrl ends "ctrl+z".
  const release = useEffectEvent((event: KeyboardEvent) => {
    const handle = pressed.current;
    pressed.current = null;
    if (handle && !disabled) onKeyUp?.(handle.shortcut, event, handle);
  });

  const isHeard = useEffectEvent(
    (event: KeyboardEvent) => !disabled && isOnTop(layer) && keys.filter(event),
  );

  useEffect(() => {
    const unbind = bindShortcuts({
      ...keys,
      filter: (event) => isHeard(event),
      method: (event, handle) => press(event, handle),
    });
    const stopListening = listen(document.body, { keyup: (event) => release(event) }, false);
    return () => {
      unbind();
      pressed.current = null;
      stopListening();
    };
  }, [keys]);

  return children;
}

/** The shortcuts of a screen. */
export function Hotkeys({ preventDefault = false, onKeyDown, onKeyUp, ...props }: HotkeysProps) {
  const wrap = (handler: HotkeyHandler | undefined) =>
    handler && preventDefault ? preventDefaultWrapper(handler) : handler;
  return (
    <HotkeyBinding
      {...props}
      onKeyDown={wrap(onKeyDown)}
      onKeyUp={onKeyDown ? onKeyUp : wrap(onKeyUp)}
    />
  );
}

/** Listens for one key everywhere, in text fields and dialogs too. Takes the browser's name of the key: "Escape". */
export function useHotkey(
  keyName: string,
  onKeyDown: ((event: KeyboardEvent) => void) | undefined,
): void {
  usePageEvent('keydown', (event: KeyboardEvent) => {
    if (event.key === keyName) onKeyDown?.(event);
  });
}
