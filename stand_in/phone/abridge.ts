import type { HostMessage } from './host';

/** Autosaves up to this length are kept whole. */
const MAX_TEXT_LENGTH = 20_000;
const KEPT_CHARACTERS = 200;
const KEPT_ITEMS = 20;
/** Deep enough for the objects of a page, and not for the strokes in its layers. */
const KEPT_DEPTH = 6;

/** The form in which a message stays in the phone's record: autosaves come with every stroke, and can be megabytes. */
export function abridge(message: HostMessage): HostMessage {
  const { action, text, parameters } = message;
  if (!action.startsWith('autosave') || text.length <= MAX_TEXT_LENGTH) return message;
  return { ...message, text: cut(text), parameters: abridgeValue(parameters, KEPT_DEPTH) };
}

/** A slice would keep the whole text alive. */
const cut = (text: string) => `${[...text.slice(0, KEPT_CHARACTERS)].join('')} …`;

function abridgeValue(value: unknown, depth: number): unknown {
  if (typeof value === 'string') return value.length > KEPT_CHARACTERS ? cut(value) : value;
  if (typeof value !== 'object' || value === null) return value;
  if (depth === 0) return Array.isArray(value) ? `${value.length} items …` : '…';
  if (Array.isArray(value)) {
    const kept = value.slice(0, KEPT_ITEMS).map((item) => abridgeValue(item, depth - 1));
    return value.length > KEPT_ITEMS ? [...kept, `${value.length - KEPT_ITEMS} more …`] : kept;
  }
  return Object.fromEntries(
    Object.entries(value).map(([key, part]) => [key, abridgeValue(part, depth - 1)]),
  );
}
