/*
 * Loads the comments on a post into the responses store, refreshes them at an interval and lists
 * them above the form for a new one. Approved and newly added comments are written to the store
 * under the same key, so the list shows them without waiting for the next refresh.
 */
import Typography from '@mui/material/Typography';
import { useEffect } from 'react';
import { useTranslation } from '../../../services/texts/i18n';
import { useRequestStateErrorAlert } from '../../../web_kit/alerts/use_request_state_error_alert';
import { Box } from '../../../web_kit/box';
import { CircularProgress } from '../../../web_kit/circular_progress';
import { PostType } from '../../session/shared_enums';
import { useInterval } from '../../widgets/use_interval';
import type { PostRecord } from '../post_record';
import { RESPONSES_REFRESH_MS, usePostResponses } from '../post_responses_store';
import { useApprovePosts } from '../use_approve_posts';
import { AddCommentForm } from './add_comment_form';
import { CommentPostBubble } from './comment_post_bubble';

const SPINNER_SIZE = 30;

interface CommentsFeedProps {
  parentPost: PostRecord;
  onAddComment?(comment: PostRecord): void;
}

/** The comments on a post, kept current, and the form for a new one. */
export function CommentsFeed({ parentPost, onAddComment }: CommentsFeedProps) {
  const { t } = useTranslation('common');
  // An empty `short_code` falls back to the post's id as well. Loading, refreshing, inserting and
  // updating must use this one key, or a change would land in a list that isn't shown.
  const key = parentPost.short_code || parentPost.post_id;
  const [{ responsesInfo, requestState }, store] = usePostResponses(key, PostType.COMMENT);
  const { approvePosts, inFlightApprovalPostIds } = useApprovePosts((approved) => {
    for (const comment of approved) store.storeUpdatedResponse(comment, key);
  });

  useEffect(() => {
    store.loadResponses(key);
  }, [store, key]);
  useInterval(() => store.refreshResponses(key), RESPONSES_REFRESH_MS);
  // Once there are comments to show, a failed refresh is reported as a background matter and the
  // list stays.
  useRequestStateErrorAlert(responsesInfo ? 'backgroundAction' : 'pageLoad', requestState);

  function add(comment: PostRecord) {
    // Placed at the end, where the newest comment stands next to the form; the parent is told
    // afterwards.
    store.insertNewResponse(comment, 'end', key);
    onAddComment?.(comment);
  }

  // The form waits for the first answer too, since it takes the ids of the shown comments to
  // recognise one sent twice. If loading has failed, nothing is rendered here.
  if (!responsesInfo) {
    return (
      requestState.isLoading && (
        <Box sx={{ alignItems: 'center', gap: 2, paddingY: 2 }}>
          <CircularProgress size={SPINNER_SIZE} />
          <Typography>{t('commentsFeedLoadingText')}</Typography>
        </Box>
      )
    );
  }
  // An answer without a list counts as no comments, and the form still appears.
  const comments = responsesInfo.filtered_response_objs?.objects ?? [];
  return (
    <Box sx={{ flexDirection: 'column', gap: 1.5, paddingY: 2 }}>
      {comments.map((comment) => (
        <CommentPostBubble
          key={comment.post_id}
          post={comment}
          isApprovingPost={inFlightApprovalPostIds.has(comment.post_id)}
          onApprovePost={() => approvePosts([comment])}
        />
      ))}
      <AddCommentForm parentPost={parentPost} comments={comments} onAddComment={add} />
    </Box>
  );
}
