/** Who may see, answer and approve a post. */
import { notAllowed, notFound, type RestCall, signedOut } from '../rest/rest_call.ts';
import type { ClassRole } from '../school/school.ts';
import type { Post } from './posts.ts';

export function isInClass(
  { school, caller }: RestCall,
  classId = '',
  roles: ClassRole[] = ['TEACHER', 'STUDENT', 'FAMILY'],
): boolean {
  const schoolClass = school.classes.get(classId);
  if (!schoolClass || !caller.person) return false;
  const { id } = caller.person;
  return roles.some((role) => school.memberIds(schoolClass, role).includes(id));
}

export const isOwner = ({ caller }: RestCall, post?: Post) =>
  post !== undefined && post.ownerId === caller.person?.id;

/** The teachers of its class, and whoever set the activity that it answers. */
export const mayApprove = (call: RestCall, post: Post) =>
  isInClass(call, post.classId, ['TEACHER']) || isOwner(call, call.posts.find(post.parentId));

export function maySee(call: RestCall, post: Post): boolean {
  if (post.shortCode || isOwner(call, post)) return true;
  if (!post.publishedAt) return false;
  if (mayApprove(call, post)) return true;
  if (post.unapprovedScopes.length > 0 || !isInAudience(call, post)) return false;
  const parent = call.posts.find(post.parentId);
  return isInClass(call, post.classId) || Boolean(call.caller.person && parent?.shortCode);
}

/** A family sees what its children see, and what they made. A post without scopes is for everybody. */
function isInAudience({ caller: { person } }: RestCall, { scopes, ownerId }: Post): boolean {
  const pupilIds = [person?.id, ...(person?.childIds ?? [])];
  const reaches = (scope: string) =>
    !/^(teachers|student):/.test(scope) || pupilIds.some((id) => scope === `student:${id}`);
  return scopes.length === 0 || scopes.some(reaches) || pupilIds.includes(ownerId);
}

export function requirePost(call: RestCall, idOrShortCode: string): Post {
  const post = call.posts.find(idOrShortCode);
  if (!post) throw notFound('post');
  if (maySee(call, post)) return post;
  throw call.caller.person ? notAllowed('This post is not shared with you.') : signedOut();
}
