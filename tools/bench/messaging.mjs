// The built messaging page with a long history loaded, beside a short one: no price may grow with it.
import { mkdtemp, readFile, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { gzipSync } from 'node:zlib';
import { build, runnerImport } from 'vite';
import { bundle, median, RUNS, share, slowDown, timeFrames } from '../measuring.mjs';
import { buildConfig, projectRoot } from '../pages.mjs';
import { STAND_IN_SETTINGS } from '../stand_in_settings.mjs';

/**
 * The names become columns of the table. `messages` counts those of the opened conversation only.
 */
const SHORT = { name: '10 and 10', messages: 10, conversations: 10 };
const LONG = { name: '1,000 and 200', messages: 1000, conversations: 200 };

const OPEN_ID = 'conversation.open';
const TEACHER = 'person.teacher-1';
const PARENT = 'person.parent-1';
/**
 * 25 keys, so the median is taken over 25 times.
 */
const KEYS = 'the quick brown fox jumps';
const INCOMING = 9;
const REST_MS = 250;
/**
 * Eight steps of 16 ms make a fling of 128 ms.
 */
const FLING_STEPS = 8;
/** Through messages that the server has yet to send. */
const FLINGS_BACK = 12;
const SERVER_MS = 10;
const TOUCH_PERIOD_MS = 16;

/** Builds the messaging page into a folder that lasts as long as `use` runs. */
export async function withMessagingPage(browser, use) {
  const folder = await mkdtemp(join(tmpdir(), 'messaging-bench-'));
  try {
    // Set before the build starts. The settings stay in the process afterwards.
    Object.assign(process.env, STAND_IN_SETTINGS);
    await build(buildConfig('messaging', { outDir: folder }));
    // The `await` matters: without it, `finally` would remove the folder while `use` still serves
    // pages from it.
    return await use({ browser, folder, phone: await bundle('stand_in/phone/install.ts') });
  } finally {
    await rm(folder, { recursive: true });
  }
}

export function measure(browser) {
  return withMessagingPage(browser, async (setting) => {
    const [short, long] = [[], []];
    // Short and long take turns, so a change in the machine's speed touches both columns.
    for (let run = 0; run < RUNS; run++) {
      short.push(await measureHistory(setting, SHORT));
      long.push(await measureHistory(setting, LONG));
    }
    return Object.fromEntries(
      Object.keys(short[0]).map((row) => {
        // Both medians come from the same row, and their ratio is rounded to two decimals: 15 ms
        // beside 12 ms gives 1.25.
        const [few, many] = [short, long].map((runs) => median(runs.map((run) => run[row])));
        const times = Math.round((100 * many) / few) / 100;
        return [row, { [SHORT.name]: few, [LONG.name]: many, 'long / short': times }];
      }),
    );
  });
}

/** Each import would compile the whole platform again. */
const modules = new Map();

/**
 * Keeps the module under its path from the project's root. The callers wait for one load before
 * the next, so no file is imported twice.
 */
async function load(file) {
  if (!modules.has(file)) modules.set(file, await runnerImport(resolve(projectRoot, file)));
  return modules.get(file).module;
}

export async function startSchool(folder, { messages, conversations }) {
  const { startPlatform } = await load('stand_in/platform/server.ts');
  const { serveFolder } = await load('stand_in/platform/serve_folder.ts');
  // Only the first conversation has the asked length: 1,000 messages are 999 earlier ones and the
  // last. All others have SHORT's 10, so a long list doesn't also mean long conversations.
  // `minutesAgo` makes the first the most recent, and `measureOpening` taps the first item of the
  // list.
  const seeds = Array.from({ length: conversations }, (_, index) => ({
    id: index === 0 ? OPEN_ID : `conversation.${index}`,
    authorId: TEACHER,
    personIds: [PARENT],
    earlierMessages: (index === 0 ? messages : SHORT.messages) - 1,
    messages: [{ authorId: PARENT, content: 'See you on Friday', minutesAgo: index }],
  }));
  return startPlatform({ pages: serveFolder(folder), data: { conversations: seeds } });
}

async function measureHistory(setting, size) {
  // A platform for each measurement, as `measureLoaded` adds messages to the conversation, which
  // would lengthen the history of a later run.
  const platform = await startSchool(setting.folder, size);
  try {
    const onPhone = await measureOpening(setting, platform);
    return { ...onPhone, ...(await measureLoaded(setting, platform, size)) };
  } finally {
    await platform.close();
  }
}

/** A phone on which nothing of the conversation is loaded yet. */
async function measureOpening({ browser, phone }, platform) {
  const page = await browser.newPage({ viewport: { width: 400, height: 800 }, hasTouch: true });
  try {
    page.on('pageerror', (error) => console.error(error));
    await page.addInitScript(phone);
    await page.addInitScript(installClocks);
    await page.goto(`${platform.origin}/c`);
    const conversation = page.getByTestId(':conversationListItem').first();
    await conversation.waitFor();
    await page.waitForTimeout(4 * REST_MS);
    await slowDown(page);
    // Set once the list is at rest and before the tap, so it covers the opening and the flings
    // back. The number of requests isn't known beforehand, hence no limit.
    platform.failNext({ of: 'conversation', waitMs: SERVER_MS, times: Number.POSITIVE_INFINITY });
    await conversation.tap();
    // Looks four times a second. By default Playwright would look in each animation frame, within
    // the very work that is being timed.
    await page.waitForFunction(() => window.openingTimes.length > 0, undefined, {
      polling: REST_MS,
    });
    await page.waitForTimeout(8 * REST_MS);

    const session = await page.context().newCDPSession(page);
    const frames = await timeFrames(page, async () => {
      for (let count = 0; count < FLINGS_BACK; count++) {
        // A positive distance moves the finger down and so brings older messages. It goes from y =
        // 220 to 620, in the middle of a screen 400 wide.
        await fling(session, 400, 200);
        await page.waitForTimeout(REST_MS);
      }
    });
    return {
      'conversation opened until painted, ms': median(
        await page.evaluate(() => window.openingTimes),
      ),
      'longest frame of a fling into older messages, ms': Math.round(frames.at(-1)),
    };
  } finally {
    await page.close();
  }
}

async function measureLoaded({ browser, folder, phone }, platform, size) {
  const page = await browser.newPage({ viewport: { width: 1200, height: 800 }, hasTouch: true });
  try {
    page.on('pageerror', (error) => console.error(error));
    // A set, so a script that is requested again counts once. The listener must be there before
    // `goto`, or the first scripts would be missed.
    const scripts = new Set();
    page.on('request', (request) => {
      const { pathname } = new URL(request.url());
      if (pathname.endsWith('.js')) scripts.add(pathname);
    });
    await page.addInitScript(phone);
    await page.addInitScript(installClocks);
    await page.goto(`${platform.origin}/c/${OPEN_ID}`);
    await loadEverything(page, size);
    await slowDown(page);
    // The figures are taken one after the other, in this order. The scripts come last, so those
    // that the page fetched during the earlier steps count too.
    return {
      'key until painted, ms': await timeKeys(page),
      'incoming message until painted, ms': await timeIncoming(page, platform),
      '95 of 100 frames of a fling, ms': await timeFlings(page),
      'script, kB compressed': await compressedKilobytes(folder, scripts),
    };
  } finally {
    await page.close();
  }
}

/** Scrolls both lists to their ends as a reader would, and back. */
async function loadEverything(page, { conversations }) {
  await page.getByTestId(':messageRow').first().waitFor();
  // Playwright calls this again and again until it answers true, and each call scrolls on to make
  // the page load the next part.
  await page.waitForFunction(
    (count) => {
      const messages = document.getElementById('scrollableMessageList');
      const list = document.getElementById('scrollableConvList');
      // Needs both: the text at the start of the conversation and an item for each conversation.
      // The long history must show all 200.
      const isLoaded =
        messages.textContent.includes('very beginning') &&
        list.querySelectorAll('li').length === count;
      // In this list 0 is the newest message and older ones have negative positions. The browser
      // stops at the end of the list, so going too far does no harm.
      messages.scrollTop = isLoaded ? 0 : -messages.scrollHeight;
      list.scrollTop = isLoaded ? 0 : list.scrollHeight;
      return isLoaded;
    },
    conversations,
    { timeout: 300_000 },
  );
  await page.waitForTimeout(4 * REST_MS);
}

async function timeKeys(page) {
  // The clock compares the value of the element that gets the key, so the text box must have the
  // focus.
  await page.getByTestId(':messageTextBox').focus();
  // 125 ms between keys leave the page time to paint one before the next.
  await page.keyboard.type(KEYS, { delay: REST_MS / 2 });
  await page.waitForTimeout(REST_MS);
  return median(await page.evaluate(() => window.keyTimes));
}

async function timeIncoming(page, platform) {
  for (let count = 1; count <= INCOMING; count++) {
    // The number and its full stop let `installClocks` find this message in the socket's data and
    // then in the list.
    platform.conversations.send(OPEN_ID, { authorId: PARENT, content: `Incoming ${count}.` });
    // Waits until this message was painted before sending the next, so no two of them share a
    // frame.
    await page.waitForFunction((all) => window.incomingTimes.length === all, count, {
      polling: REST_MS,
    });
    await page.waitForTimeout(REST_MS);
  }
  return median(await page.evaluate(() => window.incomingTimes));
}

async function timeFlings(page) {
  const session = await page.context().newCDPSession(page);
  const frames = await timeFrames(page, async () => {
    for (const distance of [300, 300, -200, 300, 300]) {
      await fling(session, distance);
      await page.waitForTimeout(4 * REST_MS);
    }
  });
  const scrollTop = await page.getByTestId(':messageList').evaluate((list) => list.scrollTop);
  // The flings go towards older messages by 1,100 pixels in all, so a list still at 0 wasn't
  // touched and its frames would mean nothing.
  if (scrollTop === 0) throw new Error('The flings did not scroll the messages');
  return share(frames, 0.95);
}

/** The touches carry their own times, so the finger is as fast however busy the page is. */
export async function fling(session, distance, x = 800) {
  const start = Date.now();
  // The protocol wants seconds, hence the division by 1000. The way is centred on y = 420: a
  // distance of 300 goes from 270 to 570. `touchEnd` lists no points, as no finger is left.
  const touch = (type, step) =>
    session.send('Input.dispatchTouchEvent', {
      type,
      timestamp: (start + step * TOUCH_PERIOD_MS) / 1000,
      touchPoints:
        type === 'touchEnd' ? [] : [{ x, y: 420 + distance * (step / FLING_STEPS - 0.5) }],
    });
  await touch('touchStart', 0);
  for (let step = 1; step <= FLING_STEPS; step++) await touch('touchMove', step);
  // Carries the time of the last move, so the finger leaves at full speed and the list glides on.
  await touch('touchEnd', FLING_STEPS);
}

async function compressedKilobytes(folder, paths) {
  // The paths start with a slash, and `join` still puts them inside the folder, where `resolve`
  // would leave it.
  const files = await Promise.all([...paths].map((path) => readFile(join(folder, path))));
  // Each file is compressed by itself, and a kB is 1,000 bytes here.
  return Math.round(files.reduce((sum, file) => sum + gzipSync(file).length, 0) / 1000);
}

/** Runs before the page's own scripts. */
function installClocks() {
  // The lists are on `window` because Playwright sends this function as text: it can't reach the
  // module's variables, and the tests read the times with `evaluate`.
  window.keyTimes = [];
  window.incomingTimes = [];
  window.openingTimes = [];
  /** A task that is posted in a frame runs once that frame is painted. */
  const whenPainted = (isShown, start, times) =>
    requestAnimationFrame(() => {
      // Not there yet: looks again in the next frame, for as long as it takes.
      if (!isShown()) return whenPainted(isShown, start, times);
      const { port1, port2 } = new MessageChannel();
      port1.onmessage = () => times.push(performance.now() - start);
      port2.postMessage(undefined);
    });

  // Counts from the event's own time, which is on the clock of `performance.now()`. So the time
  // that a click waits for a busy page is included.
  addEventListener('click', ({ timeStamp, target }) => {
    if (!target.closest('#scrollableConvList')) return;
    const isOpen = () => document.querySelector('#scrollableMessageList [data-index]');
    whenPainted(isOpen, timeStamp, window.openingTimes);
  });
  addEventListener('keydown', ({ timeStamp, target }) => {
    // Read before the browser puts the character in, so a changed value means that the key has
    // arrived. A key that changes nothing would wait for the next one that does.
    const before = target.value;
    whenPainted(() => target.value !== before, timeStamp, window.keyTimes);
  });
  // The class it extends is looked up before the assignment, so it is still the browser's own. The
  // page's sockets then report their messages here as well.
  window.WebSocket = class extends WebSocket {
    constructor(...values) {
      super(...values);
      this.addEventListener('message', ({ data, timeStamp }) => {
        // Other messages have no match, leave `text` undefined and are passed over.
        const [text] = /Incoming \d+\./.exec(data) ?? [];
        const messages = document.getElementById('scrollableMessageList');
        if (!text) return;
        whenPainted(() => messages.textContent.includes(text), timeStamp, window.incomingTimes);
      });
    }
  };
}
