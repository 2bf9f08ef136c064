/*
 * Shows the responses to one activity as a grid of post cards, or a placeholder text when there
 * are none. The posts come from the responses store of the activity. An approval made on a card
 * goes through the approval hook, whose callback writes the approved posts back into that same
 * store, from which the grid is drawn.
 */
import Grid from '@mui/material/Grid';
import Typography from '@mui/material/Typography';
import { useTranslation } from '../../services/texts/i18n';
import { PostCard } from '../posts/post_card';
import type { PostRecord } from '../posts/post_record';
import { usePostResponses } from '../posts/post_responses_store';
import { useApprovePosts } from '../posts/use_approve_posts';
import { PostType } from '../session/shared_enums';
import { PlaceholderCard } from '../widgets/placeholder_card';

/** On half a phone's width the paging buttons would cover the picture. */
const columnsOf = ({ main_content: content }: PostRecord) => ({
  xs: (content?.num_pages ?? 0) > 1 ? 12 : 6,
  sm: 6,
  md: 3,
});

/** The work that pupils made for an activity. */
export function ResponseGrid({ activityId }: { activityId: string }) {
  const { t } = useTranslation('common');
  const [{ responsesInfo }, store] = usePostResponses(activityId, PostType.JOURNAL);
  // Each approved post is stored under this activity's id, the same id that the list above is read
  // with.
  const { approvePosts, inFlightApprovalPostIds } = useApprovePosts((approved) => {
    for (const post of approved) store.storeUpdatedResponse(post, activityId);
  });
  // A store without responsesInfo yields an empty list here, so it shows the placeholder too, just
  // like an activity without responses.
  const responses = responsesInfo?.filtered_response_objs?.objects ?? [];

  if (responses.length === 0) {
    return (
      <PlaceholderCard>
        <Typography color="textSecondary">{t('activityPageResponsesSectionEmptyState')}</Typography>
      </PlaceholderCard>
    );
  }
  return (
    <Grid container spacing={2}>
      {responses.map((post) => (
        <Grid key={post.post_id} size={columnsOf(post)} sx={{ display: 'flex' }}>
          <PostCard
            post={post}
            thumbnailAspectRatio={16 / 9}
            isApprovingPost={inFlightApprovalPostIds.has(post.post_id)}
            onApprovePost={() => approvePosts([post])}
          />
        </Grid>
      ))}
    </Grid>
  );
}
