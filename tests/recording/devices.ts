import type { Page } from '@playwright/test';
import { launchOptions } from '../../tools/chromium.mjs';

declare global {
  interface Window {
    /** Every track that the browser has given the page. */
    grantedTracks?: MediaStreamTrack[];
  }
}

/** Starts a browser with two made-up cameras and a microphone that beeps. */
export function withFakeDevices(answer: 'allow' | 'deny' = 'allow') {
  const { args, ...options } = launchOptions();
  const devices = '--use-fake-device-for-media-stream=device-count=2';
  const user = `--use-fake-ui-for-media-stream${answer === 'deny' ? '=deny' : ''}`;
  return { launchOptions: { ...options, args: [...args, devices, user] } };
}

/** A computer without a graphics card lays out, paints and encodes every frame by processor. */
export const SMALL_TABLET = { width: 800, height: 600 };

export async function watchTracks(page: Page): Promise<void> {
  await page.addInitScript(() => {
    const { mediaDevices } = navigator;
    const getUserMedia = mediaDevices.getUserMedia.bind(mediaDevices);
    const tracks: MediaStreamTrack[] = [];
    window.grantedTracks = tracks;
    mediaDevices.getUserMedia = async (constraints) => {
      const stream = await getUserMedia(constraints);
      tracks.push(...stream.getTracks());
      return stream;
    };
  });
}

/** The kinds of the devices that are open, such as ["audio"]. */
export const liveTracks = (page: Page) =>
  page.evaluate(() =>
    window.grantedTracks?.filter(({ readyState }) => readyState === 'live').map(({ kind }) => kind),
  );

/** What a player makes of a recording. */
export function inspectMedia(page: Page, address: unknown) {
  return page.evaluate(async (src) => {
    const video = document.createElement('video');
    await new Promise((resolve, reject) =>
      Object.assign(video, { onloadeddata: resolve, onerror: reject, src }),
    );
    const bytes = await (await fetch(src)).arrayBuffer();
    const sound = await new OfflineAudioContext(1, 1, 44_100).decodeAudioData(bytes);
    return {
      seconds: video.duration,
      width: video.videoWidth,
      soundSeconds: sound.duration,
      isAudible: sound.getChannelData(0).some((sample) => Math.abs(sample) > 0.01),
    };
  }, String(address));
}

/** Until the clock of the running recording shows at least so many seconds. */
export async function recordUntil(page: Page, seconds: number): Promise<void> {
  await page.waitForFunction(
    (least) => Number(/0:(\d\d) \/ /.exec(document.body.textContent)?.[1]) >= least,
    seconds,
  );
}
