/*
 * Follows screen recordings from the countdown to the stored video on a page, and through the ways
 * they can be cut short. Most tests start with `startRecording` and end with `placedVideo`, which
 * waits until the record holds exactly one video. Where timing matters, the host's reply is held
 * back with `unanswered` and given later by `answer`, so that something else can happen in
 * between. The microphone is checked through `liveTracks`, which needs the watcher installed
 * before the tool opens.
 */
import type { FabricData } from '../../src/canvas/engine/base/page_record';
import { expectAccessible } from '../accessibility';
import { expect, pageOf, type Tool, test } from '../creative_tool/tool';
import {
  inspectMedia,
  liveTracks,
  recordUntil,
  SMALL_TABLET,
  watchTracks,
  withFakeDevices,
} from './devices';
import { answer } from './host';

test.use({ ...withFakeDevices(), viewport: SMALL_TABLET });
test.beforeEach(({ page }) => watchTracks(page));

const videosOn = ({ objects }: FabricData) => objects.filter(({ type }) => type === 'orvaneVideo');

/**
 * Skips the countdown, then waits for the Done button, as the recording has not begun before it
 * shows.
 */
async function startRecording(tool: Tool) {
  await tool.press(':add-recording', ':complete-countdown-button');
  await expect(tool.page.getByTestId(':done-recording')).toBeVisible();
}

/**
 * The video arrives after the host has stored it, so the record is polled first and read again for
 * the result. Two videos would fail here as surely as none.
 */
async function placedVideo(tool: Tool) {
  await expect.poll(async () => videosOn(await tool.record())).toHaveLength(1);
  return videosOn(await tool.record())[0];
}

test('a still page gives a video with all its sound, and Re-Record replaces it', async ({
  tool,
  page,
}) => {
  await tool.open();
  await startRecording(tool);
  await recordUntil(page, 2);
  await tool.press(':done-recording');
  const video = await placedVideo(tool);
  expect(video).toMatchObject({ origin: 'SCREEN_RECORDING' });
  expect(await liveTracks(page)).toEqual([]);

  const [handedOver] = await tool.sent<{ videoDataUrl: string }>('onScreenRecordingAdded');
  // The part after the comma must not be empty: a header without data would mean that nothing was
  // recorded.
  expect(handedOver?.videoDataUrl).toMatch(/^data:video\/webm[^,]*,[^,]+$/);
  const media = await inspectMedia(page, video?.videoSrc);
  expect(media).toMatchObject({ width: (await tool.canvasBox()).width, isAudible: true });
  // The clock had reached two seconds, so 1.5 leaves room for a slightly late start of the sound
  // but not for a lost part.
  expect(media.soundSeconds).toBeGreaterThan(1.5);
  expect(await tool.sent('cancelAudioRecordingRequested')).toHaveLength(1);

  // The only page can't be deleted: the video goes, and a new recording begins.
  await tool.press(':add-recording');
  await expect(page.getByTestId(':re-record')).toBeVisible();
  await expectAccessible(page, 're-record');
  // The countdown is cancelled at once, which shows that the old video goes when Re-Record is
  // pressed and not when a new one is finished.
  await tool.press(':re-record', ':cancel-countdown-button');
  expect(videosOn(await tool.record())).toEqual([]);
  expect(await liveTracks(page)).toEqual([]);
});

test('a recording across pages leaves out its pause, and lands on a new first page', async ({
  tool,
  page,
}) => {
  await tool.open();
  await startRecording(tool);
  await expect(page.getByTestId(':nav-bar')).toHaveCSS('background-color', 'rgb(213, 1, 1)');
  await expect(page.getByTestId(':green-check')).toBeHidden();
  await tool.draw([300, 200], [500, 300]);
  await recordUntil(page, 1);
  // During a recording this button pauses, and the next press on it resumes.
  await tool.press(':add-recording');
  // The pause is longer than the tolerance of 1.5 seconds below. If these two seconds were
  // recorded, the length would be off by about 2 and the test would fail.
  await page.waitForTimeout(2000);
  await tool.press(':add-recording', ':add-page');
  await recordUntil(page, 2);
  await tool.press(':done-recording');

  await expect(page.getByText('Recording Added to New Page')).toBeVisible();
  await expectAccessible(page, 'recording on a new page');
  await tool.press(':ok-button');
  const video = await placedVideo(tool);
  const pages = await tool.pages();
  // Two pages were recorded, and the video lies on a third one placed before them.
  expect(pages.map(({ fabricData }) => videosOn(fabricData).length)).toEqual([1, 0, 0]);

  const logs = await tool.sent<{ logPayload: { recordingTime: number } }>('logRequested');
  // The last log gives the time in milliseconds. Without a log this becomes 0, and a video of over
  // two seconds then misses the tolerance.
  const recordedSeconds = (logs.at(-1)?.logPayload.recordingTime ?? 0) / 1000;
  const { seconds } = await inspectMedia(page, video?.videoSrc);
  expect(Math.abs(seconds - recordedSeconds)).toBeLessThan(1.5);

  await tool.finish();
  await expect.poll(() => tool.pages()).toEqual([]);
  await tool.phone.open('one_up', { tool: { showsSavedPost: true } });
  await page.getByTestId(':watch-video').first().click();
  // A position beyond 0.2 seconds shows that the stored video really plays in the viewer, not just
  // that a player is there.
  await page.waitForFunction(() => (document.querySelector('video')?.currentTime ?? 0) > 0.2);
});

