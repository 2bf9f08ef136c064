import type { ValueOf } from '../../basics/value_of';
import type { LinkType, RELATIVE_LINK_TYPE } from '../../links/canvas_link_utils';
import type { MenuOption } from '../palette/menus/vertical_list_menu';

export interface PageLinkDetails {
  /** Null when the link leads nowhere. */
  pageId: string | null;
  title: string;
}

export interface PagesForLinking {
  relativePages: ValueOf<typeof RELATIVE_LINK_TYPE>[];
  /** One for each other page. Its action is the page's id. */
  absolutePages: (MenuOption & { pageNumber: number })[];
}

/** What links between pages need of whoever holds the drawing. */
export interface PageLinks {
  onGoToPage(pageId: string): void;
  getPagesForLinking(): PagesForLinking;
  getLinkRefIdFromPageId(pageId: string): string | null | undefined;
  /** `destination` is a relative link type or a page's `linkRefId`. */
  getPageDetails(linkType: LinkType, destination: string): PageLinkDetails;
}
