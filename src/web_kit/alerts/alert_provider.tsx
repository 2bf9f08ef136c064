import { type ReactNode, useMemo, useState } from 'react';
import { ApiErrorAlertContext } from '../../services/rest/api_error_alert';
import { useTranslation } from '../../services/texts/i18n';
import { useLatest } from '../../services/use_latest';
import { AlertDialog } from './alert_dialog';
import { createAlerts } from './create_alerts';
import { AlertContext, type AlertRecord } from './use_alert';

interface AlertProviderProps {
  /** None while nobody is signed in: then "Sign In" only closes the alert. */
  logout?(): void;
  children?: ReactNode;
}

interface ShownAlert extends AlertRecord {
  /** Each alert has a dialog of its own, which takes the focus when it opens. */
  key: number;
}

/** Shows the alerts of everything inside it, one at a time. */
export function AlertProvider({ logout, children }: AlertProviderProps) {
  const { t } = useTranslation('common');
  const [alert, setAlert] = useState<ShownAlert>();
  const currentLogout = useLatest(logout);
  const alerts = useMemo(() => {
    let lastKey = 0;
    const presentAlert = (next: AlertRecord) => setAlert({ ...next, key: ++lastKey });
    return createAlerts(t, presentAlert, () => currentLogout.current?.());
  }, [t]);

  function close(closed: ShownAlert, buttonId?: string) {
    // The button may have raised another alert, which stays.
    setAlert((shown) => (shown === closed ? undefined : shown));
    closed.onClose?.(buttonId);
  }

  return (
    <AlertContext value={alerts}>
      <ApiErrorAlertContext value={alerts.presentApiError}>{children}</ApiErrorAlertContext>
      {alert && (
        <AlertDialog key={alert.key} alert={alert} onClose={(buttonId) => close(alert, buttonId)} />
      )}
    </AlertContext>
  );
}
