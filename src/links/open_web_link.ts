import { webAddressOf } from '../basics/web_address';
import { openAddress } from '../web_kit/controls/open_address';

/** Opens an address that somebody else wrote, in a window of its own, if it leads to the web. */
export function openWebLink(url: string): void {
  const address = webAddressOf(url);
  if (address) openAddress(address, '_blank');
}
