/** Posts as the REST interface writes them. */
import { personRecord } from '../rest/records.ts';
import type { RestCall } from '../rest/rest_call.ts';
import { isInClass, isOwner, mayApprove } from './access.ts';
import type { Page, Post } from './posts.ts';

/** How much of the pages an answer holds. */
export type PageDetail = 'firstPage' | 'allPages' | 'canvasData';

/** Each stands in a stored canvas by its id only, under the same name with "_S3id". */
export const ADDRESS_KEYS = ['src', 'videoSrc', 'audioSrc'];

/**
 * An id under "media/" already names its folder, so "media/a.jpg" ends up at "/media/a.jpg", while
 * a bare "x.jpg" gets "/uploads/x.jpg".
 */
const addressOf = (origin: string, storageId: string) =>
  `${origin}/${storageId.startsWith('media/') ? '' : 'uploads/'}${storageId}`;

/**
 * With the default detail only the first page is written out, yet num_pages still counts them all:
 * a post of three pages answers one page object and num_pages 3.
 */
export function postRecord(call: RestCall, post: Post, detail: PageDetail = 'firstPage') {
  const parent = call.posts.find(post.parentId);
  const owner = call.school.people.get(post.ownerId);
  const pages = detail === 'firstPage' ? post.pages.slice(0, 1) : post.pages;
  // A comment gets false for both permissions, even when its owner asks.
  const mayChange = post.type !== 'comment' && (isOwner(call, post) || mayApprove(call, post));
  return {
    post_id: post.id,
    post_type: post.type,
    version: post.version,
    short_code: post.shortCode,
    class_id: post.classId,
    owner_id: post.ownerId,
    owner: owner && personRecord(owner),
    in_response_to_post_id: post.parentId,
    in_response_to_post:
      parent?.type === 'activity'
        ? { post_id: parent.id, post_type: parent.type, main_content: { name: parent.name } }
        : undefined,
    main_content: {
      name: post.name,
      text: post.text,
      num_pages: post.pages.length,
      pages: { objects: pages.map((page) => pageRecord(call.origin, page, detail)) },
    },
    permissions: {
      can_edit: mayChange,
      can_duplicate: mayChange && isInClass(call, post.classId, ['TEACHER']),
    },
    unapproved_scopes: post.unapprovedScopes,
    create_date: post.createdAt,
    publish_date: post.publishedAt,
  };
}

/**
 * Only the detail "canvasData" lets the canvas out. For the other two canvas_json is undefined,
 * and JSON leaves such a key out.
 */
function pageRecord(origin: string, page: Page, detail: PageDetail) {
  const picture = addressOf(origin, page.pictureId);
  // The spread and the map build a new canvas, so that the stored page goes on holding ids and no
  // addresses of this origin.
  const canvas = page.canvas && {
    ...page.canvas,
    objects: page.canvas.objects.map((object) => withAddresses(origin, object)),
  };
  return {
    item_page_id: page.id,
    composite_image_url: picture,
    composite_image_resizable_url: picture,
    composite_image_size: page.size,
    video_id: page.videoId,
    video_url: page.videoId && addressOf(origin, page.videoId),
    caption: page.caption,
    canvas_json: detail === 'canvasData' ? canvas : undefined,
  };
}

/**
 * Fills a copy: an object with src null and src_S3id "media/a.jpg" leaves with src set to the full
 * address. A key whose id is no string keeps the value it had.
 */
function withAddresses(origin: string, object: Record<string, unknown>) {
  const filled = { ...object };
  for (const key of ADDRESS_KEYS) {
    const storageId = object[`${key}_S3id`];
    if (typeof storageId === 'string') filled[key] = addressOf(origin, storageId);
  }
  return filled;
}
