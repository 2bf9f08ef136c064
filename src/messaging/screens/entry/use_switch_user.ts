import { useEffect, useEffectEvent } from 'react';
import { useTranslation } from '../../../services/texts/i18n';
import { useAlert } from '../../../web_kit/alerts/use_alert';
import { useRequestStateErrorAlert } from '../../../web_kit/alerts/use_request_state_error_alert';
import { useAuth } from '../../../webapp/session/auth/use_auth';
import { useHistory, useQueryParam } from '../../../webapp/session/routes/router';
import { removeQueryParam } from '../../../webapp/session/routes/url_utils';

const SWITCH_USER_PARAM = 'switchUserId';

/** Lets a teacher view the app as the student whom the address names. True while that is in progress. */
export function useSwitchUserFromQuery(): boolean {
  const { t } = useTranslation('common');
  const [{ switchUser, switchUserRequest }, { setSwitchUser }] = useAuth();
  const { presentAlert } = useAlert();
  const history = useHistory();
  const switchUserId = useQueryParam(SWITCH_USER_PARAM);

  useEffect(() => {
    if (!switchUserId) return;
    // Anybody can open such an address. Who is no teacher stays who they are.
    setSwitchUser(switchUserId).catch(console.error);
    history.replace(removeQueryParam(history.getLocation(), SWITCH_USER_PARAM));
  }, [history, setSwitchUser, switchUserId]);

  const announce = useEffectEvent((userName?: string) =>
    presentAlert({
      title: t('viewingAsStudentInNewTabAlertTitleWithName', { userName }),
      message: t('viewingAsStudentInNewTabAlertMessage'),
    }),
  );
  useEffect(() => {
    if (switchUser) announce(switchUser.display_name);
  }, [switchUser]);
  useRequestStateErrorAlert('userAction', switchUserRequest);

  return Boolean(switchUserId) || switchUserRequest.isLoading;
}
