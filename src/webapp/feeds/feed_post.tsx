import { ActivityPostCard } from '../posts/activity_post_card';
import { CommentPostBubble } from '../posts/comments/comment_post_bubble';
import { PostCard, type PostCardProps } from '../posts/post_card';
import { PostType } from '../session/shared_enums';
import { AnnouncementText } from './announcement_text';

interface FeedPostProps extends Omit<PostCardProps, 'disable1up'> {
  /** Whether the picture of an activity leads to its page. */
  opensActivity: boolean;
}

/** A post of a feed, in the card of its type. */
export function FeedPost({ opensActivity, ...card }: FeedPostProps) {
  const { post } = card;
  switch (post.post_type) {
    case PostType.JOURNAL:
      return <PostCard {...card} />;
    case PostType.ACTIVITY:
      return <ActivityPostCard {...card} size="small" disable1up={!opensActivity} />;
    case PostType.ANNOUNCMENT:
      return <AnnouncementText post={post} />;
    case PostType.COMMENT:
      return <CommentPostBubble {...card} />;
    default:
      throw new Error(`Unhandled post type: ${post.post_type}`);
  }
}
