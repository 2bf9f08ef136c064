/*
 * Mounts the real dialog in a browser over a faked server answer and saves three times, changing
 * the choice in between. The order of the steps matters, since each save reads the choice that the
 * steps before it left behind.
 */
import { Suspense } from 'react';
import { afterEach, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { mount } from '../../../../tests/mount';
import { AlertProvider } from '../../../web_kit/alerts/alert_provider';
import { SavePostDialog } from './save_post_dialog';

const option = (title: string) => ({ localized_title: title, scopes: { objects: [title] } });
const group = (title: string, children: object[]) => ({
  localized_title: title,
  is_group: true,
  localized_parameter_title: 'Student',
  children: { objects: children },
});

/**
 * Does nothing until a mount replaces it, so the clean-up below also works when a test fails
 * before mounting.
 */
let unmount = () => {};
afterEach(() => {
  unmount();
  vi.restoreAllMocks();
});

// The first save takes the default group and its first child, Mia. Omar can then be picked without
// touching the group select. "Nobody" has no children, so the third save shows the alert and
// `onSavePost` stays at two calls.
test('the audience is the default one until another is chosen, an empty group is none, and garbage is skipped', async () => {
  const objects = [
    null,
    { localized_title: {}, scopes: { objects: 5 } },
    group('Nobody', []),
    { ...group('One Student', [option('Mia'), option('Omar')]), default: true },
  ];
  vi.spyOn(window, 'fetch').mockResolvedValue(
    Response.json({ status: 'OK', response: { scope_options: { objects } } }),
  );
  const onSavePost = vi.fn();
  ({ unmount } = mount(
    <Suspense>
      <AlertProvider>
        <SavePostDialog
          destination={{ destinationType: 'class', classId: 'class.1' }}
          thumbnailUrls={[]}
          onSavePost={onSavePost}
          onClose={() => {}}
        />
      </AlertProvider>
    </Suspense>,
  ));
  const save = () => page.getByTestId(':savePostButton').click();
  const choose = async (select: string, name: string) => {
    await page.getByTestId(select).click();
    await page.getByRole('option', { name }).click();
  };

  await save();
  await choose(':scopeChildSelect', 'Omar');
  await save();
  await choose(':scopeSelect', 'Nobody');
  await save();
  await expect.element(page.getByText('Please choose an option before saving.')).toBeVisible();
  expect(onSavePost.mock.calls).toEqual([
    [{ chosenScopes: ['Mia'] }],
    [{ chosenScopes: ['Omar'] }],
  ]);
});
