/*
 * Renders a feed as one column: an offer of new posts, a status, the posts, and a button for the
 * next page. It loads the feed on mount and again whenever the source hands over a different
 * loadFeed. The retry button and the offer of new posts share one path, which withdraws the offer
 * and then reloads. Approved posts are written back through the source, which also supplies the
 * posts that are drawn.
 */
import { mdiRefresh } from '@mdi/js';
import Card from '@mui/material/Card';
import Container from '@mui/material/Container';
import Snackbar from '@mui/material/Snackbar';
import Typography from '@mui/material/Typography';
import { useCallback, useEffect } from 'react';
import { useTranslation } from '../../services/texts/i18n';
import { useRequestStateErrorAlert } from '../../web_kit/alerts/use_request_state_error_alert';
import { CoreButton } from '../../web_kit/controls/core_button';
import { IconButton } from '../../web_kit/controls/icon_button';
import { LoadingScreen } from '../../web_kit/loading_screen';
import { PathIcon } from '../../web_kit/path_icon';
import { useApprovePosts } from '../posts/use_approve_posts';
import { CenteredSpinner } from '../widgets/centered_spinner';
import { FeedFailureCard } from './feed_failure_card';
import { FeedPost } from './feed_post';
import { type FeedSource, isFeedLoading } from './use_feed_source';
import { useNewPosts } from './use_new_posts';

/**
 * A plain 1fr column would not shrink below the width of its widest content; the minimum of 0 lets
 * it, so a wide card can't push the column out of the container.
 */
const column = { display: 'grid', gridTemplateColumns: 'minmax(0, 1fr)', gap: 2, paddingY: 2 };

/** The offer of new posts stays until it is used, so it covers neither the bar nor a button. */
const snackbarPlace = {
  marginTop: 7,
  zIndex: 'appBar',
  pointerEvents: 'none',
  '& > .MuiPaper-root': { flexGrow: 0, minWidth: 0, paddingY: 0, pointerEvents: 'auto' },
};

/** A whole feed from top to bottom, a page at a time. */
export function FeedList(source: FeedSource) {
  const { feed, loadFeed, loadMoreFeed, storeUpdatedPost } = source;
  const { t } = useTranslation('common');
  const { hasNewPosts, clearNewPosts } = useNewPosts(source, { keepsAsking: true });
  const { approvePosts, inFlightApprovalPostIds } = useApprovePosts((approved) => {
    for (const post of approved) storeUpdatedPost(post);
  });
  // The two requests alert separately: the first page as part of loading the screen, further pages
  // as something the user asked for.
  useRequestStateErrorAlert('pageLoad', feed.requestState);
  useRequestStateErrorAlert('userAction', feed.loadMoreRequest);

  // Its identity follows loadFeed, and the effect below depends on it. A loadFeed that was new on
  // each render would therefore reload the feed and scroll to the top each time.
  const reload = useCallback(() => {
    loadFeed();
    window.scrollTo({ top: 0, behavior: 'smooth' });
  }, [loadFeed]);
  useEffect(reload, [reload]);

  function showNewPosts() {
    clearNewPosts();
    reload();
  }

  // The order of the cases matters. Loading comes before the error, so that a retry shows a
  // spinner, and the error comes before the empty text, so that a failure isn't reported as "No
  // Posts to show". With posts already present, a reload puts only a small spinner above them and
  // leaves them in place.
  function renderStatus() {
    const isEmpty = feed.posts.length === 0;
    if (isFeedLoading(feed)) {
      return isEmpty ? <LoadingScreen debugMessage="feed" /> : <CenteredSpinner />;
    }
    if (feed.requestState.error) return <FeedFailureCard onRetry={showNewPosts} />;
    return (
      isEmpty && (
        <Card sx={{ padding: 3 }}>
          <Typography align="center">No Posts to show</Typography>
        </Card>
      )
    );
  }

  // A pagingKey means that there is more to fetch; without one the feed ends after its last post.
  // While the next page loads, a spinner replaces the button, so it can't be pressed twice.
  return (
    <Container maxWidth="sm" sx={column}>
      {hasNewPosts && <NewPostsSnackbar onReload={showNewPosts} />}
      {renderStatus()}
      {feed.posts.map((post) => (
        <FeedPost
          key={post.post_id}
          post={post}
          opensActivity={false}
          thumbnailAspectRatio="natural"
          isApprovingPost={inFlightApprovalPostIds.has(post.post_id)}
          onApprovePost={() => approvePosts([post])}
        />
      ))}
      {feed.pagingKey &&
        (feed.loadMoreRequest.isLoading ? (
          <CenteredSpinner />
        ) : (
          <CoreButton
            variant="outlined"
            size="large"
            data-testid=":loadMoreFeedButton"
            instrument="clickLoadMoreFeed"
            sx={{ justifySelf: 'center' }}
            onClick={() => loadMoreFeed()}
          >
            {t('loadMoreFeedButtonTitle')}
          </CoreButton>
        ))}
    </Container>
  );
}

/**
 * It has no timeout and no close handler. It goes away only when the parent stops rendering it,
 * which clearing the new posts brings about. The button is labelled "close" but reloads the feed.
 */
function NewPostsSnackbar({ onReload }: { onReload(): void }) {
  const { t } = useTranslation('common');
  return (
    <Snackbar
      open
      anchorOrigin={{ vertical: 'top', horizontal: 'center' }}
      message={t('shouldRefreshFeedMessage')}
      sx={snackbarPlace}
      action={
        <IconButton
          color="inherit"
          aria-label="close"
          data-testid=":refreshFeedButton"
          instrument="clickRefreshFeed"
          onClick={() => onReload()}
        >
          <PathIcon path={mdiRefresh} />
        </IconButton>
      }
    />
  );
}
