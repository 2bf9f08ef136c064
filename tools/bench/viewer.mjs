// The viewer with a post of 20 large pictures, on a phone with a slow processor.
import { mkdtemp, readFile, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { pathToFileURL } from 'node:url';
import { gzipSync } from 'node:zlib';
import { build } from 'vite';
import { median, share, slowDown, timeFrames } from '../measuring.mjs';
import { buildConfig } from '../pages.mjs';

const RUNS = 7;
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
  const context = await browser.newContext(PHONE);
  const page = await context.newPage();
  const session = await context.newCDPSession(page);
  await slowDown(page);
  await page.addInitScript(playHost, { item, featureFlags: {} });
  await page.goto(pathToFileURL(join(folder, 'one_up.html')).href);
  await page.waitForFunction(() => window.firstPicture);
  const firstPicture = await page.evaluate(() => window.firstPicture - window.answeredAt);
  await page.waitForTimeout(1000);

  const touch = { x: 200, y: 400, gestureSourceType: 'touch' };
  const swipe = { ...touch, xDistance: -150, yDistance: 0, speed: 1200, preventFling: true };
  const swipes = await timeFrames(page, async () => {
    for (let turn = 0; turn < 6; turn++) {
      await session.send('Input.synthesizeScrollGesture', swipe);
      await page.waitForTimeout(400);
    }
  });
  const pinches = await timeFrames(page, async () => {
    for (const scaleFactor of [2.5, 0.4]) {
      const pinch = { ...touch, scaleFactor, relativeSpeed: 800 };
      await session.send('Input.synthesizePinchGesture', pinch);
      await page.waitForTimeout(400);
    }
  });
  await context.close();
  return {
    'first picture, ms': firstPicture,
    'longest frame of a swipe, ms': swipes.at(-1),
    'longest frame of a pinch, ms': pinches.at(-1),
    '95 of 100 frames, ms': share([...swipes, ...pinches], 0.95),
  };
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
