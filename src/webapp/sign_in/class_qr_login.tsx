import { lazy, Suspense, useState } from 'react';
import { useBackKey } from '../../library/back_key';
import { useTracking } from '../../services/analytics/tracking';
import { useTranslation } from '../../services/texts/i18n';
import { useNewFailureAlert } from '../../web_kit/alerts/use_new_failure_alert';
import { CoreButton } from '../../web_kit/controls/core_button';
import { useAuth } from '../session/auth/use_auth';
import { CenteredSpinner } from '../widgets/centered_spinner';

const QrReader = lazy(() => import('./qr_reader'));

export function ClassQrLogin() {
  const { t } = useTranslation('common');
  const { trackEvent } = useTracking();
  const [{ classQrLoginRequest }, { classQrLogin }] = useAuth();
  const [isScanning, setScanning] = useState(false);
  // The reader tells of a code for as long as it is in view. Only the alert's Retry sends one twice.
  const [sentCodes] = useState(() => new Set<string>());
  useNewFailureAlert('userAction', classQrLoginRequest);
  useBackKey(() => setScanning(false), isScanning);

  function signIn(code: string) {
    if (classQrLoginRequest.isLoading || sentCodes.has(code)) return;
    sentCodes.add(code);
    trackEvent('attemptClassQrLogin');
    classQrLogin(code).catch(console.error);
  }

  if (isScanning) {
    return (
      <Suspense fallback={<CenteredSpinner />}>
        <QrReader onScan={signIn} onFailure={() => setScanning(false)} />
      </Suspense>
    );
  }
  return (
    <CoreButton
      variant="contained"
      size="large"
      data-testid=":scanQrCodeButton"
      instrument="clickScanQrCode"
      onClick={() => setScanning(true)}
    >
      {t('scanQrCodeTitle')}
    </CoreButton>
  );
}
