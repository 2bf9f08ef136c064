import { useEffect, useEffectEvent, useState } from 'react';
import { useAuth } from '../../session/auth/use_auth';

/**
 * Unsaved work by person and subject. In memory only: nothing of a person stays on the device after
 * a sign-out.
 */
const setAside = new Map<string, unknown>();

/**
 * Work can lose its screen without a question: the sign-in ends, or a refreshed list drops the post
 * that is being commented on. What `getUnsaved` returns on unmount is set aside, and is returned by the
 * next mount for the same subject and the same person.
 */
export function useSetAside<Work>(
  subject: string,
  getUnsaved: () => Work | undefined,
): Work | undefined {
  const [{ user }] = useAuth();
  // The screen may render once more after its person has been signed out.
  const [ownerId, setOwnerId] = useState(user?.person_id);
  if (user && user.person_id !== ownerId) setOwnerId(user.person_id);
  const key = `${ownerId} ${subject}`;
  const [found] = useState(() => setAside.get(key) as Work | undefined);

  const takeOver = useEffectEvent(() => found && setAside.delete(key));
  const putAside = useEffectEvent(() => {
    const unsaved = ownerId && getUnsaved();
    if (unsaved) setAside.set(key, unsaved);
  });
  useEffect(() => {
    takeOver();
    return () => putAside();
  }, []);
  return found;
}
