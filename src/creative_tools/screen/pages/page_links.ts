/*
 * Resolves a link on the current page to a page id and title, and lists the pages that an object
 * there can be linked to. Both read the page order from the given document at the time of the
 * call, so numbers and neighbours follow moves and deletions. An absolute link is looked up by its
 * reference id, a relative one is worked out from the current index.
 */
import type { DrawingState } from '../../../canvas/document/drawing_state';
import { Images } from '../../../library/pictures/images';
import {
  DELETED_PAGE,
  getRelativePageIndexAndTitle,
  LINK_TYPE,
  RELATIVE_LINK_TYPE,
} from '../../../links/canvas_link_utils';
import type { PageLinkDetails, PagesForLinking } from '../../objects/page_links';
import { menuOption } from '../../palette/menus/vertical_list_menu';

/** Where a link on the current page leads now. Links are never changed when pages move or go. */
export function getPageDetails(
  drawing: DrawingState,
  linkType: string | undefined,
  reference: string | undefined,
): PageLinkDetails {
  const { linkedPageIndex, title } = findLinkedPage(drawing, linkType, reference);
  // An index outside the list, such as -1, gives undefined here, and the title that came with it
  // is dropped.
  const pageId = drawing.pageIdList()[linkedPageIndex];
  return pageId ? { pageId, title } : { pageId: null, title: DELETED_PAGE };
}

function findLinkedPage(drawing: DrawingState, linkType?: string, reference?: string) {
  if (linkType === LINK_TYPE.RELATIVE_PAGE) {
    return getRelativePageIndexAndTitle(reference, drawing.currentPageIndex(), drawing.numPages());
  }
  const isAbsolute = linkType === LINK_TYPE.ABSOLUTE_PAGE && reference;
  const pageId = isAbsolute ? drawing.getPageIdFromLinkRefId(reference) : undefined;
  // A reference that is missing, empty or without a page ends as -1. The title is then "Page 0",
  // which getPageDetails replaces.
  const linkedPageIndex = pageId ? drawing.pageIdList().indexOf(pageId) : -1;
  return { linkedPageIndex, title: `Page ${linkedPageIndex + 1}` };
}

/** What an object on the current page can be linked to. */
export function getPagesForLinking(drawing: DrawingState): PagesForLinking {
  const index = drawing.currentPageIndex();
  // Pages are numbered before the current one is filtered out: on the first of three, the others
  // stay "Page 2" and "Page 3", and only the next page is offered as a neighbour.
  return {
    relativePages: [
      ...(index > 0 ? [RELATIVE_LINK_TYPE.PREV_PAGE] : []),
      ...(index < drawing.numPages() - 1 ? [RELATIVE_LINK_TYPE.NEXT_PAGE] : []),
    ],
    absolutePages: drawing
      .pageIdList()
      .map((pageId, position) => menuOptionOf(pageId, position + 1))
      .filter((_option, position) => position !== index),
  };
}

function menuOptionOf(pageId: string, pageNumber: number) {
  const option = menuOption(
    pageId,
    ':link-add-to-specific-page-btn',
    `Page ${pageNumber}`,
    Images.Icons.add_page_black,
    { accessibilityLabel: `Link to Page ${pageNumber}` },
  );
  return { ...option, pageNumber };
}