test('no press waits for a recording that the host still stores, to act on the page later', async ({
  tool,
  page,
  phone,
}) => {
  await tool.open({}, { unanswered: ['onScreenRecordingAdded'] });
  await startRecording(tool);
  await recordUntil(page, 1);
  await tool.press(':done-recording');
  await expect(page.getByTestId(':add-recording')).toBeDisabled();
  // These keys are pressed while the host still holds the file. Had they been queued, they would
  // act once it is answered and disturb the page that the next steps look at.
  for (const key of 'rrv') await page.keyboard.press(key);
  await answer(phone, 'onScreenRecordingAdded', { assetUrl: '/media/bean.webm' });
  await placedVideo(tool);
  await tool.press(':add-recording');
  await expect(page.getByTestId(':re-record')).toHaveCount(1);
});

test('a recording that is begun after Done, while the host stores the files, is in the post', async ({
  tool,
  phone,
}) => {
  await tool.open({}, { unanswered: ['onDoneButtonPressed', 'onScreenRecordingAdded'] });
  await tool.press(':green-check');
  await startRecording(tool);
  // Done was pressed before the recording began, and its answer comes while the recording runs.
  // Nobody presses Done on the recording itself, yet its file must still reach the host and then
  // the finished post.
  await answer(phone, 'onDoneButtonPressed', {});
  const stored = { assetUrl: '/media/bean.webm', thumbnailUrl: '/media/garden_2.jpg' };
  await answer(phone, 'onScreenRecordingAdded', stored);
  const handedOver = () => tool.sent('finishDraftingDrawingItem');
  await expect.poll(handedOver).toHaveLength(1);
  expect(JSON.stringify(await handedOver())).toContain(stored.assetUrl);
});

test('whoever writes keeps their page until they have ended, though the host has stored a recording', async ({
  tool,
  page,
  phone,
}) => {
  const withCaption = (text: string) => {
    const blank = pageOf();
    return { ...blank, captionData: { ...blank.captionData, text } };
  };
  const autosavedPagesDataArray = ['One', 'Two', 'Three'].map(withCaption);
  await tool.open({ autosavedPagesDataArray }, { unanswered: ['onScreenRecordingAdded'] });
  // Records on the current page, moves to page 2 and starts writing there. The host's answer comes
  // between two pieces of text, so if it took the page or the focus away, " hum" would be missing
  // or end up elsewhere. The video is looked for after Escape has ended the writing.
  const recordThenWrite = async (startWriting: () => Promise<void>) => {
    await startRecording(tool);
    await recordUntil(page, 1);
    await tool.press(':done-recording');
    await tool.goToPage(2);
    await startWriting();
    await page.keyboard.type(' bees');
    await answer(phone, 'onScreenRecordingAdded', { assetUrl: '/media/bean.webm' });
    await tool.settle();
    await page.keyboard.type(' hum');
    await page.keyboard.press('Escape');
    await placedVideo(tool);
  };
  await recordThenWrite(async () => {
    await tool.press(':more-options-menu', ':add-caption');
    await expect(page.getByTestId(':add-text-caption')).toBeFocused();
  });
  await tool.goToPage(3);
  // The first round wrote in the caption; this one writes in a text on the drawing, started by a
  // key.
  await recordThenWrite(() => page.keyboard.press('t'));

  // Reduces each page to its caption followed by the text of its objects, or their type if they
  // have none. Rectangles are left out. The first page becomes ['One', 'orvaneVideo'].
  const pages = (await tool.pages()).map(({ captionData, fabricData }) => [
    captionData.text,
    ...fabricData.objects.flatMap(({ type, text }) => (type === 'rect' ? [] : [text ?? type])),
  ]);
  expect(pages).toEqual([
    ['One', 'orvaneVideo'],
    ['Two bees hum', expect.stringContaining(' bees hum')],
    ['Three', 'orvaneVideo'],
  ]);

  // A page with a caption is more than its recording.
  await tool.press(':add-recording', ':re-record', ':cancel-countdown-button');
  // The page stays, with its caption, and loses just the video.
  expect((await tool.pages())[2]).toMatchObject({ captionData: { text: 'Three' } });
  expect(videosOn(await tool.record())).toEqual([]);
});

