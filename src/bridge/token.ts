import { readStored, removeStored, writeStored } from '../basics/browser_storage';
import { NativeBridge, NativeNamespace } from './native_bridge';
import {
  LOCAL_STORAGE_KEY,
  OV_CLASS_USER_ID_KEY,
  SESSION_STORAGE_OVERRIDE_KEY,
} from './session_keys';

/** Stands for no user: kept for the tab of a visitor who looks at the web app signed out. */
export const VIEW_AS_LOGGED_OUT_TOKEN = 'viewAsLoggedOut';

type AuthValue = string | undefined;

const nothing = (): AuthValue => undefined;

const storedToken = (): AuthValue =>
  readStored('session', SESSION_STORAGE_OVERRIDE_KEY) ||
  readStored('local', LOCAL_STORAGE_KEY) ||
  undefined;

const storedClassUserId = (): AuthValue => readStored('session', OV_CLASS_USER_ID_KEY) || undefined;

/** A host that supports the action is the only one asked. */
async function read(
  action: string,
  withoutHost: () => AuthValue,
  whenHostFails: () => AuthValue,
): Promise<AuthValue> {
  const question = { namespace: NativeNamespace.Auth, action };
  if (!NativeBridge.canSendMessage(question)) return withoutHost();
  return NativeBridge.sendMessage<AuthValue>(question).catch(whenHostFails);
}

export const getToken = () => read('getAuthToken', storedToken, nothing);
export const getClassCodeStudentId = () =>
  read('getClassCodeStudentId', storedClassUserId, storedClassUserId);
export const getRole = () => read('getRole', nothing, nothing);
export const getLastAccessedClassId = () => read('getLastAccessedClassId', nothing, nothing);

/** Leaves the token to a host that supports the action, without waiting for it. */
function isLeftToHost(action: string, parameters?: object): boolean {
  return NativeBridge.sendIfSupported({ namespace: NativeNamespace.Auth, action, parameters });
}

export async function storeToken(authToken: string, currentSessionOnly = false): Promise<void> {
  if (isLeftToHost('storeAuthToken', { authToken, currentSessionOnly })) return;
  if (currentSessionOnly) writeStored('session', SESSION_STORAGE_OVERRIDE_KEY, authToken);
  else writeStored('local', LOCAL_STORAGE_KEY, authToken);
}

export async function clearToken(): Promise<void> {
  if (isLeftToHost('clearAuthToken')) return;
  removeStored('session', SESSION_STORAGE_OVERRIDE_KEY);
  removeStored('local', LOCAL_STORAGE_KEY);
}

export function hasSessionOverrideToken(): boolean {
  return Boolean(readStored('session', SESSION_STORAGE_OVERRIDE_KEY));
}
