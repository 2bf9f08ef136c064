import { useFeedPost } from './feed_store';
import type { PostView } from './post_lists';
import type { PostRecord } from './post_record';
import { useResponsePost } from './post_responses_store';
import { useStandalonePost } from './standalone_posts_store';

export interface PostPlace {
  classId?: string;
  inResponseToPostId?: string;
}

interface PostActions {
  /** Loads all its pages. */
  loadPost(): Promise<void>;
  storeUpdatedPost(post: PostRecord): void;
}

/** One post from whichever store holds it: the responses to its parent, the feed, or the single posts. */
export function usePostStore(
  postId: string,
  { classId, inResponseToPostId: parent }: PostPlace = {},
): [PostView, PostActions] {
  const [response, responses] = useResponsePost(postId, parent);
  const [{ slotKey, ...ofFeed }, feed] = useFeedPost(postId, classId);
  const [standalone, standalones] = useStandalonePost(postId);

  if (parent && response.post) {
    return [
      response,
      {
        loadPost: () => responses.loadResponse(postId, parent),
        storeUpdatedPost: (post) => responses.storeUpdatedResponse(post, parent),
      },
    ];
  }
  if (ofFeed.post) {
    return [
      ofFeed,
      {
        loadPost: () => feed.loadPost(postId, slotKey),
        storeUpdatedPost: (post) => feed.storeUpdatedPost(post, slotKey),
      },
    ];
  }
  return [
    standalone,
    {
      loadPost: () => standalones.loadPost(postId),
      storeUpdatedPost: standalones.storeUpdatedPost,
    },
  ];
}
