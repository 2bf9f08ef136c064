/*
 * Checks where the circle lands and how large its picture is, measured in the page after the shift
 * by half its size.
 */
import { afterEach, expect, it } from 'vitest';
import { mount } from '../../../tests/mount';
import { ActionButton } from './canvas_action_button';

let page: ReturnType<typeof mount> | undefined;
afterEach(() => page?.unmount());

// For 26, half is 13, so the corner lies at 87, 37, and 26 * 0.45 = 11.7 gives a picture of 12.
// For 30, 13.5 is rounded up to 14.
it.each([
  { buttonSize: 26, left: 87, top: 37, picture: 12 },
  { buttonSize: 30, left: 85, top: 35, picture: 14 },
])('centres a circle of $buttonSize on its position', ({ buttonSize, left, top, picture }) => {
  page = mount(
    <div style={{ position: 'fixed', left: 0, top: 0 }}>
      <ActionButton
        buttonSize={buttonSize}
        position={{ x: 100, y: 50 }}
        imageSrc={null}
        imageHoverSrc={null}
      />
    </div>,
  );
  const circle = page.host.querySelector('.orvane-view') as HTMLElement;
  const box = circle.getBoundingClientRect();
  expect([box.left, box.top, box.width]).toEqual([left, top, buttonSize]);
  expect(circle.firstElementChild).toHaveStyle({ width: `${picture}px`, height: `${picture}px` });
});
