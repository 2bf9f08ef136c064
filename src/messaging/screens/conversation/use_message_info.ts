import { useCallback, useMemo } from 'react';
import { decodeLeniently } from '../../../webapp/session/routes/path_pattern';
import { useHistory, useLocation } from '../../../webapp/session/routes/router';
import {
  joinPath,
  substringAfterLast,
  substringBeforeLast,
} from '../../../webapp/session/routes/url_utils';
import { messageEdgesOf, seenByEdgesOf } from '../../core/conversations';
import type { Conversation, Message, PersonEdge } from '../../core/records';

const SEGMENT = '/msg/';
const NOBODY: PersonEdge[] = [];

/** The message whose info the route asks for, and who has seen it. */
export function useMessageInfo(conversation: Conversation | undefined) {
  const history = useHistory();
  const encodedId = substringAfterLast(useLocation().pathname, SEGMENT);
  const id = encodedId && decodeLeniently(encodedId);
  const edge = id
    ? messageEdgesOf(conversation).find(({ message }) => message.id === id)
    : undefined;
  const seenByEdges = useMemo(
    () => (edge ? seenByEdgesOf(conversation, edge.message) : NOBODY),
    [conversation, edge],
  );

  const show = useCallback(
    (message: Message) => {
      const { pathname } = history.getLocation();
      const base = substringBeforeLast(pathname, SEGMENT);
      // With the drawer open already, one step back must still close it.
      history[base === pathname ? 'push' : 'replace'](
        joinPath(base, `msg/${encodeURIComponent(message.id)}`),
      );
    },
    [history],
  );

  const close = useCallback(() => {
    if (history.canGoBack()) history.goBack();
    // The page was opened at this address: there is no entry to go back to.
    else history.replace(substringBeforeLast(history.getLocation().pathname, SEGMENT));
  }, [history]);

  return { message: edge?.message, seenByEdges, show, close };
}
