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

/**
 * The host's newest answers, or what it was last given to keep. A sign-in or sign-out begins a new
 * session, and requests from before go on in the one that they began in: a slow host may by then name
 * nobody, or the next one.
 */
let session: { token?: AuthValue; studentId?: AuthValue; isStudentChosenHere?: boolean } = {};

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
  const asked = session;
  const token = await ask('getAuthToken', storedToken);
  if (asked === session) asked.token = token;
  return asked.token;
}

/** For the requests. A host that fails for a moment signs nobody out. */
export async function getToken(): Promise<AuthValue> {
  const asked = session;
  return askForToken().catch(() => asked.token);
}

export const getRole = () => read('getRole');
export const getLastAccessedClassId = () => read('getLastAccessedClassId');

/**
 * The pupil who holds a class device. A host that fails for a moment makes them nobody else. Where the
 * host knows of none, the page has asked for one itself.
 */
export async function getClassCodeStudentId(): Promise<AuthValue> {
  const asked = session;
  const chosen = storedClassUserId();
  if (asked.isStudentChosenHere) return chosen;
  const studentId = await ask('getClassCodeStudentId').catch(() => asked.studentId);
  if (asked === session) asked.studentId = studentId;
  return asked.studentId || chosen;
}

/** Keeps whom the page was told when it asked. The host isn't told, and may go on naming another. */
export function storeClassUserId(personId: string): void {
  session.isStudentChosenHere = true;
  writeStored('session', OV_CLASS_USER_ID_KEY, personId);
}

/** A host that supports the action keeps the token itself. */
export async function storeToken(authToken: string, currentSessionOnly = false): Promise<void> {
  const isLeftToHost = NativeBridge.sendIfSupported({
    namespace: NativeNamespace.Auth,
    action: 'storeAuthToken',
    parameters: { authToken, currentSessionOnly },
  });
  session = { token: authToken };
  if (isLeftToHost) return;
  if (currentSessionOnly) {
    writeStored('session', SESSION_STORAGE_OVERRIDE_KEY, authToken);
  } else {
    writeStored('local', LOCAL_STORAGE_KEY, authToken);
    // An earlier token of this tab would go on winning over it.
    removeStored('session', SESSION_STORAGE_OVERRIDE_KEY);
  }
}

export async function clearToken(): Promise<void> {
  session = {};
  const { Auth } = NativeNamespace;
  if (NativeBridge.sendIfSupported({ namespace: Auth, action: 'clearAuthToken' })) return;
  removeStored('session', SESSION_STORAGE_OVERRIDE_KEY);
  removeStored('local', LOCAL_STORAGE_KEY);
}

export function hasSessionOverrideToken(): boolean {
  return Boolean(readStored('session', SESSION_STORAGE_OVERRIDE_KEY));
}
