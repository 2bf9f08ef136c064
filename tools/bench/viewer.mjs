// The viewer with a post of 20 large pictures, on a phone with a slow processor.
import { mkdtemp, readFile, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { pathToFileURL } from 'node:url';
import { gzipSync } from 'node:zlib';
import { build } from 'vite';
import { median, RUNS, share, slowDown } from '../measuring.mjs';
import { buildConfig } from '../pages.mjs';

const PAGES = 20;
const PICTURE = { width: 2000, height: 1500 };

const PHONE = {
  viewport: { width: 400, height: 800 },
  deviceScaleFactor: 2,
  hasTouch: true,
  isMobile: true,
};

export async function measure(browser) {
  const folder = await mkdtemp(join(tmpdir(), 'viewer-bench-'));
  try {
    await build(buildConfig('one_up', { outDir: folder }));
    const item = await makePost(browser, folder);
    const runs = [];
    for (let run = 0; run < RUNS; run++) runs.push(await measurePost(browser, folder, item));
    const medians = Object.keys(runs[0]).map((row) => [row, median(runs.map((run) => run[row]))]);
    const script = gzipSync(await readFile(join(folder, 'one_up.js'))).length;
    return { ...Object.fromEntries(medians), 'script, kB compressed': Math.round(script / 1000) };
  } finally {
    await rm(folder, { recursive: true });
  }
}

async function makePost(browser, folder) {
  const page = await browser.newPage();
  const objects = [];
  for (let index = 0; index < PAGES; index++) {
    const file = join(folder, `page_${index}.jpg`);
    await writeFile(file, await page.evaluate(drawPicture, { ...PICTURE, index }), 'base64');
    objects.push({
      item_page_id: `page.${index}`,
      composite_image_url: pathToFileURL(file).href,
      composite_image_size: PICTURE,
    });
  }
  await page.close();
  return { item_id: 'item.1', num_pages: PAGES, pages: { objects } };
}

/** As full of detail as a photo. Runs in the browser. */
function drawPicture({ width, height, index }) {
  const canvas = Object.assign(document.createElement('canvas'), { width, height });
  const pen = canvas.getContext('2d');
  for (let spot = 0; spot < 6000; spot++) {
    pen.fillStyle = `hsl(${(index * 18 + Math.random() * 90) % 360} 70% ${Math.random() * 100}%)`;
    pen.beginPath();
    pen.arc(Math.random() * width, Math.random() * height, Math.random() * 60, 0, 7);
    pen.fill();
  }
  return canvas.toDataURL('image/jpeg', 0.9).split(',')[1];
}

async function measurePost(browser, folder, item) {
  const touch = { x: 200, y: 400, gestureSourceType: 'touch' };
  const swipe = { ...touch, xDistance: -150, yDistance: 0, speed: 1200, preventFling: true };
  const swipes = await timeGestures(browser, folder, item, async (session, page) => {
    for (let turn = 1; turn < PAGES; turn++) {
      await session.send('Input.synthesizeScrollGesture', swipe);
      await page.waitForTimeout(400);
    }
  });
  const pinches = await timeGestures(browser, folder, item, async (session, page) => {
    for (const scaleFactor of [2.5, 0.4]) {
      const pinch = { ...touch, scaleFactor, relativeSpeed: 800 };
      await session.send('Input.synthesizePinchGesture', pinch);
      await page.waitForTimeout(400);
    }
  });
  return {
    'first picture, ms': swipes.firstPicture,
    [`longest frame in ${PAGES - 1} swipes, ms`]: swipes.frames.at(-1),
    'longest frame of a pinch, ms': pinches.frames.at(-1),
    '95 of 100 frames, ms': share([...swipes.frames, ...pinches.frames], 0.95),
  };
}

/** In a viewer that was just opened: the first touches are the slowest. */
async function timeGestures(browser, folder, item, gestures) {
  const context = await browser.newContext(PHONE);
  const page = await context.newPage();
  const session = await context.newCDPSession(page);
  await slowDown(page);
  await page.addInitScript(playHost, { item, featureFlags: {} });
  await page.goto(pathToFileURL(join(folder, 'one_up.html')).href);
  await page.waitForFunction(() => window.firstPicture);
  const firstPicture = await page.evaluate(() => window.firstPicture - window.answeredAt);
  await page.waitForTimeout(1000);
  const frames = await timeShownFrames(page, () => gestures(session, page));
  await context.close();
  return { firstPicture, frames };
}

/**
 * The times between the frames that reach the screen, the longest last. Animation frames alone don't
 * tell: they go on while the screen waits for a picture to be decoded.
 */
async function timeShownFrames(page, gesture) {
  const browser = page.context().browser();
  const pixel = await page.evaluateHandle(showBlinkingPixel);
  await browser.startTracing(page, { categories: ['disabled-by-default-devtools.timeline.frame'] });
  await gesture();
  const { traceEvents } = JSON.parse(await browser.stopTracing());
  await pixel.evaluate((element) => element.remove());
  const times = traceEvents
    .filter(({ name }) => name === 'DrawFrame')
    .map(({ ts }) => ts / 1000)
    .toSorted((a, b) => a - b);
  return times
    .slice(1)
    .map((time, index) => time - times[index])
    .toSorted((a, b) => a - b);
}

/** With it a frame is always due, so a gap between two is never a pause. Runs in the browser. */
function showBlinkingPixel() {
  const pixel = document.body.appendChild(document.createElement('div'));
  pixel.style.cssText =
    'position: fixed; top: 0; width: 1px; height: 1px; background: gray; will-change: opacity';
  requestAnimationFrame(function blink() {
    pixel.style.opacity = pixel.style.opacity === '1' ? '0.5' : '1';
    if (pixel.isConnected) requestAnimationFrame(blink);
  });
  return pixel;
}

/** The phone's side of the page, and its clocks. Runs before the page's own script. */
function playHost(answer) {
  window.androidBridge = {
    processMobile1upMessage(text) {
      const { action, messageId } = JSON.parse(text);
      if (action !== 'requestOneUpData') return;
      setTimeout(() => {
        window.answeredAt = performance.now();
        window.nativeBridge.respond(messageId, answer);
      }, 500);
    },
  };
  // The browser tells when it has painted an element that asks for it.
  new MutationObserver(() => {
    for (const picture of document.images) picture.setAttribute('elementtiming', 'picture');
  }).observe(document, { childList: true, subtree: true });
  new PerformanceObserver((list) => {
    window.firstPicture ??= list.getEntries()[0].startTime;
  }).observe({ type: 'element' });
}
