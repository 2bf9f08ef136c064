import { readData } from '../school/read_data.ts';
import { samplePages } from './sample_pages.ts';

export type PostType = 'journal' | 'activity' | 'announcement' | 'comment';

/** Files are named by their storage ids. Those of the sample posts begin with "media/". */
export interface Page {
  id: string;
  pictureId: string;
  size: { width: number; height: number };
  canvas?: { objects: Record<string, unknown>[] };
  videoId?: string;
  caption?: string;
}

export interface Post {
  id: string;
  type: PostType;
  ownerId: string;
  version: number;
  /** Of an activity that is shared: whoever knows it may see and answer the activity. */
  shortCode?: string;
  classId?: string;
  /** The activity that it answers, or the post that it comments on. */
  parentId?: string;
  name?: string;
  text?: string;
  pages: Page[];
  scopes: string[];
  unapprovedScopes: string[];
  /** In seconds since the epoch, as are the next two. */
  createdAt: number;
  /** A copy that was started and never saved has none. */
  publishedAt?: number;
  changedAt: number;
}

export type NewPost = Pick<Post, 'type' | 'ownerId'> & Partial<Post>;

interface PostSeed extends NewPost {
  hoursAgo: number;
  /** Files of the folder "media", one for each page. */
  pictures?: string[];
  /** The same was posted on so many days in a row. */
  days?: number;
}

export const nowInSeconds = () => Date.now() / 1000;

const SECONDS_PER_HOUR = 3600;

/** Every post of the platform, in the order in which they were added. */
export class Posts {
  readonly #posts = new Map<string, Post>();

  constructor() {
    for (const { hoursAgo, pictures = [], days = 1, ...seed } of readData<PostSeed[]>('posts')) {
      for (let day = days - 1; day >= 0; day--) {
        const time = nowInSeconds() - (hoursAgo + day * 24) * SECONDS_PER_HOUR;
        const pages = samplePages(pictures);
        this.add({ pages, ...seed, createdAt: time, publishedAt: time, changedAt: time });
      }
    }
  }

  add(fields: NewPost): Post {
    const now = nowInSeconds();
    const post: Post = {
      id: `post.${this.#posts.size + 1}`,
      version: 1,
      pages: [],
      scopes: [],
      unapprovedScopes: [],
      createdAt: now,
      changedAt: now,
      ...fields,
    };
    this.#posts.set(post.id, post);
    return post;
  }

  change(post: Post, fields: Partial<Post>): Post {
    return Object.assign(post, fields, { version: post.version + 1, changedAt: nowInSeconds() });
  }

  all(): Post[] {
    return [...this.#posts.values()];
  }

  find(idOrShortCode = ''): Post | undefined {
    return (
      this.#posts.get(idOrShortCode) ??
      this.all().find(({ shortCode }) => shortCode === idOrShortCode)
    );
  }

  /** Work and comments alike, started copies too. */
  responsesTo({ id }: Post): Post[] {
    return this.all().filter(({ parentId }) => parentId === id);
  }
}
