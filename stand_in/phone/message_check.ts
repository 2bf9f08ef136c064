/*
 * Checks a message against the host contract: findMessage looks up its entry by channel and
 * action, and parameterFaults compares the given parameters with that entry, returning an empty
 * list when all fit.
 */
import { type Field, HOST_MESSAGES, type Message } from '../../src/bridge/host_contract';

const MATCHES: Record<string, (value: unknown) => boolean> = {
  text: (value) => typeof value === 'string',
  number: (value) => typeof value === 'number',
  boolean: (value) => typeof value === 'boolean',
  list: Array.isArray,
  record: (value) => typeof value === 'object' && value !== null && !Array.isArray(value),
  anything: (value) => value !== undefined && value !== null,
};

export function findMessage(channel: string, action: string): Message | undefined {
  const messages: Record<string, Record<string, Message>> = HOST_MESSAGES;
  return messages[channel]?.[action];
}

/** In words for whoever wrote the page. */
export function parameterFaults({ parameters: fields = {} }: Message, parameters: unknown) {
  // Object() turns null and undefined into an empty record, so a message without parameters still
  // gets a fault for each required field.
  const given: Record<string, unknown> = Object(parameters);
  const unknown = Object.keys(given).filter((name) => !Object.hasOwn(fields, name));
  const wrong = Object.entries(fields).filter(([name, field]) => !fits(given[name], field));
  return [
    ...unknown.map((name) => `no host reads the parameter “${name}”`),
    ...wrong.map(([name, [type]]) => `the parameter “${name}” is no ${type}`),
  ];
}

function fits(value: unknown, [type]: Field): boolean {
  // For "text?", null and undefined pass here; other values must match "text".
  if (type.endsWith('?') && (value ?? null) === null) return true;
  return Boolean(MATCHES[type.replace('?', '')]?.(value));
}
