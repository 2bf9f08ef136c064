/**
 * Three people write at random while sockets drop, calls fail and answers overtake each other.
 * Whenever the network has become quiet, each screen must show what the server holds.
 * Other walks: WALK_SEEDS=4,5,6.
 */

import type { Platform } from '../../stand_in/platform/server';
import { expect, test } from '../phone';
import { seededRandom } from '../seeded_random';
import { type Chat, gate, openChat, PARENT, TEACHER, untilLive, WIDE } from './chat';

const SEEDS = (process.env.WALK_SEEDS ?? '1').split(',').map(Number);
const ROUNDS = 3;
const STEPS_IN_A_ROUND = 14;

const ADMIN = 'person.admin-1';
const LABELS = ['Trip', 'Garden'];
const EARLIER_MESSAGES = 12;
const idOf = (label: string) => `conversation.${label}`;

interface Walker extends Chat {
  personId: string;
  label: string;
}

test.use({
  viewport: WIDE,
  data: {
    conversations: LABELS.map((label) => ({
      id: idOf(label),
      label,
      authorId: TEACHER,
      personIds: [PARENT, ADMIN],
      earlierMessages: EARLIER_MESSAGES,
    })),
  },
});

for (const seed of SEEDS) {
  test(`three people end up seeing what the server holds (seed ${seed})`, async ({
    phone,
    otherPhone,
    platform,
  }) => {
    // Three browsers at once.
    test.slow();
    const random = seededRandom(seed * 7919);
    const pick = <Value>(values: Value[]) => values[Math.floor(random() * values.length)] as Value;
    const label = 'Trip';
    const address = `/c/${idOf(label)}`;
    const walkers: Walker[] = [
      { ...(await openChat(phone, 'teacher', address)), personId: TEACHER, label },
      { ...(await openChat(await otherPhone(), 'parent', address)), personId: PARENT, label },
      { ...(await openChat(await otherPhone(), 'admin', address)), personId: ADMIN, label },
    ];

    /** What ends each trouble that the network is having. */
    let recoveries: (() => void)[] = [];
    const recover = () => {
      for (const end of recoveries) end();
      recoveries = [];
    };
    const delay = (of: string, isCarriedOut: boolean) => {
      const { until, open } = gate();
      platform.failNext({ of, isCarriedOut, until });
      recoveries.unshift(open);
    };
    const troubles = [
      () => platform.live.dropSockets(),
      () => platform.live.endSubscriptions(),
      () => platform.live.refuseNextSubscriptions(3),
      () => recoveries.push(platform.live.goDown()),
      () => recoveries.push(platform.live.holdEvents()),
      () => delay('existingConversations', true),
      () => platform.failNext({ of: 'updateConvReadStatus', status: 500 }),
      recover,
    ];

    const written: string[] = [];
    /** Only their answer was lost. */
    const delivered = new Set<string>();
    async function send(walker: Walker) {
      const text = `Note ${written.length + 1}.`;
      written.push(text);
      const fate = pick(['plain', 'late', 'lateAnswer', 'refused', 'lostAnswer']);
      if (fate === 'late' || fate === 'lateAnswer') delay('sendMessage', fate === 'lateAnswer');
      if (fate === 'lostAnswer') delivered.add(text);
      if (fate === 'refused' || fate === 'lostAnswer') {
        platform.failNext({ of: 'sendMessage', status: 500, isCarriedOut: fate === 'lostAnswer' });
      }
      await walker.send(text);
      await expect
        .poll(() => platform.requests().some(({ body }) => body?.includes(text)))
        .toBe(true);
    }

    async function retry(walker: Walker) {
      // All in one go: a row whose message had arrived may be gone any moment.
      await walker.status('Failed to send').evaluateAll((statuses) => {
        for (const status of statuses) (status as HTMLElement).click();
      });
    }

    async function remove(walker: Walker) {
      const message = messagesOf(platform, walker.label)
        .filter(({ authorId, removedById }) => authorId === walker.personId && !removedById)
        // Without its answer, its event and its text, nothing tells a page that it had arrived.
        .filter(({ content }) => !delivered.has(content))
        .at(-1 - Math.floor(random() * 2));
      // Straight at the server, as from the person's other device: a row may be gone any moment.
      if (message) platform.conversations.remove(message, walker.personId);
    }

    async function reload(walker: Walker) {
      // This server carries out a call that it holds back even after its page has gone.
      recover();
      await walker.page.reload();
      await expect(walker.box).toBeVisible();
    }

    async function deliverAll() {
      recover();
      await expect(async () => {
        for (const walker of walkers) {
          for (const label of LABELS) {
            if (countSent(platform) >= written.length) return;
            await switchTo(walker, label);
            await retry(walker);
          }
        }
        expect(countSent(platform)).toBe(written.length);
      }).toPass({ intervals: [50] });
    }

    const switchAway = (walker: Walker) => switchTo(walker, pick(LABELS));
    const moves = [send, send, send, send, send, retry, remove, switchAway, switchAway, reload];
    for (let round = 0; round < ROUNDS; round++) {
      for (let step = 0; step < STEPS_IN_A_ROUND; step++) {
        if (random() < 0.35) pick(troubles)();
        await pick(moves)(pick(walkers));
      }
      await deliverAll();
      await untilLive(platform, walkers.length);
      await Promise.all(walkers.map((walker) => expectServersMessages(walker, platform)));
    }
    expect(countSent(platform), 'each message reached the server once').toBe(written.length);
  });
}

const messagesOf = (platform: Platform, label: string) =>
  platform.conversations.get(idOf(label))?.messages ?? [];

const countSent = (platform: Platform) =>
  LABELS.flatMap((label) => messagesOf(platform, label)).length - EARLIER_MESSAGES * LABELS.length;

async function switchTo(walker: Walker, label: string) {
  if (walker.label === label) return;
  await walker.page.getByTestId(':conversationListItem').filter({ hasText: label }).click();
  await expect(walker.page.getByTestId(':conversationHeader')).toContainText(label);
  walker.label = label;
}

async function expectServersMessages(walker: Walker, platform: Platform) {
  for (const label of LABELS) {
    await switchTo(walker, label);
    const expected = messagesOf(platform, label).map(({ content, removedById }) =>
      removedById ? /removed/ : content,
    );
    await expect(async () => {
      await walker.list.evaluate((list) => list.scrollTo({ top: -list.scrollHeight }));
      await expect(walker.texts).toHaveText(expected, { timeout: 300 });
    }).toPass({ intervals: [50], timeout: 60_000 });
    await expect(walker.row('Sending...').or(walker.row('Failed to send'))).toHaveCount(0);
  }
}
