/*
 * Tests the strips of posts on the class page and the feeds behind them: approving, refreshing,
 * paging, scrolling and opening a post. Many tests hold or replace an answer of the platform with
 * failNext before the action that triggers the request, then open a gate once the page has reached
 * the state in question. Requests are read back through callsTo, which compares the whole path, so
 * questions about new posts aren't counted as loads of a feed.
 */
import { gate } from '../messaging/chat';
import { CLASS_HOME, expect, POSTS, test } from './web_app';

const FEED = `${POSTS}/feed`;
const SHOULD_REFRESH = `${FEED}/should_refresh`;
/**
 * An answer saying that newer posts exist, which makes a strip offer to load them.
 */
const NEW_POSTS = JSON.stringify({ status: 'OK', response: { should_refresh: true } });

test('an approved post moves to the journal, also when its list was loaded again meanwhile', async ({
  app,
  platform,
}) => {
  const { clock, mouse } = app.page;
  // The clock has to be installed before the page opens, so that the timers of the app run on it.
  await clock.install();
  await app.open(CLASS_HOME);
  const [waiting, journal] = [app.cardsOf('Needs Review'), app.cardsOf('Class Journal')];
  await expect(waiting).toHaveCount(2);
  await expect(journal).toHaveCount(2);

  // The paused clock can jump forward but not back, hence a moment one hour ahead (60 × 60,000
  // ms). From here the page's timers stand still until the test moves them.
  await clock.pauseAt(Date.now() + 60 * 60_000);
  // Waiting starts before the click; started later, it could miss a quick answer.
  const approval = app.page.waitForResponse(/approve/);
  await waiting.first().getByTestId(':approvePostButton').click();
  // Just 100 ms pass for the page's timers. The mouse stays where the click left it, so the press
  // below lands on whatever lies there now.
  await clock.runFor(100);
  await approval;
  // The second tap of a double tap must not fall on the next post.
  await mouse.down();
  await mouse.up();
  await clock.resume();
  // One approval turns two and two into one and three. Had the second tap hit the next post, there
  // would be none waiting and four in the journal.
  await expect(waiting).toHaveCount(1);
  await expect(journal).toHaveCount(3);
  await expect(waiting.getByTestId(':approvePostButton')).toBeEnabled();
  expect(JSON.parse(app.callsTo(`${POSTS}/approve`)[0]?.body ?? '')).toEqual({
    approval_requests: [{ post_id: 'post.7', version: 1, action: 'approve' }],
  });
  expect(app.callsTo(FEED).at(-1)?.query).toMatchObject({
    approval_filter: 'approved_posts_only',
    recently_added_post_id: 'post.7',
  });

  const answer = gate();
  // The platform carries out the approval at once but holds back its answer. The poll below waits
  // for the stored change, so a list loaded after it no longer contains the post.
  platform.failNext({ of: `${POSTS}/approve`, isCarriedOut: true, until: answer.until });
  await waiting.getByTestId(':approvePostButton').click();
  await expect(waiting.getByTestId(':approvePostButton')).toBeDisabled();
  await expect.poll(() => platform.posts.find('post.6')?.unapprovedScopes).toEqual([]);
  platform.failNext({ of: SHOULD_REFRESH, times: 4, body: NEW_POSTS });
  await app.setFocus('focus');
  // Loading again empties the waiting list while the approval is still unanswered. The post must
  // reach the journal all the same when the answer comes, as the count of four shows.
  await app.section('Needs Review').getByText('Load New Posts').click();
  await expect(app.section('Needs Review')).toContainText('All caught up!');
  answer.open();
  await expect(journal).toHaveCount(4);
});

