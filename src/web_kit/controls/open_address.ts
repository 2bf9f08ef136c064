/**
 * Opens a page of the web in the window named `target`, which gets no hold on this one. Without a
 * target the page itself goes there. Any other kind of address, such as a script, is ignored.
 */
export function openAddress(address: string, target?: string): void {
  if (!resolvesToWebAddress(address)) return;
  if (target) window.open(address, target, 'noopener,noreferrer');
  else window.location.assign(address);
}

/** As the browser will read it, which passes over blanks and control characters. */
function resolvesToWebAddress(address: string): boolean {
  try {
    return ['http:', 'https:'].includes(new URL(address, location.href).protocol);
  } catch {
    return false;
  }
}
