/*
 * Shows one activity with its instructions, responses and comments. The outer component takes the
 * id from the route, loads the post and responses into their stores and keeps the responses fresh;
 * the inner one is rendered once the post is there and reads the same responses store. What is
 * shown depends on the viewer: the owner gets tools and settings, others a card to respond, and
 * only a known user sees responses and comments.
 */
import { mdiCommentOutline, mdiViewGridOutline } from '@mdi/js';
import Container from '@mui/material/Container';
import Grid from '@mui/material/Grid';
import { useEffect, useRef } from 'react';
import { trackScreen } from '../../services/analytics/tracking';
import { useTranslation } from '../../services/texts/i18n';
import { useRequestStateErrorAlert } from '../../web_kit/alerts/use_request_state_error_alert';
import { Box } from '../../web_kit/box';
import { LoadingScreen } from '../../web_kit/loading_screen';
import { ScreenLayout } from '../frame/screen_layout';
import { ActivityInstructionsCard } from '../posts/activity_post_card';
import { CommentsFeed } from '../posts/comments/comments_feed';
import type { PostRecord } from '../posts/post_record';
import { RESPONSES_REFRESH_MS, usePostResponses } from '../posts/post_responses_store';
import { useStandalonePost } from '../posts/standalone_posts_store';
import { useAuth } from '../session/auth/use_auth';
import { useParams } from '../session/routes/router';
import { PostType } from '../session/shared_enums';
import { useInterval } from '../widgets/use_interval';
import { ActivityBar } from './activity_bar';
import { AddResponseCard } from './add_response_card';
import { ActivitySettingsCard } from './owner/activity_settings_card';
import { CreateClassCard } from './owner/create_class_card';
import { OwnerBarButton, OwnerInstructions } from './owner/owner_tools';
import { ResponseGrid } from './response_grid';
import { ResponseStatsCard } from './response_stats_card';
import { SectionHeader } from './section_header';
import { useViewAsLoggedOut } from './use_view_as_logged_out';

/** Below the bar. */
const RESPONSES_SCROLL_OFFSET = 80;

/** An activity: for its owner how to hand it out, for all others how to respond, and what came back. */
export const ActivityPage = trackScreen('activity')(function ActivityPage() {
  const { activityShortCode, activityPostId } = useParams();
  // The short code wins when the route has both. With neither, the id is an empty string.
  const activityId = activityShortCode ?? activityPostId ?? '';
  const [{ user, role }] = useAuth();
  const personId = user?.person_id;
  const isSigningOut = useViewAsLoggedOut();
  const [{ post, requestState }, { loadPost }] = useStandalonePost(activityId);
  const [responses, { loadResponses, refreshResponses }] = usePostResponses(activityId);

  // biome-ignore lint/correctness/useExhaustiveDependencies: a change of role has emptied the stores.
  useEffect(() => {
    // Nothing is requested while the viewer is being signed out. The flag is a dependency, so
    // loading starts once it turns false.
    if (isSigningOut) return;
    loadPost(activityId);
    // Responses are asked for only with a known person. Signing in changes `personId` and runs the
    // effect again.
    if (personId) loadResponses(activityId);
  }, [isSigningOut, activityId, personId, role, loadPost, loadResponses]);
  useInterval(() => {
    if (personId) refreshResponses(activityId);
  }, RESPONSES_REFRESH_MS);
  useRequestStateErrorAlert('pageLoad', requestState);
  // Once responses are on the page, a failed refresh is reported as a background action and no
  // longer as a failed page load.
  useRequestStateErrorAlert(
    responses.responsesInfo ? 'backgroundAction' : 'pageLoad',
    responses.requestState,
  );

  // Loading hides a post that is already there, too, so a reload unmounts the inner component and
  // its state is lost.
  if (!post || requestState.isLoading) return <LoadingScreen debugMessage="activity" />;
  // The key gives another post a fresh component, so no state or scroll target carries over.
  return <LoadedActivity key={post.post_id} activityId={activityId} activity={post} />;
});

function LoadedActivity({ activityId, activity }: { activityId: string; activity: PostRecord }) {
  const { t } = useTranslation('common');
  const [{ user }, { loadClassInfo }] = useAuth();
  const [{ responsesInfo: loaded, requestState }] = usePostResponses(activityId, PostType.JOURNAL);
  // Responses still in the store stay hidden when there is no user. This one value decides both
  // the statistics card and the response section.
  const responsesInfo = user && loaded;
  const responsesHeader = useRef<HTMLDivElement>(null);
  // The check for a user matters: without it, a missing user and a missing `owner_id` would be
  // equal and make a stranger the owner.
  const isOwner = user !== undefined && user.person_id === activity.owner_id;
  const { class_id: classId } = activity;

  useEffect(() => {
    // Only the owner needs the class. A failure is logged and the page stays usable.
    if (isOwner && classId) loadClassInfo(classId).catch(console.error);
  }, [isOwner, classId, loadClassInfo]);

  function scrollToResponses() {
    const header = responsesHeader.current?.getBoundingClientRect();
    // The header's top is relative to the window, so the scroll position is added to get its place
    // in the document. Scrolled by 200 with the header at 500, the page goes to 200 + 500 - 80 =
    // 620, which leaves the header clear of the bar. Without a header it goes to the end of the
    // document.
    const top = header
      ? window.scrollY + header.top - RESPONSES_SCROLL_OFFSET
      : document.documentElement.scrollHeight;
    window.scrollTo({ top, behavior: 'smooth' });
  }

  // Instructions and the side column take 7 and 5 of the grid's 12 columns from `md` up and are
  // stacked below that. The card for creating a class is shown only to an owner whose activity has
  // none, the counterpart of the effect above, which loads an existing class. An activity with a
  // missing or empty name gets the fallback title.
  return (
    <ScreenLayout
      title={activity.main_content?.name || t('activityPageFallbackTitle')}
      navBar={<ActivityBar>{isOwner && <OwnerBarButton activity={activity} />}</ActivityBar>}
    >
      <Container maxWidth="lg" sx={{ paddingY: { xs: 2, sm: 3 } }}>
        <Grid container spacing={{ xs: 2, sm: 3 }}>
          <Grid size={{ xs: 12, md: 7 }}>
            <ActivityInstructionsCard post={activity} />
          </Grid>
          <Grid size={{ xs: 12, md: 5 }}>
            <Box sx={{ flexDirection: 'column', gap: { xs: 2, sm: 3 } }}>
              {isOwner ? (
                <OwnerInstructions activityId={activityId} activity={activity} />
              ) : (
                <AddResponseCard activityPost={activity} />
              )}
              {responsesInfo && (
                <ResponseStatsCard
                  responsesInfo={responsesInfo}
                  onClickResponses={scrollToResponses}
                />
              )}
              {isOwner && !classId && <CreateClassCard activityPost={activity} />}
            </Box>
          </Grid>
        </Grid>
        {responsesInfo && (
          <section>
            <SectionHeader
              ref={responsesHeader}
              icon={mdiViewGridOutline}
              title={t('activityPageResponsesSectionTitle')}
              isLoading={requestState.isLoading}
            />
            <ResponseGrid activityId={activityId} />
          </section>
        )}
        {isOwner && <ActivitySettingsCard activityPost={activity} />}
        {user && (
          <section>
            <SectionHeader
              icon={mdiCommentOutline}
              title={t('activityPageResponsesSectionComments')}
            />
            <CommentsFeed parentPost={activity} />
          </section>
        )}
      </Container>
    </ScreenLayout>
  );
}
