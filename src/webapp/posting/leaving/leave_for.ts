import type { History } from '../../session/routes/history';

/** Opens a page in place of the current one: neither Back nor Forward leads here again. */
export function leaveFor(history: History, pathname: string, state?: unknown): void {
  if (!history.canGoBack()) {
    history.replace(pathname, state);
    return;
  }
  const unsubscribe = history.listen(() => {
    unsubscribe();
    const isThere = history.getLocation().pathname === pathname;
    if (isThere) history.replace(pathname, state);
    else history.push(pathname, state);
  });
  history.goBack();
}
