import { vi } from 'vitest';

/** From now on pictures load late, until mocks are restored. */
export function slowPicturesDown(delay: number): void {
  const setSource = Object.getOwnPropertyDescriptor(HTMLImageElement.prototype, 'src')?.set;
  vi.spyOn(HTMLImageElement.prototype, 'src', 'set').mockImplementation(function (
    this: HTMLImageElement,
    address,
  ) {
    setTimeout(() => setSource?.call(this, address), delay);
  });
}
