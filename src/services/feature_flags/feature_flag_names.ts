/**
 * The server's names of the flags that switch features and set limits. To be imported as a namespace, so
 * that a page carries only those that it reads.
 */

export const ADD_STUDENTS_FROM_SCHOOL_DIRECTORY = 'add-students-from-school-directory';
/**
 * The constants keep their literal types, which `useFeatureFlag` turns into a key of
 * `FeatureFlags`. `activitiesSearch` is not declared there, so its value is `unknown` and the
 * caller must narrow it.
 */
export const ACTIVITIES_SEARCH = 'activities-search';
export const ADMIN_SCHOOL_ANNOUNCEMENTS = 'admin-school-announcements';
export const ALLOW_ACTIVITY_LIBRARY_ON_MOBILE_WEB = 'allow-activity-library-on-mobile-web';
/**
 * Declared in `FeatureFlags` as `allowCanvasInteractionBehindPens`, so the hook returns `boolean |
 * undefined` for it.
 */
export const ALLOW_CANVAS_INTERACTION_BEHIND_PENS = 'allow-canvas-interaction-behind-pens';
export const ALLOW_INCREMENTAL_CSV_ROSTERING = 'allow-incremental-csv-rostering';
export const AMBASSADOR_APPLICATION_TOGGLE = 'ambassador-application-toggle';
export const ANIMATE_FEED_ITEM_PAGING_BUTTONS = 'animate-feed-item-paging-buttons';
export const BLOCK_CLIPCHAMP_VIDEO_RECORDING = 'block-clipchamp-video-recording';
/**
 * Holds a text, not a switch: "respectItem" and "editable" are both truthy, so compare the value
 * itself.
 */
export const CANVAS_ASPECT_RATIO_BEHAVIOR = 'canvas-aspect-ratio-behavior';
export const CLEVER_IOS_SSO_REDIRECT = 'clever-ios-sso-redirect';
export const COCONUT_VIDEO_TRANSCODING = 'coconut-video-transcoding';
/**
 * Names are looked up whole. Setting the shorter `coconut-video-transcoding` says nothing about
 * this one.
 */
export const COCONUT_VIDEO_TRANSCODING_CLASS_OVERRIDE = 'coconut-video-transcoding-class-override';
export const DELETE_YOUR_OWN_ACCOUNT = 'delete-your-own-account';
export const DISABLE_LINK_TOOL = 'disable-link-tool';
export const EDIT_ITEM_IN_NEW_TAB = 'edit-item-in-new-tab';
export const SKILLS_ACTIVITY_SHARE_FLOW_AND_APPROVAL_FLOW_IMPROVEMENTS =
  'skills-activity-share-flow-and-approval-flow-improvements';
export const ENABLE_AMPLITUDE = 'enable-amplitude';
export const ENABLE_ASYNCHRONOUS_JOURNAL_DOWNLOADS = 'enable-asynchronous-journal-downloads';
/**
 * The type behind `useFeatureFlag` splits at hyphens only, so a name with underscores is typed
 * `unknown`. The lookup itself splits at both and finds `enableAuthorProfiles`.
 */
export const ENABLE_AUTHOR_PROFILES = 'enable_author_profiles';
export const ENABLE_CLASS_LINK_ROSTERING = 'enable-class-link-rostering';
export const ENABLE_CONTRIBUTE_BANNER = 'enable-contribute-banner';
export const ENABLE_CREATIVE_TOOLS_PDF_IMPORT = 'enable-creative-tools-pdf-import';
/**
 * Letters and digits count as separate words: "enable", "s", "3", "pdf", "upload" join to
 * `enableS3PdfUpload`.
 */
export const ENABLE_S3_PDF_UPLOAD = 'enable_s3_pdf_upload';
export const ENABLE_DISTRICT_ACTIVITY_LIBRARY = 'enable-district-activity-library';
export const ENABLE_DISTRICT_USER_LOOKUP = 'enable-district-user-lookup';
export const ENABLE_FAMILY_DIRECT_CONNECT = 'enable-family-direct-connect';
export const ENABLE_FAMILY_DIRECT_CONNECT_WITH_SMS = 'enable-family-direct-connect-with-sms';
export const ENABLE_NEW_FAMILY_QR_CODES = 'enable-new-family-qr-codes';
export const ENABLE_LOCIZE = 'enable-locize';
export const ENABLE_PROGRESS_ACTIVITY_FILTER = 'enable-progress-activity-filter';
export const ENABLE_PROGRESS_DASHBOARD = 'enable-progress-dashboard';
export const ENABLE_PROGRESS_EXPORT = 'enable-progress-export';
export const ENABLE_PROMPT_COLLECTIONS = 'enable_prompt_collections';
export const ENABLE_PROMPT_COLLECTIONS_EDITORIAL_OPTIONS =
  'enable_prompt_collections_editorial_options';
