/*
 * Tries the player library's video in a real browser, with files from a platform opened once for
 * all tests. Most tests mount Bean through show(), which waits until the video has loaded, then
 * touch the page or update the props and watch the element's events and state. Each test unmounts
 * its own page at its end.
 */
import { afterAll, beforeAll, expect, it, vi } from 'vitest';
import { commands } from 'vitest/browser';
import { recordWithoutDuration } from '../../../tests/endless_recording';
import { mount } from '../../../tests/mount';
import { centreOf, touch, wait } from '../../../tests/page_input';
import { Video, type VideoProps } from './video_web';

let platform: string;

beforeAll(async () => {
  platform = await commands.openPlatform();
});
afterAll(() => commands.closePlatform(platform));

/**
 * Builds a new sources array at each render, even for the same address. The test for reloading
 * relies on that.
 */
function Bean({ address = '/media/bean.webm', ...props }: { address?: string } & VideoProps) {
  const style = { height: 300, width: 400 };
  return <Video controls {...props} sources={[{ src: platform + address }]} style={style} />;
}

async function show(props: VideoProps = {}) {
  const screen = mount(<Bean {...props} />);
  const findVideo = () => screen.host.querySelector('video');
  await expect.poll(() => findVideo()?.readyState).toBe(HTMLMediaElement.HAVE_ENOUGH_DATA);
  return { screen, video: findVideo() as HTMLVideoElement };
}

it('plays and pauses at a tap on the picture, not at one on the controls', async () => {
  const heard: string[] = [];
  const { screen, video } = await show({
    onPlaying: () => heard.push('playing'),
    onPause: () => heard.push('pause'),
  });
  const tap = async (element: Element | null, dy = 0) => {
    // The offset of -100 lands 50 below the top edge of the 300 high picture, clear of the
    // controls at the bottom.
    const { x, y } = centreOf(element as Element);
    await touch.start({ x, y: y + dy });
    await touch.end();
  };
  // Beside the big play button.
  await tap(video, -100);
  await expect.poll(() => heard).toEqual(['playing']);
  await tap(video, -100);
  await expect.poll(() => heard).toEqual(['playing', 'pause']);
  await tap(screen.host.querySelector('.vjs-mute-control'));
  await expect.poll(() => video.muted).toBe(true);
  // The tap on the mute button did its work, and yet neither played nor paused the video.
  expect(heard).toEqual(['playing', 'pause']);
  screen.unmount();
});

it('loads other sources only, and goes with its element', async () => {
  const onUnmount = vi.fn();
  const { screen, video } = await show({ onUnmount });
  const onLoad = vi.fn();
  video.addEventListener('loadstart', onLoad);
  // The poster changes and the sources array is new, but its address is the same, so nothing may
  // load.
  screen.update(<Bean onUnmount={onUnmount} poster="data:," />);
  await wait(100);
  expect(onLoad).not.toHaveBeenCalled();
  // The query makes it another address for the same file, which has to load exactly once.
  screen.update(<Bean onUnmount={onUnmount} address="/media/bean.webm?again" />);
  await expect.poll(() => onLoad.mock.calls).toHaveLength(1);
  screen.unmount();
  // The callback receives the player, which must be disposed of by the time unmounting is done.
  expect(onUnmount.mock.calls[0]?.[0].isDisposed()).toBe(true);
});

it('finds the length of a recording that names none, whatever its type is called', async () => {
  const { address, seconds } = await recordWithoutDuration();
  const screen = mount(
    <Video preload="auto" sources={[{ src: address, type: 'video/quicktime' }]} />,
  );
  const findVideo = () => screen.host.querySelector('video');
  // Fails for a missing element and for an Infinity alike, so it waits for a real length.
  await expect.poll(() => findVideo()?.duration).toBeLessThan(seconds + 1);
  await expect.poll(() => findVideo()?.currentTime).toBe(0);
  screen.unmount();
});

it('goes on playing at a tap when it has no controls', async () => {
  // Browsers let a muted video start by itself, and loop keeps it from ending before the tap.
  const { screen, video } = await show({
    controls: false,
    autoplay: true,
    muted: true,
    loop: true,
  });
  await expect.poll(() => video.paused).toBe(false);
  await touch.start(centreOf(video));
  await touch.end();
  expect(video.paused).toBe(false);
  screen.unmount();
});
