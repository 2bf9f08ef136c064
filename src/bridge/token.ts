import { readStored, removeStored, writeStored } from '../basics/browser_storage';
import type { ActionOn } from './host_contract';
import { NativeBridge, type NativeMessage, NativeNamespace } from './native_bridge';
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
  action: ActionOn<'auth'>,
  withoutHost: () => AuthValue,
  whenHostFails: () => AuthValue,
): Promise<AuthValue> {
  const question = { namespace: NativeNamespace.Auth, action } as NativeMessage;
  if (!NativeBridge.canSendMessage(question)) return withoutHost();
  return NativeBridge.sendMessage<AuthValue>(question).catch(whenHostFails);
}

export const getToken = () => read('getAuthToken', storedToken, nothing);
export const getClassCodeStudentId = () =>
  read('getClassCodeStudentId', storedClassUserId, storedClassUserId);
export const getRole = () => read('getRole', nothing, nothing);
export const getLastAccessedClassId = () => read('getLastAccessedClassId', nothing, nothing);

/** A host that supports the action keeps the token itself. */
export async function storeToken(authToken: string, currentSessionOnly = false): Promise<void> {
  const isLeftToHost = NativeBridge.sendIfSupported({
    namespace: NativeNamespace.Auth,
    action: 'storeAuthToken',
    parameters: { authToken, currentSessionOnly },
  });
  if (isLeftToHost) return;
  if (currentSessionOnly) writeStored('session', SESSION_STORAGE_OVERRIDE_KEY, authToken);
  else writeStored('local', LOCAL_STORAGE_KEY, authToken);
}

export async function clearToken(): Promise<void> {
  const { Auth } = NativeNamespace;
  if (NativeBridge.sendIfSupported({ namespace: Auth, action: 'clearAuthToken' })) return;
  removeStored('session', SESSION_STORAGE_OVERRIDE_KEY);
  removeStored('local', LOCAL_STORAGE_KEY);
}

export function hasSessionOverrideToken(): boolean {
  return Boolean(readStored('session', SESSION_STORAGE_OVERRIDE_KEY));
}
