// The viewer with a post of 20 pages on a phone with a slow processor.
import { mkdtemp, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { pathToFileURL } from 'node:url';
import { build } from 'vite';
import { buildConfig } from '../pages.mjs';

const SLOWED = 4;
const RUNS = Number(process.env.RUNS ?? 5);
const PAGES = 20;
const PICTURE = { width: 2000, height: 1500 };

export async function measure(browser) {
  const folder = await mkdtemp(join(tmpdir(), 'viewer-bench-'));
  try {
    await build(buildConfig('one_up', { outDir: folder }));
    const item = await makePost(browser, folder);
    const runs = [];
    for (let run = 0; run < RUNS; run++) runs.push(await use(browser, folder, item));
    console.log(runs);
  } finally {
    await rm(folder, { recursive: true });
  }
}

export async function makePost(browser, folder) {
  const page = await browser.newPage();
  const objects = [];
  for (let index = 0; index < PAGES; index++) {
    const picture = await page.evaluate(drawPicture, { ...PICTURE, index });
    const file = join(folder, `page_${index}.jpg`);
    await writeFile(file, picture, 'base64');
    objects.push({
      item_page_id: `page.${index}`,
      composite_image_url: pathToFileURL(file).href,
      composite_image_size: PICTURE,
      composite_image_map: {},
    });
  }
  await page.close();
  return { item_id: 'item.1', num_pages: PAGES, pages: { objects } };
}

/** As full of detail as a photo. Runs in the browser. */
function drawPicture({ width, height, index }) {
  const canvas = new OffscreenCanvas(width, height);
  const pen = canvas.getContext('2d');
  for (let spot = 0; spot < 6000; spot++) {
    pen.fillStyle = `hsl(${(index * 18 + Math.random() * 90) % 360} 70% ${Math.random() * 100}%)`;
    pen.beginPath();
    pen.arc(Math.random() * width, Math.random() * height, Math.random() * 60, 0, 7);
    pen.fill();
  }
  pen.fillStyle = 'white';
  pen.font = '400px sans-serif';
  pen.fillText(index + 1, 800, 900);
  return canvas.convertToBlob({ type: 'image/jpeg', quality: 0.9 }).then(
    (blob) =>
      new Promise((resolve) => {
        const reader = new FileReader();
        reader.onload = () => resolve(reader.result.split(',')[1]);
        reader.readAsDataURL(blob);
      }),
  );
}

async function use(browser, folder, item) {
  const context = await browser.newContext({
    viewport: { width: 400, height: 800 },
    deviceScaleFactor: 2,
    hasTouch: true,
    isMobile: true,
  });
  const page = await context.newPage();
  const session = await context.newCDPSession(page);
  await session.send('Emulation.setCPUThrottlingRate', { rate: SLOWED });
  await page.addInitScript(playHost, { item, featureFlags: {} });
  await page.goto(pathToFileURL(join(folder, 'one_up.html')).href);
  await page.waitForFunction(() => window.firstPicture);
  const first = await page.evaluate(() => window.firstPicture - window.answeredAt);
  await page.waitForTimeout(1000);
  const scroll = (xDistance) =>
    session.send('Input.synthesizeScrollGesture', {
      ...{ x: 200, y: 400, xDistance, yDistance: 0 },
      ...{ speed: 1200, gestureSourceType: 'touch', preventFling: true },
    });
  const pinch = (scaleFactor) =>
    session.send('Input.synthesizePinchGesture', {
      ...{ x: 200, y: 400, scaleFactor, relativeSpeed: 800, gestureSourceType: 'touch' },
    });
  const swipes = await frames(page, async () => {
    for (let turn = 0; turn < 6; turn++) {
      await scroll(-150);
      await page.waitForTimeout(400);
    }
  });
  const pinches = await frames(page, async () => {
    await pinch(2.5);
    await page.waitForTimeout(400);
    await pinch(0.4);
    await page.waitForTimeout(400);
  });
  await context.close();
  return { first: Math.round(first), swipes, pinches };
}

async function frames(page, gesture) {
  await page.evaluate(() => window.startFrames());
  await gesture();
  const times = (await page.evaluate(() => window.stopFrames())).toSorted((a, b) => a - b);
  return `${times.at(-1)?.toFixed(1)} longest, ${times[Math.floor(times.length * 0.95)]?.toFixed(1)} 95%, ${times.length}`;
}

/** The phone's side of the page. Runs before the page's own script. */
export function playHost(answer) {
  window.androidBridge = {
    processMobile1upMessage(text) {
      const { action, messageId } = JSON.parse(text);
      if (action === 'didFinishLoading') window.renderedAt = performance.now();
      if (action !== 'requestOneUpData') return;
      window.askedAt = performance.now();
      setTimeout(() => {
        window.answeredAt = performance.now();
        performance.mark('answer');
        window.nativeBridge.respond(messageId, answer);
      }, 500);
    },
  };
  new PerformanceObserver((list) => {
    window.firstPicture ??= list
      .getEntries()
      .find(({ element }) => element?.tagName === 'IMG')?.startTime;
  }).observe({ type: 'largest-contentful-paint', buffered: true });
  let times;
  window.startFrames = () => {
    times = [];
    let last = performance.now();
    const next = (now) => {
      if (!times) return;
      times.push(now - last);
      last = now;
      requestAnimationFrame(next);
    };
    requestAnimationFrame((now) => {
      last = now;
      requestAnimationFrame(next);
    });
  };
  window.stopFrames = () => {
    const all = times;
    times = undefined;
    return all;
  };
}