test('a recording that reaches its limit behind the exit question is kept, and so is the next', async ({
  tool,
  phone,
}) => {
  const featureFlags = { 'max-video-recording-duration': 2 };
  await tool.open({ featureFlags }, { unanswered: ['confirmAlertRequested'] });
  await startRecording(tool);
  // The question stays open while the recording runs on to its limit. The video has to be placed
  // before the question is confirmed, so that the late answer meets a recording that is already
  // kept.
  await phone.command('onBackPressed');
  await placedVideo(tool);
  await answer(phone, 'confirmAlertRequested', 'confirmed');

  // This one is left to reach its limit as well, and both videos are then in the record.
  await tool.press(':add-recording', ':start-new-recording', ':complete-countdown-button');
  await expect.poll(async () => videosOn(await tool.record())).toHaveLength(2);
});

test('every other end of a recording releases the microphone', async ({ tool, page, phone }) => {
  await tool.open();

  for (const command of ['onBackPressed', 'onWillEnterBackground']) {
    await tool.press(':add-recording');
    await expect(page.getByTestId(':complete-countdown-button')).toBeVisible();
    // The microphone is open during the countdown already, so leaving at this point has to release
    // it too.
    expect(await liveTracks(page)).toEqual(['audio']);
    await phone.command(command);
    await expect(page.getByTestId(':complete-countdown-button')).toBeHidden();
    expect(await liveTracks(page)).toEqual([]);
  }

  await startRecording(tool);
  // Once the recording runs, the background merely pauses it. It takes the exit button to drop it,
  // and then nothing is handed to the host.
  await phone.command('onWillEnterBackground');
  await expect(page.getByText('Paused')).toBeVisible();
  await tool.press(':exit-button');
  await expect.poll(() => liveTracks(page)).toEqual([]);
  expect(await tool.sent('onScreenRecordingAdded')).toEqual([]);

  await startRecording(tool);
  // A headset is pulled out.
  await page.evaluate(() => window.grantedTracks?.at(-1)?.dispatchEvent(new Event('ended')));
  await placedVideo(tool);
  // A dispatched event doesn't end the track itself, which would still count as live. An empty
  // list therefore shows that the tool stopped it.
  expect(await liveTracks(page)).toEqual([]);
});

test('the video of a stored page can be given up while it does not play', async ({
  tool,
  page,
}) => {
  const videoData = {
    videoId: 'video.1',
    videoUrl: '/media/bean.webm',
    videoDuration: 6,
    thumbnailUrl: '/media/garden_2.jpg',
  };
  await tool.open({ autosavedPagesDataArray: [{ ...pageOf(), videoData }] });
  const reRecord = page.getByTestId(':re-record');
  const player = page.locator('video');
  // Two rounds show that the button comes back after a pause and hides again on the next play.
  for (let round = 0; round < 2; round++) {
    await expect(reRecord).toBeVisible();
    // Looping keeps the video from ending by itself, which could bring the button back before the
    // check that it is hidden.
    await player.evaluate((video: HTMLVideoElement) => Object.assign(video, { loop: true }).play());
    await expect(reRecord).toBeHidden();
    await player.evaluate((video: HTMLVideoElement) => video.pause());
  }
  await tool.press(':re-record');
  expect(await tool.pages()).toMatchObject([{ videoData: null }]);
  await tool.press(':undo-button');
  // Undo has to bring back the whole video data, with the address, length and thumbnail it was
  // opened with.
  expect(await tool.pages()).toMatchObject([{ videoData }]);
  await expect(reRecord).toBeVisible();
});
