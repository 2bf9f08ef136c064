/**
 * All that pages and host say to each other: `send` takes its types from these tables, the stand-in
 * phone refuses what they don't know, and docs/host.md is written from them. Pages import the types
 * only, so none of the texts is shipped.
 */

interface FieldTypes {
  text: string;
  /**
   * The type lets NaN and the infinities through, though JSON has no form for them. On its way to
   * the host an infinity becomes null in Android's text and `Number.MAX_VALUE` in the copy for
   * iOS, so a number that must arrive as it is has to be finite.
   */
  number: number;
  boolean: boolean;
  /**
   * Being readonly, it takes frozen and ordinary arrays alike. What the elements are is not
   * checked: for `assetTypeFilters` the four allowed words stand only in the field's meaning, and
   * a list of numbers would compile too.
   */
  list: readonly unknown[];
  /**
   * Anything but a primitive fits, arrays and functions included, so this type only keeps out
   * texts, numbers, booleans and nothing at all. The shape of a record such as `uploadData` is
   * told in its meaning, and the compiler doesn't hold a sender to it.
   */
  record: object;
  /**
   * Null and undefined fit here already. Writing "anything?" therefore doesn't widen the value; it
   * only lets the sender leave the key out, as with `logPayload`.
   */
  anything: unknown;
}
/**
 * The names that a table may use for a field. A new line in `FieldTypes` is enough to add one:
 * `Field` then takes the name with and without "?", and `ValueOfField` finds its value type. A
 * name that isn't there fails at the `satisfies` of the table that uses it.
 */
export type FieldType = keyof FieldTypes;

/** A type with "?" may be null or missing. */
export type Field = readonly [type: FieldType | `${FieldType}?`, meaning?: string];
/**
 * The keys are the very names under which the values travel, so renaming one changes what the host
 * receives. They belong to one message on one channel: `followExternalLink` takes `externalUrl`
 * from the viewer but `externalURL` from the drawing canvas, and the types refuse the one in place
 * of the other.
 */
type Fields = Readonly<Record<string, Field>>;

/**
 * Of these members only `parameters` shapes the type of a call. The others are told in words or as
 * a mark: `send` leaves the type of the answer to its caller, with unknown as the default, and it
 * adds the place whenever it is given an element or an event whose target is one, whether or not
 * `hasPlace` is set.
 */
export interface Message {
  /** Follows "Sent …". */
  when: string;
  /**
   * Leave this out, rather than giving an empty table, for a message that carries nothing. The
   * sender then has to pass null, as in `send(null, 'requestOneUpData', null)`; with an empty
   * table the type would ask for an object instead.
   */
  parameters?: Fields;
  /** What the page does with the answer. Without it the host may answer anything, or nothing. */
  answer?: string;
  /** The place of the pressed control goes along, in `x`, `y`, `width` and `height`. */
  hasPlace?: true;
}

/**
 * Both page channels spread these in, and they must: the functions in `error_reports.ts` take
 * either channel, and for such a union only actions that both tables have can be sent. The same
 * three names stand in `REPORTS` in `host_channel.ts`, which keeps a failed report from raising
 * another error. A report that is added here needs its name there too, or its rejection reaches
 * the page as an unhandled one and is reported in turn.
 */
const reports = {
  logRequested: {
    when: 'for a line of the log',
    parameters: {
      logMessage: ['text'],
      logPayload: ['anything?'],
      logLevel: ['text', '"info", "warn" or "error"'],
    },
  },
  jsEventError: {
    when: 'for an error that nothing in the page handled',
    parameters: { jsError: ['text', 'the error with its place in the code'] },
  },
  reactError: {
    when: 'when the page could not be drawn, and shows a notice in its place',
    parameters: { jsError: ['text', 'the error with its place in the code'] },
  },
} as const satisfies Record<string, Message>;

/**
 * Shared by the viewer and the drawing canvas. Only the wording is common to them: each table
 * gives the action its own parameter, and the two names differ in their last letters.
 */
const LINK_IS_FOLLOWED = 'when somebody follows a link to the web: the host opens the address';
/**
 * The meaning of `outstandingAssets` in both `onDoneButtonPressed` and `onSaveDraft`, which hand
 * over the same list and differ in what the user chose. The field is a plain "list", so that its
 * entries are addresses is a rule for the sender to keep.
 */
