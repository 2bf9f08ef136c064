/*
 * Passes the session from useAuth on to the tracking hooks at each render and draws nothing. The
 * tracked user id comes from authUser alone; switchUser and switchRole are reported beside it as
 * properties.
 */
import { useMemo } from 'react';
import { useTrackingUserId, useTrackingUserProperty } from '../../services/analytics/tracking';
import { useAuth } from '../../webapp/session/auth/use_auth';
import { orgIdsOfUser } from '../../webapp/session/auth/user_roles';

/** Keeps analytics told who is signed in. A student who is viewed as never becomes its user. */
export function TrackedUser() {
  const [{ status, authUser, authRole, authClass, switchUser, switchRole }] = useAuth();
  // Memoized so that the hook below gets the same array until authUser changes; signed out, it is
  // empty.
  const orgIds = useMemo(() => (authUser ? orgIdsOfUser(authUser) : []), [authUser]);
  useTrackingUserId(authUser?.person_id);
  useTrackingUserProperty('authStatus', status);
  useTrackingUserProperty('authUserId', authUser?.person_id);
  useTrackingUserProperty('authRole', authRole);
  useTrackingUserProperty('switchUserId', switchUser?.person_id);
  useTrackingUserProperty('switchRole', switchRole);
  useTrackingUserProperty('authClassId', authClass?.class_id);
  useTrackingUserProperty('authUserOrgIds', orgIds);
  return null;
}
