import type { BridgeMessage } from './bridge_message';

const writers = new WeakMap<object, () => string>();

/** For parameters whose owner can write their JSON text faster than `JSON.stringify` does. */
export function withJsonText<Parameters extends object>(
  parameters: Parameters,
  write: () => string,
): Parameters {
  writers.set(parameters, write);
  return parameters;
}

export function toJsonText(message: BridgeMessage): string {
  const { parameters, ...envelope } = message;
  const write = writers.get(parameters as object);
  if (!write) return JSON.stringify(message);
  return `${JSON.stringify(envelope).slice(0, -1)},"parameters":${write()}}`;
}
