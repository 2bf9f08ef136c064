import type { Page } from '@playwright/test';
import type { Holder } from '../../stand_in/phone/holders';
import type { PhoneOptions } from '../../stand_in/phone/host';
import type { Platform } from '../../stand_in/platform/server';
import { expect, type PhoneUser } from '../phone';

export const TEACHER = 'person.teacher-1';
export const PARENT = 'person.parent-1';
export const PUPIL = 'person.pupil-1';
export const WIDE = { width: 1200, height: 800 };

/** The open conversation, as a journey sees it. */
export function chatOn(page: Page) {
  const rows = page.getByTestId(':messageRow');
  const box = page.getByTestId(':messageTextBox');
  const sendButton = page.getByTestId(':sendButton');
  const row = (text: string) => rows.filter({ hasText: text });
  return {
    page,
    rows,
    row,
    box,
    sendButton,
    list: page.getByTestId(':messageList'),
    texts: page.getByTestId(':messageText'),
    status: (text: string) => row(text).getByTestId(':messageStatus'),
    async send(text: string) {
      await box.fill(text);
      await sendButton.click();
    },
    async chooseFromMenu(ofRow: typeof rows, entry: string) {
      await ofRow.getByTestId(':messageMenuButton').click();
      await page.getByRole('menuitem', { name: entry }).click();
    },
    confirm: () => page.getByTestId(':confirmDialogButton').click(),
  };
}

export type Chat = ReturnType<typeof chatOn>;

/** Opens an address of the messaging page, and waits until its conversation shows. */
export async function openChat(
  phone: PhoneUser,
  holder: Holder,
  address: string,
  options?: PhoneOptions,
): Promise<Chat> {
  await phone.open(address, { holder, ...options });
  const chat = chatOn(phone.page);
  await expect(chat.list).toBeVisible();
  return chat;
}

/** Waits until so many pages listen to the conversation that they show. */
export const untilLive = (platform: Platform, pages = 1) =>
  expect
    .poll(() => platform.live.subscriptions.filter((s) => s.operationName === 'convSeenStatus'))
    .toHaveLength(pages);

/** The variables of every call of a GraphQL operation so far. */
export const variablesOf = (platform: Platform, operation: string): Record<string, unknown>[] =>
  platform
    .requests()
    .filter(({ path }) => path === '/ov2_gql')
    .map(({ body = '{}' }) => JSON.parse(body))
    .filter(({ query }) => new RegExp(`^\\w+ ${operation}\\b`).test(query))
    .map(({ variables }) => variables);

/** A promise for `failNext` to wait for, and what lets it go on. */
export function gate() {
  let open = () => {};
  const until = new Promise<void>((resolve) => {
    open = resolve;
  });
  return { until, open };
}
