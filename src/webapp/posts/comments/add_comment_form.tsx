/*
 * Collects a comment's text and attachment in a draft and sends them as a post that responds to
 * the parent. The creative tools open in a dialog on a nested route, so the form stays mounted
 * beneath them, and their result goes into the draft instead of being uploaded at once. Submitting
 * stores the promise of the save in the draft, which locks the field until it resolves. A repeated
 * send first looks for the comment on the server, because an earlier attempt may have arrived
 * although its answer was lost.
 */
import { mdiPaperclip } from '@mdi/js';
import TextField from '@mui/material/TextField';
import { type FormEvent, useRef } from 'react';
import { useTracking } from '../../../services/analytics/tracking';
import { type ApiError, ParseError } from '../../../services/rest/api_error';
import { useTranslation } from '../../../services/texts/i18n';
import { useAlert } from '../../../web_kit/alerts/use_alert';
import { Box } from '../../../web_kit/box';
import { IconButton } from '../../../web_kit/controls/icon_button';
import { Dialog } from '../../../web_kit/dialog';
import { PathIcon } from '../../../web_kit/path_icon';
import { CreativeToolsPage } from '../../posting/creative_tools_page';
import type { PostDestination } from '../../posting/upload/post_destination';
import type { PostUploadData } from '../../posting/upload/post_uploader';
import { usePostUploader } from '../../posting/upload/use_post_uploader';
import { useAuth, useIsStillSignedIn } from '../../session/auth/use_auth';
import { NestedRoute, useHistory } from '../../session/routes/router';
import { joinPath, substringBeforeLast } from '../../session/routes/url_utils';
import { PostType } from '../../session/shared_enums';
import { LoadingButton } from '../../widgets/loading_button';
import type { PostRecord } from '../post_record';
import { findSavedComment, type SentComment } from './find_saved_comment';
import { PostAttachmentCard } from './post_attachment_card';
import { useCommentDraft } from './use_comment_draft';

const ATTACHMENT_SEGMENT = 'attachment';
/**
 * Rows of the text field: it starts with 1, or with 6 beside an attachment card, grows with the
 * text up to 10 and scrolls from there.
 */
const ROWS = { plain: 1, withAttachment: 6, most: 10 };

interface AddCommentFormProps {
  parentPost: PostRecord;
  /** Those that are shown. */
  comments: PostRecord[];
  onAddComment(comment: PostRecord): void;
}

/**
 * An empty `class_id` counts as no class and gives an `activity` destination. The object is new on
 * every call, which `usePostUploader` allows for by comparing contents.
 */
function destinationOf({ class_id: classId, post_id }: PostRecord): PostDestination {
  return classId
    ? { destinationType: 'class', classId, inResponseToPostId: post_id }
    : { destinationType: 'activity', inResponseToPostId: post_id };
}

