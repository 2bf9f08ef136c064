import { lazy, Suspense, useRef, useState } from 'react';
import { useBackKey } from '../../library/back_key';
import { useTracking } from '../../services/analytics/tracking';
import { useTranslation } from '../../services/texts/i18n';
import { useNewFailureAlert } from '../../web_kit/alerts/use_new_failure_alert';
import { CoreButton } from '../../web_kit/controls/core_button';
import { useAuth } from '../session/auth/use_auth';
import { CenteredSpinner } from '../widgets/centered_spinner';

const QrReader = lazy(() => import('./qr_reader'));

/** After 1.5 s without a code it was taken away, and not only blurred. */
const EMPTY_SCANS = 5;

export function ClassQrLogin() {
  const { t } = useTranslation('common');
  const { trackEvent } = useTracking();
  const [{ classQrLoginRequest }, { classQrLogin }] = useAuth();
  const [isScanning, setScanning] = useState(false);
  // The reader tells of a code for as long as it is in view. It is sent again by the alert's Retry, or
  // when it is held up anew.
  const [sentCodes] = useState(() => new Set<string>());
  const emptyScans = useRef(0);
  useNewFailureAlert('userAction', classQrLoginRequest);
  useBackKey(() => setScanning(false), isScanning);

  function signIn(code?: string) {
    if (classQrLoginRequest.isLoading) return;
    emptyScans.current = code ? 0 : emptyScans.current + 1;
    if (emptyScans.current === EMPTY_SCANS) sentCodes.clear();
    if (!code || sentCodes.has(code)) return;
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
      onClick={() => {
        sentCodes.clear();
        setScanning(true);
      }}
    >
      {t('scanQrCodeTitle')}
    </CoreButton>
  );
}
