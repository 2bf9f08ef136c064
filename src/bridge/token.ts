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

const storedToken = (): AuthValue =>
  readStored('session', SESSION_STORAGE_OVERRIDE_KEY) ||
  readStored('local', LOCAL_STORAGE_KEY) ||
  undefined;

const storedClassUserId = (): AuthValue => readStored('session', OV_CLASS_USER_ID_KEY) || undefined;

/** The host's newest answer, or what it was last given to keep. */
let lastToken: AuthValue;

/** A host that supports the action is the only one asked. */
async function ask(
  action: ActionOn<'auth'>,
  readWithoutHost?: () => AuthValue,
): Promise<AuthValue> {
  const question = { namespace: NativeNamespace.Auth, action } as NativeMessage;
  if (!NativeBridge.canSendMessage(question)) return readWithoutHost?.();
  return NativeBridge.sendMessage<AuthValue>(question);
}

/** A host that fails has said nothing. */
const read = (action: ActionOn<'auth'>) => ask(action).catch(() => undefined);

/** Rejects if the host fails: only an empty answer says that nobody is signed in. */
export async function askForToken(): Promise<AuthValue> {
  const before = lastToken;
  const token = await ask('getAuthToken', storedToken);
  // Otherwise somebody has signed in or out since the question.
  if (lastToken === before) lastToken = token;
  return token;
}

/** For the requests. A host that fails for a moment signs nobody out. */
export const getToken = () => askForToken().catch(() => lastToken);
export const getRole = () => read('getRole');
export const getLastAccessedClassId = () => read('getLastAccessedClassId');

/** On a class device whose host knows of no pupil, the page has asked for one itself. */
export const getClassCodeStudentId = async () =>
  (await read('getClassCodeStudentId')) || storedClassUserId();

/** A host that supports the action keeps the token itself. */
export async function storeToken(authToken: string, currentSessionOnly = false): Promise<void> {
  const isLeftToHost = NativeBridge.sendIfSupported({
    namespace: NativeNamespace.Auth,
    action: 'storeAuthToken',
    parameters: { authToken, currentSessionOnly },
  });
  if (isLeftToHost) {
    lastToken = authToken;
    return;
  }
  if (currentSessionOnly) {
    writeStored('session', SESSION_STORAGE_OVERRIDE_KEY, authToken);
  } else {
    writeStored('local', LOCAL_STORAGE_KEY, authToken);
    // An earlier token of this tab would go on winning over it.
    removeStored('session', SESSION_STORAGE_OVERRIDE_KEY);
  }
}

export async function clearToken(): Promise<void> {
  lastToken = undefined;
  const { Auth } = NativeNamespace;
  if (NativeBridge.sendIfSupported({ namespace: Auth, action: 'clearAuthToken' })) return;
  removeStored('session', SESSION_STORAGE_OVERRIDE_KEY);
  removeStored('local', LOCAL_STORAGE_KEY);
}

export function hasSessionOverrideToken(): boolean {
  return Boolean(readStored('session', SESSION_STORAGE_OVERRIDE_KEY));
}
