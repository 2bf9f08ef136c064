import { useHistory, useRouteMatch } from '../session/routes/router';
import { joinPath } from '../session/routes/url_utils';

/** The state of an entry that lies right above the one that its dialog covers. */
const OPENED = 'opened dialog';

/** Opens and closes a dialog that is shown by a route nested in the current one. */
export function useDialogRoute(suffix: string) {
  const history = useHistory();
  const { url } = useRouteMatch();
  return {
    open() {
      const path = joinPath(url, suffix);
      if (history.getLocation().pathname !== path) history.push(path, OPENED);
    },
    close() {
      // Another entry in its place would bring the dialog back at the next step back.
      if (history.getLocation().state === OPENED) history.goBack();
      else history.replace(url);
    },
  };
}