const LOCAL_ADDRESSES = 'their local addresses. What has an `http` address counts as stored';
/**
 * The answer to both messages that carry `outstandingAssets`. An empty map is still an answer,
 * because `respond` rejects only falsy results and those of the type "error": `{}` resolves the
 * promise, null rejects it.
 */
const STORAGE_IDS =
  'the storage id of each file by its local address. An error if one can’t be stored: a file without an id is missing from the post';

/** One table for each channel that a page sends its messages on. */
export const HOST_MESSAGES = {
  viewer: {
    requestOneUpData: {
      when: 'once, as the page starts. Nothing shows before the answer',
      answer:
        '`{item, initialPageIndex, initialClickInfo, featureFlags}`: the post (`FeedItemRecord` in `src/one_up/page/feed_item_record.ts`), the page to begin with, the tap that opened it, and the flags by the names that the server gives them',
    },
    didFinishLoading: { when: 'once, when the post shows' },
    didPage: {
      when: 'when another page is shown',
      parameters: { pageIndex: ['number', 'counted from 0'] },
    },
    handleOnPress: { when: 'for a tap on the page', hasPlace: true },
    handleDoubleTap: {
      when: 'for a double tap, which zooms in or out',
      parameters: { willZoom: ['boolean?', 'whether it zooms in'] },
    },
    followExternalLink: { when: LINK_IS_FOLLOWED, parameters: { externalUrl: ['text'] } },
    didPlayVideo: { when: 'when a video begins to play' },
    didStopVideo: { when: 'when its player closes' },
    errorAlertRequested: {
      when: 'when something can’t be shown or played: the host tells the user',
      parameters: { errorType: ['text'], errorTitle: ['text?'], errorMessage: ['text?'] },
    },
    ...reports,
  },

  'drawing canvas': {
    requestInitialCanvasData: {
      when: 'once, as the page starts. Nothing shows before the answer',
      answer:
        '`InitialCanvasData` in `src/creative_tools/screen/android/initial_canvas_data.ts`: who draws, the flags, the tool to open, the post to edit, and whatever was autosaved',
    },
    didFinishLoadingCanvas: { when: 'once, when every page of the work has been read' },
    setCurrentCreativeTool: {
      when: 'when the page changes between the drawing and a camera. The host hands it back as `currentCreativeTool` if it must start the page again',
      parameters: { currentCreativeTool: ['text', '"drawing", "photo_camera" or "video_camera"'] },
    },

    autosavePagesData: {
      when: 'after every change. The host keeps the newest, and hands it back as `autosavedPagesDataArray`',
      parameters: { pages: ['list', 'every page, in order'] },
    },
    autosaveCurrentPageId: {
      when: 'when another page is open',
      parameters: { currentPageId: ['text?'] },
    },
    autosaveCompositeImageURLs: {
      when: 'when pictures of pages have changed',
      parameters: {
        compositeImageURLsToUpdate: ['record?', 'data URLs by page id'],
        compositeImageURLsPageIdsToDelete: ['list?'],
      },
    },
    autosaveCompositeImageScaleMappings: {
      when: 'along with the pictures: how much larger than its page each of them is',
      parameters: {
        compositeImageScaleMappingsToUpdate: ['record?', 'numbers by page id'],
        compositeImageScaleMappingsToDelete: ['list?'],
      },
    },

    requestFileUpload: {
      when: 'when somebody wants to add a file: the host shows its picker',
      parameters: {
        assetTypeFilters: ['list', '"image", "video", "audio" or "document"'],
        currentPageHasVideo: ['boolean?', 'then another one is refused'],
        alreadyHasVideoAlertTitle: ['text?', 'for the refusal'],
        alreadyHasVideoAlertMessage: ['text?'],
      },
      answer: '`{assets, showAlreadyHasVideoAlertMessage}`. An error when nothing was picked',
      hasPlace: true,
    },
    takeCanvasPhoto: {
      when: 'when somebody wants to add a photo: the host shows its camera',
      answer: '`{type, assetUrl}`. An error when none was taken',
      hasPlace: true,
    },
    takeCanvasVideo: {
      when: 'when somebody wants to add a video, if the flag "android-client-video-transcoder" is on',
      answer:
        '`{type, assetUrl, thumbnailUrl, options}`. With `options.metadata.origin` "VIDEO_RECORDING" the user can record that video anew. An error when none was taken',
      hasPlace: true,
    },
    onCameraPictureAdded: {
      when: 'for a photo taken with the page’s own camera: the host stores it',
      parameters: { imageDataUrl: ['text'] },
      answer: '`{assetUrl}`: where it is stored',
    },
    onCameraVideoAdded: {
      when: 'for a video taken with the page’s own camera: the host stores it',
      parameters: { videoDataUrl: ['text'], thumbnailDataUrl: ['text?'] },
      answer: '`{assetUrl, thumbnailUrl}`: where they are stored',
    },
    onScreenRecordingAdded: {
      when: 'for a finished recording of the drawing: the host stores it',
      parameters: { videoDataUrl: ['text'], thumbnailDataUrl: ['text?'] },
      answer: '`{assetUrl, thumbnailUrl}`: where they are stored',
    },

    audioRecordingPermissionsRequested: {
      when: 'before a recording with sound',
      answer: 'anything but an error lets the recording start',
    },
    startAudioRecordingRequested: {
      when: 'next, before the page opens the microphone',
      answer: 'anything but an error lets the recording start',
    },
    pauseAudioRecordingRequested: { when: 'when the recording pauses' },
    resumeAudioRecordingRequested: { when: 'when it goes on' },
    cancelAudioRecordingRequested: { when: 'when it ends, before the microphone is free' },
    stopAudioRecordingRequested: {
      when: 'for a finished voice recording: the host stores it',
      parameters: { audioDataUrl: ['text', 'a WAV file'] },
      answer: 'the address at which it is stored, as a text',
    },

    fetchLinkDetails: {
      when: 'for every address that is typed into a link',
      parameters: { linkURL: ['text'] },
      answer:
        '`{url_status, url, title, encoded_image}`. An object can be linked to an address with the status "ok_url", and with "bad_url" too: a host that refuses one answers "bad_words_url"',
    },
    followExternalLink: { when: LINK_IS_FOLLOWED, parameters: { externalURL: ['text'] } },
    viewPromptInstructions: {
      when: 'when a pupil wants to read the activity’s instructions',
      hasPlace: true,
    },

    onDoneButtonPressed: {
      when: 'on Done: the host uploads the files that only the phone has',
      parameters: { outstandingAssets: ['list', LOCAL_ADDRESSES] },
      answer: STORAGE_IDS,
    },
    onSaveDraft: {
      when: 'on Save as Draft, in place of the message above',
      parameters: { outstandingAssets: ['list', LOCAL_ADDRESSES] },
      answer: STORAGE_IDS,
    },
    finishDraftingDrawingItem: {
      when: 'with the finished work, once its files are uploaded: the host saves the post and closes the page',
      parameters: {
        uploadData: [
          'record',
          '`UploadData` in `src/creative_tools/screen/saving/upload_records.ts`: the pages, their pictures, and `isDraft`. The voice of a page’s caption, `captionData.audio.audioUrl`, is still to be uploaded if it lies in a file',
        ],
      },
      answer: 'an error leaves the tool open with the work as it was',
    },
    cancelDraftingDrawingItem: {
      when: 'to leave the tool: the host closes the page',
      parameters: {
        shouldSkipGoBackAlert: ['boolean', 'false when the host should ask for confirmation first'],
      },
      hasPlace: true,
    },

    confirmAlertRequested: {
      when: 'to ask a question. The viewer’s alerts come on this channel too',
      parameters: {
        alertTitle: ['text'],
        alertMessage: ['text?'],
        alertOptions: ['record', 'labels, and the `type`: "active" or "destructive"'],
      },
      answer: '"confirmed" or "denied"',
    },
    okAlertRequested: {
      when: 'to tell something',
      parameters: { alertTitle: ['text'], alertMessage: ['text?'] },
      answer: 'anything, when it has been read',
    },
    errorAlertRequested: {
      when: 'to tell of a failure',
      parameters: {
        alertTitle: ['text'],
        alertMessage: ['text?'],
        alertErrorObject: ['text?', 'the error as JSON, for the host’s own log'],
      },
      answer: 'anything, when it has been read',
    },
    ...reports,
  },

  initializer: {
    fetchSupportedHandlers: {
      when: 'first of all. Without an answer the page stays empty',
      answer:
        'the names of the actions that the host supports, in a list for each namespace. The page sends no others',
    },
  },
  appConfig: {
    getAppConfig: {
      when: 'next, before anything shows',
      answer:
        '`{buildType, rozaApiEndpoint, isClassApp, version, build, osMajorNumber}`. A test build’s endpoint decides which servers the page asks',
    },
  },
  auth: {
    getAuthToken: {
      when: 'before requests to the servers',
      answer:
        'the token. Nothing means that nobody is signed in, and clears drafts and unsent messages. An error doesn’t',
    },
    getClassCodeStudentId: {
      when: 'along with the token',
      answer: 'the id of the pupil who was chosen on a class’s shared device, or nothing',
    },
    getRole: {
      when: 'for the name of the way back into the app',
      answer: '"teacher", "student", "family", "parent", "org_admin", or nothing',
    },
    getLastAccessedClassId: { when: 'for its picture', answer: 'the id of a class, or nothing' },
    storeAuthToken: {
      when: 'after a sign-in in the page',
      parameters: {
        authToken: ['text'],
        currentSessionOnly: ['boolean', 'whether to forget it with the page'],
      },
    },
    clearAuthToken: { when: 'after a sign-out in the page' },
  },
  appDelegate: {
    finishedLoadingApp: { when: 'once, when the first screen shows' },
    failedToRender: {
      when: 'when the page could not be drawn',
      parameters: { error: ['text'] },
    },
    exitForLogin: {
      when: 'when nobody is signed in: the host may show its own sign-in. Until then the page’s own shows',
    },
    exit: { when: 'to leave the page' },
  },
  entryPoint: {
    handleNativeEntry: {
      when: 'once messaging shows',
      answer:
        '`{pushNotification}`, as it is announced below, or `{universalLink}` if one of them opened the app: its conversation is opened. The link’s path holds `/messaging_app_redirect/c/CONVERSATION/`',
    },
  },
  messageAttachment: {
    createNewItem: {
      when: 'to attach something to a message: the host shows its creative tool',
      answer: '`{itemId}`; without an id nothing is attached',
    },
    editItem: {
      when: 'to change an attachment that isn’t sent yet',
      parameters: { itemId: ['text'], userId: ['text'] },
      answer: '`{itemId}` if it was changed',
    },
    downloadItem: {
      when: 'to save an attachment on the phone: the host tells the user how that ends',
      parameters: { item: ['record', 'the post, with its pages'] },
    },
  },
  alert: {
    apiErrorAlert: {
      when: 'when a request fails. A host that doesn’t support it leaves the alert to the page',
      parameters: {
        requestReason: ['text', '"pageLoad", "userAction" or "backgroundAction"'],
        errorTitle: ['anything?', 'a text, or the key of one'],
        errorMessage: ['anything?', 'a text, or the key of one'],
        suggestedAction: ['text?', '"retry", "cancel" or "logout"'],
      },
      answer: '"retry" sends the request again',
    },
  },
} as const satisfies Record<string, Record<string, Message>>;

