import { useRef } from 'react';
import type { Location } from '../../webapp/session/routes/history';
import { useHistory, useRouteMatch } from '../../webapp/session/routes/router';
import { joinPath } from '../../webapp/session/routes/url_utils';

/** Opens and closes a dialog that is shown by a route nested in the current one. */
export function useDialogRoute(suffix: string) {
  const history = useHistory();
  const { url } = useRouteMatch();
  const closedAt = useRef<Location>(undefined);
  return {
    open() {
      const path = joinPath(url, suffix);
      if (history.getLocation().pathname !== path) history.push(path);
    },
    close() {
      // Going back takes a moment, in which a second tap would leave the screen too.
      if (closedAt.current === history.getLocation()) return;
      closedAt.current = history.getLocation();
      if (history.canGoBack()) history.goBack();
      else history.replace(url);
    },
  };
}
