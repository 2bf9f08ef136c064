import { expect } from '@playwright/test';
import type { HostMessage } from '../../stand_in/phone/host';
import type { PhoneUser } from '../phone';

const answered = new WeakMap<PhoneUser, Set<HostMessage['messageId']>>();

/** Waits for the next message of an action that the phone leaves unanswered, and answers it. */
export async function answer(phone: PhoneUser, action: string, value: unknown) {
  const ids = answered.get(phone) ?? new Set();
  answered.set(phone, ids);
  const findNext = async () =>
    (await phone.messages()).find((sent) => sent.action === action && !ids.has(sent.messageId));
  await expect.poll(findNext).toBeDefined();
  const { messageId, parameters } = (await findNext()) as HostMessage;
  ids.add(messageId);
  await phone.command('respond', messageId, value);
  return parameters;
}
