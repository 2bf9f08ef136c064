/*
 * Offers the things a native app does unasked, as a table of actions filtered by the program in
 * front. A click runs the action on the connected phone, either as a command or as a broadcast on
 * a named channel. Until a phone has connected, the actions are disabled, while starting again
 * stays possible.
 */
import {
  mdiArrowLeft,
  mdiBellOutline,
  mdiCloudUploadOutline,
  mdiFlipToBack,
  mdiRestart,
} from '@mdi/js';
import { delay } from '../../../src/library/delay';
import type { Phone } from '../host';
import { Button, Panel } from './controls';
import { isMessagingPage, MESSAGING, TOOL, VIEWER } from './programs';

const UPLOAD_STEPS = 10;
const UPLOAD_STEP_MS = 300;

interface HostAction {
  /**
   * Also the React key of the button, so two actions that share a name must not apply to the same
   * program.
   */
  name: string;
  icon: string;
  appliesTo(program: string): boolean;
  /**
   * The result is not used, so an action may return a promise, as the upload does.
   */
  run(phone: Phone): unknown;
}

const ACTIONS: HostAction[] = [
  {
    name: 'Back key',
    icon: mdiArrowLeft,
    appliesTo: (program) => program === TOOL,
    run: (phone) => phone.command('onBackPressed'),
  },
  {
    name: 'Back key',
    icon: mdiArrowLeft,
    appliesTo: isMessagingPage,
    // The tool gets its back key as a command, a messaging page as a broadcast, hence the two
    // entries.
    run: (phone) => phone.broadcast('androidAction', { type: 'backButtonPressed' }),
  },
  {
    name: 'To the background',
    icon: mdiFlipToBack,
    appliesTo: (program) => program === VIEWER || program === TOOL,
    run: (phone) => phone.command('onWillEnterBackground'),
  },
  {
    name: 'Show an upload',
    icon: mdiCloudUploadOutline,
    appliesTo: (program) => program === TOOL,
    run: showUpload,
  },
  {
    name: 'Push notification',
    icon: mdiBellOutline,
    appliesTo: (program) => program === MESSAGING,
    run: (phone) =>
      phone.broadcast('pushNotification', {
        type: 'pushNotification',
        pushNotification: {
          category: 'FALVENDO_MESSAGING',
          action: 'r://view_convo?conversationId=conversation.1',
        },
      }),
  },
];

interface HostButtonsProps {
  phone?: Phone;
  program: string;
  onRestart(): void;
}

/** What the native app does by itself: each button calls the page as the host would. */
export function HostButtons({ phone, program, onRestart }: HostButtonsProps) {
  return (
    <Panel name="The native app">
      {ACTIONS.filter(({ appliesTo }) => appliesTo(program)).map(({ name, icon, run }) => (
        <Button key={name} icon={icon} disabled={!phone} onClick={() => phone && run(phone)}>
          {name}
        </Button>
      ))}
      <Button icon={mdiRestart} onClick={onRestart}>
        Start again
      </Button>
    </Panel>
  );
}

/**
 * Plays a whole upload in about three seconds: the progress is shown at 0, raised in ten steps,
 * then hidden.
 */
async function showUpload(phone: Phone): Promise<void> {
  phone.command('onShowAssetUploadsProgress', 0);
  for (let step = 1; step <= UPLOAD_STEPS; step++) {
    await delay(UPLOAD_STEP_MS);
    // Progress is a fraction: step 3 of 10 sends 0.3, and the last step sends exactly 1 before the
    // hiding.
    phone.command('onUpdateAssetUploadsProgress', step / UPLOAD_STEPS);
  }
  phone.command('onHideAssetUploadsProgress');
}
