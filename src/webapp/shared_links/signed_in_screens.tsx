import { Redirect, Route, Switch, useLocation } from '../session/routes/router';
import { NAMED_USER_ROUTES, SHARED_LINK_ROUTES } from './routes';

/** What a signed-in user sees at the address of a shared link, and beyond it. Loaded on demand. */
export default function SignedInScreens() {
  return (
    <Switch>
      {SHARED_LINK_ROUTES}
      {NAMED_USER_ROUTES}
      <Route path="/class">
        <NoClassHome />
      </Route>
      <Redirect to="/" />
    </Switch>
  );
}

/** Whoever has made a class of an activity stays with the activity: the page has no homes of classes. */
function NoClassHome() {
  const { state } = useLocation();
  const { fromActivity = '/' } = (state ?? {}) as { fromActivity?: string };
  return <Redirect to={fromActivity} />;
}
