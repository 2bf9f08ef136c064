import type { Locator } from '@playwright/test';
import type { OneUpData } from '../../src/one_up/one_up_data';
import type { ClickMapAction, FeedItemRecord } from '../../src/one_up/page/feed_item_record';
import { fingersOn } from '../fingers';
import { expect, type PhoneUser } from '../phone';

export const BEAN: ClickMapAction = { action: 'video', payload: { videoSrc: '/media/bean.webm' } };
export const VOICE: ClickMapAction = {
  action: 'audio',
  payload: { audioSrc: '/media/voice_note.mp3' },
};

/** Shows a post and hands over the fingers, and what the page says to its host from then on. */
export async function open(phone: PhoneUser, item: FeedItemRecord, data: Partial<OneUpData> = {}) {
  await phone.open('one_up', {
    answers: { requestOneUpData: { item, featureFlags: {}, ...data } satisfies OneUpData },
  });
  const said = async () =>
    (await phone.messages())
      .slice(2)
      .map(({ action, parameters }) => (parameters ? [action, parameters] : [action]));
  await expect.poll(async () => (await phone.messages()).length).toBeGreaterThan(1);
  return { ...(await fingersOn(phone.page)), said };
}

export const timeOf = (media: Locator) =>
  media.evaluate((element: HTMLMediaElement) => element.currentTime);

/** From then on it plays slowly, so as not to be over before the test has done what it wants meanwhile. */
export async function untilItPlays(media: Locator) {
  await expect.poll(() => timeOf(media)).toBeGreaterThan(0);
  await media.evaluate((element: HTMLMediaElement) => {
    element.playbackRate = 0.1;
  });
}