/** A text, a drawing or both. They stay in the form until the server has them. */
export function AddCommentForm({ parentPost, comments, onAddComment }: AddCommentFormProps) {
  const { t } = useTranslation('common');
  const { presentAlert, presentApiError } = useAlert();
  const { instrument } = useTracking();
  const history = useHistory();
  const destination = destinationOf(parentPost);
  const uploader = usePostUploader({ destination });
  const [{ user }] = useAuth();
  const { text, attachment, saving, earlierIds, change } = useCommentDraft(parentPost.post_id);
  const isSaving = saving !== undefined;
  const returnToForm = useRef<() => void>(undefined);

  /** A drawing takes time to upload: on a shared device somebody else may be signed in by then. */
  const isAuthorSignedIn = useIsStillSignedIn();

  // Uploads on a repetition only if the lookup finds nothing. If the lookup itself fails, its
  // error is thrown before any upload, so an unanswered question can't lead to a duplicate.
  async function sendOnce(sent: SentComment, isRepeated: boolean): Promise<PostRecord> {
    const arrived = isRepeated ? await findSavedComment(sent) : undefined;
    // `maySave` receives the function and not its answer, so the question can be put again after
    // the upload has taken its time.
    const options = { postType: PostType.COMMENT, maySave: isAuthorSignedIn };
    const comment = arrived ?? (await uploader.startUpload(options, sent.data));
    if (!comment) throw new ParseError('The answer holds no post');
    return comment;
  }

  /** A failure ends when its alert is answered, so that Retry works after the form is gone. */
  async function save(sent: SentComment, isRepeated: boolean): Promise<boolean> {
    try {
      const comment = await sendOnce(sent, isRepeated);
      // The server has the comment in either case, hence `true` below. The list is left alone if
      // the author is no longer signed in.
      if (isAuthorSignedIn()) onAddComment(comment);
      return true;
    } catch (error) {
      // Another person isn't shown an alert about this comment. `false` tells the draft that the
      // comment was not saved, so it keeps the content.
      if (!isAuthorSignedIn()) return false;
      return new Promise((resolve) => {
        // The outer promise takes over the result of the repeated save, so the one held in the
        // draft stays pending through any number of retries. With `true`, each of them looks for
        // the comment first.
        const retry = () => resolve(save(sent, true));
        presentApiError('userAction', error as ApiError, retry, () => resolve(false));
      });
    }
  }

  function submit(event: FormEvent) {
    event.preventDefault();
    if (!text && !attachment) {
      presentAlert({ title: t('addCommentNoTextOrAttachmentErrorTitle') });
      return;
    }
    // A snapshot, so a retry sends and looks for the same comment whatever the form's props are by
    // then. The attachment's pages replace the empty ones, and `text` comes last so that the
    // form's text wins over any in the attachment.
    const sent: SentComment = {
      parentPostId: parentPost.post_id,
      ownerId: user?.person_id,
      data: { sortedPageIds: [], pages: {}, ...attachment, text },
      earlierIds: earlierIds ?? comments.map(({ post_id }) => post_id),
    };
    // Ids already in the draft mean that this comment was sent before. Say it was first sent with
    // a and b shown, the answer was lost and the alert dismissed: a refresh may now show c, the
    // saved comment. The next submission still holds a and b, so the lookup can recognise c; ids
    // taken afresh would include c and lead to a second copy.
    change({ saving: save(sent, earlierIds !== undefined), earlierIds: sent.earlierIds });
  }

  function openTools() {
    // Taken before the push, while the form's own entry is the current one; closing the tools
    // returns to it.
    returnToForm.current = history.bookmark();
    history.push(joinPath(history.getLocation().pathname, ATTACHMENT_SEGMENT));
  }

  function closeTools() {
    if (returnToForm.current) returnToForm.current();
    // The page was loaded with the tools open.
    else history.replace(substringBeforeLast(history.getLocation().pathname, ATTACHMENT_SEGMENT));
  }

  // Serves the tools' save: the data waits in the draft for the form's submission, and the dialog
  // closes as it does on exit.
  function attach(data: PostUploadData) {
    change({ attachment: data });
    closeTools();
  }

  // A comment has one attachment at most: its card takes the place of the button that opens the
  // tools.
  const endAdornment = attachment ? (
    <Box sx={{ flexShrink: 0, marginLeft: 1 }}>
      <PostAttachmentCard uploadData={attachment} />
    </Box>
  ) : (
    <IconButton
      color="secondary"
      aria-label="Add Attachment"
      data-testid=":addCommentAttachmentButton"
      instrument="clickAddCommentAttachment"
      disabled={isSaving}
      sx={{ margin: -1, marginInlineStart: 0 }}
      onClick={openTools}
    >
      <PathIcon path={mdiPaperclip} />
    </IconButton>
  );

  return (
    <>
      <form onSubmit={instrument('clickAddComment', submit)}>
        <Box sx={{ flexDirection: { xs: 'column', sm: 'row' }, gap: 1.5, marginTop: 1 }}>
          <TextField
            multiline
            name="commentText"
            label={t('addCommentFieldPlaceholder')}
            value={text}
            disabled={isSaving}
            minRows={attachment ? ROWS.withAttachment : ROWS.plain}
            maxRows={ROWS.most}
            sx={{ flexGrow: 1 }}
            slotProps={{
              input: { endAdornment },
              htmlInput: { 'data-testid': ':addCommentTextField' },
            }}
            onChange={({ target }) => change({ text: target.value })}
          />
          <LoadingButton
            type="submit"
            variant="contained"
            size="large"
            data-testid=":loginFormSubmitButton"
            instrument="clickAddComment"
            isLoading={isSaving}
            sx={{ alignSelf: { sm: 'flex-end' }, minHeight: { sm: 56 } }}
          >
            {t('addCommentSubmitButton')}
          </LoadingButton>
        </Box>
      </form>
      {/* Outside the form: the submission of the tool's save dialog would bubble up to it. */}
      <NestedRoute pathSuffix={`/${ATTACHMENT_SEGMENT}`}>
        <Dialog
          open
          fullScreen
          disableEnforceFocus
          slotProps={{ paper: { 'aria-label': t('addAttachmentPageTitle') } }}
        >
          <CreativeToolsPage
            title={t('addAttachmentPageTitle')}
            destinationType={destination.destinationType}
            postType={PostType.COMMENT}
            classId={parentPost.class_id}
            inResponseToPost={parentPost}
            onReadyToUploadPost={attach}
            onExit={closeTools}
          />
        </Dialog>
      </NestedRoute>
    </>
  );
}