/**
 * The types below are all read off the table, so a message is added or changed there and nowhere
 * else. That works because of how the table ends: `as const` keeps every "text" or "number?" as
 * that exact word, and `satisfies` checks the shape without replacing the names of channels and
 * actions by plain strings.
 */
type Messages = typeof HOST_MESSAGES;
/**
 * The first two keys are the channels that `createHostChannel` serves; its `Name` admits no
 * others. The rest are namespaces such as "auth". The names of those two aren't part of the
 * message that `send` builds: on Android it is the entry point that tells them apart, and on iOS
 * both go through the one handler `bridgeCall`.
 */
export type Channel = keyof Messages;

/**
 * For one channel these are all its actions. For a union of channels they are only the actions
 * that every one of them has, since `keyof` a union gives the common keys: for "viewer" and
 * "drawing canvas" together "reactError" is in, "didPage" is not. The `& string` drops the number
 * and symbol keys that `keyof` allows for in general, so that an action can be used as a text.
 */
export type ActionOn<On extends Channel> = keyof Messages[On] & string;

/**
 * The pattern splits the "?" off the name. "text?" matches with `Type` as "text" and gives string,
 * null or undefined; "number" has no "?" to match, takes the other branch and gives number. The
 * intersection with `FieldType` is needed there because the compiler doesn't conclude from the
 * failed match that the name is a plain one, and would refuse it as a key of `FieldTypes`.
 */
