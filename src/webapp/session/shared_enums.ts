/**
 * The server's vocabulary for posts, items and classes, whole.
 *
 * @public
 */

import type { ValueOf } from '../../basics/value_of';

/**
 * "as const" keeps the values as literals; without it they would widen to string, and the type
 * made from them would accept whatever text it is given.
 */
export const PostType = {
  JOURNAL: 'journal',
  ACTIVITY: 'activity',
  ANNOUNCMENT: 'announcement',
  COMMENT: 'comment',
} as const;
export type PostType = ValueOf<typeof PostType>;

/**
 * The values are strings for the numbered grades as well, so a comparison with the number 1 fails
 * where '1' matches. Keys such as FIRST also keep the written order when the object is listed;
 * keys like '1' would be moved to the front.
 */
export const GradeLevel = {
  OTHER: 'other',
  PREK: 'Pre-K',
  K: 'K',
  FIRST: '1',
  SECOND: '2',
  THIRD: '3',
  FOURTH: '4',
  FIFTH: '5',
  SIXTH: '6',
  SEVENTH: '7',
  EIGHTH: '8',
  NINTH: '9',
  TENTH: '10',
  ELEVENTH: '11',
  TWELFTH: '12',
} as const;
export type GradeLevel = ValueOf<typeof GradeLevel>;

/**
 * A key isn't always its value in capitals: PHOTO stands for 'image'.
 */
export const ItemType = {
  VIDEO: 'video',
  PHOTO: 'image',
  ALBUM: 'album',
  AUDIO: 'audio',
  DRAWING: 'drawing',
  TEXT: 'text',
  PDF: 'pdf',
  LINK: 'link',
  FILE: 'file',
  COLLECTION: 'collection',
  UNKNOWN: 'unknown',
} as const;
export type ItemType = ValueOf<typeof ItemType>;

export const PostKind = {
  PROMPT: 'prompt',
  MESSAGE: 'message',
  ANNOUNCEMENT: 'announcement',
  FALVENDO_MESSAGE: 'falvendo_message',
} as const;
export type PostKind = ValueOf<typeof PostKind>;

export const PostState = {
  NEW: 'new',
  DRAFT: 'draft',
  SCHEDULED: 'scheduled',
  PUBLISHED: 'published',
  ARCHIVED: 'archived',
  LIBRARY_ONLY: 'library',
} as const;
export type PostState = ValueOf<typeof PostState>;

/**
 * Shares 'new', 'draft', 'scheduled' and 'archived' with PostState, but has 'normal' where that
 * one has 'published' and 'library'. A literal 'draft' therefore fits both types, while a variable
 * of the whole type PostState isn't accepted here.
 */
export const ScheduleState = {
  NEW: 'new',
  DRAFT: 'draft',
  SCHEDULED: 'scheduled',
  NORMAL: 'normal',
  ARCHIVED: 'archived',
} as const;
export type ScheduleState = ValueOf<typeof ScheduleState>;

export const SignInProvider = {
  CLEVER: 'clever',
  CLASSLINK: 'classlink',
} as const;
export type SignInProvider = ValueOf<typeof SignInProvider>;

/**
 * Take the values from here and don't build them from the keys: ACCOUNT_SIGN_IN and
 * CLASS_CODE_SINGLE_DEVICE stand for strings with other words.
 */
export const StudentSignInMode = {
  CLASS_CODE_SHARED_DEVICE: 'class_code',
  CLASS_CODE_SINGLE_DEVICE: 'class_code_single_student',
  ACCOUNT_SIGN_IN: 'google',
  CLASS_CODE_ADD_ONLY: 'class_code_add_only',
} as const;
export type StudentSignInMode = ValueOf<typeof StudentSignInMode>;

/**
 * 'never' is a string like the others and so counts as true in a condition; compare with NEVER
 * instead of testing for a value.
 */
export const ApprovalMode = {
  TEACHER: 'teacher',
  TEACHER_STUDENT: 'teacher_student',
  NEVER: 'never',
} as const;
export type ApprovalMode = ValueOf<typeof ApprovalMode>;

export const VideoQuality = {
  HD: 'hd',
  HQ: 'hq',
  MEDIUM: 'medium',
} as const;
export type VideoQuality = ValueOf<typeof VideoQuality>;

/**
 * 'community_prod' is also the beginning of 'community_prod_v2', so compare whole values: a test
 * of the beginning would take the current source for the deprecated one.
 */
export const LibrarySource = {
  AUTHOR: 'author',
  ORG: 'org',
  COMMUNITY_SUBMISSION_QUEUE: 'community_submission_queue',
  COMMUNITY_PROD_V2: 'community_prod_v2',
  ORVANE_CONTENT: 'orvane_content',
  DEPRECATED_COMMUNITY_PROD: 'community_prod',
  DEPRECATED_COMMUNITY_STAGING: 'community_staging',
} as const;
export type LibrarySource = ValueOf<typeof LibrarySource>;

export const ApprovalState = {
  NOT_SUBMITTED: 'not_submitted',
  WAITING_FOR_APPROVAL: 'waiting_for_approval',
  REJECTED: 'rejected',
  APPROVED: 'approved',
} as const;
export type ApprovalState = ValueOf<typeof ApprovalState>;
