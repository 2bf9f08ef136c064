import { useEffect, useEffectEvent, useState } from 'react';
import { useAuth, useIsStillSignedIn } from '../../session/auth/use_auth';
import { useHistory } from '../../session/routes/router';
import { confirmDiscard } from './confirm_discard';

interface SetAside<Work> {
  work: Work;
  removeGuard(): void;
}

/**
 * Unsaved work by person and subject. In memory only: nothing of a person stays on the device after
 * a sign-out.
 */
const setAside = new Map<string, SetAside<unknown>>();

/**
 * Work can lose its screen without a question: the sign-in ends, or a refreshed list drops the post
 * that is being commented on. What `getUnsaved` returns on unmount is set aside, and is returned by the
 * next mount for the same subject and the same person. Until then, while `asksBeforeExit` holds, its
 * person doesn't sign out or go back to the phone app without a question.
 */
export function useSetAside<Work>(
  subject: string,
  getUnsaved: () => Work | undefined,
  asksBeforeExit: (work: Work) => boolean = () => false,
): Work | undefined {
  const history = useHistory();
  const isOwnerSignedIn = useIsStillSignedIn();
  const [{ user }] = useAuth();
  // The screen may render once more after its person has been signed out.
  const [ownerId, setOwnerId] = useState(user?.person_id);
  if (user && user.person_id !== ownerId) setOwnerId(user.person_id);
  const key = `${ownerId} ${subject}`;
  const [found] = useState(() => setAside.get(key) as SetAside<Work> | undefined);

  const takeOver = useEffectEvent(() => {
    found?.removeGuard();
    if (found) setAside.delete(key);
  });
  const putAside = useEffectEvent(() => {
    const work = ownerId && getUnsaved();
    if (!work) return;
    const removeGuard = history.addGuard({
      blocks: ({ isExit }) => Boolean(isExit && user) && isOwnerSignedIn() && asksBeforeExit(work),
      ask: async (exit) => {
        if (await confirmDiscard()) exit();
      },
    });
    setAside.set(key, { work, removeGuard });
  });
  useEffect(() => {
    takeOver();
    return () => putAside();
  }, []);
  return found?.work;
}
