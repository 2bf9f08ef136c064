/*
 * Mounts the promotion in a browser with its feature flag on, once for each of two roles, and
 * checks who gets the banner and what its dismissal stores.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { mount } from '../../../../tests/mount';
import { Environment } from '../../../bridge/environment';
import { AccountContainer } from '../../../services/containers/account_container';
import { FeatureFlagsContainer } from '../../../services/containers/feature_flags_container';
import { persistentStorage } from '../../../services/persistent_storage';
import { ExtensionPromotion } from './extension_promotion';

afterEach(() => vi.restoreAllMocks());

test('only a teacher is told of the extension, and only until the banner is closed', async () => {
  vi.spyOn(Environment, 'platform', 'get').mockReturnValue('web');
  // A mounted banner reads its stored dismissal, so the absence of a read shows that the student
  // got no banner at all.
  const read = vi.spyOn(persistentStorage, 'getHashed');
  const show = (role: string) =>
    mount(
      <FeatureFlagsContainer featureFlags={{ 'show-chrome-extension-promo': true }}>
        <AccountContainer currentRole={role}>
          <ExtensionPromotion />
        </AccountContainer>
      </FeatureFlagsContainer>,
    );
  show('student').unmount();
  expect(read).not.toHaveBeenCalled();

  const { unmount } = show('teacher');
  // The click waits for the button, which appears only after that read; the expectation below
  // likewise retries until the fade is over.
  await page.getByTestId(':dismiss-button').click();
  await expect.element(page.getByText('Download now!')).not.toBeInTheDocument();
  expect(await persistentStorage.getHashed('show_chrome_extension_promo')).toBe('1');
  unmount();
});
