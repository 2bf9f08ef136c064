/*
 * Declares the one object through which the stores of a platform are reached together. The imports
 * are types only, so it loads nothing at run time.
 */
import type { PlannedFailures } from './planned_failures.ts';
import type { PlatformData } from './platform_data.ts';
import type { Posts } from './posts/posts.ts';
import type { RequestLog } from './request_log.ts';
import type { Conversations } from './school/conversations.ts';
import type { Items } from './school/items.ts';
import type { School } from './school/school.ts';
import type { Uploads } from './uploads.ts';

/** All that one platform keeps. A journey may read and change it. */
export interface PlatformState {
  /**
   * Partial, as findAnswer takes it: a missing kind adds no answers.
   */
  data: Partial<PlatformData>;
  log: RequestLog;
  failures: PlannedFailures;
  uploads: Uploads;
  school: School;
  conversations: Conversations;
  items: Items;
  posts: Posts;
}
