/*
 * Checks how page links resolve against documents built by real DrawingState operations. Both
 * tests share one three-page document, which works because each operation returns another document
 * and leaves `onThird` as it was.
 */
import { expect, it } from 'vitest';
import { DrawingState } from '../../../canvas/document/drawing_state';
import { getPageDetails, getPagesForLinking } from './page_links';

const NOWHERE = { pageId: null, title: 'Deleted Page' };

/**
 * An empty document already has one page, so two insertions make three, and the page inserted last
 * is the current one.
 */
const onThird = DrawingState.empty().insertBlankPage().insertBlankPage();
const [first, second, third] = onThird.pageIdList() as [string, string, string];

it('follows a page as it moves, is deleted and comes back', () => {
  // Taken once, before any change, so the same reference has to resolve in every document below.
  const reference = onThird.getLinkRefIdFromPageId(third);
  const documents = [
    onThird,
    onThird.reorderPages([third, first, second]),
    onThird.deleteCurrentPage(),
    onThird.deleteCurrentPage().undo(),
  ];
  expect(documents.map((drawing) => getPageDetails(drawing, 'absolute_page', reference))).toEqual([
    { pageId: third, title: 'Page 3' },
    { pageId: third, title: 'Page 1' },
    NOWHERE,
    { pageId: third, title: 'Page 3' },
  ]);
  // A link type that isn't known leads nowhere, even with a valid reference.
  expect(getPageDetails(onThird, 'external', reference)).toEqual(NOWHERE);
});

it('offers and follows only the neighbours that there are', () => {
  expect(getPageDetails(onThird, 'relative_page', 'prev_page').pageId).toBe(second);
  expect(getPageDetails(onThird, 'relative_page', 'next_page')).toEqual(NOWHERE);
  expect(getPagesForLinking(onThird.switchPageTo(first))).toMatchObject({
    relativePages: ['next_page'],
    absolutePages: [
      { action: second, text: 'Page 2' },
      { action: third, text: 'Page 3' },
    ],
  });
});
