/*
 * Builds the signed-in page: it creates the history, waits for a switch of user that the query
 * asks for, and then picks a screen by path. The nesting sets the order: the auth boundary
 * surrounds the router, and the redirect after login is decided before any route is matched.
 */
import { type ComponentType, lazy, type ReactNode, useState } from 'react';
import { track } from '../../services/analytics/tracking';
import { LoadingScreen } from '../../web_kit/loading_screen';
import { AuthUserBoundary } from '../../webapp/frame/auth_user_boundary';
import { useAuth } from '../../webapp/session/auth/use_auth';
import {
  createBrowserHistory,
  withPersistentQueryParams,
} from '../../webapp/session/routes/history';
import { Redirect, Route, Router, Switch, useQueryParam } from '../../webapp/session/routes/router';
import { isOwnPath } from '../../webapp/session/routes/url_utils';
import { CONVERSATIONS_ROUTE, conversationPath } from './conversation_routes';
import { useNativeEntry } from './entry/use_native_entry';
import { useSwitchUserFromQuery } from './entry/use_switch_user';
import { MessagingScreen } from './messaging_screen';
import { ScriptFailure } from './script_failure';

const DebugConversations = lazy(() => import('./debug_conversations'));

/**
 * A failed import is turned into a module whose component shows the cause, so `lazy` resolves
 * instead of throwing while rendering. React keeps that result, so rendering again does not repeat
 * the import.
 */
const SharedLinkScreens = lazy<ComponentType>(() =>
  import('../../webapp/shared_links/signed_in_screens').catch((failure) => ({
    default: () => <ScriptFailure cause={failure} />,
  })),
);

const createHistory = withPersistentQueryParams(createBrowserHistory, ['class']);

/** The signed-in part of the page. */
export default track({ isLoggedIn: true })(function MessagingApp() {
  // The initializer runs once per mount. The history lives above the keyed router, so it outlasts
  // the remount that a change of person brings.
  const [history] = useState(() => createHistory());
  const [{ user }] = useAuth();
  const isSwitchingUser = useSwitchUserFromQuery();
  useNativeEntry(history);
  if (isSwitchingUser) return <LoadingScreen debugMessage="switch user" />;
  return (
    <AuthUserBoundary>
      {/* Nothing that a screen holds for one person is shown to the next. */}
      <Router key={user?.person_id} history={history}>
        <RedirectAfterLogin>
          <MessagingRoutes />
        </RedirectAfterLogin>
      </Router>
    </AuthUserBoundary>
  );
});

/** Leads on to where the user was going when they had to sign in, if that is a path of this page. */
function RedirectAfterLogin({ children }: { children: ReactNode }) {
  // The value comes from the address, so it is followed only if `isOwnPath` accepts it. Without a
  // value, or with a refused one, the children render as usual.
  const target = useQueryParam('redirectAfterLogin');
  return target && isOwnPath(target) ? <Redirect to={target} /> : children;
}

/**
 * The first match wins, so the redirect without a path has to stay last. An unknown path goes to
 * "/" first, and from there to the conversations.
 */
function MessagingRoutes() {
  return (
    <Switch>
      <Route exact path="/">
        <Redirect to={conversationPath()} />
      </Route>
      <Route path={CONVERSATIONS_ROUTE}>
        <MessagingScreen />
      </Route>
      <Route path="/debugConversations">
        <DebugConversations />
      </Route>
      <Route path="/(activity|class|lesson|post|settings)">
        <SharedLinkScreens />
      </Route>
      <Redirect to="/" />
    </Switch>
  );
}
