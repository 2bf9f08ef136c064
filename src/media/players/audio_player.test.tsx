/*
 * Runs the audio player in a real browser against media files from a platform that is opened once
 * for all tests. The tests follow a recording from start to exit, a failure through its retries,
 * and the search for an unknown length. What the browser does takes time, so most results are
 * polled for.
 */
import { afterAll, afterEach, beforeAll, expect, it, vi } from 'vitest';
import { commands, page, userEvent } from 'vitest/browser';
import { recordWithoutDuration } from '../../../tests/endless_recording';
import { mount } from '../../../tests/mount';
import { LoggingContainer } from '../../services/containers/logging_container';
import { NetworkConnectionContainer } from '../../services/containers/network_connection_container';
import { AudioPlayer, type AudioPlayerProps } from './audio_player';

let platform: string;
/**
 * Each test has to set this, since the clean-up after it unmounts whatever stands here.
 */
let screen: ReturnType<typeof mount>;
const onExit = vi.fn();
const log = { info: vi.fn(), warn: vi.fn(), error: vi.fn() };

beforeAll(async () => {
  platform = await commands.openPlatform();
});
afterAll(() => commands.closePlatform(platform));
afterEach(() => {
  screen.unmount();
  vi.clearAllMocks();
});

interface PageProps extends Partial<AudioPlayerProps> {
  file: string;
  isOnline?: boolean;
}

/**
 * The remaining props come last, so a test can replace the address made from the file name.
 */
const Page = ({ file, isOnline = true, ...props }: PageProps) => (
  <>
    <NetworkConnectionContainer isOnline={isOnline} />
    <LoggingContainer logging={log} />
    <AudioPlayer src={`${platform}/media/${file}`} onExit={onExit} {...props} />
  </>
);

it('plays at once, and exits at the end and on Escape', async () => {
  screen = mount(<Page file="voice_note.mp3" />);
  await expect.element(page.getByText('/ 0:06')).toBeVisible();
  const audio = screen.host.querySelector('audio') as HTMLAudioElement;
  await expect.poll(() => audio.paused).toBe(false);
  // Close to the end of a recording of about six seconds, so the ended event comes soon.
  audio.currentTime = 5.9;
  await expect.poll(() => onExit.mock.calls).toHaveLength(1);
  await userEvent.keyboard('{Escape}');
  expect(onExit).toHaveBeenCalledTimes(2);
});

it('says why it cannot play, and tries again when it is back online or gets another recording', async () => {
  screen = mount(<Page file="missing.mp3" isOnline={false} logData={{ s3id: 'x' }} />);
  const offline = page.getByText('Cannot load audio. Check your internet connection.');
  await expect.element(offline).toBeVisible();
  // Code 4 is the browser's word for a source that it can't use.
  expect(log.error.mock.calls).toEqual([
    ['Voice player error', expect.objectContaining({ s3id: 'x', errorCode: 4, isOnline: false })],
  ]);
  // Back online, the noted failure starts attempt 2. The file is still missing, which gives the
  // second log entry.
  screen.update(<Page file="missing.mp3" />);
  await expect.poll(() => log.error.mock.calls).toHaveLength(2);
  await expect
    .element(page.getByText('Audio not supported on this device or browser.'))
    .toBeVisible();
  // A new address changes the key of the inner player, so its error state is gone without a retry.
  screen.update(<Page file="voice_note.mp3" autoPlay={false} />);
  await expect.element(page.getByRole('button', { name: 'Play' })).toBeVisible();
});

it('finds the length of a recording that names none, and stays at its start', async () => {
  const { address, seconds } = await recordWithoutDuration();
  screen = mount(<Page file="" src={address} autoPlay={false} />);
  const audio = screen.host.querySelector('audio') as HTMLAudioElement;
  await expect.poll(() => audio.duration).toBeLessThan(seconds + 1);
  await expect.poll(() => audio.currentTime).toBe(0);
  // The search for the length jumps to the end and back, which must not count as the end of
  // listening.
  expect(onExit).not.toHaveBeenCalled();
});
