/** What lies behind the web addresses in messages. Each is looked up once, whatever comes of it. */

import { type Action, createHook, createStore } from 'react-sweet-state';
import type { LinkDetails } from '../../../../links/canvas_link_utils';
import type { RequestState } from '../../../../services/request_state';
import { NOT_LOADING } from '../../../../services/request_state';
import { get } from '../../../../services/rest/rest_client';
import { BAD_WORDS_URL_STATUS } from '../../../../web_kit/link_status';

interface LinkEntry {
  requestState: RequestState;
  linkDetails: LinkDetails | null;
}

interface LinksState {
  /** By the address as it is written. */
  linkData: Record<string, LinkEntry>;
}

type Thunk<Result = void> = Action<LinksState, void, Result>;

const initialState: LinksState = { linkData: {} };

async function askPlatform(url: string): Promise<LinkDetails> {
  const parameters = { url, screenshot: true, send_data: true };
  const { result, error } = await get<LinkDetails>('/api/util/link_details', parameters);
  if (error) throw error;
  return result;
}

/** Null only where the lookup's own script, which brings the library's pictures, didn't load. */
async function lookUp(url: string): Promise<LinkDetails | null> {
  try {
    const { getURLLinkDetails } = await import('../../../../links/canvas_link_utils');
    return await getURLLinkDetails(url, askPlatform, true);
  } catch (failure) {
    console.error('Could not look up a link:', failure);
    return null;
  }
}

const loadLink =
  (url: string, key: string): Thunk<Promise<void>> =>
  async ({ getState, setState }) => {
    const entry = () => getState().linkData[key];
    const keep = (next: LinkEntry) =>
      setState({ linkData: { ...getState().linkData, [key]: next } });
    if (entry()?.linkDetails || entry()?.requestState.isLoading) return;
    const loading = { requestState: { isLoading: true }, linkDetails: null };
    keep(loading);
    const linkDetails = await lookUp(url);
    // What one person is told of an address is not kept for the next.
    if (entry() === loading) keep({ requestState: NOT_LOADING, linkDetails });
  };

const forgetLinks =
  (_role?: string): Thunk =>
  ({ setState }) =>
    setState(initialState);

const messageLinks = createStore({
  name: 'messageLinks',
  initialState,
  actions: { loadLink, clearUserData: forgetLinks, clearRoleData: forgetLinks },
});

/** The details of one address, once they have come. */
export const useLinkDetails = createHook(messageLinks, {
  selector: ({ linkData }, text: string) => linkData[text]?.linkDetails,
});

/** Those of the addresses that were judged inappropriate. */
export const useRefusedLinks = createHook(messageLinks, {
  selector: ({ linkData }, texts: string[]) =>
    texts.filter((text) => linkData[text]?.linkDetails?.url_status === BAD_WORDS_URL_STATUS),
});
