/*
 * Builds feed item records in memory for tests, from the smallest piece outwards. `linkTo` makes
 * an action, `pageWith` puts an action on a page, and `post` gathers pages into one item and fills
 * in what they leave out.
 */
import type { LinkType } from '../src/links/canvas_link_utils';
import type {
  ClickMapAction,
  FeedItemPageRecord,
  FeedItemRecord,
} from '../src/one_up/page/feed_item_record';

const SIZE = { width: 800, height: 600 };

const COLORS = ['tan', 'teal', 'pink'];

/**
 * The colour goes into the address unescaped, so a plain name works, while a hash sign would cut
 * the picture off as a fragment.
 */
const picture = (color = 'tan') =>
  `data:image/svg+xml,<svg xmlns="http://www.w3.org/2000/svg" width="800" height="600"><rect width="800" height="600" fill="${color}"/></svg>`;

/** A post whose pages are as given, with a plain picture each. */
export function post(...pages: FeedItemPageRecord[]): FeedItemRecord {
  // The page is spread last, so its own fields win over these defaults. Colours repeat after three
  // pages: the fourth has index 3, 3 % 3 is 0, and it is tan again.
  const objects = pages.map((page, index) => ({
    item_page_id: `page.${index + 1}`,
    composite_image_url: picture(COLORS[index % COLORS.length]),
    composite_image_size: SIZE,
    link_ref_id: `ref.${index + 1}`,
    ...page,
  }));
  return { item_id: 'item.1', num_pages: pages.length, pages: { objects } };
}

export const PLAIN: FeedItemPageRecord = {};

/** A page on whose right half something can be done. */
export function pageWith(action: ClickMapAction): FeedItemPageRecord {
  const coords = {
    tl: { x: 300, y: 100 },
    tr: { x: 700, y: 100 },
    br: { x: 700, y: 500 },
    bl: { x: 300, y: 500 },
  };
  return { composite_image_map: { compositeImageMap: [{ actions: [action], coords, angle: 0 }] } };
}

export const linkTo = (type: LinkType, destination: string, title?: string): ClickMapAction => ({
  action: 'link',
  payload: { type, destination, externalLinkDetails: { title } },
});
