/*
 * Loads a library prompt, previews it as an activity card and posts a request that creates a copy
 * for the chosen class. The prompt passes through the post store before it is shown, since the
 * card reads from there. Until that is done a progress dialog stands in for the form. When the
 * response brings the duplicated post, the component renders a redirect to that activity's page
 * instead of the dialog.
 */
import DialogContent from '@mui/material/DialogContent';
import { styled } from '@mui/material/styles';
import TextField from '@mui/material/TextField';
import { type FormEvent, useEffect, useEffectEvent, useState } from 'react';
import { useApiGetWithAlert, useApiPostWithAlert } from '../../services/alerting_requests';
import { trackScreen, useTracking } from '../../services/analytics/tracking';
import { useTranslation } from '../../services/texts/i18n';
import { MenuItem } from '../../web_kit/controls/menu_item';
import { Dialog, type DialogProps } from '../../web_kit/dialog';
import { ActivityInstructionsCard } from '../posts/activity_post_card';
import { activityPath, type PostRecord } from '../posts/post_record';
import { usePostStore } from '../posts/use_post_store';
import { useClasses } from '../session/auth/use_auth';
import { Redirect } from '../session/routes/router';
import { ClosableDialogTitle } from '../widgets/closable_dialog_title';
import { LoadingButton } from '../widgets/loading_button';
import { ProgressDialog } from '../widgets/progress_dialog';

/**
 * Stands for "no class" in the select, which needs a value for each option. It never leaves this
 * component: the request gets undefined as class_id instead.
 */
const NO_CLASS = 'noClass';

/** Half the usual margin, which leaves a phone room for the name of the class. */
const paper = { sx: { margin: 2, width: '100%', maxHeight: 'calc(100% - 32px)' } };

/** Below what scrolls, so that the button is always in sight. */
const AssignForm = styled('form')(({ theme }) => ({
  display: 'flex',
  gap: theme.spacing(2),
  padding: theme.spacing(2, 3),
}));

/**
 * The dialog is open for as long as it is mounted, so `open` is not offered. Closing it means that
 * the parent stops rendering it when onClose is called.
 */
interface AssignActivityDialogProps extends Omit<DialogProps, 'open' | 'onClose'> {
  legacyPromptId: string;
  onClose(): void;
}

/** Previews an activity of the library, and gives the teacher a copy for a class or for a link. */
export const AssignActivityDialog = trackScreen('assignActivityDialog')(
  function AssignActivityDialog({ legacyPromptId, onClose, ...props }: AssignActivityDialogProps) {
    const { t } = useTranslation('activityLibrary');
    const { instrument } = useTracking();
    const classes = useClasses();
    const [classId, setClassId] = useState(NO_CLASS);
    const post = usePromptAsPost(legacyPromptId, onClose);
    // The body is built from the current selection on each render. Nothing is sent until the form
    // is submitted.
    const assigning = useApiPostWithAlert<{ duplicated_post: PostRecord }>(
      '/api/falvendo/post/assign',
      { prompt_id: legacyPromptId, class_id: classId === NO_CLASS ? undefined : classId },
    );

    // Without preventDefault the browser would submit the form itself and leave the page.
    function assign(event: FormEvent) {
      event.preventDefault();
      assigning.run();
    }

    // The early returns have to stay below the hooks above, because React needs the same hooks in
    // the same order on each render.
    if (!post) return <ProgressDialog shown flavor="circular" title="Loading Activity…" />;
    const assigned = assigning.data?.result?.duplicated_post;
    if (assigned) return <Redirect to={activityPath(assigned)} />;

    const title = t('assignActivityTitle', { activityName: post.main_content?.name });
    // The caller's props are spread after fullWidth, maxWidth and slotProps, and so can replace
    // them, but before open, pageTitle and onClose, which always win.
    return (
      <Dialog
        fullWidth
        maxWidth="sm"
        slotProps={{ paper }}
        {...props}
        open
        pageTitle={title}
        onClose={onClose}
      >
        <ClosableDialogTitle title={title} onClose={onClose} />
        <DialogContent sx={{ paddingY: 0.5 }}>
          <ActivityInstructionsCard post={post} />
        </DialogContent>
        <AssignForm onSubmit={instrument('assignActivity', assign)}>
          <TextField
            select
            size="small"
            data-testid=":assignClassSelect"
            label={t('assignActivityClassPickerLabel')}
            value={classId}
            sx={{ flex: 1, minWidth: 0 }}
            onChange={({ target }) => setClassId(target.value)}
          >
            <MenuItem value={NO_CLASS} data-testid=":assignClassOption">
              <em>Anyone with link</em>
            </MenuItem>
            {classes.map(({ class_id, name }) => (
              <MenuItem key={class_id} value={class_id} data-testid=":assignClassOption">
                {name}
              </MenuItem>
            ))}
          </TextField>
          <LoadingButton
            type="submit"
            variant="contained"
            data-testid=":assignActivityButton"
            isLoading={assigning.isLoading}
          >
            {t('assignActivityAssignButtonTitle')}
          </LoadingButton>
        </AssignForm>
      </Dialog>
    );
  },
);

/** A card shows only what a store holds, so the prompt is stored under an id that no post has. */
function usePromptAsPost(promptId: string, onGiveUp: () => void): PostRecord | undefined {
  // The prompt "abc" is kept as "tempUpgraded-abc". Reading and storing must use this same key, or
  // the post would never be found and the progress dialog would stay.
  const key = `tempUpgraded-${promptId}`;
  const [{ post }, { storeUpdatedPost }] = usePostStore(key);
  const { run, data, isLoading } = useApiGetWithAlert<{ post: PostRecord }>(
    '/api/falvendo/post/get_public_legacy_prompt',
    { prompt_id: promptId },
    'userAction',
    onGiveUp,
  );
  useEffect(() => {
    run();
  }, [run]);

  const loaded = data?.result?.post;
  // Stores a copy whose post_id is the key; the response keeps its own id. Being an effect event,
  // it can use the latest storeUpdatedPost while the effect below depends on nothing but the
  // loaded prompt.
  const store = useEffectEvent((prompt: PostRecord) =>
    storeUpdatedPost({ ...prompt, post_id: key }),
  );
  useEffect(() => {
    if (loaded) store(loaded);
  }, [loaded]);
  // Right after the response the prompt is loaded but not yet stored, so `post` can still be
  // undefined for a render. Checking `loaded` as well keeps a post left in the store by an earlier
  // opening from being shown before this request has answered.
  return loaded && !isLoading ? post : undefined;
}