test('an approval that is pressed during another is sent, also when that one fails', async ({
  app,
  platform,
}) => {
  await app.open(CLASS_HOME);
  const waiting = app.cardsOf('Needs Review');
  const answer = gate();
  platform.failNext({ of: `${POSTS}/approve`, status: 500, until: answer.until });
  await waiting.first().getByTestId(':approvePostButton').click();
  await waiting.last().getByTestId(':approvePostButton').click();
  // The first approval is still held back, so two requests here prove that the second didn't wait
  // for it.
  await expect.poll(() => app.callsTo(`${POSTS}/approve`)).toHaveLength(2);
  answer.open();
  await app.press('Cancel');
  // The card that stays is the one whose approval failed; the other was approved although the
  // first got an error.
  await expect(waiting).toHaveCount(1);
  // The second attempt is refused: only the first one's answer was lost.
  platform.failNext({ of: `${POSTS}/approve`, isCarriedOut: true, status: 504 });
  await waiting.getByTestId(':approvePostButton').click();
  await app.press('Retry');
  // The approval already stands on the platform, so the refusal of the retry must let the card go
  // and not bring up the failure again.
  await expect(waiting).toHaveCount(0);
});

test('each strip asks for new posts, but only while the window has the focus', async ({ app }) => {
  const { clock } = app.page;
  await clock.install();
  await app.open(CLASS_HOME, 'pupil');
  await expect(app.page.getByTestId(':announcement')).toBeVisible();
  await expect(app.page.getByRole('progressbar')).toHaveCount(0);
  await app.setFocus('blur');
  // A call that is sent after the others has come back after they arrived.
  async function countOfQuestions() {
    await app.page.evaluate(() => fetch('/api/app/features'));
    return app.callsTo(SHOULD_REFRESH).length;
  }
  // Questions asked while the page was loading are counted first, so that the later checks see new
  // ones alone.
  const before = await countOfQuestions();
  await clock.fastForward(30_000);
  expect(await countOfQuestions()).toBe(before);

  // The focus is taken away again at once: gaining it must be enough to make each strip ask, and
  // to ask once.
  await app.setFocus('focus');
  await app.setFocus('blur');
  // Sorted, because the strips may ask in any order. An extra question from one of them would
  // lengthen the list and fail the comparison.
  const asked = () =>
    app
      .callsTo(SHOULD_REFRESH)
      .slice(before)
      .map(({ query }) => `${query.feed_type} ${query.post_type}`)
      .sort();
  await expect
    .poll(asked)
    .toEqual(['class activity', 'class announcement', 'class journal', 'user journal']);
});

test('the drawer stands open from 600 px, and follows and leads the scrolling', async ({ app }) => {
  const { page } = app;
  const opener = page.getByRole('button', { name: 'Open drawer' });
  const link = (name: string) => page.getByTestId(':sectionLink').filter({ hasText: name });
  // One pixel below the limit, to be compared with 600 further down.
  await page.setViewportSize({ width: 599, height: 500 });
  await app.open(CLASS_HOME);
  await expect(opener).toBeVisible();
  await expect(link('Class Journal')).toBeHidden();
  await app.press('Open drawer');
  await expect(link('Class Journal')).toBeVisible();
  await app.press('Close Drawer');

  await page.setViewportSize({ width: 600, height: 500 });
  await expect(opener).toBeHidden();
  await expect.poll(async () => (await page.locator('nav').boundingBox())?.width).toBe(240);
  await expect(page.getByRole('progressbar')).toHaveCount(0);
  await link('Class Journal').click();
  // The position is measured from the top of the window. Polling allows for a scroll that takes
  // time, and rounding for fractions of a pixel.
  await expect
    .poll(async () => Math.round((await app.section('Class Journal').boundingBox())?.y ?? 0))
    .toBe(100);
  await expect(link('Class Journal')).toHaveAttribute('aria-current', 'true');
  // The other direction: scrolling without a click has to move the mark to the section now in
  // view.
  await page.evaluate(() => window.scrollTo(0, 0));
  await expect(link('Needs Review')).toHaveAttribute('aria-current', 'true');
});

