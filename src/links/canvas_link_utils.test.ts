import { expect, it } from 'vitest';
import { commands } from 'vitest/browser';
import { ServiceSettings } from '../bridge/service_settings';
import {
  type FetchLinkDetails,
  getRelativePageIndexAndTitle,
  getURLLinkDetails,
  type LinkCarrier,
  type LinkDetails,
  LINK_STATUS as STATUS,
  setExternalLink,
  setRelativeLink,
} from './canvas_link_utils';

const URL = 'https://www.garden.example/beans';

/**
 * Builds a lookup that succeeds for `URL` unless `details` says otherwise; an explicit `undefined`
 * overrides the good status too.
 */
const answering =
  (details: Partial<LinkDetails>): FetchLinkDetails =>
  async () => ({ url_status: STATUS.OK_URL, url: URL, ...details });

const failing: FetchLinkDetails = () => Promise.reject(new Error('offline'));

const oldLink = {
  type: 'relative_page',
  destination: 'next_page',
  externalLinkDetails: {},
} as const;
const external = (externalLinkDetails: object) => ({
  type: 'external',
  destination: URL,
  externalLinkDetails,
});

it.each([
  { lookup: answering({ title: 'Beans' }), link: external({ title: 'Beans', url: URL }) },
  { lookup: answering({}), link: external({ title: 'Garden.example', url: URL }) },
  { lookup: answering({ url_status: STATUS.BAD_URL }), link: external({ url: URL }) },
  { lookup: answering({ url_status: STATUS.BAD_WORDS_URL }), link: oldLink },
  { lookup: answering({ url_status: STATUS.LINKS_DISABLED_OVERRIDE, title: 'X' }), link: oldLink },
  { lookup: answering({ url_status: undefined }), link: oldLink },
  { lookup: failing, link: oldLink },
])(
  'an object is linked as the lookup allows: $link.externalLinkDetails',
  async ({ lookup, link }) => {
    const object: LinkCarrier = { orvaneLink: oldLink };
    await setExternalLink(object, URL, lookup);
    expect(object.orvaneLink).toEqual(link);
  },
);

it('keeps a link when it is asked for one to a page that cannot be', () => {
  const object: LinkCarrier = { orvaneLink: oldLink };
  setRelativeLink(object, 'last_page');
  // The same object must still be there, not an equal copy.
  expect(object.orvaneLink).toBe(oldLink);
});

// Indexes count from 0, so index 2 of 3 is the last page and has no next one.
it.each([
  { type: 'next_page', from: 0, of: 2, leadsTo: { linkedPageIndex: 1, title: 'Next Page' } },
  { type: 'next_page', from: 2, of: 3, leadsTo: { linkedPageIndex: -1, title: 'Deleted Page' } },
  { type: 'prev_page', from: 1, of: 2, leadsTo: { linkedPageIndex: 0, title: 'Previous Page' } },
  { type: 'prev_page', from: 0, of: 5, leadsTo: { linkedPageIndex: -1, title: 'Deleted Page' } },
])('$type of page index $from leads to $leadsTo', ({ type, from, of, leadsTo }) => {
  expect(getRelativePageIndexAndTitle(type, from, of)).toEqual(leadsTo);
});

const PICTURE = { encoded_image: 'QUJD', image_filetype: 'image/png' };
const PICTURE_SOURCE = 'data:image/png;base64,QUJD';

it('asks the platform and makes its picture one that can be shown', async () => {
  const details = { url_status: 'ok_url', title: 'Beans', url: 'https://other.example' };
  const platform = await commands.openPlatform({
    rest: { 'GET /api/util/link_details': { ...details, ...PICTURE } },
  });
  ServiceSettings.apiBase = platform;
  // The address asked for wins over the one in the answer, and the bare base64 text becomes a data
  // URL.
  expect(await getURLLinkDetails(URL, undefined, true)).toMatchObject({
    ...{ title: 'Beans', url: URL, encoded_image: PICTURE_SOURCE },
  });
  const [request] = await commands.requestsTo(platform);
  // The one `includeImageData` flag is sent as two query parameters, both as text.
  expect(request?.query).toEqual({ url: URL, screenshot: 'true', send_data: 'true' });
  await commands.closePlatform(platform);
});

it('leaves the answer of the creative tool’s host as it is', async () => {
  const details = await getURLLinkDetails(URL, answering({ title: 'Beans', ...PICTURE }), true);
  // `PICTURE.encoded_image` comes back bare, without the data URL prefix that other pages add.
  expect(details.encoded_image).toBe(PICTURE.encoded_image);
});
