/** Posts as they come from the server. A field of the wrong type counts as missing, so no card can crash on it. */

import { fieldsOf, listOf, numberOf, textOf } from '../../basics/outside_values';
import type { PostRecord } from './post_record';

/** A card makes a paging dot for each. */
const MAX_PAGES = 1000;

const POST_TEXTS = ['short_code', 'class_id', 'owner_id', 'in_response_to_post_id'];
const PERSON_TEXTS = ['display_name', 'profile_photo_url'];
const CONTENT_TEXTS = ['name', 'text'];
const PAGE_TEXTS = ['composite_image_url', 'composite_image_resizable_url', 'video_url'];

function withTexts(value: unknown, names: string[]): Record<string, unknown> {
  const isSound = ([name, field]: [string, unknown]) =>
    !names.includes(name) || typeof field === 'string';
  return Object.fromEntries(Object.entries(fieldsOf(value)).filter(isSound));
}

function readContent(value: unknown) {
  const content = withTexts(value, CONTENT_TEXTS);
  const pages = listOf(fieldsOf(content.pages).objects).filter(Boolean);
  const count = numberOf(content.num_pages);
  return {
    ...content,
    num_pages: count !== undefined && count >= 0 && count <= MAX_PAGES ? count : pages.length,
    pages: { objects: pages.map((page) => withTexts(page, PAGE_TEXTS)) },
  };
}

/** Nothing, unless the value has the id of a post. */
export function readPost(value: unknown): PostRecord | undefined {
  const { owner, main_content, in_response_to_post, ...post } = withTexts(value, POST_TEXTS);
  if (!textOf(post.post_id)) return undefined;
  return {
    ...post,
    owner: owner ? withTexts(owner, PERSON_TEXTS) : undefined,
    main_content: main_content ? readContent(main_content) : undefined,
    in_response_to_post: in_response_to_post ? readPost(in_response_to_post) : undefined,
  } as PostRecord;
}

/** The posts in a list of the server's. An entry that is no post is left out. */
export const readPosts = (list: unknown): PostRecord[] =>
  listOf(fieldsOf(list).objects).flatMap((entry) => readPost(entry) ?? []);
