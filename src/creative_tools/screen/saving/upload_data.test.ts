/*
 * Checks that an edited document becomes the right upload: which pages are sent again, kept or
 * deleted, how storage ids reach the page records, and where the clickable areas of a page's
 * picture lie. The first two tests drive `buildUploadData` with a real `DrawingState`, so page
 * order and change tracking are exercised too. The last two call `generateCompositeImageMap`
 * directly with bare records, once with a given scale and once without.
 */
import { expect, it, vi } from 'vitest';
import { type DrawingPage, EMPTY_PAGE_DATA } from '../../../canvas/document/drawing_page';
import { DrawingState } from '../../../canvas/document/drawing_state';
import type { ObjectRecord } from '../../../canvas/engine/base/page_record';
import { NO_LOGGING } from '../../../services/containers/webview_logger';
import { type CanvasItem, pagesOf, toDrawingPage } from '../canvas_item';
import { generateCompositeImageMap } from './click_map';
import { buildUploadData } from './upload_data';

const LINK = { type: 'relative_page', destination: 'next_page', externalLinkDetails: {} };
/**
 * Turning a corner goes through floating-point arithmetic, so the coordinates are compared with a
 * tolerance rather than exactly.
 */
const near = (x: number, y: number) => ({ x: expect.closeTo(x), y: expect.closeTo(y) });

const itemOf = (item_id: string, ...ids: (string | undefined)[]): CanvasItem => ({
  item_id,
  pages: { objects: ids.map((item_page_id) => ({ item_page_id, canvas_json: { objects: [] } })) },
});

it.each([
  ['item.1', ['update', 'keep', 'update'], ['item_page.c']],
  ['post.1', ['update', 'keep', 'update'], ['item_page.c']],
  ['draft.1', ['update', 'update', 'update'], []],
])('tells changed, kept, added and deleted pages of %s apart', (itemId, actions, deletedPages) => {
  const item = itemOf(itemId, 'item_page.a', 'item_page.b', 'item_page.c');
  // The push changes the first page, `item_page.b` stays untouched, and `item_page.c` gives way to
  // a new blank page. For a stored item that makes update, keep, update and one deletion. The
  // draft's pages don't count as stored, so all three are sent and none is reported as deleted.
  const drawing = DrawingState.fromPages(pagesOf(item).map(toDrawingPage))
    .pushFabricData({ objects: [] })
    .switchPageTo('item_page.c')
    .deleteCurrentPage()
    .insertBlankPage();
  const upload = buildUploadData({ drawing, serializedPages: {}, item }, {});
  expect(upload.sortedPageIds.map((id) => upload.pages[id]?.action)).toEqual(actions);
  expect(upload.deletedPages).toEqual(deletedPages);
});

