/** The names under which the pages keep who is signed in. Local storage outlives the tab, session storage doesn't. */

/** Local: the auth token. */
export const LOCAL_STORAGE_KEY = '__orvane_falvendo_auth_token__';
/** Session: a token for this tab only, which wins over the local one. */
export const SESSION_STORAGE_OVERRIDE_KEY = '__orvane_falvendo_session_override_auth_token__';
/** Session: the student whom a teacher is viewing as. */
export const OV_SWITCH_USER_ID_KEY = '__orvane_falvendo_switch_user_id__';
/** Session: the student chosen after signing in with a class code. */
export const OV_CLASS_USER_ID_KEY = '__orvane_falvendo_class_user_id__';
/** Session: the role of this tab. */
export const CURRENT_ROLE_KEY = '__orvane_falvendo_current_role__';
/** Local: the role last set in any tab. */
export const LAST_ACTIVE_ROLE_KEY = '__orvane_falvendo_last_active_role__';
/** Both: the person id of whoever last responded to an activity without an account. */
export const VISITOR_ID_KEY = '__orvane_falvendo_visitor_id__';