type ValueOfField<Given extends Field> = Given[0] extends `${infer Type extends FieldType}?`
  ? FieldTypes[Type] | null | undefined
  : FieldTypes[Given[0] & FieldType];

/**
 * The names of the fields that a sender may leave out, as a union. For `requestFileUpload` these
 * are `currentPageHasVideo`, `alreadyHasVideoAlertTitle` and `alreadyHasVideoAlertMessage`, but
 * not `assetTypeFilters`. When no field has a "?", as in `jsEventError`, the union is empty, that
 * is never.
 */
type Optional<Given extends Fields> = {
  /**
   * Each field is mapped to its own name or to never. Looking the result up by all its keys then
   * joins the values into one union, in which never disappears, so only the names with a "?" are
   * left.
   */
  [Name in keyof Given]: Given[Name][0] extends `${string}?` ? Name : never;
}[keyof Given];

/**
 * The object that a sender passes, put together from two halves, because a mapped type gives its
 * "?" to all of its keys or to none. `okAlertRequested` comes out as `{ alertTitle: string }` and
 * `{ alertMessage?: string | null }`, so `{ alertTitle: 'Saved' }` is enough, while leaving out
 * the title doesn't compile.
 */
type Values<Given extends Fields> = {
  /**
   * The required half: every name that `Optional` doesn't list. The two halves must share no name,
   * for in an intersection a key that is required in one half is required in the whole. If all
   * fields are optional, as in `autosaveCurrentPageId`, this half is empty and `{}` will do.
   */
  [Name in Exclude<keyof Given, Optional<Given>>]: ValueOfField<Given[Name]>;
} & { [Name in Optional<Given>]?: ValueOfField<Given[Name]> };

