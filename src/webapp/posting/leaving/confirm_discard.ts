import { Alert } from '../../../library/dialogs/alert';

let isAsking = false;

/** For work that the tool has no question of its own for. A second Back meanwhile counts as a no. */
export async function confirmDiscard(): Promise<boolean> {
  if (isAsking) return false;
  isAsking = true;
  try {
    return await Alert.danger('Leave Without Saving?', 'What you have not saved will be lost.', {
      confirmLabel: 'Leave',
    });
  } finally {
    isAsking = false;
  }
}
