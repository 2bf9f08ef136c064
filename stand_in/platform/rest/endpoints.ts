/*
 * Joins the sign-in and post handlers with a few for classes, people and items into one table,
 * keyed by method and path. A handler gets the whole call, reads its parameters from the query and
 * either returns the answer or throws a refusal.
 */
import { isInClass } from '../posts/access.ts';
import { POST_ENDPOINTS } from '../posts/endpoints.ts';
import { linkDetails } from './link_details.ts';
import { classRecord } from './records.ts';
import {
  type Endpoints,
  notAllowed,
  notFound,
  requireParameter,
  requirePerson,
  requireTaughtClass,
} from './rest_call.ts';
import { SIGN_IN_ENDPOINTS } from './sign_in.ts';

/** Every REST call whose answer depends on who asks, or on what happened before. */
export const ENDPOINTS: Endpoints = {
  ...SIGN_IN_ENDPOINTS,
  ...POST_ENDPOINTS,

  'GET /api/util/link_details': linkDetails,

  'GET /api/class/info_v2': (call) => {
    const { school, caller } = call;
    const schoolClass = school.classes.get(requireParameter(call, 'class_id'));
    if (!schoolClass) throw notFound('class');
    // A device signed in as this very class needs no person. The check compares objects, not ids,
    // so deviceClass has to be the instance that the school's map holds.
    if (caller.deviceClass !== schoolClass) {
      requirePerson(call);
      if (!isInClass(call, schoolClass.id)) throw notAllowed('You are not in this class.');
    }
    return classRecord(school, schoolClass);
  },

  'POST /api/class/class_code': (call) => ({ class_code: requireTaughtClass(call).code }),

  'POST /api/person/add_seen_feature_nux': (call) => {
    const person = requirePerson(call);
    person.seenFeatures = [...(person.seenFeatures ?? []), requireParameter(call, 'seen_feature')];
  },

  'POST /api/item/request_asset_upload': ({ uploads, query, origin }) =>
    uploads.permit(query.file_extension ?? '', origin),

  'POST /api/item/delete': (call) => {
    requirePerson(call);
    // Deleting the same item twice answers "not found" the second time.
    if (!call.items.delete(requireParameter(call, 'item_id'))) throw notFound('item');
  },
};
