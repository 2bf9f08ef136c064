/** Which binding gets a key: the newest one whose shortcut matches and whose filter lets the event through. */

export interface ShortcutHandle {
  /** The shortcut that matched, as it was written. */
  shortcut: string;
  key: string;
  scope: 'all';
  /** Key codes of its modifiers. */
  mods: number[];
  method: ShortcutHandler;
  splitKey: string;
  keydown: true;
  keyup: false;
}

export type ShortcutHandler = (event: KeyboardEvent, handle: ShortcutHandle) => void;

export interface ShortcutBinding {
  /** "ctrl+z,cmd+z": shortcuts between commas, each a key after its modifiers. */
  keyName: string;
  splitKey: string;
  filter: (event: KeyboardEvent) => boolean;
  method: ShortcutHandler;
}

const MODIFIERS = {
  shift: { isDown: (event: KeyboardEvent) => event.shiftKey, code: 16 },
  ctrl: { isDown: (event: KeyboardEvent) => event.ctrlKey, code: 17 },
  alt: { isDown: (event: KeyboardEvent) => event.altKey, code: 18 },
  cmd: { isDown: (event: KeyboardEvent) => event.metaKey, code: 91 },
};
const modifiers = Object.entries(MODIFIERS);

const KEY_NAMES: Record<string, string> = {
  ArrowLeft: 'left',
  ArrowRight: 'right',
  ArrowUp: 'up',
  ArrowDown: 'down',
  Escape: 'esc',
  ' ': 'space',
};

/**
 * A letter typed with Alt, or on a keyboard of another script, goes by its place on the keyboard. A browser that
 * fills in a form sends events without any key.
 */
function nameOfKey({ key = '', code }: KeyboardEvent): string {
  const letter = /^Key([A-Z])$/.exec(code)?.[1];
  const isPlain = /^[\x21-\x7e]$/.test(key);
  return KEY_NAMES[key] ?? (letter && !isPlain ? letter : key).toLowerCase();
}

function matches(event: KeyboardEvent, shortcut: string, splitKey: string): boolean {
  const names = shortcut.toLowerCase().split(splitKey);
  const key = names.pop();
  return (
    key === nameOfKey(event) &&
    modifiers.every(([name, { isDown }]) => isDown(event) === names.includes(name))
  );
}

const bindings: ShortcutBinding[] = [];

function onKeyDown(event: KeyboardEvent): void {
  for (const { keyName, splitKey, filter, method } of bindings) {
    const shortcut = keyName.split(',').find((each) => matches(event, each.trim(), splitKey));
    if (!shortcut || !filter(event)) continue;
    method(event, {
      shortcut: shortcut.trim(),
      key: shortcut.trim(),
      scope: 'all',
      mods: modifiers.filter(([, { isDown }]) => isDown(event)).map(([, { code }]) => code),
      method,
      splitKey,
      keydown: true,
      keyup: false,
    });
    return;
  }
}

/** Returns what takes this binding off again; others of the same keys stay. */
export function bindShortcuts(binding: ShortcutBinding): () => void {
  bindings.unshift(binding);
  document.addEventListener('keydown', onKeyDown);
  return () => {
    bindings.splice(bindings.indexOf(binding), 1);
    if (bindings.length === 0) document.removeEventListener('keydown', onKeyDown);
  };
}
