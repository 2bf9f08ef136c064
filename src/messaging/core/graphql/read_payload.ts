/**
 * An answer or an event as the records describe it: nulls are absent, every connection has its
 * list of edges, and an edge without its message is skipped.
 */
export function readPayload<Payload>(payload: Payload): Payload {
  return read(payload, '') as Payload;
}

function read(value: unknown, name: string): unknown {
  if (Array.isArray(value)) return value.filter(isPresent).map((entry) => read(entry, ''));
  if (typeof value !== 'object' || value === null) return value ?? undefined;

  const record: Record<string, unknown> = {};
  for (const [key, field] of Object.entries(value)) {
    if (isPresent(field)) record[key] = read(field, key);
  }
  if (name.endsWith('Connection')) {
    const edges = (record.edges ?? []) as Record<string, unknown>[];
    record.edges = name === 'messagesConnection' ? edges.filter(({ message }) => message) : edges;
  }
  return record;
}

const isPresent = (value: unknown) => value !== null && value !== undefined;
