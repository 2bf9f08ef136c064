/*
 * Gathers the post endpoints in one table: the handlers for reading, answering and approving,
 * together with those for saving, feeds and activities. The handlers here get a post through
 * requirePost, which throws if the caller may not see it, and answer with records made of it. An
 * answer that startResponse copies has no publishedAt, so listResponses counts it as in progress
 * as long as that is missing.
 */
import { userRecord } from '../rest/records.ts';
import {
  badRequest,
  type Endpoints,
  notAllowed,
  type RestCall,
  requireParameter,
  requirePerson,
} from '../rest/rest_call.ts';
import { tokenOf } from '../school/tokens.ts';
import { mayApprove, maySee, requirePost } from './access.ts';
import { ACTIVITY_ENDPOINTS } from './activities.ts';
import { FEED_ENDPOINTS } from './feeds.ts';
import { type PageDetail, postRecord } from './records.ts';
import { SAVING_ENDPOINTS } from './saving.ts';

interface ApprovalRequest {
  post_id: string;
  version: number;
  action: string;
}

const requestedPost = (call: RestCall) => requirePost(call, requireParameter(call, 'post_id'));

export const POST_ENDPOINTS: Endpoints = {
  ...SAVING_ENDPOINTS,
  ...FEED_ENDPOINTS,
  ...ACTIVITY_ENDPOINTS,

  'GET /api/falvendo/post': (call) => ({
    post: postRecord(call, requestedPost(call), requestedDetail(call)),
  }),

  'GET /api/falvendo/post/responses': listResponses,

  'POST /api/falvendo/post/start_response': startResponse,

  'POST /api/falvendo/post/approve': (call) => {
    requirePerson(call);
    const requests: ApprovalRequest[] = JSON.parse(call.body ?? '{}').approval_requests ?? [];
    // Checks every request before the first change, so one refusal throws and leaves all the posts
    // as they were.
    const posts = requests.map(({ post_id, version, action }) => {
      const post = requirePost(call, post_id);
      if (!mayApprove(call, post)) throw notAllowed('Only a teacher can approve this post.');
      if (action !== 'approve') throw badRequest(`"${action}" is no action.`);
      if (version !== post.version) throw badRequest('This post has changed. Look at it again.');
      return post;
    });
    // The change raises the version: a request for version 3 leaves the post at 4, and the same
    // request sent again is refused.
    const approved = posts.map((post) => call.posts.change(post, { unapprovedScopes: [] }));
    return { updated_posts: { objects: approved.map((post) => postRecord(call, post)) } };
  },
};

function requestedDetail({ query }: RestCall): PageDetail {
  // Query values are text, so only "true" counts. Canvas data wins when both are asked for.
  if (query.load_canvas_data === 'true') return 'canvasData';
  return query.load_pages === 'true' ? 'allPages' : 'firstPage';
}

function listResponses(call: RestCall) {
  requirePerson(call);
  const parent = requestedPost(call);
  const responses = call.posts.responsesTo(parent);
  const since = call.query.if_responses_added_since_timestamp;
  // A page that polls gets the short answer unless something changed at or after its time. Started
  // copies count too: with since at 100, a copy changed at 100 brings the full answer, one at 99.5
  // doesn't.
  if (since && !responses.some(({ changedAt }) => changedAt >= Number(since))) {
    return { responses_added: false, parent_post_id: parent.id };
  }
  const finished = responses.filter((post) => post.publishedAt && maySee(call, post));
  return {
    responses_added: true,
    parent_post_id: parent.id,
    responses_info: {
      filtered_response_objs: { objects: finished.map((post) => postRecord(call, post)) },
      total_finished_responses_count: finished.length,
      total_in_progress_responses_count: responses.filter((post) => !post.publishedAt).length,
    },
  };
}

/** Copies an activity for the one who answers it, or any other post for editing. */
function startResponse(call: RestCall) {
  const { school, posts, query } = call;
  const source = requestedPost(call);
  const name = query.respondent_name;
  // The post has been found and allowed by now, so a refused request adds no visitor. A name makes
  // a new person each time, even for a caller who is signed in.
  const visitor = name ? school.addPerson('visitor', { name }) : undefined;
  const person = visitor ?? requirePerson(call);
  const isAnswer = source.type === 'activity' && !query.load_content;
  const copy = posts.add({
    ownerId: person.id,
    classId: source.classId,
    pages: structuredClone(source.pages),
    ...(isAnswer
      ? { type: 'journal', parentId: source.id }
      : { type: source.type, name: source.name, text: source.text }),
  });
  // The record is made for the copy's owner, since a new visitor is not yet the caller of this
  // request.
  return {
    duplicated_post: postRecord({ ...call, caller: { person } }, copy, 'canvasData'),
    auth_token: visitor && tokenOf(visitor.id),
    temp_user: visitor && userRecord(school, visitor),
  };
}
