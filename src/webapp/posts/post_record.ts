import type { CanvasItemPage } from '../../creative_tools/screen/canvas_item';
import type { ObjectList, PersonRecord } from '../session/auth/records';
import type { PostType } from '../session/shared_enums';

/** A post of the REST API, by the server's names: a piece of work, an activity, a comment. */
export interface PostRecord {
  post_id: string;
  post_type: PostType;
  /** Sent back when the post is approved. */
  version?: number;
  /** Six letters or digits. Only a shared activity has one. */
  short_code?: string;
  class_id?: string;
  owner_id?: string;
  owner?: PersonRecord;
  in_response_to_post_id?: string;
  in_response_to_post?: PostRecord;
  main_content?: PostContent;
  permissions?: { can_edit?: boolean; can_duplicate?: boolean };
  /** The audiences for which the post still waits for a teacher. */
  unapproved_scopes?: string[];
  /** Seconds since the epoch, or a date and time in UTC, as is the next one. */
  publish_date?: number | string;
  create_date?: number | string;
}

export interface PostContent {
  name?: string;
  text?: string;
  num_pages?: number;
  /** Those loaded so far: a list of posts brings only the first page of each. */
  pages?: ObjectList<PostPage>;
}

/** A page has its canvas only where that was asked for. */
export type PostPage = Partial<CanvasItemPage>;

export const loadedPagesOf = (content?: PostContent): PostPage[] => content?.pages?.objects ?? [];

export const hasAllPages = ({ main_content: content }: PostRecord): boolean =>
  loadedPagesOf(content).length >= (content?.num_pages ?? 0);

export const isWaitingForApproval = (post: PostRecord): boolean =>
  Boolean(post.unapproved_scopes?.length);

export const activityPath = (activity: Pick<PostRecord, 'post_id' | 'short_code'>): string =>
  `/activity/${encodeURIComponent(activity.short_code || activity.post_id)}`;
