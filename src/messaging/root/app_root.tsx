import {
  type ComponentType,
  Suspense,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useRef,
} from 'react';
import { writeStored } from '../../basics/browser_storage';
import { NativeBridge, NativeNamespace } from '../../bridge/native_bridge';
import { useSettings } from '../../bridge/settings';
import { initAnalytics } from '../../services/analytics/tracking';
import * as FEATURE_FLAGS from '../../services/feature_flags/feature_flag_names';
import {
  useFeatureFlagsRequest,
  useLoadedFeatureFlags,
} from '../../services/feature_flags/feature_flags';
import { useApiErrorAlert } from '../../services/rest/api_error_alert';
import { setHostedTranslationsEnabled } from '../../services/texts/i18n';
import { LoadingScreen } from '../../web_kit/loading_screen';
import type { AuthStatus } from '../../webapp/session/auth/auth_state';
import { useAuth } from '../../webapp/session/auth/use_auth';
import { GlobalContainers } from '../../webapp/session/global_containers';
import { decodeLeniently } from '../../webapp/session/routes/path_pattern';
import { useHistory, useLocation } from '../../webapp/session/routes/router';
import { getQueryParam, removeQueryParam } from '../../webapp/session/routes/url_utils';
import { leaveApp } from '../../webapp/session/routes/use_host_back_key';
import { useClearStores } from './clear_stores';
import { TrackedUser } from './tracked_user';

export interface Apps {
  /** Also for somebody who answers an activity without an account. */
  SignedOutApp: ComponentType;
  SignedInApp: ComponentType;
}

const FLAGS_RETRY_MS = 15_000;
const REFERRER_PARAM = 'webappref';
const REFERRER_KEY = 'webappReferrer';

/** Finds out who is signed in, and shows the application for them. */
export function AppRoot(apps: Apps) {
  const status = useAuthLoad();
  const isAnalyticsOn = useFlaggedServices(status);
  useReferrerFromQuery();

  useEffect(() => {
    if (status !== 'LOGGED_OUT') return;
    // If the host shows no sign-in of its own, the page's stands ready.
    NativeBridge.sendIfSupported({
      namespace: NativeNamespace.AppDelegate,
      action: 'exitForLogin',
    });
  }, [status]);

  return (
    <>
      <GlobalContainers />
      <Suspense fallback={<LoadingScreen debugMessage="app" />}>{viewFor(status, apps)}</Suspense>
      {isAnalyticsOn && <TrackedUser />}
    </>
  );
}

function viewFor(status: AuthStatus, { SignedOutApp, SignedInApp }: Apps) {
  if (status === 'LOADING') return <LoadingScreen debugMessage="user state" />;
  if (status === 'LOGGED_OUT' || status === 'AUTHED_TEMP_ACTIVITY_USER') return <SignedOutApp />;
  return <SignedInApp />;
}

function useAuthLoad(): AuthStatus {
  const [{ status, loadAuthRequest }, { load }] = useAuth();
  const { clearUserData, clearRoleData } = useClearStores();
  const start = useEffectEvent(() => {
    // The root mounts a second time when the error boundary recovers.
    if (status === 'LOADING' && !loadAuthRequest.isLoading) load(clearUserData, clearRoleData);
  });
  useEffect(() => start(), []);

  // Behind the alert is only a spinner that would never end: who doesn't retry goes back to the host.
  const { error, retry } = loadAuthRequest;
  useApiErrorAlert('pageLoad', error, retry, undefined, (isRetried) => isRetried || leaveApp());
  return status;
}

/** Loads the flags for each sign-in, and switches what they govern. Tells whether analytics is on. */
function useFlaggedServices(status: AuthStatus): boolean {
  const [flags] = useLoadedFeatureFlags();
  const [{ isLoading, error }, { load }] = useFeatureFlagsRequest();
  const lastStatus = useRef<AuthStatus>(undefined);
  const [{ gqlEnv }] = useSettings();
  const isAnalyticsOn = Boolean(flags?.[FEATURE_FLAGS.ENABLE_AMPLITUDE]);

  useEffect(() => {
    // The flags depend on who asks, and the store has only one load at a time.
    if (isLoading || lastStatus.current === status) return;
    lastStatus.current = status;
    load();
  }, [load, isLoading, status]);

  useEffect(() => {
    if (!error) return;
    const timer = setTimeout(load, FLAGS_RETRY_MS);
    return () => clearTimeout(timer);
  }, [load, error]);

  // A layout effect, so that analytics is on before `TrackedUser` tells it of the user.
  useLayoutEffect(() => {
    if (!flags) return;
    setHostedTranslationsEnabled(Boolean(flags[FEATURE_FLAGS.ENABLE_LOCIZE])).catch(console.error);
    initAnalytics(isAnalyticsOn, gqlEnv);
  }, [flags, isAnalyticsOn, gqlEnv]);

  return isAnalyticsOn;
}

/** Moves the address of the referring web app from the query into session storage. */
function useReferrerFromQuery(): void {
  const history = useHistory();
  const location = useLocation();
  useEffect(() => {
    const referrer = getQueryParam(REFERRER_PARAM);
    if (!referrer) return;
    writeStored('session', REFERRER_KEY, decodeLeniently(referrer));
    history.replace(removeQueryParam(location, REFERRER_PARAM));
  }, [history, location]);
}
