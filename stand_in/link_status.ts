import type { LinkStatus } from '../src/links/canvas_link_utils';

/**
 * The status of addresses that hold one of these words, such as "https://rude.example". Any other
 * address is fit for a classroom.
 */
const STATUS_BY_WORD: Record<string, LinkStatus> = {
  rude: 'bad_words_url',
  disabled: 'links_disabled',
  offline: 'network_error',
  missing: 'bad_url',
};

/** What phone and platform make of an address. They ask nobody: a word in it decides. */
export function linkStatusOf(url: string): LinkStatus {
  const [, status] = Object.entries(STATUS_BY_WORD).find(([word]) => url.includes(word)) ?? [];
  return status ?? (URL.canParse(url) && new URL(url).hostname ? 'ok_url' : 'bad_url');
}
