import { Alert } from '../../../library/dialogs/alert';

const TITLE = 'Leave Without Saving?';
const MESSAGE = 'What you have not saved will be lost.';

let isAsking = false;

/** For work that the tool has no question of its own for. A second Back meanwhile counts as a no. */
export async function confirmDiscard(): Promise<boolean> {
  if (isAsking) return false;
  isAsking = true;
  try {
    return await Alert.danger(TITLE, MESSAGE, { confirmLabel: 'Leave' }, true);
  } finally {
    isAsking = false;
  }
}
