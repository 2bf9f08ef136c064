// The directory of a district's 1,000 classes on the built messaging page.
import { median, RUNS, share, slowDown, timeFrames } from '../measuring.mjs';
import { fling as flingBy, startSchool, withMessagingPage } from './messaging.mjs';

/**
 * Finger travel in pixels. A negative distance moves the finger up and the list down. The five add
 * up to -800, so the list should end away from its top, which the check on `scrollTop` needs.
 */
const FLINGS = [-240, -240, 160, -240, -240];
const REST_MS = 1000;

export function measure(browser) {
  return withMessagingPage(browser, async (setting) => {
    const runs = [];
    for (let run = 0; run < RUNS; run++) runs.push(await timeDirectory(setting));
    const flings = runs.map(({ fling }) => fling);
    // Takes the last frame as the longest, so it relies on `timeFrames` answering its frames from
    // short to long.
    const longest = (frames) => frames.at(-1);
    return {
      '95 of 100 frames of a fling': { ms: median(flings.map((frames) => share(frames, 0.95))) },
      'longest frame': { ms: median(flings.map(longest)) },
      'all classes added: longest frame': { ms: median(runs.map(({ adding }) => longest(adding))) },
    };
  });
}

async function timeDirectory({ browser, folder, phone }) {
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
    // Slowed only now, so opening the page and its list costs no extra waiting and isn't part of a
    // figure.
    await slowDown(page);
    const session = await page.context().newCDPSession(page);
    const fling = await timeFrames(page, async () => {
      for (const distance of FLINGS) {
        await flingBy(session, distance);
        await page.waitForTimeout(REST_MS);
      }
    });
    // Flings that miss the list would time an idle page and give splendid figures, so such a run
    // must fail.
    if ((await list.evaluate(({ scrollTop }) => scrollTop)) === 0) {
      throw new Error('The flings did not scroll the classes');
    }
    // Ticked outside `timeFrames`, so the frames of this click don't count as adding.
    await page.getByRole('checkbox', { name: 'Teachers' }).first().click();
    const adding = await timeFrames(page, async () => {
      await page.getByTestId(':selectAllClassesButton').click();
      await page.getByTestId(':addSelectedGroupsButton').click();
      await page.getByTestId(':recipientChip').last().waitFor();
      await page.waitForTimeout(REST_MS);
    });
    return { fling, adding };
  } finally {
    await page.close();
    await platform.close();
  }
}
