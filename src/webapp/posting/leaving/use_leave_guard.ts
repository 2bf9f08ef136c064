import { useEffect, useEffectEvent } from 'react';
import { listen } from '../../../library/primitives/listen';
import type { Navigation, NavigationGuard } from '../../session/routes/history';
import { useHistory } from '../../session/routes/router';

interface LeaveGuard extends Pick<NavigationGuard, 'ask'> {
  hasUnsavedWork(): boolean;
  /** Whether the work would be lost by this navigation inside the page. */
  isLeftBy(navigation: Navigation): boolean;
}

/** Asks before unsaved work is left. For a reload or the closing of the tab, only the browser may. */
export function useLeaveGuard({ hasUnsavedWork, isLeftBy, ask }: LeaveGuard): void {
  const history = useHistory();
  const blocks = useEffectEvent((to: Navigation) => isLeftBy(to) && hasUnsavedWork());
  const askUser = useEffectEvent(ask);
  useEffect(() => history.addGuard({ blocks, ask: askUser }), [history]);

  const beforeunload = useEffectEvent((event: BeforeUnloadEvent) => {
    if (!hasUnsavedWork()) return;
    event.preventDefault();
    // Older web views ask only when this is set.
    event.returnValue = true;
  });
  useEffect(() => listen(window, { beforeunload }), []);
}
