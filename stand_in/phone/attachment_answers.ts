/** The native app makes the attachment of a message in its creative tool, and stores it on the platform. */
import {
  type CanvasItem,
  type CanvasItemPage,
  pagesOf,
} from '../../src/creative_tools/screen/canvas_item';
import type { FeedItemPageRecord } from '../../src/one_up/page/feed_item_record';
import type { Item, ItemPage } from '../platform/school/items';
import type { Answers, Person } from './answers';
import { withPictureAsObject } from './creative_tool/stored_post';
import { keepFile } from './files';

const ITEMS = '/stand_in/items';

export function attachmentAnswers(person: Person): Answers {
  /** With an id, the post is a new version of that item. An answer without one is a cancellation. */
  async function attach(itemId?: string) {
    try {
      const post = await person.usesTool(itemId ? await loadPost(itemId) : undefined);
      return post ? { itemId: await storePost(post, itemId) } : {};
    } catch (error) {
      return { kind: 'error', name: 'Attachment Not Saved', message: String(error) };
    }
  }
  return {
    createNewItem: () => attach(),
    editItem: ({ itemId }) => attach(String(itemId)),
    downloadItem: () => 'downloaded',
  };
}

async function loadPost(id: string): Promise<CanvasItem> {
  const answer = await fetch(`${ITEMS}?${new URLSearchParams({ id })}`);
  const { source, pages = [] }: Partial<Item> = await answer.json();
  return { pages: { objects: pages.map(toEditablePage) }, ...(source as CanvasItem), item_id: id };
}

async function storePost(post: CanvasItem, id?: string): Promise<string> {
  const pages = await Promise.all(pagesOf(post).map(toItemPage));
  const item: Partial<Item> = { id, primaryType: 'collection', pages, source: post };
  const answer = await fetch(ITEMS, { method: 'POST', body: JSON.stringify(item) });
  return (await answer.json()).id;
}

const toEditablePage = (page: ItemPage): CanvasItemPage => ({
  ...withPictureAsObject({
    item_page_id: page.id,
    link_ref_id: page.linkRefId,
    composite_image_url: page.compositeImageUrl,
    composite_image_size: page.compositeImageSize,
    composite_image_map: JSON.parse(page.compositeImageMapJson ?? 'null'),
    video_url: page.videoUrl,
  }),
  caption: page.caption,
  audio_caption_url: page.audioCaptionUrl,
});

async function toItemPage(page: CanvasItemPage & FeedItemPageRecord): Promise<ItemPage> {
  const picture = page.composite_image_url;
  return {
    id: page.item_page_id as string,
    linkRefId: page.link_ref_id,
    // Readers ask for a size of their own by adding a query, which a data URL doesn't take.
    compositeImageUrl: picture?.startsWith('data:')
      ? await keepFile(await (await fetch(picture)).blob())
      : picture,
    compositeImageSize: page.composite_image_size,
    compositeImageMapJson: JSON.stringify(page.composite_image_map ?? undefined),
    caption: page.caption ?? undefined,
    audioCaptionUrl: page.audio_caption_url ?? undefined,
    videoUrl: page.video_url ?? undefined,
  };
}
