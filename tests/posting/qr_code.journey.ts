/*
 * Gives the browser's fake camera a generated picture of a QR code and follows what the sign-in
 * page's scanner sends for it. The launch options name the film's path as soon as the module
 * loads, but the test itself writes the film, which has to happen before the scanner opens the
 * camera.
 */
import { writeFile } from 'node:fs/promises';
import { resolve } from 'node:path';
import encodeQR from 'qr';
import { expectAccessible } from '../accessibility';
import { pressBackKey } from '../messaging/conversations_screen';
import { withFakeDevices } from '../recording/devices';
import { expect, test } from './visitor';

const FILM = resolve(import.meta.dirname, '../../build/class_code.y4m');
const JOIN = '/api/auth/join_class/qr_code';

const { launchOptions } = withFakeDevices();
launchOptions.args.push(`--use-file-for-fake-video-capture=${FILM}`);
test.use({ launchOptions });

/** So much shorter than the near side of the code is the far one. */
const SLANT = 0.2;

/** One grey-scale frame, which the browser plays as its camera over and over. */
function filmOf(text: string): Buffer {
  const modules = encodeQR(text, 'raw', { border: 4 });
  const side = modules.length * 8;
  const pixels = Buffer.alloc(side * side, 235);
  for (let index = 0; index < pixels.length; index++) {
    const [x, y] = [(index % side) / side, Math.floor(index / side) / side];
    const scale = 1 - SLANT * (1 - y);
    // At the top y is 0 and the scale 0.8, so the code covers x from 0.1 to 0.9 there and nearly
    // the full width at the bottom. Beside it the column lies outside the row, which gives
    // undefined and keeps the pixel light.
    const row = modules[Math.floor((y / scale) * modules.length)];
    if (row?.[Math.floor((0.5 + (x - 0.5) / scale) * modules.length)]) pixels[index] = 16;
  }
  return Buffer.concat([
    Buffer.from(`YUV4MPEG2 W${side} H${side} F10:1 Ip A1:1 C420jpeg\nFRAME\n`),
    pixels,
    Buffer.alloc((side * side) / 2, 128),
  ]);
}

test('a QR code that is held at a slant and stays in view is sent once, and again only by Retry', async ({
  visitor,
  page,
  platform,
}) => {
  await writeFile(FILM, filmOf('BEANS3'));
  platform.failNext({ of: JOIN, status: 502, times: 2 });
  await visitor.open('/login');
  await visitor.click(':studentLoginTab', ':scanQrCodeButton', ':retryAlertButton');
  await expect.poll(() => visitor.callsTo(JOIN)).toHaveLength(2);
  await visitor.click(':cancelAlertButton');

  const filmTime = () =>
    page.getByTestId(':qrReader').evaluate((video: HTMLVideoElement) => video.currentTime);
  // The video's clock shows that the camera ran on for over a second with the code still in view,
  // yet no new alert and no third request came of it.
  const closedAt = await filmTime();
  await expect.poll(filmTime).toBeGreaterThan(closedAt + 1);
  await expect(visitor.alertButtons()).toHaveCount(0);
  await expectAccessible(page, 'QR reader');
  expect(visitor.callsTo(JOIN).map(({ query }) => query.qr_code)).toEqual(['BEANS3', 'BEANS3']);
  await pressBackKey(page);
  await visitor.click(':scanQrCodeButton');
  await expect(page).toHaveTitle('Choose a Student - Orvane');
});
