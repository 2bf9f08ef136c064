/*
 * Checks the undoable document of pages through its public methods. A change returns a state and
 * leaves the old one usable, so tests branch several times from one state and compare the results.
 * One long random run holds the whole history against a simple list. The other tests pin down
 * single rules: the length of the history, the page on screen, damaged input, link ids, copies and
 * emptiness.
 */
import { expect, test, vi } from 'vitest';
import { seededRandom } from '../../../tests/seeded_random';
import type { FabricData } from '../engine/base/page_record';
import { type DrawingPage, EMPTY_CAPTION_DATA } from './drawing_page';
import { DrawingState } from './drawing_state';

function drawing(name: string): FabricData {
  return { objects: [{ type: 'path', name }] };
}

function page(id: string | undefined, fabricData = drawing(`stored ${id}`)): DrawingPage {
  return { id, fabricData, videoData: null, captionData: EMPTY_CAPTION_DATA };
}

const [A, B, C] = ['item_page.a', 'item_page.b', 'item_page.c'] as const;

function threePages(): DrawingState {
  return DrawingState.fromPages([page(A), page(B), page(C)]);
}

test('a thousand steps of all kinds match a list of what the document held after each', () => {
  const random = seededRandom(11);
  const pick = <T>(list: readonly T[]) => list[Math.floor(random() * list.length)] as T;
  const contents = (state: DrawingState) =>
    new Map(state.toPages().map(({ id, fabricData }) => [id, fabricData]));

  let state = threePages();
  let at = 0;
  // `steps[at]` is what the document must hold now. The object references show that undo brings
  // back the same drawings, while the text, taken at once, would reveal a record altered
  // afterwards and also fixes the page order.
  const steps = [{ contents: contents(state), text: JSON.stringify(state.toPages()) }];
  const changes: Record<string, () => DrawingState> = {
    draw: () => state.pushFabricData(drawing(`stroke ${random()}`)),
    insert: () => state.insertBlankPage(pick([undefined, 0, 1, 99])),
    duplicate: () => state.duplicateCurrentPage(),
    delete: () => state.deleteCurrentPage(),
    reorder: () => {
      const moved = pick(state.pageIdList());
      return state.reorderPages([...state.pageIdList().filter((id) => id !== moved), moved]);
    },
  };

  for (let turn = 0; turn < 1000; turn++) {
    // About one turn in five switches the page, which is no step and leaves `at` alone; two in
    // five try to undo or redo; the rest try a change.
    const roll = random();
    const before = state;
    if (roll < 0.2) {
      state = state.switchPageTo(pick(state.pageIdList()));
    } else if (roll < 0.6) {
      const goBack = random() < 0.6;
      // The list is never cut at the front, so it is `canUndo()` that ends the way back where the
      // history's limit is reached.
      if (!(goBack ? state.canUndo() : state.canRedo())) continue;
      state = goBack ? state.undo() : state.redo();
      at += goBack ? -1 : 1;
      // A page that `before` didn't have counts as changed too, so the number of pages is compared
      // as well to leave out insertions and deletions.
      const changed = [...contents(state)].filter(
        ([id, fabricData]) => contents(before).get(id) !== fabricData,
      );
      // A stroke comes and goes before the pupil's eyes.
      if (changed.length === 1 && state.numPages() === before.numPages()) {
        expect(state.currentPageId()).toBe(changed[0]?.[0]);
      }
    } else {
      state = pick(Object.values(changes))();
      if (state === before) continue;
      // A change after an undo drops the steps ahead. With `at` 3 and seven entries, `at` becomes
      // 4, entries 0 to 3 stay and the new one is put at 4.
      steps.length = ++at;
      steps.push({ contents: contents(state), text: JSON.stringify(state.toPages()) });
      expect(state.canRedo()).toBe(false);
    }
    expect(state.pageIdList()).toContain(state.currentPageId());
    expect(JSON.stringify(state.toPages())).toBe(steps[at]?.text);
    for (const [id, fabricData] of contents(state)) {
      expect(steps[at]?.contents.get(id)).toBe(fabricData);
    }
  }
});

