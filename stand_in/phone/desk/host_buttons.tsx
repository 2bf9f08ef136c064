import type { Phone } from '../host';

const UPLOAD_STEPS = 10;
const UPLOAD_STEP_MS = 300;

/** What the native app does by itself: each button calls the page as the host would, if the program listens. */
export function HostButtons({ phone, program }: { phone?: Phone; program: string }) {
  const isViewer = program === 'one_up.html';
  const isTool = program === 'creative_tool.html';
  const isMessaging = program === 'messaging.html' || !program.includes('.html');
  const pressBack = () => {
    if (isMessaging) phone?.broadcast('androidAction', { type: 'backButtonPressed' });
    else phone?.command('onBackPressed');
  };
  const showUpload = async () => {
    phone?.command('onShowAssetUploadsProgress', 0);
    for (let step = 1; step <= UPLOAD_STEPS; step++) {
      await new Promise((resolve) => setTimeout(resolve, UPLOAD_STEP_MS));
      phone?.command('onUpdateAssetUploadsProgress', step / UPLOAD_STEPS);
    }
    phone?.command('onHideAssetUploadsProgress');
  };
  const push = () =>
    phone?.broadcast('pushNotification', {
      type: 'pushNotification',
      pushNotification: {
        category: 'FALVENDO_MESSAGING',
        action: 'r://view_convo?conversationId=conversation.1',
      },
    });
  return (
    <section aria-label="Host">
      <h2>Host</h2>
      <button type="button" disabled={!phone || !(isTool || isMessaging)} onClick={pressBack}>
        Back key
      </button>
      <button
        type="button"
        disabled={!phone || !(isViewer || isTool)}
        onClick={() => phone?.command('onWillEnterBackground')}
      >
        To the background
      </button>
      <button type="button" disabled={!phone || !isTool} onClick={showUpload}>
        Upload from 0 to 1
      </button>
      <button type="button" disabled={!phone || !isMessaging} onClick={push}>
        Push notification
      </button>
    </section>
  );
}
