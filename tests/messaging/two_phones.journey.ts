import type { ConversationSeed } from '../../stand_in/platform/school/conversations';
import type { Platform } from '../../stand_in/platform/server';
import { expect, test } from '../phone';
import { seededRandom } from '../seeded_random';
import { type Chat, openChat, PARENT, TEACHER, untilLive } from './chat';

const MESSAGES_EACH = 100;
const BURST = 5;
/** Other troubles: SEED=2 npx playwright test two_phones */
const SEED = Number(process.env.SEED ?? 1);

const CONVERSATION: ConversationSeed = {
  id: 'conversation.long',
  authorId: TEACHER,
  personIds: [PARENT],
  messages: [{ authorId: PARENT, content: 'Shall we?', minutesAgo: 1 }],
};

test.use({ data: { conversations: [CONVERSATION] } });

/** Each is over at once, or lasts until the function that it gives is called. */
const TROUBLES: ((platform: Platform) => (() => void) | undefined)[] = [
  ({ live }) => void live.dropSockets(),
  ({ live }) => live.holdEvents(),
  ({ live }) => {
    live.endSubscriptions();
    live.refuseNextSubscriptions(4);
    return undefined;
  },
  (platform) => {
    platform.failNext({ of: 'sendMessage', status: 503 });
    platform.failNext({ of: 'sendMessage', status: 503, isCarriedOut: true });
    return platform.live.goDown();
  },
  (platform) => void platform.failNext({ of: 'sendMessage', isCarriedOut: true, waitMs: 300 }),
];

/** Sends from within the page, faster than the test could. */
const sendBurst = ({ page }: Chat, texts: string[]) =>
  page.evaluate(async (texts) => {
    const find = (id: string) => document.querySelector<HTMLElement>(`[data-testid=":${id}"]`);
    const box = find('messageTextBox') as HTMLTextAreaElement;
    const nextFrame = () => new Promise(requestAnimationFrame);
    for (const text of texts) {
      box.focus();
      document.execCommand('insertText', false, text);
      while (find('sendButton')?.matches(':disabled, .Mui-disabled')) await nextFrame();
      find('sendButton')?.click();
      while (box.value) await nextFrame();
    }
  }, texts);

test('two phones that write to each other over a bad server end with the same messages', async ({
  phone,
  otherPhone,
  platform,
}) => {
  const random = seededRandom(SEED);
  const teacher = await openChat(phone, 'teacher', `/c/${CONVERSATION.id}`);
  const parent = await openChat(await otherPhone(), 'parent', `/c/${CONVERSATION.id}`);
  await untilLive(platform, 2);

  const write = async (chat: Chat, name: string) => {
    for (let count = 0; count < MESSAGES_EACH; count += BURST) {
      const end = TROUBLES[Math.floor(random() * TROUBLES.length)]?.(platform);
      await sendBurst(
        chat,
        Array.from({ length: BURST }, (_, index) => `${name} ${count + index}`),
      );
      end?.();
    }
  };
  await Promise.all([write(teacher, 'Teacher'), write(parent, 'Parent')]);

  for (const chat of [teacher, parent]) {
    const failed = chat.page.getByText('Failed to send');
    await expect(async () => {
      while ((await failed.count()) > 0) await failed.first().tap({ timeout: 1000 });
      await expect(chat.page.getByText('Sending...')).toHaveCount(0, { timeout: 1000 });
      await expect(failed).toHaveCount(0, { timeout: 1 });
    }).toPass();
  }
  const sent = platform.conversations.get('conversation.long')?.messages ?? [];
  expect(sent).toHaveLength(1 + 2 * MESSAGES_EACH);
  for (const chat of [teacher, parent]) {
    // So tall that every row is in view.
    await chat.page.setViewportSize({ width: 400, height: 25_000 });
    await expect(chat.texts).toHaveText(sent.map(({ content }) => content));
  }
});
