import { type ReactNode, useMemo, useRef, useState } from 'react';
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

interface OpenAlert extends AlertRecord {
  /** Each alert has a dialog of its own, which takes the focus when it opens. */
  key: number;
}

/**
 * Shows the alerts of everything inside it, one at a time. One that another covers comes back after it.
 * Those that say the same are answered together, as many requests can fail at once.
 */
export function AlertProvider({ logout, goBack, children }: AlertProviderProps) {
  const { t } = useTranslation('common');
  /** The newest comes last, and is shown. */
  const [open, setOpen] = useState<OpenAlert[]>([]);
  const shown = open.at(-1);
  const actions = useLatest({ logout, goBack });
  const isLeavingPage = useRef(false);
  const alerts = useMemo(() => {
    let lastKey = 0;
    function presentAlert(next: AlertRecord) {
      const key = ++lastKey;
      setOpen((alerts) => [...alerts, { ...next, key }]);
      return () => setOpen((alerts) => alerts.filter((alert) => alert.key !== key));
    }
    return createAlerts(t, presentAlert, {
      logout() {
        isLeavingPage.current = true;
        actions.current.logout?.();
      },
      goBack() {
        isLeavingPage.current = true;
        // Once the alerts are gone, which would take the step for themselves.
        setTimeout(() => actions.current.goBack?.());
      },
    });
  }, [t]);

  function close({ key, title, message }: OpenAlert, buttonId?: string) {
    const answered = open.filter(
      (alert) => isLeavingPage.current || (alert.title === title && alert.message === message),
    );
    isLeavingPage.current = false;
    // The button may have raised another alert, which stays.
    setOpen((alerts) => alerts.filter((alert) => !answered.includes(alert)));
    for (const alert of answered) {
      if (buttonId === 'retry' && alert.key !== key) {
        alert.actionButtons?.find(({ id }) => id === buttonId)?.onClick?.();
      }
      alert.onClose?.(buttonId);
    }
  }

  return (
    <AlertContext value={alerts}>
      <ApiErrorAlertContext value={alerts.presentApiError}>{children}</ApiErrorAlertContext>
      {shown && (
        <AlertDialog key={shown.key} alert={shown} onClose={(buttonId) => close(shown, buttonId)} />
      )}
    </AlertContext>
  );
}
