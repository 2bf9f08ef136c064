import { type ReactNode, useLayoutEffect, useMemo, useRef, useState } from 'react';
import { ApiErrorAlertContext } from '../../services/api_error_alert';
import { useTranslation } from '../../services/i18n';
import { AlertDialog } from './alert_dialog';
import { createAlerts } from './create_alerts';
import { AlertContext, type AlertRecord } from './use_alert';

interface AlertProviderProps {
  /** None while nobody is signed in: then "Sign In" only closes the alert. */
  logout?(): void;
  children?: ReactNode;
}

/** Shows the alerts of everything inside it, one at a time. */
export function AlertProvider({ logout, children }: AlertProviderProps) {
  const { t } = useTranslation('common');
  const [alert, presentAlert] = useState<AlertRecord>();
  const currentLogout = useRef(logout);
  useLayoutEffect(() => {
    currentLogout.current = logout;
  }, [logout]);
  const alerts = useMemo(() => createAlerts(t, presentAlert, () => currentLogout.current?.()), [t]);

  function close(closed: AlertRecord, buttonId?: string) {
    // The button may have raised another alert, which stays.
    presentAlert((shown) => (shown === closed ? undefined : shown));
    closed.onClose?.(buttonId);
  }

  return (
    <AlertContext value={alerts}>
      <ApiErrorAlertContext value={alerts.presentApiError}>{children}</ApiErrorAlertContext>
      {alert && <AlertDialog alert={alert} onClose={(buttonId) => close(alert, buttonId)} />}
    </AlertContext>
  );
}
