/*
 * Puts the signed-out routes under a history of their own and asks for the feature flags once it
 * is shown. Shared links come first, then the routes for a user who has a name but no account,
 * then sign-up, and last the login screen.
 */
import { useEffect, useState } from 'react';
import { ServiceSettings } from '../../bridge/service_settings';
import { track } from '../../services/analytics/tracking';
import { useLoadedFeatureFlags } from '../../services/feature_flags/feature_flags';
import { useAuth } from '../session/auth/use_auth';
import {
  createBrowserHistory,
  type HistoryOptions,
  withPersistentQueryParams,
} from '../session/routes/history';
import { Route, Router, Switch } from '../session/routes/router';
import { NAMED_USER_ROUTES, SHARED_LINK_ROUTES } from '../shared_links/routes';
import { LoginScreen } from './login_screen';
import { TeacherSignupScreen } from './teacher_signup_screen';

const createHistory = withPersistentQueryParams(createBrowserHistory, ['redirectAfterLogin']);

/** What the page shows to a visitor, and to somebody who answers an activity without an account. */
export default track({ isLoggedIn: false })(function LoggedOutApp({
  basename = ServiceSettings.routerBasename,
}: HistoryOptions) {
  // The initializer runs once per mount, so a later change of basename has no effect.
  const [history] = useState(() => createHistory({ basename }));
  const [{ user }] = useAuth();
  const [, { load: loadFlags }] = useLoadedFeatureFlags();
  useEffect(() => {
    loadFlags();
  }, [loadFlags]);
  // Order counts: a six-character code also fits "/activity/:activityPostId", and the route
  // without a path fits everything.
  return (
    <Router history={history}>
      <Switch>
        {SHARED_LINK_ROUTES}
        {user && NAMED_USER_ROUTES}
        <Route path="/signup/teacher">
          <TeacherSignupScreen />
        </Route>
        {/* "/login", and whatever address needs a sign-in. */}
        <Route>
          <LoginScreen />
        </Route>
      </Switch>
    </Router>
  );
});
