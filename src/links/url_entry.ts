/*
 * Holds the rules of a text box for web addresses as a pure reducer, without any network access or
 * timers of its own. Each action brings along whether the network is there, and the result says
 * what to show and, in `urlToFetch`, which address the owner has to look up. The owner sends the
 * outcome back as an "answer" action.
 */
import { URL_REGEXP } from '../basics/web_address';
import { LINK_STATUS } from './canvas_link_utils';

const HTTP_PREFIX = 'http://';

const ERRORS = {
  incomplete: 'Enter a full website URL.',
  offline: 'No internet connection detected.',
  inappropriate: 'Link is not appropriate for the classroom.',
  failed: 'Something went wrong. Please try again.',
  blocked: 'Your teacher has disabled this feature.',
};

/** What a text box for web addresses holds. */
export interface UrlEntry {
  /**
   * Kept exactly as typed; spaces are trimmed only for checking and for the lookup.
   */
  urlInput: string;
  /** "blocked" is final. */
  status: 'valid' | 'invalid' | 'empty' | 'blocked';
  errorMessage?: string;
  isLoading?: boolean;
  /** The address whose lookup is in progress. */
  urlToFetch?: string;
}

export type UrlEntryAction =
  | { type: 'type'; text: string; isOnline: boolean }
  | { type: 'submit' | 'network' | 'clear'; isOnline: boolean }
  /** Without a status, the lookup failed. */
  | { type: 'answer'; status?: string; isOnline: boolean }
  | { type: 'block' };

function completeAddress(text: string): string {
  const address = text.trim();
  return URL_REGEXP.test(address) ? address : HTTP_PREFIX + address;
}

export function checkForValidUrl(text: string, isOnline: boolean): UrlEntry['status'] {
  if (!text.trim()) return 'empty';
  // Offline, no text counts as valid, so nothing can be submitted.
  return isOnline && URL_REGEXP.test(completeAddress(text)) ? 'valid' : 'invalid';
}

function judge(text: string, isOnline: boolean): Pick<UrlEntry, 'status' | 'errorMessage'> {
  const status = checkForValidUrl(text, isOnline);
  const refusal = status === 'invalid' ? ERRORS.incomplete : undefined;
  // The offline message shows even for an empty text, whose status stays "empty".
  return { status, errorMessage: isOnline ? refusal : ERRORS.offline };
}

export function updateUrlEntry(entry: UrlEntry, action: UrlEntryAction): UrlEntry {
  // Returning the same entry for every action is what makes "blocked" final.
  if (entry.status === 'blocked') return entry;
  const { urlInput } = entry;
  const blocked: UrlEntry = { urlInput, status: 'blocked', errorMessage: ERRORS.blocked };
  switch (action.type) {
    case 'block':
      return blocked;
    case 'type':
      // The answer to what stood there before is not waited for.
      return { urlInput: action.text, ...judge(action.text, action.isOnline) };
    case 'clear':
      return {
        urlInput: '',
        status: 'empty',
        errorMessage: action.isOnline ? undefined : ERRORS.offline,
      };
    case 'network':
      // Back online, the text is judged afresh, which also replaces the offline message.
      return action.isOnline
        ? { ...entry, ...judge(urlInput, true) }
        : { ...entry, status: 'invalid', errorMessage: ERRORS.offline, isLoading: false };
    case 'submit': {
      const isValid = checkForValidUrl(urlInput, action.isOnline) === 'valid';
      const urlToFetch = isValid ? completeAddress(urlInput) : undefined;
      // Submitting the same address again yields an equal `urlToFetch`, so an owner that watches
      // it for changes starts no second lookup.
      return { ...entry, isLoading: isValid, urlToFetch };
    }
    case 'answer': {
      // The owner has set the link, and closes the box.
      if (action.status === LINK_STATUS.OK_URL) return entry;
      if (action.status === LINK_STATUS.LINKS_DISABLED_OVERRIDE) return blocked;
      const failure = action.isOnline ? ERRORS.failed : ERRORS.offline;
      const isInappropriate = action.status === LINK_STATUS.BAD_WORDS_URL;
      const errorMessage = isInappropriate ? ERRORS.inappropriate : failure;
      // Leaves out `isLoading` and `urlToFetch`. With the latter gone, submitting the same text
      // again counts as a change and is looked up anew.
      return { urlInput, status: 'invalid', errorMessage };
    }
  }
}
