import { vi } from 'vitest';

/** From now on pictures load late, by a number of milliseconds or once something is done, until mocks are restored. */
export function slowPicturesDown(wait: number | Promise<void>): void {
  const setSource = Object.getOwnPropertyDescriptor(HTMLImageElement.prototype, 'src')?.set;
  vi.spyOn(HTMLImageElement.prototype, 'src', 'set').mockImplementation(async function (
    this: HTMLImageElement,
    address,
  ) {
    await (typeof wait === 'number' ? new Promise((done) => setTimeout(done, wait)) : wait);
    setSource?.call(this, address);
  });
}
