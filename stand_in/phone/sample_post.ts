/*
 * Builds a made-up post of several pages, whose pictures carry areas that play media or follow a
 * link. The list of pages gives the areas and, where it differs, the picture's size; the record at
 * the end puts them into the shape of a feed item. Ids, link references and picture names come
 * from a page's place in the list, so moving a page renames it.
 */
import { calculateRectangularCoordsAroundCenter } from '../../src/canvas/engine/base/fabric_coordinates.ts';
import type {
  ClickMapAction,
  ClickMapArea,
  FeedItemPageRecord,
  FeedItemRecord,
} from '../../src/one_up/page/feed_item_record';

/** Where something can be done on a picture: its left top corner and its size. */
function area(
  [left, top, width, height]: [number, number, number, number],
  action: ClickMapAction,
  angle = 0,
): ClickMapArea {
  // The coordinates are worked out from the middle, so the corner is moved by half the size first:
  // 590, 615, 420, 170 has its middle at 800, 700.
  const center = { x: left + width / 2, y: top + height / 2 };
  const coords = calculateRectangularCoordsAroundCenter(center, width, height, angle);
  return { actions: [action], coords, angle };
}

/**
 * The address serves twice, as the destination and as the url in the details.
 */
const webLink = (destination: string, title: string): ClickMapAction => ({
  action: 'link',
  payload: { type: 'external', destination, externalLinkDetails: { title, url: destination } },
});

/**
 * Counting starts at 1, so the link to garden.1 on the sixth page leads back to the first. A page
 * without a size gets 1600 by 1200, and its areas have to fit into that.
 */
const PAGES: { areas: ClickMapArea[]; size?: { width: number; height: number } }[] = [
  {
    areas: [
      area([606, 336, 388, 388], {
        action: 'audio',
        payload: { audioSrc: '/media/voice_note.mp3' },
      }),
    ],
  },
  {
    areas: [
      area([350, 262, 900, 675], {
        action: 'video',
        payload: {
          videoSrc: '/media/bean.webm',
          captions: [
            { languageCode: 'en', captionSrc: '/media/bean.en.vtt' },
            { languageCode: 'es', captionSrc: '/media/bean.es.vtt' },
          ],
        },
      }),
    ],
  },
  {
    areas: [area([90, 1020, 460, 78], webLink('https://plants.example/water', 'How plants drink'))],
  },
  {
    areas: [
      area([1060, 1095, 420, 78], {
        action: 'link',
        payload: { type: 'relative_page', destination: 'next_page', externalLinkDetails: {} },
      }),
    ],
  },
  {
    areas: [
      area(
        [590, 615, 420, 170],
        webLink('https://bees.example/dance', 'The dance of the bees'),
        -8,
      ),
    ],
  },
  {
    size: { width: 1200, height: 1600 },
    areas: [
      area([370, 1480, 460, 85], {
        action: 'link',
        payload: { type: 'absolute_page', destination: 'garden.1', externalLinkDetails: {} },
      }),
    ],
  },
];

/** What a class tells of its garden. */
export const SAMPLE_POST: FeedItemRecord = {
  item_id: 'item.1',
  num_pages: PAGES.length,
  pages: {
    objects: PAGES.map(
      ({ areas, size = { width: 1600, height: 1200 } }, index): FeedItemPageRecord => ({
        item_page_id: `item_page.${index + 1}`,
        link_ref_id: `garden.${index + 1}`,
        composite_image_url: `/media/garden_${index + 1}.jpg`,
        composite_image_size: size,
        composite_image_map: { compositeImageMap: areas },
      }),
    ),
  },
};