export const ENABLE_PROMPT_DETAILS_GRID = 'enable-prompt-details-grid';
export const ENABLE_PROMPT_LIBRARY_V2 = 'enable_prompt_library_v2';
export const ENABLE_PROMPT_SHARING = 'enable_prompt_sharing';
export const ENABLE_PUBLIC_ACTIVITY_LIBRARY = 'enable-public-activity-library';
export const ENABLE_PUBLIC_LIBRARY_REDIRECT = 'enable-public-library-redirect';
export const SHOW_RATING_SCALE_CLASS_SETTING = 'show-rating-scale-class-setting';
export const ENABLE_RELATED_ACTIVITIES = 'enable-related-activities';
/**
 * The lookup goes by the string, not by the constant's name: the key is
 * `enableFalvendoMessageAttachments`, without the "d".
 */
export const ENABLED_FALVENDO_MESSAGE_ATTACHMENTS = 'enable-falvendo-message-attachments';
export const ENABLE_REPORT_LOGS_TO_SERVER = 'enable-report-logs-to-server';
export const ENABLE_SAMPLE_STUDENT = 'enable_sample_student';
export const ENABLE_CLASS_NAV_SHOW_HIDE_TOGGLE = 'enable-class-nav-show-hide-toggle';
export const ENABLE_STUDENT_ACTIVITY_REPORT_DOWNLOAD_V2 =
  'enable-student-activity-report-download-v2';
/**
 * A key of its own, apart from the flag above: a page that needs both must read both.
 */
export const ENABLE_STUDENT_ACTIVITY_REPORT_DOWNLOAD_V2_FOR_DISTRICTS =
  'enable-student-activity-report-download-v2-for-districts';
export const STATE_PARAM_OAUTH = 'state-param-oauth';
export const ENABLE_STUDENT_ARCHIVED_WORK = 'enable-student-archived-work';
export const ENABLE_TERMS_PRIVACY_POLICY_BANNER = 'enable_terms_privacy_policy_banner';
export const ENABLE_TOOL_KEYBOARD_SHORTCUTS = 'enable-tool-keyboard-shortcuts';
export const ENABLE_TRY_IT_SIGNUP_FLOW = 'enable-try-it-signup-flow';
export const ENABLE_WEBAPP_FALVENDO_MESSAGING = 'enable-webapp-falvendo-messaging';
export const EXPLICIT_SEND_ACTIVITY = 'explicit-send-activity';
export const FEED_THUMBNAIL_SIZE = 'feed-thumbnail-size';
export const GOOGLE_CLASSROOM_IMPORT = 'google-classroom-import';
export const HIDE_ACTIVITY_LIBRARY_BACK_BUTTON = 'hide-activity-library-back-button';
export const HIDE_SCHOOL_BADGE_COUNTS = 'hide_school_badge_counts';
export const HIDE_SEND_VIA_MESSAGE = 'hide_send_via_message';
export const INVITE_BANNER_IN_FEED = 'invite-banner-in-feed';
/**
 * A number, or `undefined` when not set. Any `>` or `<` against `undefined` is false, so a caller
 * without a default of its own would apply no limit. Use `??` for that default, as `||` would also
 * replace a limit of 0.
 */
export const MAX_PAGES_CREATIVE_TOOLS = 'max-pages-creative-tools';
/**
 * Unlike the limit above, this one is not declared in `FeatureFlags`, so it arrives as `unknown`
 * and needs a check before any arithmetic.
 */
export const MAX_PAGES_FILE_PICKER = 'max-pages-file-picker';
/**
 * In bytes: a limit of 50 MiB is 52428800, not 50.
 */
export const MAX_VIDEO_SIZE_CREATIVE_TOOLS = 'max-video-size-creative-tools';
export const MESSAGES_BETA_NUX_BANNER = 'messages-beta-nux-banner';
export const NEW_ADD_STUDENT_FLOW = 'new-add-student-flow';
export const NIGHTLY_AUTOMATIC_SYNC_BY_SCHOOL = 'nightly-automatic-sync-by-school';
/**
 * An identifier cannot begin with a digit, hence the words here. The camel-cased key does begin
 * with one, `1To1SignInStudentSwitcher`, so reading it from the `featureFlags` property takes
 * brackets.
 */
