/*
 * Starts the real phone as a child process and goes through its desk in a browser, as a person
 * would. Each test gets the address from startPhone, which reads it from the process's output, and
 * the process is killed after the test. The long journey hands the same page to helpers for
 * drawing, messaging and attaching, so each of them must leave the desk in a state from which the
 * next program can be opened.
 */
import { type ChildProcess, spawn } from 'node:child_process';
import { expect, type Page, test } from '@playwright/test';

test.use({ viewport: { width: 1280, height: 900 } });

/**
 * Set by startPhone and killed after each test, so a test in this file has to call startPhone
 * once: a second call would lose hold of the first process.
 */
let start: ChildProcess;

test.afterEach(() => {
  start.kill();
});

/** What a person gets from `npm start`, or with "dev" from `npm run dev`. */
function startPhone(...args: string[]): Promise<string> {
  // Port 0 asks the system for a free port, so the address is known only once the process prints
  // it.
  const env = { ...process.env, PORT: '0' };
  start = spawn(process.execPath, ['tools/start.mjs', ...args], { env });
  return new Promise((resolve, reject) => {
    start.stdout?.on('data', (words) => {
      // Output without an address gives no match, and the wait goes on with the next piece of
      // output.
      const [address] = /http:\S+/.exec(String(words)) ?? [];
      if (address) resolve(address);
    });
    // This matters only before an address was found. Once the promise is resolved, the exit caused
    // by the kill after the test changes nothing.
    start.on('exit', () => reject(new Error('The phone did not start.')));
  });
}

test('a person opens every program on the desk, presses the host’s keys and sees what is said', async ({
  page,
}) => {
  test.slow();
  await page.goto(await startPhone());
  const screen = page.frameLocator('iframe');
  const log = page.getByRole('complementary', { name: 'What is said' });
  await expect(log).toContainText('didFinishLoading');
  await page.getByTestId(':open-messaging.html').click();
  await expect(log).toContainText('GET /api/app/features');
  await attachDrawing(page);
  await writeToSecondPhone(page);
  await page.getByTestId(':open-creative_tool.html').click();
  await drawThreePagesAndPost(page);

  await page.getByTestId(':open-showcase/library.html').click();
  await screen.getByRole('link', { name: 'alert' }).click();
  await screen.getByTestId(':confirm').click();
  // The question is left unanswered on purpose of the check: opening another program has to take
  // it away along with the page that asked.
  const question = page.getByRole('alertdialog');
  await expect(question).toBeVisible();
  await page.getByTestId(':open-creative_tool.html').click();
  await expect(screen.getByTestId(':pen-tool')).toBeVisible();
  await expect(question).toBeHidden();

  await page.getByTestId(':open-activity/AbC123').click();
  await expect(screen.getByTestId(':addResponseButton')).toBeVisible();
  await page.getByTestId(':open-lesson/L1').click();
  await expect(screen.getByRole('heading', { name: 'From Bean to Plant' })).toBeVisible();
});

test('whoever develops gets the pages as single modules', async ({ page }) => {
  const modules: string[] = [];
  // Listening has to begin before the page is opened, or the requests of the first load would be
  // missed.
  page.on('request', (request) => modules.push(new URL(request.url()).pathname));
  await page.goto(await startPhone('dev'));
  // The first page waits for every module to be made ready.
  await expect(page.getByRole('complementary', { name: 'What is said' })).toContainText(
    'didFinishLoading',
    { timeout: 120_000 },
  );
  expect(modules).toContain('/src/one_up/main.ts');
});

/** The parent sees what the teacher writes at once, and what came without a network when it is back. */
async function writeToSecondPhone(page: Page): Promise<void> {
  const secondPhone = page.getByRole('button', { name: 'Second phone' });
  await secondPhone.click();
  // Two screens are on the page now, so each frame is found by its title; a bare 'iframe' would
  // match both.
  const teacher = page.frameLocator('iframe[title="Screen"]');
  const parent = page.frameLocator('iframe[title="Second screen"]');
  const write = async (text: string) => {
    await teacher.getByTestId(':messageTextBox').fill(text);
    await teacher.getByTestId(':sendButton').click();
  };
  await teacher.getByTestId(':conversationListItem').first().click();
  await parent.getByTestId(':conversationListItem').first().click();
  await write('Boots, please.');
  await expect(parent.getByText('Boots, please.')).toBeVisible();

  // One button serves for both directions: the first press takes the second phone off the network,
  // the next brings it back.
  const network = page.getByRole('region', { name: 'Who holds the second' }).getByRole('button');
  await network.click();
  await write('And a raincoat.');
  // Waiting for 'Sent' gives the next line its meaning. Without it the parent might lack the
  // message merely because it hadn't left the teacher yet.
  await expect(teacher.getByTestId(':messageStatus').last()).toHaveText('Sent');
  await expect(parent.getByText('And a raincoat.')).toBeHidden();
  await network.click();
  // A page catches up only while it has the focus.
  await parent.getByTestId(':messageTextBox').click();
  await expect(parent.getByText('And a raincoat.')).toBeVisible();
  await secondPhone.click();
}

