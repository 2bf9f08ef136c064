// Recording in the built creative tool on a full page, with the browser's made-up microphone. A voice becomes an
// MP3 in the messaging page, which names a worker for it.
import { execFile } from 'node:child_process';
import { promisify } from 'node:util';
import { launchOptions } from '../chromium.mjs';
import { bundle, loadSamplePages, median, RUNS, slowDown, withTool } from '../measuring.mjs';
import { startSchool, withMessagingPage } from './messaging.mjs';

/**
 * The first flag supplies made-up sound, the second answers the permission prompt without a user.
 */
const FAKE_DEVICES = ['--use-fake-device-for-media-stream', '--use-fake-ui-for-media-stream'];
const PHONE = { viewport: { width: 400, height: 800 }, deviceScaleFactor: 2, isSlow: false };
const FIVE_MINUTES_BYTES = 30 * 2 ** 20;

/**
 * The key order ties each limit to a figure: `measure` reads figure number `row` of each run. A
 * new row needs its figure at the same place in `measureOnce`. The limits are only printed beside
 * the medians, not enforced here.
 */
const LIMITS = {
  'mean frame while drawing, ms': undefined,
  'the same while recording, times that': 'at most 1.25',
  'frames a second in the video': 'at least 20',
  'thumbnail with the next redraw, ms': 'at most 300',
  'WAV against the unpaused time, ms': 'at most 50',
  'MP3 of one minute, s': 'at most 20',
  'longest task meanwhile, ms': 'at most 34',
  'extra memory of a hand-over, times the file': 'at most 4',
};

const call = (page, name, value) =>
  page.evaluate(([name, value]) => window.recordingBench[name](value), [name, value]);

export async function measure(plainBrowser) {
  const { args, ...options } = launchOptions();
  // Flags take effect only at launch, so the given browser can't be reused; a second one of its
  // type is started and closed here.
  const browser = await plainBrowser
    .browserType()
    .launch({ ...options, args: [...args, ...FAKE_DEVICES] });
  try {
    const runs = await withTool(browser, 'tools/bench/drawing_page.ts', (openTool) =>
      withMessagingPage(browser, (messaging) => measureRuns(browser, openTool, messaging)),
    );
    return Object.entries(LIMITS).map(([what, limit = ''], row) => ({
      what,
      // Ratios need their second decimal.
      measured: Number((median(runs.map((figures) => 10 * figures[row])) / 10).toFixed(2)),
      limit,
    }));
  } finally {
    await browser.close();
  }
}

async function measureRuns(browser, openTool, messaging) {
  const { full } = await loadSamplePages(browser);
  // Only the messaging page has the encoder.
  const content = await bundle('tools/bench/recording_page.ts', 'messaging');
  // Each use gets the bench script added to its page first, as `call` needs
  // `window.recordingBench`.
  const inTool = (pageText, use) =>
    openTool(pageText, (page) => page.addScriptTag({ content }).then(() => use(page)), PHONE);
  const runs = [];
  for (let run = 0; run < RUNS; run++) {
    const mp3 = await measureMp3(messaging, content);
    runs.push(await measureOnce(browser, inTool, full, mp3));
  }
  return runs;
}

async function measureMp3({ browser, folder, phone }, content) {
  const platform = await startSchool(folder, { messages: 1, conversations: 1 });
  const page = await browser.newPage();
  try {
    // Has to precede `goto`, since an init script runs only in documents loaded after it.
    await page.addInitScript(phone);
    await page.goto(`${platform.origin}/c`);
    await page.getByTestId(':conversationListItem').first().waitFor();
    await page.addScriptTag({ content });
    // Slowed only once the list is shown, so that the encoding is measured and not the loading.
    await slowDown(page);
    return await call(page, 'transcodeOneMinute');
  } finally {
    await page.close();
    await platform.close();
  }
}

/** The figures in the order of `LIMITS`. */
async function measureOnce(browser, inTool, fullPage, mp3) {
  const { video, wavMs } = await inTool(fullPage, async (page) => {
    await slowDown(page);
    return {
      video: await call(page, 'recordStroke'),
      wavMs: await call(page, 'recordVoice'),
    };
  });
  // Recording at 20 ms a frame against 16 ms plain gives 1.25, just within the limit. The video is
  // played on an empty page that isn't slowed here, so that playback costs few frames.
  return [
    video.plainFrameMs,
    video.recordedFrameMs / video.plainFrameMs,
    await inTool(undefined, (page) => call(page, 'countFrames', video.videoDataUrl)),
    video.thumbnailMs,
    wavMs,
    mp3.seconds,
    mp3.longestTaskMs,
    (await inTool(fullPage, (page) => weighHandOver(browser, page))) / FIVE_MINUTES_BYTES,
  ];
}

/** Long texts lie outside the script's heap, so it is the page's process that is weighed. */
async function weighHandOver(browser, page) {
  // Comes before the first weighing, so that making the large file isn't counted as part of the
  // hand-over.
  await call(page, 'enlargeRecordings', FIVE_MINUTES_BYTES);
  await call(page, 'startRecording');
  await (await page.context().newCDPSession(page)).send('HeapProfiler.collectGarbage');
  const session = await browser.newBrowserCDPSession();
  const { processInfo } = await session.send('SystemInfo.getProcessInfo');
  const ids = processInfo.filter(({ type }) => type === 'renderer').map(({ id }) => id);
  const weigh = async () => {
    const { stdout } = await promisify(execFile)('ps', ['-o', 'rss=', '-p', ids.join()]);
    // `ps` gives KiB, one process a line: 1000 and 2000 make 3,072,000 bytes. The empty text after
    // the last line break counts as 0.
    return stdout.split('\n').reduce((bytes, line) => bytes + 1024 * Number(line), 0);
  };
  const before = await weigh();
  let isDone = false;
  // Not awaited yet, so that the loop can weigh meanwhile. `finally` ends the loop on failure too,
  // and the later `await` then throws the error.
  const handOver = call(page, 'handOver').finally(() => {
    isDone = true;
  });
  let peak = before;
  while (!isDone) peak = Math.max(peak, await weigh());
  await handOver;
  // Weighs once more, in case the hand-over ended between two samples. A rise of 90 MiB comes out
  // as 3 times the file.
  return Math.max(peak, await weigh()) - before;
}
