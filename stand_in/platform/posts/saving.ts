/*
 * Takes a post from upload permits to a stored record. A client first asks for one picture permit
 * and one canvas permit per page, then sends a save call that names the uploaded files by their
 * storage ids. The save checks the body, then the caller's rights, then every page, and changes
 * the posts only after all of these have passed. The answer holds all pages but no canvases.
 */
import {
  badRequest,
  type Endpoints,
  notAllowed,
  type RestCall,
  requireParameter,
  requirePerson,
} from '../rest/rest_call.ts';
import { isInClass, isOwner, mayApprove, requirePost } from './access.ts';
import { nowInSeconds, type Page, type Post, type PostType } from './posts.ts';
import { ADDRESS_KEYS, postRecord } from './records.ts';

interface PageDescription {
  composite_image_s3_id: string;
  composite_image_size: Page['size'];
  canvas_json_s3_id: string;
  video_s3_id?: string;
  text_caption?: string;
}

interface SaveBody {
  post_type: PostType;
  post_id?: string;
  in_response_to_post_id?: string;
  class_id?: string;
  scopes?: string[];
  content: {
    sorted_page_ids: string[];
    text?: string;
    updated_page_description_keyed_by_page_id?: Record<string, PageDescription>;
  };
}

export const SAVING_ENDPOINTS: Endpoints = {
  'GET /api/falvendo/post/scope/options': (call) => {
    requirePerson(call);
    return { scope_options: { objects: scopeOptions(call) } };
  },

  'POST /api/falvendo/post/request_page_upload': (call) => {
    requirePerson(call);
    // "3" gives three pairs of permits. "0" counts as present, since it is a text that isn't
    // empty, and gives an empty list, as does a text that is no number.
    const length = Number(requireParameter(call, 'num_pages'));
    const page_requests = Array.from({ length }, () => ({
      composite_image: call.uploads.permit('jpg', call.origin),
      canvas_json: call.uploads.permit('json', call.origin),
    }));
    return { page_requests };
  },

  'POST /api/falvendo/post/save': (call) => ({ post: postRecord(call, save(call), 'allPages') }),
};

/**
 * The answer depends on the class and on the caller's role in it. Without a class, or with an
 * unknown one, the activity is the only audience. Otherwise the whole class is marked as the
 * default, and teachers may also pick one pupil, while others may pick the teachers.
 */
function scopeOptions(call: RestCall) {
  const option = (localized_title: string, scope: string) => ({
    localized_title,
    scopes: { objects: [scope] },
  });
  const schoolClass = call.school.classes.get(call.query.class_id ?? '');
  if (!schoolClass) return [option('Everyone in This Activity', 'activity')];
  const wholeClass = { ...option(schoolClass.name, `class:${schoolClass.id}`), default: true };
  if (!isInClass(call, schoolClass.id, ['TEACHER'])) {
    return [option('Only My Teacher', `teachers:${schoolClass.id}`), wholeClass];
  }
  const pupils = call.school.peopleOf(schoolClass.studentIds);
  const onePupil = {
    localized_title: 'One Student',
    is_group: true,
    localized_parameter_title: 'Student',
    children: { objects: pupils.map(({ id, name }) => option(name, `student:${id}`)) },
  };
  return [wholeClass, onePupil];
}

/**
 * With a post_id this changes that post, otherwise it adds a new one. All refusals come before the
 * first change to the posts, so a refused call leaves them as they were.
 */
function save(call: RestCall): Post {
  const person = requirePerson(call);
  const body: SaveBody = JSON.parse(call.body ?? '{}');
  const { post_type: type, post_id, in_response_to_post_id, class_id: classId, content } = body;
  if (!type || !content) throw badRequest('A post needs a type and a content.');
  // Only a journal post has to name its audience. Other types may leave the scopes out and then go
  // to their class.
  if (type === 'journal' && !body.scopes?.length) throw badRequest('A post needs an audience.');

  const parent = in_response_to_post_id ? requirePost(call, in_response_to_post_id) : undefined;
  const edited = post_id ? requirePost(call, post_id) : undefined;
  if (edited && !isOwner(call, edited) && !mayApprove(call, edited)) {
    throw notAllowed('This post is not yours.');
  }
  // An edit must name the class that the post is in already, and an answer the class of its
  // parent, so neither can move a post elsewhere. Only a post that stands alone is checked by
  // membership.
  const place = edited ?? parent;
  if (place ? place.classId !== classId : !isInClass(call, classId)) {
    throw notAllowed('You cannot post to this class.');
  }

  // The sorted ids decide both order and content. If a post has pages a and b, the ids b, a with a
  // description for a alone keep b as stored, read a anew and put b first. A page whose id is left
  // out is dropped.
  const pages = content.sorted_page_ids.map((id) => {
    const description = content.updated_page_description_keyed_by_page_id?.[id];
    const page = description ? readPage(call, id, description) : edited?.pages.find(hasId(id));
    if (!page) throw badRequest(`The page ${id} was never uploaded.`);
    return page;
  });
  const post =
    edited ?? call.posts.add({ type, ownerId: person.id, classId, parentId: parent?.id });
  const scopes = body.scopes ?? [`class:${classId}`];
  // This is worked out at each save: an edit by someone who may not approve puts all scopes back
  // to unapproved, and one by an approver clears them. The first publishing time stays.
  const needsApproval = classId !== undefined && !mayApprove(call, post);
  return call.posts.change(post, {
    pages,
    text: content.text ?? post.text,
    scopes,
    unapprovedScopes: needsApproval ? scopes : [],
    publishedAt: post.publishedAt ?? nowInSeconds(),
  });
}

const hasId = (id: string) => (page: Page) => page.id === id;

/** Refuses a page that names a file which storage never got, or one that only its device has. */
function readPage(call: RestCall, id: string, description: PageDescription): Page {
  const { composite_image_s3_id, canvas_json_s3_id, video_s3_id } = description;
  // Gives the content of an uploaded file. Ids under "media/" may be absent from the uploads, as
  // the sample pictures are, and then give undefined instead of a refusal.
  const requireFile = (storageId: unknown) => {
    const file = call.uploads.read(`${call.origin}/uploads/${storageId}`);
    if (!file && !String(storageId).startsWith('media/')) {
      throw badRequest(`The file ${storageId} was never uploaded.`);
    }
    return file?.content;
  };
  requireFile(composite_image_s3_id);
  if (video_s3_id) requireFile(video_s3_id);
  const canvas: Required<Page>['canvas'] = JSON.parse(String(requireFile(canvas_json_s3_id)));
  for (const object of canvas.objects) {
    for (const key of ADDRESS_KEYS) {
      if (object[`${key}_S3id`]) requireFile(object[`${key}_S3id`]);
      // An object with src null passes, because the text "null" has no such prefix, while "blob:"
      // followed by anything is refused.
      if (/^(blob|data|file):/.test(String(object[key]))) {
        throw badRequest(`The "${key}" of an object is a local address.`);
      }
    }
  }
  return {
    id,
    pictureId: composite_image_s3_id,
    size: description.composite_image_size,
    canvas,
    videoId: video_s3_id,
    caption: description.text_caption,
  };
}
