/** What a teacher does with an activity: takes it from the library, shares it, makes a class of it. */
import { classRecord } from '../rest/records.ts';
import {
  type Endpoints,
  notAllowed,
  notFound,
  type RestCall,
  requireParameter,
  requirePerson,
  requireTaughtClass,
} from '../rest/rest_call.ts';
import { isOwner, requirePost } from './access.ts';
import { LIBRARY_TABS, libraryPrompts } from './library_pages.ts';
import { nowInSeconds, type Post } from './posts.ts';
import { postRecord } from './records.ts';
import { samplePages } from './sample_pages.ts';

const LIBRARY_AUTHOR_ID = 'person.teacher-2';

export const ACTIVITY_ENDPOINTS: Endpoints = {
  'GET /api/falvendo/activity_library/info': (call) => {
    requirePerson(call);
    return { tabs: { objects: LIBRARY_TABS }, initial_tab_id: LIBRARY_TABS[0]?.id };
  },

  'GET /api/falvendo/post/get_public_legacy_prompt': (call) => ({
    post: postRecord(call, requestedPrompt(call), 'allPages'),
  }),

  'POST /api/falvendo/post/assign': (call) => {
    // Only these three go over to the copy. It gets its own id, version and owner, and no short
    // code from its source.
    const { name, text, pages } = requestedPrompt(call);
    const classId = call.query.class_id && requireTaughtClass(call).id;
    // The pages are cloned so that a later change inside the copy's pages can't reach the post
    // they came from.
    const copy = call.posts.add({
      type: 'activity',
      ownerId: requirePerson(call).id,
      classId,
      name,
      text,
      pages: structuredClone(pages),
      publishedAt: nowInSeconds(),
    });
    // Without a class, the link is the only way to it.
    return { duplicated_post: postRecord(call, classId ? copy : share(call, copy)) };
  },

  'POST /api/falvendo/post/share/enable': (call) => ({
    updated_post: postRecord(call, share(call, ownActivity(call))),
  }),

  'POST /api/falvendo/class/create': (call) => {
    const { school, posts, query } = call;
    const teacher = requirePerson(call);
    // Without a post_id the class starts with no students. With one, the activity moves into the
    // class together with all that has it as parent, started copies included.
    const activity = query.post_id ? ownActivity(call) : undefined;
    const moved = activity ? [activity, ...posts.responsesTo(activity)] : [];
    // The owners of the moved posts become the students, each once and without the teacher: owners
    // teacher, A, B, A give A, B. Both parameters are read before addClass runs, so a missing one
    // leaves no class behind.
    const created = school.addClass({
      name: requireParameter(call, 'class_name'),
      gradeLevel: requireParameter(call, 'grade_level'),
      teacherIds: [teacher.id],
      studentIds: [...new Set(moved.map(({ ownerId }) => ownerId))].filter(
        (id) => id !== teacher.id,
      ),
    });
    // Each change also raises the post's version, so an approval that names the version from
    // before the move is refused.
    for (const post of moved) posts.change(post, { classId: created.id });
    return { class: classRecord(school, created) };
  },
};

/** An activity of the library, or a shared one: lessons name those. */
function requestedPrompt(call: RestCall): Post {
  // Takes an id or a short code. A post that has no short code is passed over here, even for its
  // owner, and the id is then looked up in the library.
  const id = requireParameter(call, 'prompt_id');
  const shared = call.posts.find(id);
  if (shared?.shortCode) return shared;
  const prompt = libraryPrompts().find((offered) => offered.id === id);
  if (!prompt) throw notFound('activity');
  // Date.parse counts in milliseconds, but posts count in seconds.
  const time = Date.parse(prompt.date) / 1000;
  return {
    ...prompt,
    type: 'activity',
    ownerId: LIBRARY_AUTHOR_ID,
    version: 1,
    pages: samplePages(prompt.pictures),
    scopes: [],
    unapprovedScopes: [],
    createdAt: time,
    changedAt: time,
  };
}

function ownActivity(call: RestCall): Post {
  const post = requirePost(call, requireParameter(call, 'post_id'));
  if (post.type !== 'activity' || !isOwner(call, post)) {
    throw notAllowed('This is none of your activities.');
  }
  return post;
}

/** The code is made of the post's number, so no two are the same. */
function share({ posts }: RestCall, post: Post): Post {
  // "post.7" gives "Go0007" and "post.12345" gives "Go12345". A post that has a code keeps it and
  // its version, so links given out earlier go on working.
  const shortCode = `Go${post.id.replace(/\D/g, '').padStart(4, '0')}`;
  return post.shortCode ? post : posts.change(post, { shortCode });
}