/** The work outlasts a restart and a change of mind about leaving, and ends up in the viewer. */
async function drawThreePagesAndPost(page: Page): Promise<void> {
  const screen = page.frameLocator('iframe');
  const whenReady = () => screen.locator('[data-testid=":canvas-area"][aria-busy=false]').waitFor();
  const savedPages = async () =>
    (await page.evaluate(() =>
      document.querySelector('iframe')?.contentWindow?.phone?.savedWork.pages(),
    )) ?? [];
  // Strokes are counted in the last object of each saved page, the group that holds the drawing.
  // Three pages with a stroke each give [1, 1, 1]; a page without such a group gives undefined.
  const strokesOnEachPage = async () =>
    (await savedPages()).map(({ fabricData }) => fabricData.objects.at(-1)?.objects?.length);
  await screen.getByTestId(':view-multipage-nav').click();
  // Each entry is the state expected after the round, one number for each page. The first round
  // draws on the page that is already there, so only the second and third add one.
  for (const strokes of [[1], [1, 1], [1, 1, 1]]) {
    if (strokes.length > 1) await screen.getByTestId(':add-page').click();
    await whenReady();
    await screen.getByTestId(':drawing-canvas').click();
    await expect.poll(strokesOnEachPage).toEqual(strokes);
  }

  // The handle is taken before the restart, so that the wait is for the old frame to go. Otherwise
  // whenReady could be content with the old canvas, and the back key would reach a page about to
  // vanish.
  const oldFrame = await page.locator('iframe').elementHandle();
  await page.getByRole('button', { name: 'Start again' }).click();
  await oldFrame?.waitForElementState('hidden');
  await whenReady();
  await page.getByRole('button', { name: 'Back key' }).click();
  await expect(screen.getByText('Delete 3 Pages?')).toBeVisible();
  await screen.getByTestId(':exit-button').last().click();
  // Leaving the question by its exit button must delete nothing, so the three strokes are still
  // saved.
  expect(await strokesOnEachPage()).toEqual([1, 1, 1]);

  // The ids are read while the tool is still in the frame; after the green check the viewer is
  // there, and it must show the same pages in the same order.
  const drawn = await savedPages();
  await screen.getByTestId(':green-check').click();
  await expect(page.getByTestId(':open-one_up.html')).toHaveAttribute('aria-pressed', 'true');
  for (const [index, { id }] of drawn.entries()) {
    if (index > 0) await screen.getByTestId(':next-page').click();
    await expect(screen.getByTestId(`:item-${id}`)).toBeInViewport();
  }
}

/** The tool opens over the conversation, gets the back key, and gives back an item that can be edited. */
async function attachDrawing(page: Page): Promise<void> {
  // The match is exact because the title of the tool's frame also begins with 'Screen'.
  const screen = page.getByTitle('Screen', { exact: true }).contentFrame();
  const toolFrame = page.getByTitle('Screen: attachment');
  const tool = toolFrame.contentFrame();
  const openTool = async (testID: string) => {
    await screen.getByTestId(testID).click();
    await tool.locator('[data-testid=":canvas-area"][aria-busy=false]').waitFor();
  };
  await screen.getByText('Garden helpers').click();
  await openTool(':addAttachmentButton');
  // The back key goes to the tool lying on top: it closes without attaching anything, and the
  // conversation stays open for the next round.
  await page.getByRole('button', { name: 'Back key' }).click();
  await expect(toolFrame).toHaveCount(0);

  // The first round makes an item with one stroke, the second opens the same item and adds
  // another. That is why version 2 with two paths on a single page is expected below.
  for (const testID of [':addAttachmentButton', ':editAttachmentButton']) {
    await openTool(testID);
    await tool.getByTestId(':drawing-canvas').click();
    await tool.getByTestId(':green-check').click();
    await expect(toolFrame).toHaveCount(0);
  }
  const stored = async () =>
    (await fetch(new URL('/stand_in/items?id=item.made-1', page.url()))).json();
  // The tool's frame may be gone before the item is stored, so the store is asked until it has the
  // second version. Only then are the strokes counted, by the "path" keys in its text.
  await expect.poll(stored).toMatchObject({ version: 2, pages: [{}] });
  expect(JSON.stringify(await stored()).match(/"path":/g)).toHaveLength(2);
  await page.getByRole('button', { name: 'Back key' }).click();
}