export const ONE_TO_ONE_SIGN_IN_STUDENT_SWITCHER = '1-to-1-sign-in-student-switcher';
export const PDF_IMPORT_IMAGE_SCALE = 'pdf-import-image-scale';
export const PREVENT_STUDENTS_DELETING_ACTIVITY_PAGES = 'prevent-students-deleting-activity-pages';
export const PROMPT_DETAILS_EMAIL_ACTIVITY = 'prompt-details-email-activity';
export const PROMPT_DETAILS_AS_PAGE_STATE = 'prompt-details-as-page-state';
/**
 * Becomes `rosterSyncV2`, just as "roster-sync-v2" would. Names that differ only in their
 * separators share one key, and the later entry of the server's map wins.
 */
export const ROSTER_SYNC_V_2 = 'roster-sync-v-2';
export const SCHOOLWIDE_SETTINGS = 'schoolwide_settings';
export const SCHOOL_SEARCH_QUERY_EXPANSION = 'school-search-query-expansion';
export const SCHOOL_SELECTION_FEED_BANNER = 'school-selection-feed-banner';
/**
 * The digit stands as a word of its own: `sendActivityToTeachers3DotsMenu`.
 */
export const SEND_ACTIVITY_TO_TEACHERS_3_DOTS_MENU = 'send-activity-to-teachers-3-dots-menu';
export const SHARE_ACTIVITY_WITH_OTHER_TEACHERS = 'share-activity-with-other-teachers';
export const SHARE_ORVANE_POPUP_POST_ITEM_APPROVAL = 'share-orvane-popup-post-item-approval';
export const SHOW_CHATBOT_WEB = 'show_chatbot_web';
export const SHOW_CHROME_EXTENSION_PROMO = 'show-chrome-extension-promo';
export const SHOW_EMOJI_PICKER = 'show-emoji-picker';
export const TEACHER_INVITE_BANNER_IN_SCHOOL_SELECTION =
  'teacher-invite-banner-in-school-selection';
export const SHOW_MESSAGE_OPTIONS_MENU = 'show_message_options_menu';
export const SHOW_NEW_SCHOOL_DASHBOARD_OVERVIEW_TAB = 'show-new-school-dashboard-overview-tab';
export const SHOW_ORG_FAMILIES_TAB = 'show-org-families-tab';
export const SHOW_REGIONAL_DATA_STORAGE = 'show-regional-data-storage';
export const SHOW_ADMIN_GC_MESSAGING_TOGGLE_CONTROL = 'show-admin-gc-messaging-toggle-control';
export const SHOW_SCHOOL_SELECTION = 'show_school_selection';
export const SHOW_SHARE_BUTTON = 'show-share-button';
export const TRUSTED_IP_SETTINGS = 'trusted_ip_settings';
export const STUDENT_ACTIVITY_LINK = 'student-activity-link';
export const BTS_STUDENT_LOGIN_FLOW_V_2 = 'bts-student-login-flow-v-2';
export const STUDENT_HOME_LOGIN_GENERATION_FEED_BANNER =
  'student-home-login-generation-feed-banner';
/**
 * Not covered by the flag above, although its name begins the same: each has its own key.
 */
export const STUDENT_HOME_LOGIN_GENERATION_FEED_BANNER_ADMIN =
  'student-home-login-generation-feed-banner-admin';
export const STUDENT_HOME_LOGIN_CODE_GENERATION = 'student-home-login-code-generation';
export const ADMIN_FAMILY_INVITES_CSV_GENERATION = 'admin-family-invites-csv-generation';
export const SUPPORT_CHANGE_EMAIL = 'support-change-email';
export const SUPPORT_DELETE_USER = 'support-delete-user';
export const SUPPORT_MARK_EMAIL_VALID = 'support-mark-email-valid';
export const SUPPORT_SWITCH_ACCOUNT_TYPE = 'support-switch-account-type';
export const USE_GENERIC_CSV_SKILLS_IMPORT = 'use-generic-csv-skills-import';
/**
 * The type and the lookup take different ways to the same key. The type keeps "v8" as one piece
 * and the lookup splits it into "v" and "8", yet both give `useV8CodecForWebVideos`, which is
 * declared as a boolean.
 */
export const USE_V8_CODEC_FOR_WEB_VIDEOS = 'use-v8-codec-for-web-videos';
export const VIEW_SUPPORT_DASHBOARD = 'view-support-dashboard';
/**
 * A text such as "edit" or "view". A plain truth test cannot tell the two apart.
 */
export const VIDEO_CAPTIONS_MODE = 'video-captions-mode';
/**
 * A name added to this list works in lookups at once, but its value stays `unknown` until
 * `FeatureFlags` declares the camel-cased key, here `zipDownloadAdminButtons`.
 */
export const ZIP_DOWNLOAD_ADMIN_BUTTONS = 'zip-download-admin-buttons';
