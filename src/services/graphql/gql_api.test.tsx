/*
 * Tries the posting of GraphQL operations from a mounted hook down to a platform that is opened
 * for each test. That platform answers the shared operation with two fields, unless a test
 * replaces its next answer or `fetch` itself. The tests go from the bare `gqlPost` to a screen's
 * query hook and a store's state, and end with the alias helper.
 */
import { parse } from 'graphql';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { commands } from 'vitest/browser';
import { mountHook } from '../../../tests/mount_hook';
import { ServiceSettings } from '../../bridge/service_settings';
import { useGqlQuery } from '../alerting_requests';
import { ClientNetworkError } from '../rest/api_error';
import { ANSWER_TIMEOUT_MS } from '../rest/deadline';
import { createGqlHook, createGqlStore, type GqlState } from './create_gql_store';
import { toGqlAlias, useGqlPost } from './gql_api';

const operation = {
  query: parse('query person($id: ID!) { person(id: $id) { name } }'),
  variables: { id: 'p1' },
};
/**
 * Its typename is none of the error types, so `readResult` lets it through.
 */
const ana = { __typename: 'PersonPayload', name: 'Ana' };

let origin: string;

beforeEach(async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  origin = await commands.openPlatform({ graphql: { person: { person: ana, other: ana } } });
  ServiceSettings.apiBase = origin;
});

afterEach(async () => {
  vi.useRealTimers();
  vi.restoreAllMocks();
  await commands.closePlatform(origin);
});

// `readResult` looks for `errors` first, so they fail an operation even with `raw`. An error
// payload fails it only without `raw`. A null field and empty data both leave no first value and
// end in a `ParseError`.
test.each([
  { name: 'the value of its first field', result: ana },
  { name: 'all data, raw', raw: true, result: { person: ana, other: ana } },
  {
    name: 'an error payload, raw',
    answer: { data: { person: { __typename: 'NotAllowed' } } },
    raw: true,
    result: { person: { __typename: 'NotAllowed' } },
  },
  {
    name: 'a dead token',
    answer: { data: { person: { __typename: 'InvalidAuth', debugMessage: 'old' } } },
    error: { suggestedAction: 'logout', uiMessage: { options: { error: 'old' } } },
  },
  {
    name: 'another error payload',
    answer: { data: { person: { __typename: 'NotFound' } } },
    error: { suggestedAction: 'retry' },
  },
  {
    name: 'errors, raw',
    answer: { errors: [{ message: 'Busy' }], data: null },
    raw: true,
    error: { suggestedAction: 'retry', uiMessage: { options: { error: 'Busy' } } },
  },
  {
    name: 'a field that is null',
    answer: { data: { person: null } },
    error: { suggestedAction: 'retry' },
  },
  {
    name: 'no data',
    answer: { data: {} },
    error: { uiTitle: { key: 'apiResponseParseErrorTitle' } },
  },
])('an operation ends in $name', async ({ answer, raw, result, error }) => {
  if (answer) await commands.failNext(origin, { of: 'person', body: JSON.stringify(answer) });
  const { gqlPost } = mountHook(useGqlPost).latest();
  const end = await gqlPost(operation, raw);
  // The success is compared as a whole, so an error beside the result would fail it too.
  if (error) expect(end.error).toMatchObject(error);
  else expect(end).toEqual({ result });
});

test('an operation that gets no answer fails in the end', async () => {
  const { gqlPost } = mountHook(useGqlPost).latest();
  vi.spyOn(window, 'fetch').mockReturnValue(new Promise(() => {}));
  // Faked before the post, so that the deadline is set on the clock that the test moves. With a
  // `fetch` that never settles, only that deadline can end the operation.
  vi.useFakeTimers();
  const end = gqlPost(operation);
  await vi.advanceTimersByTimeAsync(ANSWER_TIMEOUT_MS);
  expect((await end).error).toBeInstanceOf(ClientNetworkError);
});

test('a screen posts its operation once for each run', async () => {
  const screen = mountHook(() => useGqlQuery(operation));
  await screen.latest().run();
  await expect.poll(screen.latest).toMatchObject({ isLoading: false, data: { result: ana } });
  const [request] = await commands.requestsTo(origin);
  expect(request).toMatchObject({ method: 'POST', path: '/ov2_gql', query: {} });
  const body = JSON.parse(request?.body ?? '');
  // `query` keeps its first place although the printed text overwrites it after the spread. The
  // last three names are further fields of the operation, which are sent along.
  expect(Object.keys(body)).toEqual([
    'query',
    'variables',
    'params',
    'customHeaders',
    'customConfig',
  ]);
  // Compared as syntax trees without positions, since `print` lays the text out in its own way.
  expect(parse(body.query, { noLocation: true })).toEqual(
    parse('query person($id: ID!) { person(id: $id) { name } }', { noLocation: true }),
  );
});

test('the actions of a store post with the function that every component has', async () => {
  const initialState: GqlState & { name?: string } = {};
  const useStore = createGqlHook(createGqlStore({ name: 'tried', initialState, actions: {} }));
  const store = mountHook(() => useStore());
  // The hook hands the function over in an effect, hence the poll. Both are the same object
  // because `useGqlPost` keeps one function per address.
  await expect.poll(() => store.latest()[0].gqlPost).toBe(mountHook(useGqlPost).latest().gqlPost);
});

// The dot goes and hyphens become underscores: "person.4a-b1" turns into "person4a-b1", then
// "person4a_b1". The second id shows that more than one hyphen is replaced.
test.each([
  ['person.4a-b1', 'person4a_b1'],
  ['org.12-34-56', 'org12_34_56'],
])('the id %s is the alias %s', (id, alias) => {
  expect(toGqlAlias(id)).toBe(alias);
});
