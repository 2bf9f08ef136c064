import { useFeedClassId, useFeedPost } from './feed_store';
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
  const feedClassId = useFeedClassId(classId);
  const [response, responses] = useResponsePost(postId, parent);
  const [ofClassFeed, feed] = useFeedPost(postId, classId);
  const [ofHomeFeed] = useFeedPost(postId);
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
  // A teacher's own activities stand in the home feed, whichever class each belongs to.
  if (ofClassFeed.post || ofHomeFeed.post) {
    const slot = ofClassFeed.post ? feedClassId : undefined;
    return [
      ofClassFeed.post ? ofClassFeed : ofHomeFeed,
      {
        loadPost: () => feed.loadPost(postId, slot),
        storeUpdatedPost: (post) => feed.storeUpdatedPost(post, slot),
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
