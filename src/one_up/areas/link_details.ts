import {
  DELETED_PAGE,
  getAbsolutePage,
  getLinkURL,
  getRelativePage,
  getRelativePageIndexAndTitle,
  type ObjectLink,
} from '../../links/canvas_link_utils';

/** Where a link leads: `url` only if that is a page of the web. */
export interface LinkDetailsShown {
  title?: string;
  url?: string;
  /** Which page of the item it is; -1 when there is no such page. */
  linkedPageIndex?: number;
}

/** The page on which a link stands, among the pages that it may lead to. */
export interface PageOfItem {
  index: number;
  numPages: number;
  /** -1 when no page has the reference. */
  getPageIndexByLinkRefId: (linkRefId: string) => number;
}

export function describeLink(link: ObjectLink, page: PageOfItem): LinkDetailsShown {
  const carrier = { orvaneLink: link };
  const url = getLinkURL(carrier);
  if (url !== undefined) return { title: link.externalLinkDetails?.title, url };
  const relativeType = getRelativePage(carrier);
  if (relativeType !== undefined) {
    return getRelativePageIndexAndTitle(relativeType, page.index, page.numPages);
  }
  const linkRefId = getAbsolutePage(carrier);
  const linkedPageIndex = linkRefId ? page.getPageIndexByLinkRefId(linkRefId) : -1;
  return {
    title: linkedPageIndex >= 0 ? `Page ${linkedPageIndex + 1}` : DELETED_PAGE,
    linkedPageIndex,
  };
}
