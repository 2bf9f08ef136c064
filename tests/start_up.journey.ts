/*
 * Checks how the messaging page, the creative tool and the viewer start, by the messages they send
 * to the phone and by what stands on the page. The messaging tests cover a slow host and one that
 * is absent; the creative tool tests cover a refused start and a canvas that can't be made, after
 * which the back key must still work. Message counts matter as much as their content, because a
 * repeated report would show up there.
 */
import { SUPPORTED_HANDLERS } from '../stand_in/phone/messaging_answers';
import { expect, stopClock, test } from './phone';

test('the messaging page asks its host what it can do before it shows anything', async ({
  phone,
}) => {
  const warnings: string[] = [];
  phone.page.on('console', (line) => {
    if (line.text().startsWith('Warning: Native bridge')) warnings.push(line.text());
  });
  const { initializer, appConfig, auth } = SUPPORTED_HANDLERS;
  // With the clock stopped, the 500 ms delay of the answers passes when runFor is called, so the
  // state before the first answer can be examined at leisure.
  const clock = await stopClock(phone.page);
  await phone.open('messaging', {
    delay: 500,
    answers: { fetchSupportedHandlers: { initializer, appConfig, auth } },
  });

  const [first] = await phone.messages();
  // Cuts the final digit off the first id: an id ending in "_1" leaves a prefix ending in "_", and
  // the next message must carry the same prefix with 2.
  const prefix = first?.messageId.slice(0, -1);
  expect(JSON.parse(first?.text ?? '')).toEqual({
    action: 'fetchSupportedHandlers',
    messageId: `${prefix}1`,
    parameters: {},
  });
  // These ten warnings come before the host has answered. The later check skips them with
  // slice(10) and reads those that the answer itself caused.
  await expect.poll(() => warnings).toHaveLength(10);
  await expect(phone.page.locator('#root')).toBeEmpty();

  await clock.runFor(500);
  await expect.poll(phone.messages).toHaveLength(2);
  const [, second] = await phone.messages();
  expect(second).toMatchObject({ action: 'getAppConfig', messageId: `${prefix}2` });
  await expect
    .poll(() => warnings.slice(10).map((text) => text.match(/the (\w+) namespace/)?.[1]))
    .toEqual([
      'appDelegate',
      'entryPoint',
      'messageAttachment',
      'creativeTools',
      'camera',
      'modal',
      'navigation',
      'alert',
    ]);
});

test('the messaging page stays empty and asks no server while no host answers', async ({
  page,
  platform,
}) => {
  const requests: string[] = [];
  page.on('request', (request) => requests.push(request.url()));
  await page.goto(`${platform.origin}/messaging.html`);
  // Nothing will happen that could be awaited, so the test gives the page two real seconds in
  // which to do something wrong.
  await page.waitForTimeout(2000);
  await expect(page.locator('#root')).toBeEmpty();
  expect(requests.filter((address) => address.includes('/api/'))).toEqual([]);
});

test('the creative tool reports a refused start once, and can only be left', async ({ phone }) => {
  await phone.open('creative_tool', {
    answers: { requestInitialCanvasData: { type: 'error', code: 'x' }, '*': null },
  });
  const reports = async () =>
    (await phone.messages()).filter(({ action }) => action === 'jsEventError');
  await expect.poll(reports).toHaveLength(1);
  await phone.page.waitForTimeout(1000);
  // One request for the data and one report make two; a second report within the pause would make
  // three. It also fixes index 2 below as the message that the back key causes.
  expect(await phone.messages()).toHaveLength(2);
  const [report] = await reports();
  expect(report?.parameters).toEqual({
    jsError: expect.stringMatching(/^Error:x:\nIn Functions:/),
  });
  await expect(phone.page.getByTestId(/./)).toHaveCount(0);
  await phone.command('onBackPressed');
  expect((await phone.messages())[2]).toMatchObject({ action: 'cancelDraftingDrawingItem' });
});

test('the back key leaves a creative tool that failed to show', async ({ phone }) => {
  // An init script runs before the page's own scripts, so even the first canvas of the tool fails.
  await phone.page.addInitScript(() => {
    HTMLCanvasElement.prototype.getContext = () => {
      throw new Error('No memory is left for a canvas');
    };
  });
  await phone.open('creative_tool');
  await expect(phone.page.getByRole('alert')).toBeVisible();
  await phone.command('onBackPressed');
  expect((await phone.messages()).at(-1)).toMatchObject({
    action: 'cancelDraftingDrawingItem',
    parameters: { shouldSkipGoBackAlert: false },
  });
});

test('the viewer starts from a file address', async ({ phone }) => {
  await phone.open('one_up', { from: 'file' });
  const [first] = await phone.messages();
  expect(first).toMatchObject({
    channel: 'viewer',
    action: 'requestOneUpData',
    messageId: expect.stringMatching(/_1$/),
    parameters: null,
  });
});