/** Null for a message without any. */
export type ParametersOf<
  On extends Channel,
  Action extends ActionOn<On>,
> = Messages[On][Action] extends {
  /**
   * Matches only a message whose entry has the key at all, and takes its table of fields from
   * there. So `didPage` on "viewer" gives `{ pageIndex: number }`, while `didPlayVideo`, which has
   * none, falls to the other branch. The limit to `Fields` is what allows `Given` to be handed on
   * to `Values`.
   */
  parameters: infer Given extends Fields;
}
  ? Values<Given>
  : null;

/** What the host calls on the page's `nativeBridge`, with the values that it hands over. */
export const HOST_COMMANDS = {
  respond: {
    page: 'both',
    when: 'answers a message. No value, or one whose `type` is "error", is a failure',
    values: { messageId: ['text'], result: ['anything?'] },
  },
  onWillEnterBackground: {
    page: 'both',
    when: 'the app goes to the background: the viewer stops videos and voices; the tool pauses a recording and hands over its autosave, and what plays there goes on',
  },
  onBackPressed: {
    page: 'tool',
    when: 'the phone’s back key was pressed. The page closes what lies on top, one thing a press, and asks to be left with "cancelDraftingDrawingItem" when nothing is left to close',
  },
  onShowAssetUploadsProgress: {
    page: 'tool',
    when: 'an upload begins: the page shows how far it is',
    values: { progress: ['number', 'from 0 to 1'] },
  },
  onUpdateAssetUploadsProgress: {
    page: 'tool',
    when: 'the upload goes on',
    values: { progress: ['number', 'from 0 to 1'] },
  },
  onHideAssetUploadsProgress: { page: 'tool', when: 'the upload has ended, well or not' },
} as const satisfies Record<
  string,
  { page: 'tool' | 'both'; when: string; values?: Record<string, Field> }
>;

/** What the host announces to the messaging page with `nativeBridgeMessageHandler.broadcast(channel, event)`. */
export const HOST_EVENTS = {
  keyboard: {
    when: 'the phone’s keyboard has come, gone or changed its height',
    event: {
      type: ['text', '"keyboardHeightChanged"'],
      keyboardHeight: ['number', 'in pixels'],
      keyboardAnimationDuration: ['number', 'in seconds'],
    },
  },
  androidAction: {
    when: 'the phone’s back key was pressed. The page closes what lies on top, one thing a press, then goes one screen back, and sends "exit" from the first',
    event: { type: ['text', '"backButtonPressed"'] },
  },
  pushNotification: {
    when: 'a notification was opened while the page runs',
    event: {
      type: ['text', '"pushNotification"'],
      pushNotification: [
        'record',
        '`{category, action}`: "FALVENDO_MESSAGING", and `r://view_convo?conversationId=` with the id',
      ],
    },
  },
} as const satisfies Record<string, { when: string; event: Record<string, Field> }>;