test('a long feed pages to its end, and says when it is loading, failed or empty', async ({
  app,
  platform,
}) => {
  const { page } = app;
  const cards = page.getByTestId(':postCard');
  const answer = gate();
  // The first load is held, then fails, so one request shows the loading state and the failed
  // state in turn.
  platform.failNext({ of: FEED, until: answer.until, status: 500 });
  await app.open('/class/class.2/feed.classJournal');
  await expect(page.locator('main').getByRole('progressbar')).toBeVisible();
  answer.open();
  await expect(page.getByText('Failed to load posts')).toBeAttached();
  // A feed that couldn't be loaded must not claim to be empty.
  await expect(page.getByText('No Posts to show')).toHaveCount(0);
  await page.getByRole('dialog').getByRole('button', { name: 'Retry' }).click();

  // Each press adds 20 posts: 20, 40, then 60, where the button has to disappear.
  for (const count of [20, 40]) {
    await expect(cards).toHaveCount(count);
    await page.getByTestId(':loadMoreFeedButton').click();
  }
  await expect(cards).toHaveCount(60);
  await expect(page.getByTestId(':loadMoreFeedButton')).toHaveCount(0);
  // Three pages need three start keys. The failed load and its retry both ask for the first page,
  // so they share a key and count once in the set.
  expect(new Set(app.callsTo(FEED).map(({ query }) => query.start_key)).size).toBe(3);

  await app.open('/class/class.2/feed.announcements');
  await expect(page.getByText('No Posts to show')).toBeVisible();
  // The platform's times are in seconds, while Date.now() gives milliseconds.
  const publishedAt = Date.now() / 1000;
  const news = { ownerId: 'person.teacher-2', classId: 'class.2', text: 'Boots!', publishedAt };
  platform.posts.add({ type: 'announcement', ...news });
  // The post was added behind the page's back; gaining the focus makes the feed ask, and then the
  // refresh button appears.
  await app.setFocus('focus');
  await page.getByTestId(':refreshFeedButton').click();
  await expect(page.getByTestId(':announcement')).toHaveText('Boots!');
});

test('a pupil reads a long announcement, and opens a post that stands in two strips', async ({
  app,
}) => {
  const { page } = app;
  await app.open('/', 'pupil');
  await page.getByRole('link', { name: 'Class 3b' }).click();
  const text = page.getByTestId(':announcement').locator('p');
  // Turns the height into lines of 24 px: 96 px makes 4. A text without a box counts as 0, so the
  // poll goes on.
  const lines = async () => Math.round(((await text.boundingBox())?.height ?? 0) / 24);
  for (const width of [1280, 360]) {
    await page.setViewportSize({ width, height: 740 });
    // The \S before the ellipsis demands that the cut leaves no space at the end of the shortened
    // text.
    await expect(text).toHaveText(/^Dear families,.*\S… read more$/s);
    await expect.poll(lines).toBe(4);
  }
  await app.press('read more');
  await expect(text).toHaveText(/Ada Marsh read less$/);

  const openPost = () => app.cardsOf('All My Work').last().getByTestId(':openPostButton').click();
  await openPost();
  await page.getByTestId(':closeDialogButton').click();
  await app.expectAddress(CLASS_HOME);
  // The closed post is no step on the way back.
  await page.goBack();
  await app.expectAddress('/');
  // Forward from the class list leads to the class page itself, where the post can be opened anew.
  await page.goForward();
  await openPost();
  await app.expectAddress(`${CLASS_HOME}/post.4`);
  await page.reload();
  await expect(app.cardsOf('Class Journal')).toHaveCount(2);
  await expect(app.cardsOf('All My Work')).toHaveCount(2);
  // The address names post.4, which has a card in both strips, yet a single dialog may open for
  // it.
  await expect(page.getByTestId(':closeDialogButton')).toHaveCount(1);
});

test('a post without a class is shown, and opens although the address names one that is gone', async ({
  app,
  platform,
}) => {
  // Little more than an id and one empty page: the post names no class, so the card and the dialog
  // must do without it.
  const main_content = { num_pages: 1, pages: { objects: [{}] } };
  const objects = [{ post_id: 'post.4', post_type: 'journal', main_content }];
  const body = JSON.stringify({ status: 'OK', response: { posts: { objects } } });
  platform.failNext({ of: FEED, body });
  await app.open(`${CLASS_HOME}/feed.myJournal/post.404`, 'pupil');
  await app.page.getByTestId(':openPostButton').click();
  // The new post takes the place of post.404 in the address and isn't appended behind it.
  await app.expectAddress(`${CLASS_HOME}/feed.myJournal/post.4`);
  await expect(app.page.getByRole('dialog')).toBeVisible();
});
