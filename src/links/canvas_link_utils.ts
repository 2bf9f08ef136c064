import { fieldsOf, textOf } from '../basics/outside_values';
import type { ValueOf } from '../basics/value_of';
import { webAddressOf } from '../basics/web_address';
import { PAGE_NAME } from '../bridge/page_build';
import { ServiceSettings } from '../bridge/service_settings';
import { Images } from '../library/pictures/images';
import type { SizeName } from '../library/style/discrete';
import { capitalize } from '../services/texts/capitalize';
import { BAD_WORDS_URL_STATUS } from '../web_kit/link_status';
import { DELETED_PAGE } from './canvas_link_details';

export { DELETED_PAGE };

export const LINK_TYPE = {
  EXTERNAL: 'external',
  RELATIVE_PAGE: 'relative_page',
  ABSOLUTE_PAGE: 'absolute_page',
} as const;

export const RELATIVE_LINK_TYPE = { NEXT_PAGE: 'next_page', PREV_PAGE: 'prev_page' } as const;

/** How a lookup of link details came out. */
export const LINK_STATUS = {
  /** Nobody answered: there is nothing to set a link by. */
  NETWORK_ERROR: 'network_error',
  /** Nothing was found at the address; it may be linked to all the same. */
  BAD_URL: 'bad_url',
  /** Not fit for a classroom. */
  BAD_WORDS_URL: BAD_WORDS_URL_STATUS,
  OK_URL: 'ok_url',
  /** The school has switched links off for this person. */
  LINKS_DISABLED_OVERRIDE: 'links_disabled',
} as const;

export type LinkType = ValueOf<typeof LINK_TYPE>;
export type LinkStatus = ValueOf<typeof LINK_STATUS>;

/** Stored with the canvas object that carries it. */
export interface ObjectLink {
  type: LinkType;
  /** A web address, a relative link type or the `linkRefId` of a page, by the type of the link. */
  destination: string;
  /** Empty for links to pages. */
  externalLinkDetails: { title?: string; url?: string };
}

/** A canvas object, or any record with a link in the same place. */
export interface LinkCarrier {
  orvaneLink?: ObjectLink | null;
}

export interface LinkDetails {
  url_status: LinkStatus;
  title?: string;
  url?: string;
  /** The source of a preview picture. */
  encoded_image?: string;
  image_filetype?: string;
  [field: string]: unknown;
}

export type FetchLinkDetails = (url: string) => Promise<LinkDetails>;

/** A stored link with every field of its type. One of an unknown kind leads to a page that isn't there. */
export function readLink(stored: unknown): ObjectLink {
  const { type, destination, externalLinkDetails } = fieldsOf(stored);
  const { title, url } = fieldsOf(externalLinkDetails);
  return {
    type: type as LinkType,
    destination: textOf(destination) ?? '',
    externalLinkDetails: { title: textOf(title), url: textOf(url) },
  };
}

/** @public */
export function setLinkForObject(
  object: LinkCarrier,
  type: LinkType,
  destination: string,
  externalLinkDetails: ObjectLink['externalLinkDetails'],
): void {
  object.orvaneLink = { type, destination, externalLinkDetails };
}

export function setRelativeLink(object: LinkCarrier, relativeType: string): void {
  const known: string[] = Object.values(RELATIVE_LINK_TYPE);
  if (known.includes(relativeType)) {
    setLinkForObject(object, LINK_TYPE.RELATIVE_PAGE, relativeType, {});
  }
}

export function setAbsoluteLink(object: LinkCarrier, linkRefId: string | null | undefined): void {
  if (linkRefId) setLinkForObject(object, LINK_TYPE.ABSOLUTE_PAGE, linkRefId, {});
}

/** The outcomes that leave an object as it is. */
const REFUSALS: LinkStatus[] = [
  LINK_STATUS.NETWORK_ERROR,
  LINK_STATUS.BAD_WORDS_URL,
  LINK_STATUS.LINKS_DISABLED_OVERRIDE,
];

export function isRefusal({ url_status }: LinkDetails): boolean {
  return REFUSALS.includes(url_status);
}

/** Links to the address if it may be linked to. The details say how it came out. */
export async function setExternalLink(
  object: LinkCarrier,
  url: string,
  customFetchLinkDetails?: FetchLinkDetails,
): Promise<LinkDetails> {
  const details = await getURLLinkDetails(url, customFetchLinkDetails, false);
  if (!isRefusal(details)) {
    const isFound = details.url_status !== LINK_STATUS.BAD_URL;
    const title = isFound ? { title: details.title } : {};
    setLinkForObject(object, LINK_TYPE.EXTERNAL, url, { ...title, url: details.url });
  }
  return details;
}

