import type { History } from '../../webapp/session/routes/history';
import { matchPath } from '../../webapp/session/routes/path_pattern';

/** @public */
export const MESSAGING_BASE_ROUTE = 'c';

export const CONVERSATIONS_ROUTE = `/${MESSAGING_BASE_ROUTE}/:conversationId?`;

/** Without an id, the path of the list. */
export const conversationPath = (conversationId = '') =>
  `/${MESSAGING_BASE_ROUTE}/${encodeURIComponent(conversationId)}`;

export function isConversationOpen(history: History, conversationId: string): boolean {
  const match = matchPath(history.getLocation().pathname, { path: CONVERSATIONS_ROUTE });
  return (match?.params.conversationId ?? '') === conversationId;
}

/** Adds no history entry for the conversation that is open. */
export function openConversation(history: History, conversationId: string): void {
  if (!isConversationOpen(history, conversationId)) history.push(conversationPath(conversationId));
}

/** Takes the place of the screen where it was composed, or of the list. Anything else stays open. */
export function openStartedConversation(
  history: History,
  startedId: string,
  composedId: string,
): void {
  const match = matchPath(history.getLocation().pathname, { path: CONVERSATIONS_ROUTE });
  if (match && [undefined, composedId].includes(match.params.conversationId)) {
    history.replace(conversationPath(startedId));
  }
}
