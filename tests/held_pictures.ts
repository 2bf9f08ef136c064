import { vi } from 'vitest';

/** From now on pictures load only once the returned function is called, or mocks are restored. */
export function holdPicturesBack(): () => void {
  const setSource = Object.getOwnPropertyDescriptor(HTMLImageElement.prototype, 'src')?.set;
  const held: (() => void)[] = [];
  const setter = vi.spyOn(HTMLImageElement.prototype, 'src', 'set').mockImplementation(function (
    this: HTMLImageElement,
    address,
  ) {
    held.push(() => setSource?.call(this, address));
  });
  return () => {
    setter.mockRestore();
    for (const load of held) load();
  };
}