test('a hundred steps lead back, and forward again to the last page', () => {
  let state = DrawingState.empty();
  const drawings = Array.from({ length: 250 }, (_, index) => drawing(`${index}`));
  for (const fabricData of drawings) state = state.pushFabricData(fabricData);
  let stepsBack = 0;
  for (; state.canUndo(); stepsBack++) state = state.undo();
  expect(stepsBack).toBe(100);
  // The last drawing is number 249, and 100 steps back from it is number 149.
  expect(state.currentFabricData()).toBe(drawings[149]);
  while (state.canRedo()) state = state.redo();
  expect(state.currentFabricData()).toBe(drawings[249]);
});

test('a deleted page is kept for as long as an undo can bring it back', () => {
  const draw = (start: DrawingState, strokes: number) =>
    Array.from({ length: strokes }).reduce(
      (state: DrawingState, _, index) => state.pushFabricData(drawing(`${index}`)),
      start,
    );
  // The deletion and 99 strokes make exactly 100 steps, so the deletion is the oldest one that can
  // still be undone. The 200 further strokes push it out, but in a state of their own: `state`
  // itself can still go back to B.
  let state = draw(threePages().switchPageTo(B).deleteCurrentPage(), 99);
  expect(state.allTimePageIds()).toContain(B);
  expect(draw(state, 200).allTimePageIds()).toEqual([A, C]);
  while (state.canUndo()) state = state.undo();
  expect(state.pageIdList()).toEqual([A, B, C]);
  expect(state.currentFabricData(B)).toEqual(page(B).fabricData);
});

test('the page on screen follows the steps', () => {
  const drawn = threePages().switchPageTo(B).pushFabricData(drawing('b'));
  // Undo shows the page whose stroke it takes back, even if another was on screen.
  expect(drawn.switchPageTo(C).undo().currentPageId()).toBe(B);

  const deleted = drawn.deleteCurrentPage();
  expect(deleted.currentPageId()).toBe(C);
  expect(deleted.switchPageTo(A).undo().currentPageId()).toBe(B);
  expect(drawn.switchPageTo(C).deleteCurrentPage().undo().currentPageId()).toBe(C);
  expect(drawn.switchPageTo(C).deleteCurrentPage().currentPageId()).toBe(B);

  const inserted = drawn.switchPageTo(C).insertBlankPage(0);
  expect(inserted.currentPageIndex()).toBe(0);
  // The insertion was made with C on screen, yet undoing it shows B, where the last stroke was
  // drawn.
  expect(inserted.undo().currentPageId()).toBe(B);
  expect(inserted.undo().redo().currentPageId()).toBe(inserted.currentPageId());

  const reordered = drawn.switchPageTo(C).reorderPages([C, B, A]);
  expect(reordered.switchPageTo(A).undo().currentPageId()).toBe(C);
  // One list lacks C, the other has the right length but names B twice; both are refused and the
  // same state comes back.
  expect(drawn.reorderPages([A, B])).toBe(drawn);
  expect(drawn.reorderPages([A, B, B])).toBe(drawn);
});

test('a damaged page takes no other page with it', () => {
  const error = vi.fn();
  // Going through JSON drops the undefined id, so that page arrives with no id at all.
  const stored: DrawingPage[] = JSON.parse(
    JSON.stringify([
      page(A),
      page('page.without.prefix'),
      page(undefined),
      page(A, drawing('another under the same id')),
      { ...page(B), fabricData: { objects: 'none' } },
      null,
    ]),
  );
  // The page to show is named by its stored id, which is replaced on loading; it is still found,
  // at index 1.
  const state = DrawingState.fromPages(stored, 'page.without.prefix', { error });
  const pages = state.toPages();

  expect(pages.slice(0, 4).map(({ fabricData }) => fabricData)).toEqual(
    stored.slice(0, 4).map(({ fabricData }) => fabricData),
  );
  // Pages that were given a new id are dirty. B kept its id and isn't, although an empty drawing
  // replaces its damaged one.
  expect(pages.map(({ isDirty }) => isDirty)).toEqual([false, true, true, true, false, true]);
  expect(state.pageIdList()).toEqual(expect.arrayContaining([A, B]));
  expect(new Set(state.pageIdList()).size).toBe(6);
  expect(state.pageIdList().every((id) => id.startsWith('item_page.'))).toBe(true);
  expect(state.currentPageIndex()).toBe(1);
  expect(state.currentFabricData(B)).toEqual({ backgroundColor: '#ffffff', objects: [] });
  expect(error.mock.calls.map(([message]) => message)).toEqual([
    'DrawingState: Invalid page id; creating empty drawing state',
    'DrawingState: Invalid page id; creating empty drawing state',
    'DrawingState: Invalid page fabric data; creating empty page',
    'DrawingState: Invalid page fabric data; creating empty page',
  ]);
});

