import { webAddressOf } from '../../basics/web_address';

/**
 * Opens a page of the web in the window named `target`, which gets no hold on this one. Without a
 * target the page itself goes there. Any other kind of address, such as a script, is ignored.
 */
export function openAddress(address: string, target?: string): void {
  // The browser completes what leads to this site, such as "/help".
  const { href } = Object.assign(document.createElement('a'), { href: address });
  if (!webAddressOf(href)) return;
  if (target) window.open(address, target, 'noopener,noreferrer');
  else window.location.assign(address);
}
