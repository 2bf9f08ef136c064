/*
 * Mounts a bar, then updates that same mount with new props to check when the progress strip
 * exists, where it sits and how it is coloured.
 */
import { afterEach, expect, it } from 'vitest';
import { mount } from '../../../tests/mount';
import { Colors } from '../style/colors';
import { NavBar, type NavBarProps } from './nav_bar';

let page: ReturnType<typeof mount> | undefined;
afterEach(() => page?.unmount());

/**
 * The fixed width makes the strip's pixels predictable: at 0.25, 400 splits into 100 done and 300
 * left.
 */
const bar = (props: Partial<NavBarProps> = {}) => (
  <div style={{ width: 400 }}>
    <NavBar color="red" progressColor="blue" progressBackgroundColor="green" {...props} />
  </div>
);

// Zero still counts as progress, so the second child must appear at 0. While flashing, white
// replaces the blue passed in.
it('draws the share of progress along its lower edge, whenever it is told one', () => {
  page = mount(bar());
  const container = page.host.querySelector('[data-testid=":nav-bar"]') as HTMLElement;
  expect(container.children).toHaveLength(1);

  page.update(bar({ progress: 0 }));
  expect(container.children).toHaveLength(2);

  page.update(bar({ progress: 0.25, isProgressBarFlashing: true }));
  const strip = container.lastElementChild as HTMLElement;
  const [done, rest] = [...strip.children] as HTMLElement[];
  expect([strip.offsetTop, strip.offsetHeight]).toEqual([container.offsetHeight - 6, 6]);
  expect([done?.offsetWidth, rest?.offsetWidth]).toEqual([100, 300]);
  expect(done).toHaveStyle({ backgroundColor: Colors.white });
  expect(rest).toHaveStyle({ backgroundColor: 'green' });
});