test('a page keeps its id for links through undo, moves and deletion', () => {
  const stored = threePages();
  const drawn = stored.switchPageTo(A).pushFabricData(drawing('a'));
  expect(drawn.currentLinkRefId(B)).toBeUndefined();
  const link = drawn.getLinkRefIdFromPageId(B) as string;
  expect(link).toMatch(/^[\da-f]{8}-[\da-f]{4}-4[\da-f]{3}-[89ab][\da-f]{3}-[\da-f]{12}$/);
  // The link id is written into the page record that these states share, so even `stored`, made
  // before the link, finds it.
  for (const state of [stored, drawn.undo(), drawn.switchPageTo(B).deleteCurrentPage()]) {
    expect(state.getPageIdFromLinkRefId(link)).toBe(B);
    expect(state.getLinkRefIdFromPageId(B)).toBe(link);
  }
  // Nothing was drawn on B in this state; the new link id alone makes it dirty.
  expect(stored.isPageDirty(B)).toBe(true);
  expect(stored.isPageDirty(C)).toBe(false);
  expect(stored.getLinkRefIdFromPageId('item_page.unknown')).toBeUndefined();
});

test('a copied page shares nothing that changes, and a new one only the page settings', () => {
  const blob = new Blob(['voice']);
  const source = DrawingState.fromSingleFabricData({
    ...drawing('source'),
    background: '#000000',
    orvanePageSettings: { fixedAspectRatio: 1.3333 },
  }).pushCaptionData({ ...EMPTY_CAPTION_DATA, audio: { audioUrl: 'blob:voice', blob } });

  const copy = source.duplicateCurrentPage();
  expect(copy.currentFabricData()).toEqual(source.currentFabricData());
  expect(copy.currentFabricData().objects[0]).not.toBe(source.currentFabricData().objects[0]);
  // Only lists and plain records are copied, so the blob is the same object.
  expect(copy.currentCaptionData().audio?.blob).toBe(blob);
  expect(copy.currentLinkRefId()).not.toBe(source.currentLinkRefId());
  expect(copy.currentPageIndex()).toBe(1);

  expect(source.insertBlankPage().currentFabricData()).toEqual({
    backgroundColor: '#ffffff',
    objects: [],
    orvanePageSettings: { fixedAspectRatio: 1.3333 },
  });
});

test('a page is empty until it has an object of its own or a video', () => {
  const bounds = { type: 'rect', orvaneImplicitBounds: true };
  const empty = DrawingState.fromSingleFabricData({ background: '#000000', objects: [bounds] });
  expect(empty.isEmpty()).toBe(true);
  expect(empty.pushFabricData({ objects: [bounds, { type: 'path' }] }).isEmpty()).toBe(false);
  const video = { videoId: 'v', videoUrl: 'v.mp4', videoDuration: 1, thumbnailUrl: 'v.jpg' };
  expect(empty.insertBlankPage().pushVideoData(video).isEmpty()).toBe(false);
  // Pushing null takes the video away again, and the bounding rectangle alone doesn't count.
  expect(empty.pushVideoData(video).pushVideoData(null).isEmpty()).toBe(true);
});
