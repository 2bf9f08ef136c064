import { fieldsOf, listOf, textOf } from '../../../basics/outside_values';

/** By the names of the schema. These are texts. */
const TEXT =
  /^(id|name|label|text|content|caption|url|primaryType|lastUpdated)$|(Id|Name|Url|Json|Date|Cursor|Snippet)$/;
/** An entry of these is a text, … */
const TEXT_LIST = /^roles$|Ids$/;
/** … and of these a record. */
const RECORD_LIST = /^(edges|people|classes|pages|parents|children|attends|teaches)$|Orgs$/;
const RECORD =
  /^(person|author|conversation|message|item|attachment|class|pageInfo|permissions|settings|readStatus|removedBy|compositeImageSize)$|(Connection|Edge)$/;

/**
 * An answer or an event as the records describe it: nulls are absent, and so is what is no text, list or
 * record where one belongs. Every connection has its list of edges, and an edge without its message is
 * skipped.
 */
export function readPayload<Payload>(payload: Payload): Payload {
  return read(payload, '') as Payload;
}

function read(value: unknown, name: string): unknown {
  if (TEXT.test(name)) return textOf(value);
  if (TEXT_LIST.test(name)) return Array.isArray(value) ? value.filter(textOf) : undefined;
  if (RECORD_LIST.test(name)) {
    return Array.isArray(value)
      ? value.filter(isSoundEntry).map((entry) => read(entry, ''))
      : undefined;
  }
  if (!isRecord(value)) return RECORD.test(name) ? undefined : (value ?? undefined);

  const record: Record<string, unknown> = {};
  for (const [key, field] of Object.entries(value)) {
    const known = read(field, key);
    if (known !== undefined) record[key] = known;
  }
  if (name.endsWith('Connection')) {
    const edges = listOf(record.edges);
    record.edges =
      name === 'messagesConnection'
        ? edges.filter((edge) => textOf(fieldsOf(fieldsOf(edge).message).id))
        : edges;
  }
  return record;
}

const isRecord = (value: unknown): value is object =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

const isSoundEntry = (entry: unknown) =>
  isRecord(entry) && (!('id' in entry) || textOf(entry.id) !== undefined);
