/** Every document is validated and executed against the platform's schema, as the platform does. */
import { readFileSync } from 'node:fs';
import { buildSchema, type ExecutionResult, executeSync, parse, validate } from 'graphql';
import type { PlatformState } from '../platform_state.ts';
import type { MessagingEvent } from '../school/conversations.ts';
import type { Caller } from '../school/school.ts';
import { MUTATIONS } from './mutations.ts';
import { QUERIES } from './queries.ts';
import { FieldRefusal } from './refusals.ts';
import { subscriptionsFor } from './subscriptions.ts';
import type { Viewer } from './views.ts';

export interface Operation {
  query: string;
  variables?: Record<string, unknown>;
  operationName?: string;
}

/** The schema has checked the input by the time that a field gets it. */
type RootField = (viewer: Viewer, input: never) => unknown;

const schema = buildSchema(readFileSync(new URL('./platform.graphql', import.meta.url), 'utf8'));

/** Subscriptions are executed again for every event. */
const documents = new Map<string, ReturnType<typeof readDocument>>();

function readDocument(query: string) {
  const document = parse(query);
  return { document, errors: validate(schema, document) };
}

export function executeOperation(
  state: PlatformState,
  caller: Caller,
  { query, variables, operationName }: Operation,
  event?: MessagingEvent,
): ExecutionResult {
  const { document, errors } = documents.get(query) ?? readDocument(query);
  documents.set(query, { document, errors });
  if (errors.length > 0) return { errors };
  const fields = { ...QUERIES, ...MUTATIONS, ...subscriptionsFor(caller, event) };
  const rootValue = Object.fromEntries(
    Object.entries<RootField>(fields).map(([name, field]) => [
      name,
      ({ input = {} }) => answerField(state, caller, field, input),
    ]),
  );
  return executeSync({ schema, document, rootValue, operationName, variableValues: variables });
}

function answerField(state: PlatformState, { person }: Caller, field: RootField, input: object) {
  try {
    if (!person) throw new FieldRefusal('InvalidAuth', 'Nobody is signed in');
    // A field that is null is one that was not given.
    const given = Object.fromEntries(Object.entries(input).filter(([, value]) => value !== null));
    return field({ ...state, me: person }, given as never);
  } catch (error) {
    if (!(error instanceof FieldRefusal)) throw error;
    return { __typename: error.type, debugMessage: error.message };
  }
}
