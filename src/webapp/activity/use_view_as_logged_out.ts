/*
 * Reacts to a query parameter by announcing the student view, switching the session to a
 * logged-out user and taking the parameter out of the address. The returned flag is read from the
 * address itself, so it turns false through that last step and needs no state of its own.
 */
import { useEffect, useEffectEvent } from 'react';
import { useTranslation } from '../../services/texts/i18n';
import { useAlert } from '../../web_kit/alerts/use_alert';
import { useAuth } from '../session/auth/use_auth';
import { useHistory, useLocation, useQueryParam } from '../session/routes/router';
import { removeQueryParam } from '../session/routes/url_utils';

export const VIEW_LOGGED_OUT_PARAM = 'viewLoggedOut';

/** Turns the tab that a teacher opened to try an activity into a visitor's. True until that is done. */
export function useViewAsLoggedOut(): boolean {
  const { t } = useTranslation('common');
  const { presentAlert } = useAlert();
  const [, { viewAsLoggedOutUser }] = useAuth();
  const history = useHistory();
  const location = useLocation();
  const isAskedFor = Boolean(useQueryParam(VIEW_LOGGED_OUT_PARAM));

  // As an effect event it reads the current location and texts without making them dependencies,
  // so a change of either doesn't repeat the switch.
  const becomeVisitor = useEffectEvent(() => {
    presentAlert({
      title: t('viewingAsStudentInNewTabAlertTitleWithoutName'),
      message: t('viewingAsStudentInNewTabAlertMessage'),
    });
    viewAsLoggedOutUser();
    history.replace(removeQueryParam(location, VIEW_LOGGED_OUT_PARAM));
  });
  useEffect(() => {
    if (isAskedFor) becomeVisitor();
  }, [isAskedFor]);
  return isAskedFor;
}
