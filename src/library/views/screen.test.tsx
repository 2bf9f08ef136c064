/*
 * Mounts screens and views in a real browser and checks what they measure, how often they report
 * it and what gets redrawn as a result. Some tests keep their mounted tree in `page`, which is
 * unmounted after each test, while the last two register their own cleanup. Layout reports come
 * after mounting or resizing, so the tests wait a turn or poll before they look at results. Render
 * counts matter as much as values here: an extra report or redraw fails several of these tests.
 */
import { Profiler, useState } from 'react';
import { afterEach, expect, it, onTestFinished } from 'vitest';
import { page as browser } from 'vitest/browser';
import { mount } from '../../../tests/mount';
import { mouse, wait } from '../../../tests/page_input';
import { Button } from '../buttons/button';
import { NavBar } from '../navigation/nav_bar';
import type { MeasuredDimensions } from '../primitives/measure';
import {
  DiscreteDimensionsContext,
  type DiscreteDimensionsInfo,
  StyleSheet,
} from '../style/discrete';
import { MeasuredView } from './measured';
import { Screen } from './screen';
import { Text } from './text';
import { View } from './view';

let page: ReturnType<typeof mount> | undefined;
afterEach(() => page?.unmount());

async function resizeWindow(width: number, height = 600) {
  await browser.viewport(width, height);
  // Puts the window back when the test ends, so that a narrow width doesn't leak into the next
  // test's size class.
  onTestFinished(() => browser.viewport(800, 600));
}

it('gives the navigation bar its height soon after the window was resized', async () => {
  page = mount(
    <Screen>
      <NavBar color="white" />
    </Screen>,
  );
  // `Screen` renders its children from measured dimensions, so the bar is looked up only after the
  // measurement has had a turn.
  await wait(0);
  const bar = page.host.querySelector('[data-testid=":nav-bar"]') as HTMLElement;
  for (const [width, height] of [
    [500, 45],
    [600, 55],
    [800, 60],
  ] as const) {
    await resizeWindow(width);
    // The new height follows a measurement, not the resize call itself, hence the polling.
    await expect.poll(() => bar.offsetHeight).toBe(height);
  }
});

// The ratio must be at most 4/3 + 0.1, about 1.433. 1024/768 is 1.333 and passes; 1024/700 is
// 1.463 and fails, but an offset of 20 makes it 1024/720, or 1.422, which passes. 500/400 is only
// 1.25, yet fails because "small" is below "medium".
it.each([
  { width: 1024, height: 768, size: 'xlarge', isTablet: true },
  { width: 1024, height: 700, size: 'xlarge', isTablet: false },
  { width: 1024, height: 700, offset: 20, size: 'xlarge', isTablet: true },
  { width: 700, height: 600, size: 'medium', isTablet: true },
  { width: 500, height: 400, size: 'small', isTablet: false },
])('tells a screen of $width by $height its size class', async (given) => {
  const seen: DiscreteDimensionsInfo[] = [];
  const note = (info: DiscreteDimensionsInfo) => {
    seen.push(info);
    return null;
  };
  const { width, height, offset, size, isTablet } = given;
  page = mount(
    <Screen style={{ width, height }} aspectRatioHeightOffset={offset}>
      <DiscreteDimensionsContext.Consumer>{note}</DiscreteDimensionsContext.Consumer>
    </Screen>,
  );
  await wait(0);
  // A single entry also proves that the consumer never saw a provisional size before the measured
  // one.
  expect(seen).toEqual([{ size, fullScreenTabletAspectRatio: isTablet }]);
});

it('measures the place on the page after transforms and the size before them, once', async () => {
  const seen: MeasuredDimensions[] = [];
  const at = (left: number, top: number, side: number) =>
    ({ position: 'absolute', left, top, width: side, height: side }) as const;
  const content = () => (
    <View style={[at(50, 300, 100), { transform: [{ scale: 2 }], transformOrigin: 'top left' }]}>
      <MeasuredView style={at(20, 10, 30)} onMeasure={(dimensions) => seen.push(dimensions)} />
    </View>
  );
  page = mount(content());
  await wait(0);
  page.update(content());
  await wait(0);
  // The page position includes the parent's scale: 50 + 2 × 20 = 90 and 300 + 2 × 10 = 320. The
  // rest stays unscaled. The second render passes a new callback over the same layout, and must
  // not cause another report.
  expect(seen).toEqual([{ x: 20, y: 10, width: 30, height: 30, pageX: 90, pageY: 320 }]);
});

it('redraws for a new size class only what has variants, and for a press only the button', async () => {
  const styles = StyleSheet.create({
    sized: { padding: 1, small: { padding: 2 } },
    plain: { padding: 1 },
  });
  let redrawn: string[] = [];
  const note = (id: string) => redrawn.push(id);
  page = mount(
    <Screen>
      <Profiler id="button" onRender={note}>
        <Button testID=":press" onPress={() => {}} style={{ width: 50, height: 50 }}>
          {(status) => status}
        </Button>
      </Profiler>
      {[...Array(2000).keys()].map((number) => (
        <Profiler key={number} id={number % 2 ? 'plain' : 'sized'} onRender={note}>
          <View style={number % 2 ? styles.plain : styles.sized}>
            <Text>{number}</Text>
          </View>
        </Profiler>
      ))}
    </Screen>,
  );
  await wait(0);
  // The first render counts one button and 2000 views.
  expect(redrawn).toHaveLength(2001);

  redrawn = [];
  await resizeWindow(500);
  // Only the 1000 even-numbered views have a `small` variant; the plain ones and the button must
  // stay untouched.
  await expect.poll(() => redrawn).toHaveLength(1000);
  expect(new Set(redrawn)).toEqual(new Set(['sized']));

  redrawn = [];
  await mouse.down({ x: 25, y: 25 });
  await mouse.up({ x: 25, y: 25 });
  // Compared as a set, because a press and its release may redraw the button more than once.
  await expect.poll(() => new Set(redrawn)).toEqual(new Set(['button']));
});

function Restless() {
  const [width, setWidth] = useState(100);
  // Each report changes the width, from 100 to 115 and back, which calls for yet another report.
  return <MeasuredView style={{ width }} onMeasure={() => setWidth(width === 100 ? 115 : 100)} />;
}

it('goes on painting while a layout never comes to rest', async () => {
  onTestFinished(mount(<Restless />).unmount);
  // Resolves only if the browser gets to its next frame; measuring in an endless synchronous loop
  // would hang the test here.
  await new Promise(requestAnimationFrame);
});

it('keeps what is in a view when it begins to report its layout', () => {
  const view = (onLayout?: () => void) => (
    <View onLayout={onLayout}>
      <input />
    </View>
  );
  const { host, update, unmount } = mount(view());
  onTestFinished(unmount);
  const input = host.querySelector('input');
  update(view(() => {}));
  // `toBe` asks for the very same DOM node. A remounted input would lose its typed text and focus.
  expect(host.querySelector('input')).toBe(input);
});
