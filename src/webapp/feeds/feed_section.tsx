/*
 * Renders the start of a feed as a strip of cards under a heading, with a link to the feed's full
 * page. One entry component wraps the section in its own feed store and derives the source there;
 * the other takes a ready source from its caller. Either way the section loads the feed itself
 * after mounting, and puts at most one status card before the posts: loading, new posts, failure
 * or empty.
 */
import { mdiRefresh } from '@mdi/js';
import Typography from '@mui/material/Typography';
import { type ReactNode, useEffect } from 'react';
import { useRequestStateErrorAlert } from '../../web_kit/alerts/use_request_state_error_alert';
import { CircularProgress } from '../../web_kit/circular_progress';
import { PathIcon } from '../../web_kit/path_icon';
import { useClassId } from '../frame/use_class_id';
import { FeedContainer } from '../posts/feed_store';
import type { PostRecord } from '../posts/post_record';
import { useApprovePosts } from '../posts/use_approve_posts';
import { classPath } from '../session/routes/class_path';
import { useHistory } from '../session/routes/router';
import { PostType } from '../session/shared_enums';
import { PlaceholderCard } from '../widgets/placeholder_card';
import { FeedFailureCard } from './feed_failure_card';
import { FeedPost } from './feed_post';
import { useRecentlyApprovedPost } from './recently_approved_post';
import {
  AddCard,
  type AddCardProps,
  FeedSectionHeader,
  type SectionHeading,
  Strip,
  StripSlot,
} from './strip';
import { type FeedSource, isFeedLoading, useFeedSource } from './use_feed_source';
import { useNewPosts } from './use_new_posts';

/** A text fills the room that is left in the strip, up to a line length that still reads well. */
const textSlot = { flexGrow: 1, maxWidth: 720 };

/**
 * What a section shows, apart from where its posts come from. headerCard, the add card and the
 * status come before the posts, in that order.
 */
interface SectionProps extends SectionHeading {
  feedIdentifier: string;
  headerCard?: ReactNode;
  placeholderCardProps?: AddCardProps;
  emptyStateCard?: ReactNode;
  /** Without posts not even the heading is shown. */
  hideIfEmpty?: boolean;
  /** In place of opening the post. */
  onClickPost?(post: PostRecord): void;
}

export interface ClassFeedSectionProps extends SectionProps {
  classId?: string;
  recentlyAddedPostId?: string;
}

/** A strip that loads its feed into a store of its own, since a store holds one feed for each class. */
export function ClassFeedSection(props: ClassFeedSectionProps) {
  return (
    <FeedContainer>
      <SectionInOwnStore {...props} />
    </FeedContainer>
  );
}

/**
 * A component of its own because useFeedSource has to be called below the FeedContainer; called in
 * ClassFeedSection, it would run outside the store that is created there.
 */
function SectionInOwnStore({ classId, recentlyAddedPostId, ...section }: ClassFeedSectionProps) {
  const source = useFeedSource(section.feedIdentifier, classId, recentlyAddedPostId);
  // The source is spread last, so its values win over a section prop of the same name.
  return <FeedSection {...section} {...source} />;
}

/**
 * The first page of a feed, as a strip.
 *
 * @public
 */
export function FeedSection(props: SectionProps & Omit<FeedSource, 'loadMoreFeed'>) {
  // The whole props object also serves as the source for useNewPosts. There is no loadMoreFeed
  // among them, which is why the strip links to the full feed instead of paging.
  const { feed, feedIdentifier, loadFeed, placeholderCardProps, onClickPost } = props;
  const history = useHistory();
  const classId = useClassId();
  const [, { setRecentlyApprovedPostId }] = useRecentlyApprovedPost();
  const { hasNewPosts, clearNewPosts } = useNewPosts(props, { keepsAsking: false });
  // Besides being stored, an approved post is announced by its id through the shared hook, so that
  // components outside this section's store can learn of it.
  const { approvePosts, inFlightApprovalPostIds } = useApprovePosts((approved) => {
    for (const post of approved) {
      props.storeUpdatedPost(post);
      setRecentlyApprovedPostId(post.post_id);
    }
  });
  useRequestStateErrorAlert('userAction', feed.requestState);
  useRequestStateErrorAlert('userAction', feed.loadMoreRequest);
  // Runs after mounting and again for each new loadFeed, so a caller has to pass a function that
  // stays the same between renders unless the feed itself changes.
  useEffect(() => {
    loadFeed();
  }, [loadFeed]);

  // Serves both the new-posts card and the retry button. Clearing first keeps the offer from
  // returning once the loading card is gone.
  function reload() {
    clearNewPosts();
    loadFeed();
  }

  // The first case that applies wins. An offer of new posts outranks a failure, since both cards
  // lead to the same reload. For a feed with posts the last line gives false, and without an
  // emptyStateCard it gives undefined; both make the strip leave out the status slot.
  function renderStatus() {
    if (isFeedLoading(feed)) {
      return (
        <PlaceholderCard>
          <CircularProgress />
        </PlaceholderCard>
      );
    }
    if (hasNewPosts) return <NewPostsCard onClick={reload} />;
    if (feed.requestState.error) return <FeedFailureCard onRetry={reload} />;
    return feed.posts.length === 0 && props.emptyStateCard;
  }

  // This also hides the loading and failure cards: the section appears only once there are posts.
  // The return has to stay below the hooks, and the effect above still loads the feed while
  // nothing is shown.
  if (props.hideIfEmpty && feed.posts.length === 0) return null;
  const status = renderStatus();
  // The posts stay in the strip beside any status card, so a reload doesn't empty it. A post gets
  // an onClick only if the section has onClickPost; otherwise it is passed undefined and
  // FeedPost's cards handle the click in their own way.
  return (
    <>
      <FeedSectionHeader
        icon={props.icon}
        localizedTitle={props.localizedTitle}
        onViewMore={() => history.push(`${classPath(String(classId))}/${feedIdentifier}`)}
      />
      <Strip>
        {props.headerCard}
        {placeholderCardProps && <AddCard {...placeholderCardProps} />}
        {status && <StripSlot>{status}</StripSlot>}
        {feed.posts.map((post) => (
          <StripSlot
            key={post.post_id}
            sx={post.post_type === PostType.ANNOUNCMENT ? textSlot : undefined}
          >
            <FeedPost
              post={post}
              opensActivity
              thumbnailAspectRatio={16 / 9}
              isApprovingPost={inFlightApprovalPostIds.has(post.post_id)}
              onApprovePost={() => approvePosts([post])}
              onClick={onClickPost && (() => onClickPost(post))}
            />
          </StripSlot>
        ))}
      </Strip>
    </>
  );
}

/**
 * The whole card is the button, and a click on it is tracked as "refreshFeed".
 */
function NewPostsCard({ onClick }: { onClick(): void }) {
  return (
    <PlaceholderCard instrument="refreshFeed" onClick={onClick}>
      <PathIcon path={mdiRefresh} color="primary" sx={{ fontSize: 56, marginBottom: 1 }} />
      <Typography variant="button" color="primary">
        Load New Posts
      </Typography>
    </PlaceholderCard>
  );
}