export function removeLinkFromObject(object: LinkCarrier): void {
  object.orvaneLink = null;
}

export function isObjectLinked(object: LinkCarrier): boolean {
  const type = getLinkTypeForObject(object);
  return type !== undefined && Object.values(LINK_TYPE).includes(type);
}

/** @public */
export function getLinkTypeForObject(object: LinkCarrier): LinkType | undefined {
  return object.orvaneLink?.type;
}

/** The address that opens. A link to anything but a page of the web has none. */
export function getLinkURL(object: LinkCarrier | null | undefined): string | undefined {
  return webAddressOf(destinationOf(object, LINK_TYPE.EXTERNAL));
}

/** The `linkRefId` of the page. */
export function getAbsolutePage(object: LinkCarrier): string | undefined {
  return destinationOf(object, LINK_TYPE.ABSOLUTE_PAGE);
}

export function getRelativePage(object: LinkCarrier): string | undefined {
  return destinationOf(object, LINK_TYPE.RELATIVE_PAGE);
}

function destinationOf(object: LinkCarrier | null | undefined, type: LinkType) {
  const link = object?.orvaneLink;
  return link?.type === type ? textOf(link.destination) : undefined;
}

/** The index is -1 when there is no such page. */
export function getRelativePageIndexAndTitle(
  relativeType: string | undefined,
  currentPageIndex: number,
  pageCount: number,
): { linkedPageIndex: number; title: string } {
  if (relativeType === RELATIVE_LINK_TYPE.NEXT_PAGE && currentPageIndex + 1 < pageCount) {
    return { linkedPageIndex: currentPageIndex + 1, title: 'Next Page' };
  }
  if (relativeType === RELATIVE_LINK_TYPE.PREV_PAGE && currentPageIndex > 0) {
    return { linkedPageIndex: currentPageIndex - 1, title: 'Previous Page' };
  }
  return { linkedPageIndex: -1, title: DELETED_PAGE };
}

/** Asks the platform what is at the address, unless the caller has somebody else to ask. */
export async function getURLLinkDetails(
  url: string,
  customFetchLinkDetails: FetchLinkDetails | undefined,
  includeImageData: boolean,
): Promise<LinkDetails> {
  const details = customFetchLinkDetails
    ? await askCaller(url, customFetchLinkDetails)
    : completeDetails(url, await askPlatform(url, includeImageData));
  const needsTitle = details.url_status === LINK_STATUS.OK_URL && !details.title && url;
  return needsTitle ? { ...details, title: inferTitle(url) } : details;
}

async function askCaller(url: string, fetchDetails: FetchLinkDetails): Promise<LinkDetails> {
  let details: LinkDetails = { url_status: LINK_STATUS.NETWORK_ERROR, url };
  try {
    const answer = await fetchDetails(url);
    if (textOf(answer.url_status)) details = answer;
  } catch {
    // As with an answer without a status, nobody has allowed the address.
  }
  // The creative tool asks its host, which answers with complete details. Elsewhere callers pass on
  // what the platform says.
  return PAGE_NAME === 'creative_tool' ? details : completeDetails(url, details);
}

async function askPlatform(url: string, includeImageData: boolean): Promise<LinkDetails> {
  const sendsImage = String(includeImageData);
  const query = new URLSearchParams({ url, screenshot: sendsImage, send_data: sendsImage });
  const answer = await fetch(`${ServiceSettings.apiBase}/api/util/link_details?${query}`);
  const { response } = await answer.json();
  if (!response) throw new Error(`The platform gave no details of ${url}`);
  return response;
}

function completeDetails(url: string, details: LinkDetails): LinkDetails {
  const { encoded_image: picture, image_filetype: type } = details;
  const source = picture ? `data:${type};base64,${picture}` : Images.Graphics.no_image;
  return { ...details, url, encoded_image: source };
}

/** "https://www.garden.example/beans" gives "Garden.example". */
function inferTitle(url: string): string {
  const address = url.replace('https://', '').replace('www.', '').replace('http://', '');
  const [host = ''] = address.split('/');
  return capitalize(host);
}

const WEB_LINK_WIDTHS: Record<SizeName, number> = {
  xsmall: 140,
  small: 160,
  medium: 200,
  large: 230,
  xlarge: 230,
};

/** How wide the bubble is that shows where a link leads. */
export function calculateLinkDetailWidth(
  sizeClass: SizeName,
  details: { title?: string } | null | undefined,
  isLinkToPage: boolean,
): number {
  if (!isLinkToPage) return WEB_LINK_WIDTHS[sizeClass];
  return (details?.title?.length ?? 0) >= 10 ? 165 : 135;
}
