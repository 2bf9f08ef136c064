import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { mountHook } from '../../../tests/mount_hook';
import { feedFilterParams } from './feed_filters';
import { FeedContainer, useFeedForClass } from './feed_store';
import type { PostRecord } from './post_record';
import { usePostResponses } from './post_responses_store';
import { useStandalonePost } from './standalone_posts_store';

/** The requests so far, which the test answers in the order it wants. */
let calls: { query: Record<string, string>; answer(response?: unknown): void }[];

beforeEach(() => {
  calls = [];
  vi.spyOn(console, 'error').mockImplementation(() => {});
  vi.spyOn(window, 'fetch').mockImplementation(
    (address) =>
      new Promise((resolve) => {
        calls.push({
          query: Object.fromEntries(new URL(String(address), location.href).searchParams),
          answer: (response) =>
            resolve(Response.json({ status: 'OK', response }, { status: response ? 200 : 502 })),
        });
      }),
  );
});

afterEach(() => vi.restoreAllMocks());

/** Without a response the request fails. */
async function answer(action: Promise<void>, response?: unknown, index = calls.length) {
  await expect.poll(() => calls[index]).toBeDefined();
  calls[index]?.answer(response);
  await action;
  return calls[index]?.query;
}

const post = (post_id: string, fields?: Partial<PostRecord>): PostRecord => ({
  post_id,
  post_type: 'journal',
  ...fields,
});
const page = (ids: string[], last_key?: string) => ({
  posts: { objects: ids.map((id) => post(id, { unapproved_scopes: ['class'] })) },
  last_key,
});

function mountFeed() {
  const feed = mountHook(
    () => useFeedForClass('class.1'),
    (user) => <FeedContainer>{user}</FeedContainer>,
  );
  const ids = () => feed.latest()[0].posts.map(({ post_id }) => post_id);
  return { actions: feed.latest()[1], ids };
}

test('a feed pages on after a failure, lists no post twice, and drops what is approved', async () => {
  const { actions, ids } = mountFeed();
  const filters = feedFilterParams('feed.unapprovedPosts');
  await answer(actions.load(filters, 'class.1'), page(['a', 'b'], 'key'));
  await answer(actions.loadMore(filters, 'class.1'));
  const query = await answer(actions.loadMore(filters, 'class.1'), page(['b', 'c']));
  expect(query).toMatchObject({ class_id: 'class.1', feed_type: 'class', start_key: 'key' });
  await actions.loadMore(filters, 'class.1');
  expect(calls).toHaveLength(3);

  actions.storeUpdatedPost(post('a'), 'class.1');
  actions.storeUpdatedPost(post('gone'), 'class.1');
  await expect.poll(ids).toEqual(['b', 'c']);
});

test('a feed drops the answers to earlier filters, and to an earlier person', async () => {
  const { actions, ids } = mountFeed();
  const overtaken = actions.load(feedFilterParams('feed.announcements'), 'class.1');
  await answer(actions.load(feedFilterParams('feed.classJournal'), 'class.1'), page(['new']), 1);
  await answer(overtaken, page(['old']), 0);
  await expect.poll(ids).toEqual(['new']);

  const ofEarlierPerson = actions.load(feedFilterParams('feed.classJournal'), 'class.1');
  actions.clearUserData();
  await answer(ofEarlierPerson, page(['secret']));
  await expect.poll(ids).toEqual([]);
});

test('responses are found by id and by short code, and refreshed from the last good request', async () => {
  const work = mountHook(() => usePostResponses('post.1', 'journal'));
  const [, actions] = work.latest();
  const objects = [post('a'), null, post('b', { post_type: 'comment' })];
  await answer(actions.loadResponses('AbC123'), {
    responses_added: true,
    parent_post_id: 'post.1',
    responses_info: { filtered_response_objs: { objects }, total_finished_responses_count: 5 },
  });
  actions.insertNewResponse(post('a', { version: 2 }), 'end', 'post.1');
  const refresh = (response?: unknown) => answer(actions.refreshResponses('post.1'), response);
  expect(await refresh()).toHaveProperty('if_responses_added_since_timestamp');
  expect(await refresh({ responses_added: false })).toEqual({ post_id: 'AbC123' });

  await expect
    .poll(() => work.latest()[0].responsesInfo)
    .toEqual({
      filtered_response_objs: { objects: [post('a', { version: 2 })] },
      total_finished_responses_count: 4,
    });
});

test('a single post stays when loading it again fails', async () => {
  const byId = mountHook(() => useStandalonePost('post.1'));
  const [, { loadPost }] = byId.latest();
  const activity = post('post.1', { short_code: 'AbC123' });
  await answer(loadPost('AbC123'), { post: activity });
  await answer(loadPost('post.1'));
  await expect
    .poll(() => byId.latest()[0])
    .toMatchObject({ post: activity, requestState: { error: { code: 502 } } });
  await answer(loadPost('post.1'), { post: null });
  await expect
    .poll(() => byId.latest()[0])
    .toMatchObject({ post: activity, requestState: { error: { code: -1 } } });
});
