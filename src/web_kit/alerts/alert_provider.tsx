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
  /** One step, and never out of the page. */
  goBack?(): void;
  children?: ReactNode;
}

interface ShownAlert extends AlertRecord {
  /** Each alert has a dialog of its own, which takes the focus when it opens. */
  key: number;
}

/** Shows the alerts of everything inside it, one at a time. */
export function AlertProvider({ logout, goBack, children }: AlertProviderProps) {
  const { t } = useTranslation('common');
  const [alert, setAlert] = useState<ShownAlert>();
  const actions = useLatest({ logout, goBack });
  const alerts = useMemo(() => {
    let lastKey = 0;
    function presentAlert(next: AlertRecord) {
      const key = ++lastKey;
      setAlert({ ...next, key });
      return () => setAlert((shown) => (shown?.key === key ? undefined : shown));
    }
    return createAlerts(t, presentAlert, {
      logout: () => actions.current.logout?.(),
      goBack: () => actions.current.goBack?.(),
    });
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
