import { isWebAddress } from '../basics/web_address';
import { openAddress } from '../web_kit/controls/open_address';

/** Opens an address that somebody else wrote, in a window of its own. Only a whole web address opens. */
export function openWebLink(url: string): void {
  if (isWebAddress(url)) openAddress(url, '_blank');
}
