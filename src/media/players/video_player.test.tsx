/*
 * Runs the player in a real browser against videos served by a platform that is opened once for
 * the whole run. Each test puts a page on screen, usually through show(), which waits for the
 * video to load and leaves the page in the shared screen variable, where the clean-up after each
 * test finds it. The tests then press, tap and seek as a person would, and read the result from
 * the video element, the page or the exitPlayback mock. Loading, seeking and fading take their own
 * time, so most results are polled for.
 */
import { startTransition } from 'react';
import { afterAll, afterEach, beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { commands, page, userEvent } from 'vitest/browser';
import { recordWithoutDuration } from '../../../tests/endless_recording';
import { mount } from '../../../tests/mount';
import { centreOf, type Point, touch, wait } from '../../../tests/page_input';
import { FeatureFlagsContainer } from '../../services/containers/feature_flags_container';
import { VideoPlayer, type VideoPlayerProps } from './video_player';

let platform: string;
let screen: ReturnType<typeof mount>;
/**
 * Shared by all tests and cleared after each, so that the call counts below start from zero.
 */
const exitPlayback = vi.fn();

beforeAll(async () => {
  platform = await commands.openPlatform();
});
afterAll(() => commands.closePlatform(platform));
// What one test leaves in local storage would otherwise carry over into the next.
beforeEach(() => localStorage.clear());
afterEach(() => {
  // A test may have unmounted its page already, so unmount has to bear a second call.
  screen.unmount();
  exitPlayback.mockClear();
  vi.useRealTimers();
});

const captionsIn = (...languageCodes: string[]) =>
  languageCodes.map((languageCode) => ({
    languageCode,
    captionSrc: `${platform}/media/bean.${languageCode}.vtt`,
  }));

/**
 * The offset and the scale make page coordinates differ from the player's own: 300 by 200 becomes
 * 450 by 300 on the page. The given props come last and replace the defaults.
 */
const Page = (props: Partial<VideoPlayerProps>) => (
  <>
    <FeatureFlagsContainer featureFlags={{ 'video-captions-mode': 'view' }} />
    <div style={{ position: 'absolute', left: 100, top: 50, transform: 'scale(1.5)' }}>
      <VideoPlayer
        src={`${platform}/media/bean.webm`}
        width={300}
        height={200}
        exitPlayback={exitPlayback}
        {...props}
      />
    </div>
  </>
);

async function show(props: Partial<VideoPlayerProps> = {}) {
  screen = mount(<Page {...props} />);
  const video = screen.host.querySelector('video') as HTMLVideoElement;
  // Tests that seek or play at once need the data to be there. The query above needs the video
  // element in the page as soon as mount returns.
  await expect.poll(() => video.readyState).toBe(HTMLMediaElement.HAVE_ENOUGH_DATA);
  return video;
}

const byId = (testID: string) => page.getByTestId(testID).element() as HTMLElement;

it('stops loading when it is removed', async () => {
  const video = await show();
  screen.unmount();
  // Taking a video out of the page only pauses it. The element gets back to NETWORK_EMPTY when its
  // source is taken away as well, so this fails if the download is merely left alone.
  await expect.poll(() => video.networkState).toBe(HTMLMediaElement.NETWORK_EMPTY);
});

it('seeks to where the finger is on its bar, turned and zoomed as it may be', async () => {
  // On a slow machine the controls would hide before the finger is there.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  // With loop set the video never fires its ended event, so playback can't end in the middle of
  // the test.
  const video = await show({ loop: true, angle: 90, style: { transform: 'rotate(90deg)' } });
  await video.play();
  const { x, y } = centreOf(screen.host.querySelector('.ov-media-scrubber') as HTMLElement);
  // The bar is 280 long, half as much again on the page, and runs down.
  const at = (share: number): Point => ({ x, y: y + (share - 0.5) * 420 });
  // A quarter of the way is 105 above the centre: (0.25 - 0.5) * 420. The comparison below allows
  // 0.05 either way, as the seek need not land on the exact spot.
  await touch.start(at(0.25));
  await expect.poll(() => video.paused).toBe(true);
  await expect.poll(() => video.currentTime / video.duration).toBeCloseTo(0.25, 1);
  await touch.move(at(0.75));
  await expect.poll(() => video.currentTime / video.duration).toBeCloseTo(0.75, 1);
  // This is 420 above the centre, while the bar starts at 210 above it. A finger beyond the end
  // has to count as the end itself.
  await touch.move(at(-0.5));
  await expect.poll(() => video.currentTime).toBe(0);
  await touch.end();
  // The video was playing before the touch, so it goes on once the finger is lifted.
  await expect.poll(() => video.paused).toBe(false);
});

const modes = ({ textTracks }: HTMLVideoElement) => [...textTracks].map(({ mode }) => mode);

it('offers its captions by language and starts the next video in the chosen one', async () => {
  await show({ captions: captionsIn('en', 'es') });
  await userEvent.click(page.getByTestId(':captions-media'));
  const menu = page.getByRole('menu');
  await expect.element(menu).toHaveTextContent('Closed CaptionsEnglishSpanishCaptions Off');
  await userEvent.click(page.getByText('Spanish'));
  await expect.element(menu).not.toBeInTheDocument();
  // A press in the menu must not pass for one outside the player, which would end playback.
  expect(exitPlayback).not.toHaveBeenCalled();
  screen.unmount();

  // A new player knows nothing of the last one, so the language must have been remembered outside
  // it. With a single language there is a plain button to turn captions off.
  const next = await show({ captions: captionsIn('es') });
  await expect.poll(() => modes(next)).toEqual(['showing']);
  await userEvent.click(page.getByRole('button', { name: 'Turn off closed captions' }));
  screen.unmount();

  const last = await show({ captions: captionsIn('en', 'es') });
  // Turning captions off is remembered too: neither language comes back by itself.
  await expect.poll(() => modes(last)).toEqual(['hidden', 'hidden']);
});

it('moves captions off its controls, also when they are turned on in the middle of one', async () => {
  // The first cue stands in the top line, the second near the bottom, so the two call for
  // different edges.
  const cues = [
    '00:00.000 --> 00:05.000 line:0\nDay one',
    '00:05.000 --> 00:15.000 line:85%\nDay five',
  ];
  const captionSrc = `data:text/vtt,${encodeURIComponent(['WEBVTT', ...cues].join('\n\n'))}`;
  const video = await show({ captions: [{ languageCode: 'en', captionSrc }] });
  video.currentTime = 1;
  // A disabled track has no active cues, so the track must be loaded and followed even while its
  // captions are not shown.
  await expect.poll(() => video.textTracks[0]?.activeCues?.length).toBe(1);
  expect(video.dataset.captionsAt).toBe('lower edge');
  await userEvent.click(page.getByTestId(':captions-media'));
  // Seconds into the same cue no cue change comes to help: turning captions on has to set the edge
  // by itself.
  await expect.poll(() => video.dataset.captionsAt).toBe('upper edge');
  video.currentTime = 6;
  await expect.poll(() => video.dataset.captionsAt).toBe('lower edge');
});

it('can be left when it fails while its captions are chosen', async () => {
  const video = await show({ captions: captionsIn('en', 'es') });
  await userEvent.click(page.getByTestId(':captions-media'));
  // A made-up event leaves the element's error empty, which the player has to bear. The menu
  // disappears along with the controls.
  video.dispatchEvent(new Event('error'));
  await expect.element(page.getByRole('menu')).not.toBeInTheDocument();
  // This point lies outside the player. If the player still took its menu for open, it would
  // ignore the press.
  await touch.start({ x: 700, y: 550 });
  await touch.end();
  await expect.poll(() => exitPlayback).toHaveBeenCalled();
});

it('finds out how long a recording is that does not say so', async () => {
  const { address, seconds } = await recordWithoutDuration();
  const video = await show({ src: address });
  // An unknown length reads as Infinity, which fails this comparison, so it passes only once a
  // real length is found. The search must also leave the video at its start.
  await expect.poll(() => video.duration).toBeLessThan(seconds + 1);
  await expect.poll(() => video.currentTime).toBe(0);
});

it('shows its controls as it starts, however late, then at a tap, and pauses at the next', async () => {
  // The controls hide when the test says so, not between two taps of a slow machine.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  const video = await show();
  const region = byId(':play-pause-region-media');
  const tap = async () => {
    const { x, y } = centreOf(region);
    await touch.start({ x, y });
    // A finger seldom keeps quite still; three pixels of drift must still make a tap.
    await touch.move({ x: x + 3, y });
    await touch.end();
  };
  const opacity = () => getComputedStyle(region.parentElement as HTMLElement).opacity;
  // A minute goes by before playback starts. The time until the controls hide has to count from
  // the start of playback, not from loading.
  vi.advanceTimersByTime(60_000);
  await video.play();
  vi.advanceTimersByTime(2900);
  // Gives a fade that began too early the time to show. The controls go at 3000 ms, and only 2900
  // have passed.
  await wait(600);
  expect(opacity()).toBe('1');
  vi.advanceTimersByTime(100);
  await expect.poll(opacity).toBe('0');
  await tap();
  await expect.poll(opacity).toBe('1');
  // The first tap only brings the controls back. The wait would reveal a pause that comes late.
  await wait(400);
  expect(video.paused).toBe(false);
  await tap();
  await expect.poll(() => video.paused).toBe(true);
});

it('plays when it is told to later on, until the video ends or somebody presses elsewhere', async () => {
  const onPlay = vi.fn();
  const video = await show({ onPlay });
  expect(video.paused).toBe(true);
  // Updates the same player instead of mounting another, so autoPlay has to work when it arrives
  // after loading.
  screen.update(<Page onPlay={onPlay} autoPlay />);
  await expect.poll(() => onPlay.mock.calls).toHaveLength(1);
  video.currentTime = video.duration - 0.1;
  await expect.poll(() => exitPlayback.mock.calls).toHaveLength(1);
  // The mock doesn't remove the player, so the same one can be asked to end a second time, now by
  // a press outside it.
  await touch.start({ x: 700, y: 550 });
  await touch.end();
  expect(exitPlayback.mock.calls.length).toBeGreaterThan(1);
});

/** Takes its time, in pieces between which the browser does other things. */
const SlowContent = () => {
  // React lets the browser have a turn after about 5 ms of work in a transition. At 6 ms each,
  // sixty of these hold up the page for at least 360 ms, with gaps in which the video can load.
  const end = performance.now() + 6;
  while (performance.now() < end);
  return null;
};

it('knows a video that loaded while the page around it was still being drawn', async () => {
  // Starts with an empty page, so that the real content can come as a transition, which React
  // draws in pieces.
  screen = mount(null);
  startTransition(() =>
    screen.render(
      <>
        <Page />
        {Array.from({ length: 60 }, (_, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: they are all the same
          <SlowContent key={index} />
        ))}
      </>,
    ),
  );
  await expect.element(page.getByText('0:00 / 0:15')).toBeVisible();
});
