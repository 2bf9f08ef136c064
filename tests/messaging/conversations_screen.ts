import type { Page } from '@playwright/test';
import type { ConversationSeed } from '../../stand_in/platform/school/conversations';
import type { Platform } from '../../stand_in/platform/server';
import { expect, type PhoneUser } from '../phone';
import { PARENT, TEACHER } from './chat';

/**
 * Between the teacher and the parent, who wrote its messages. Its label and its id hold the name.
 */
export function named(name: string, minutesAgo?: number, unread = 0): ConversationSeed {
  const texts = minutesAgo === undefined ? [] : [`First in ${name}`, `Second in ${name}`];
  return {
    id: `conversation.${name}`,
    label: name,
    authorId: TEACHER,
    personIds: [PARENT],
    messages: texts.map((content) => ({ authorId: PARENT, content, minutesAgo })),
    unread: { [TEACHER]: unread },
  };
}

export const listRows = (page: Page) => page.getByTestId(':conversationListItem');

export const listTitles = (page: Page) => listRows(page).getByTestId(':conversationTitle');

export const expectAddress = (page: Page, pathAndQuery: string) =>
  expect(page).toHaveURL(({ pathname, search }) => pathname + search === pathAndQuery);

export async function timesSent(phone: PhoneUser, action: string): Promise<number> {
  return (await phone.messages()).filter((message) => message.action === action).length;
}

/** Has the host store the next attachments until the returned function is given an item's id. */
export async function holdAttachments(page: Page) {
  const handle = await page.evaluateHandle(() => {
    let answer = (_item: object) => {};
    const createNewItem = new Promise<object>((resolve) => {
      answer = resolve;
    });
    Object.assign(window.phone?.options ?? {}, { answers: { createNewItem } });
    return answer;
  });
  return (itemId: string) => handle.evaluate((answer, id) => answer({ itemId: id }), itemId);
}

export const broadcast = (page: Page, channel: string, event: object) =>
  page.evaluate(([name, payload]) => window.phone?.broadcast(name, payload), [
    channel,
    event,
  ] as const);

/** What the host tells of a push whose tap opens that conversation. */
export const pushFor = (conversationId: string) => ({
  category: 'FALVENDO_MESSAGING',
  action: `r://view_convo?conversationId=${conversationId}`,
});

export const tapPush = (page: Page, conversationId: string) =>
  broadcast(page, 'pushNotification', {
    type: 'pushNotification',
    pushNotification: pushFor(conversationId),
  });

/** Several presses come as fast as an impatient thumb can make them. */
export const pressBackKey = (page: Page, times = 1) =>
  page.evaluate((left) => {
    for (; left > 0; left--)
      window.phone?.broadcast('androidAction', { type: 'backButtonPressed' });
  }, times);

/** Waits until exactly these people listen for new messages. */
export const expectListeners = ({ live }: Platform, personIds: string[]) =>
  expect
    .poll(() =>
      live.subscriptions
        .filter(({ operationName }) => operationName === 'newMessages')
        .map(({ variables }) => variables.personId),
    )
    .toEqual(personIds);
