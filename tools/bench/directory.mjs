// The directory of a district's 1,000 classes on the built messaging page.
import { median, RUNS, share, slowDown, timeFrames } from '../measuring.mjs';
import { fling, startSchool, withMessagingPage } from './messaging.mjs';

const FLINGS = [-240, -240, 160, -240, -240];
const REST_MS = 1000;

export function measure(browser) {
  return withMessagingPage(browser, async (setting) => {
    const runs = [];
    for (let run = 0; run < RUNS; run++) runs.push(await timeFlings(setting));
    return {
      '95 of 100 frames of a fling': { ms: median(runs.map((frames) => share(frames, 0.95))) },
      'longest frame': { ms: median(runs.map((frames) => frames.at(-1))) },
    };
  });
}

async function timeFlings({ browser, folder, phone }) {
  const platform = await startSchool(folder, { messages: 1, conversations: 1 });
  const page = await browser.newPage({ viewport: { width: 1200, height: 800 }, hasTouch: true });
  try {
    await page.addInitScript(() => {
      window.phoneOptions = { holder: 'admin' };
    });
    await page.addInitScript(phone);
    await page.goto(`${platform.origin}/c/draft/groups`);
    const list = page.getByTestId(':classList');
    await list.waitFor();
    await page.waitForTimeout(REST_MS);
    await slowDown(page);
    const session = await page.context().newCDPSession(page);
    const frames = await timeFrames(page, async () => {
      for (const distance of FLINGS) {
        await fling(session, distance);
        await page.waitForTimeout(REST_MS);
      }
    });
    if ((await list.evaluate(({ scrollTop }) => scrollTop)) === 0) {
      throw new Error('The flings did not scroll the classes');
    }
    return frames;
  } finally {
    await page.close();
    await platform.close();
  }
}
