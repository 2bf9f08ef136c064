import { decodeLeniently } from '../../../webapp/session/routes/path_pattern';

/** What the user tapped to get here, as the host tells it. */
export interface NativeEntry {
  pushNotification?: PushNotification;
  universalLink?: string;
}

export interface PushNotification {
  category?: string;
  /** An address such as "r://view_convo?conversationId=…". */
  action?: string;
}

/** @public */
export const NativeEntryAction = { ViewConversation: 'ViewConversation' } as const;

export interface ParsedEntry {
  action: typeof NativeEntryAction.ViewConversation;
  conversationId: string;
}

const PUSH_CATEGORY = 'FALVENDO_MESSAGING';
const PUSH_SCHEME = 'r://';
const UNIVERSAL_LINK_PATTERN = /messaging_app_redirect\/c\/([^/?&]*)\//;

function conversationIdOfPush({ category, action }: PushNotification): string | undefined {
  if (category !== PUSH_CATEGORY || !action?.startsWith(PUSH_SCHEME)) return undefined;
  // Browsers find no host name in an address whose scheme they don't know.
  const { hostname, searchParams } = new URL(action.replace(PUSH_SCHEME, 'https://'));
  return (hostname === 'view_convo' && searchParams.get('conversationId')) || undefined;
}

function conversationIdOfLink(link: string): string | undefined {
  const id = UNIVERSAL_LINK_PATTERN.exec(new URL(link).pathname)?.[1];
  return id && decodeLeniently(id);
}

/** Nothing for an entry that is malformed or leads elsewhere. Beside a push, a link doesn't count. */
export function parseNativeEntry(entry: NativeEntry | null | undefined): ParsedEntry | undefined {
  const { pushNotification, universalLink } = entry ?? {};
  try {
    const conversationId = pushNotification
      ? conversationIdOfPush(pushNotification)
      : conversationIdOfLink(universalLink ?? '');
    if (conversationId === undefined) return undefined;
    return { action: NativeEntryAction.ViewConversation, conversationId };
  } catch {
    return undefined;
  }
}
