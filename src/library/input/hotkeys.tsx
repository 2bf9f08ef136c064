import { type ReactNode, useEffect, useEffectEvent, useRef, useState } from 'react';
import { usePageEvent } from '../event_dispatcher';
import { isInMuiLayer } from '../layers';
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
  /** Keeps its keys, but reports nothing. */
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

let suspensions = 0;

/** Silences the screen's shortcuts while the component is mounted, wherever the focus is. */
export function useSuspendedHotkeys(): void {
  useEffect(() => {
    suspensions++;
    return () => {
      suspensions--;
    };
  }, []);
}

/** What lies below a layer of MUI has no business with its keys. */
export function filterModals(event: KeyboardEvent): boolean {
  return suspensions === 0 && !isInMuiLayer(event.target) && isOutsideTextFields(event);
}

export function preventDefaultWrapper(handler: HotkeyHandler) {
  return (...[shortcut, event, handle]: Parameters<HotkeyHandler>): false => {
    event.preventDefault();
    handler(shortcut, event, handle);
    return false;
  };
}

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
  const pressed = useRef<ShortcutHandle>(null);

  const press = useEffectEvent((event: KeyboardEvent, handle: ShortcutHandle) => {
    if (pressed.current && !allowRepeat) return;
    pressed.current = handle;
    if (!disabled) onKeyDown?.(handle.shortcut, event, handle);
  });

  // The first key to come up ends the press, whichever it is: letting go of Ctrl ends "ctrl+z".
  const release = useEffectEvent((event: KeyboardEvent) => {
    const handle = pressed.current;
    pressed.current = null;
    if (handle && !disabled) onKeyUp?.(handle.shortcut, event, handle);
  });

  useEffect(() => {
    const unbind = bindShortcuts({ ...keys, method: (event, handle) => press(event, handle) });
    const stopListening = listen(document.body, { keyup: (event) => release(event) }, false);
    return () => {
      unbind();
      pressed.current = null;
      stopListening();
    };
  }, [keys]);

  return children;
}

/** The shortcuts of a screen: they leave text fields and the layers above the screen alone. */
export function Hotkeys({
  preventDefault = false,
  filter = filterModals,
  onKeyDown,
  onKeyUp,
  ...props
}: HotkeysProps) {
  const wrap = (handler: HotkeyHandler | undefined) =>
    handler && preventDefault ? preventDefaultWrapper(handler) : handler;
  return (
    <HotkeyBinding
      {...props}
      filter={filter}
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
