/*
 * Lets a teacher write an announcement to a class and choose who sees it. The typed text lives
 * here, while `AudienceDialog` supplies the choice of scopes and calls `send` with them. Sending
 * uploads a post without pages, then pushes the current path with the new post's id and closes the
 * dialog. Text that wasn't sent is set aside under a key for the class and fills the field next
 * time.
 */
import TextField from '@mui/material/TextField';
import { useState } from 'react';
import { trackScreen } from '../../../services/analytics/tracking';
import type { ApiError } from '../../../services/rest/api_error';
import { useTranslation } from '../../../services/texts/i18n';
import { useAlert } from '../../../web_kit/alerts/use_alert';
import { useSetAside } from '../../posting/leaving/use_set_aside';
import { AudienceDialog, type AudienceDialogFrame } from '../../posting/saving/audience_dialog';
import { usePostUploader } from '../../posting/upload/use_post_uploader';
import { useIsStillSignedIn } from '../../session/auth/use_auth';
import { useHistory } from '../../session/routes/router';
import { PostType } from '../../session/shared_enums';

const MESSAGE_ROWS = 5;

export const CreateAnnouncementDialog = trackScreen('createAnnouncementDialog')(
  function CreateAnnouncementDialog({
    classId,
    ...props
  }: AudienceDialogFrame & { classId: string }) {
    const { t } = useTranslation('common');
    const { presentApiError } = useAlert();
    const history = useHistory();
    // Used by the uploader and by the audience dialog, so the scopes on offer belong to the place
    // the post goes to.
    const destination = { destinationType: 'class', classId } as const;
    const uploader = usePostUploader({ destination });
    /** On a shared device somebody else may be, once the server answers. */
    const isAuthorSignedIn = useIsStillSignedIn();
    // Besides the progress title, this decides whether the text may be set aside.
    const [isSending, setSending] = useState(false);
    // What is being sent would be offered a second time.
    const found = useSetAside(`announcement to ${classId}`, (): string => (isSending ? '' : text));
    // `found` counts only in the first render. The callback above reads `text` before this
    // declaration, which works only as long as it is called after the render has got this far.
    const [text, setText] = useState(found ?? '');

    async function send(scopes: string[]) {
      setSending(true);
      try {
        // `maySave` passes the sign-in check itself and not its present result, so the uploader
        // can ask at the time it matters.
        const saved = await uploader.startUpload(
          { postType: PostType.ANNOUNCMENT, scopes, maySave: isAuthorSignedIn },
          { sortedPageIds: [], pages: {}, text },
        );
        // Somebody else's screen must neither move nor learn of the post.
        if (!isAuthorSignedIn()) return;
        // The sections load again, and name the new post to the server.
        history.push(history.getLocation().pathname, { recentlyAddedPostId: saved?.post_id });
        // `isSending` stays true after a success, so closing doesn't set the sent text aside.
        props.onClose();
      } catch (error) {
        // Comes before the sign-in check, so the unsent text can be set aside again even if its
        // author has gone.
        setSending(false);
        if (!isAuthorSignedIn()) return;
        // The retry keeps the scopes already chosen, and nobody has to pick them twice.
        presentApiError('userAction', error as ApiError, () => send(scopes));
      }
    }

    // Spaces alone count as unsaved input but also as empty: '  ' differs from '', yet trims to
    // nothing.
    return (
      <AudienceDialog
        {...props}
        destination={destination}
        title={t('createAnnouncementDialogTitle')}
        submitTitle={t('createAnnouncementDialogSaveButton')}
        progressTitle={isSending ? 'Sending Announcement' : undefined}
        hasUnsavedInput={text !== ''}
        isEmpty={!text.trim()}
        onChoose={send}
      >
        <TextField
          fullWidth
          multiline
          rows={MESSAGE_ROWS}
          label={t('createAnnouncementDialogMessageTextBoxLabel')}
          value={text}
          slotProps={{ htmlInput: { 'data-testid': ':announcementMessageField' } }}
          sx={{ marginTop: 1 }}
          onChange={({ target }) => setText(target.value)}
        />
      </AudienceDialog>
    );
  },
);