it('writes storage ids into the document, hands out a copy, and logs files without one', () => {
  const captions = [{ languageCode: 'en', captionSrc: 'a.vtt', captionSrc_S3id: 's3.en' }];
  const video: ObjectRecord = {
    ...{ type: 'orvaneVideo', orvaneLink: LINK, captions, is_transcoding: true },
    ...{ src: 'file://poster', videoSrc: 'file://video', audioSrc: 'file://voice' },
  };
  // The image's `src` is also the name of a property that every plain object inherits. A lookup
  // without an own-property check would find a function there instead of reporting that the id is
  // missing.
  const page: DrawingPage = {
    ...EMPTY_PAGE_DATA,
    fabricData: { objects: [video, { type: 'image', src: 'constructor' }] },
    captionData: { text: null, audio: { audioUrl: 'blob:caption' }, audioCaptionDuration: 2 },
  };
  const drawing = DrawingState.fromPages([page]);
  const logging = { ...NO_LOGGING, error: vi.fn() };
  const { pages } = buildUploadData(
    { drawing, serializedPages: {}, logging },
    { 'file://poster': '1', 'file://video': '2', 'file://voice': '3', 'blob:caption': '4' },
  );

  const ids = { src_S3id: '1', videoSrc_S3id: '2', audioSrc_S3id: '3' };
  const update = pages[drawing.currentPageId()];
  expect(video).toMatchObject(ids);
  expect(update).toMatchObject({
    fabricData: { objects: [ids, { src: 'constructor' }] },
    captionData: { audioId: '4' },
  });
  // The record in the document keeps `is_transcoding`, while in the upload the key itself has to
  // be gone, not just set to undefined.
  const uploaded = update?.action === 'update' && update.fabricData.objects[0];
  expect(uploaded).not.toBe(video);
  expect(uploaded).not.toHaveProperty('is_transcoding');
  // One object can carry several actions, here in the order link, video, audio. The payloads hold
  // storage ids only: the caption's local `captionSrc` is dropped and its `captionSrc_S3id` stays.
  expect(
    update?.action === 'update' && update.compositeImageMap.map((area) => area.actions),
  ).toEqual([
    [
      { action: 'link', payload: LINK },
      {
        action: 'video',
        payload: {
          videoSrc_S3id: '2',
          captions: [{ languageCode: 'en', captionSrc_S3id: 's3.en' }],
        },
      },
      { action: 'audio', payload: { audioSrc_S3id: '3' } },
    ],
  ]);
  // Exactly one call shows that the video's three files and the caption's audio all found their
  // ids. The page counts as new because no item was passed.
  expect(logging.error).toHaveBeenCalledExactlyOnceWith(
    'Uploading Asset Missing S3 ID',
    expect.objectContaining({ type: 'image', page_state: 'new_page' }),
  );
});

// The object is 200 by 100 pixels, and its origin lies at 420, 260.
it.each([
  [{ originX: 'center', originY: 'center' }, near(320, 210), near(520, 310)],
  [{}, near(420, 260), near(620, 360)],
  [{ originX: 'right', originY: 'bottom' }, near(220, 160), near(420, 260)],
  [{ originX: 'center', originY: 'top', angle: 90 }, near(420, 160), near(320, 360)],
  [{ originX: 'left', originY: 'bottom', angle: 180 }, near(420, 360), near(220, 260)],
])('finds the area of an object with %o', (fields, tl, br) => {
  // From the middle of the page at 400, 300, the origin is at 400 + 10 * 2 = 420 and 300 - 20 * 2
  // = 260. The video placed before this object has neither a link nor a source, so it must yield
  // no area.
  const object = { type: 'image', left: 10, top: -20, width: 100, height: 50, orvaneLink: LINK };
  const objects = [{ type: 'orvaneVideo' }, { ...object, ...fields }];
  // `tl` and `br` are the object's own corners and turn with it. At 90 degrees with a top center
  // origin, the top left corner is 100 pixels left of the origin before the turn and 100 above it
  // afterwards, at 420, 160.
  expect(
    generateCompositeImageMap({ objects }, { width: 800, height: 600, scale: 2 }),
  ).toMatchObject([{ coords: { tl, br } }]);
});

it('finds the areas on a stored picture by all that was seen on its page', () => {
  const centered = { originX: 'center', originY: 'center' };
  const edges = { type: 'rect', width: 1600, height: 20000, absolutePositioned: true };
  const objects = [
    { type: 'rect', ...centered, width: 1024, height: 1024, orvaneImplicitBounds: true },
    { type: 'group', width: 3000, height: 10, clipPath: { type: 'group', objects: [edges] } },
    { type: 'textbox', width: 'calculate' as unknown as number },
    { type: 'image', ...centered, width: 200, height: 100, orvaneLink: LINK },
  ];
  // No scale is passed, so it has to follow from the contents. The image's 200 units come out as
  // 100 pixels, a factor of 800 / 1600: the clip's width counts, not the group's own 3000. Neither
  // the clip's height of 20000 nor the textbox whose width is no number may disturb this.
  expect(generateCompositeImageMap({ objects }, { width: 800, height: 600 })).toMatchObject([
    { coords: { tl: near(350, 275), br: near(450, 325) } },
  ]);
});
