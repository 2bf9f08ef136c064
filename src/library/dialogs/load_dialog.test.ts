/*
 * Checks that `loadDialog` passes a module on and turns a failed import into one alert and `null`.
 */
import { expect, test, vi } from 'vitest';
import { Alert } from './alert';
import { loadDialog } from './load_dialog';

test('only a dialog that fails to load is reported to the user', async () => {
  // This alert is never closed, so the test would hang if `loadDialog` waited for it.
  const alert = vi.spyOn(Alert, 'ok').mockReturnValue(new Promise(() => {}));
  expect(await loadDialog('Settings', Promise.resolve('module'))).toBe('module');
  expect(alert).not.toHaveBeenCalled();

  expect(await loadDialog('Settings', Promise.reject(new Error('offline')))).toBeNull();
  expect(alert).toHaveBeenCalledExactlyOnceWith('Settings', expect.any(String));
});
