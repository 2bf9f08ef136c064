/** Opens the address in the window named `target`. Without one the page itself goes there. */
export function openAddress(address: string, target?: string) {
  if (target) window.open(address, target);
  else window.location.assign(address);
}
