/*
 * Checks both guards of the store on the passing and the throwing side, with the wording of their
 * messages.
 */
import { expect, test } from 'vitest';
import { assertNotLoading, assertStatus, StoreError } from './store_error';

test('an action called at the wrong time says which, and when it may be called', () => {
  // Returns a function, because toThrow has to make the call itself to catch the error.
  const load = (status: string) => () =>
    assertStatus('auth', 'load', status, 'AUTHED_USER', 'AUTHED_CLASS');
  expect(load('AUTHED_CLASS')).not.toThrow();
  expect(load('LOGGED_OUT')).toThrow(
    new StoreError(
      'auth',
      'load',
      "can't load in status LOGGED_OUT (expected one of [AUTHED_USER, AUTHED_CLASS])",
    ),
  );
  // Without a request state nothing has been started, so the action may go on.
  expect(() => assertNotLoading('auth', 'login', 'loginRequest')).not.toThrow();
  expect(() => assertNotLoading('auth', 'login', 'loginRequest', { isLoading: true })).toThrow(
    "Error in store `auth` at action `login`: can't login while request loginRequest is already loading",
  );
});
