/*
 * Runs a table of host entries through the parser and compares the conversation id that comes out,
 * where undefined means that the entry is turned down.
 */
import { expect, test } from 'vitest';
import { type NativeEntry, parseNativeEntry } from './native_entry';

const push = (action: string, category = 'FALVENDO_MESSAGING') => ({
  pushNotification: { category, action },
});
const link = (path: string) => ({
  universalLink: `https://app.orvane.example/messaging_app_redirect/c/${path}`,
});

// The pattern for links needs a slash after the id, so "a.1" alone gives nothing, while "/" gives
// an empty id. A link without an origin makes the URL constructor throw, which ends as undefined
// too.
test.each<[NativeEntry | null, string | undefined]>([
  [push('r://view_convo?conversationId=a%2Fb.1'), 'a/b.1'],
  [push('r://view_convo'), undefined],
  [push('r://other?conversationId=a'), undefined],
  [push('https://view_convo?conversationId=a'), undefined],
  [push('r://view_convo?conversationId=a', 'OTHER'), undefined],
  [push('r://'), undefined],
  [link('a.1/?b=c'), 'a.1'],
  [link('a.1'), undefined],
  [link('/'), ''],
  [{ universalLink: '/messaging_app_redirect/c/a/' }, undefined],
  [{ ...push('r://other'), ...link('a/') }, undefined],
  [null, undefined],
])('%j names the conversation %j', (entry, conversationId) => {
  expect(parseNativeEntry(entry)?.conversationId).toBe(conversationId);
});
