/** The wider web app. Most of its signed-in screens are reached by no route of a shipped page. */

import { startPage } from '../../src/messaging/root/start_page';
import { useSwitchUserFromQuery } from '../../src/messaging/screens/entry/use_switch_user';
import { track } from '../../src/services/analytics/tracking';
import { LoadingScreen } from '../../src/web_kit/loading_screen';
import { ActivityLibraryFrame } from '../../src/webapp/activity_library/activity_library_frame';
import { ClassFeedScreen } from '../../src/webapp/feeds/class_feed_screen';
import { AuthUserBoundary } from '../../src/webapp/frame/auth_user_boundary';
import { ClassPicker } from '../../src/webapp/frame/class_picker';
import { ClassHome } from '../../src/webapp/homes/class/class_home';
import { HomeScreen } from '../../src/webapp/homes/home_screen';
import { CreativeToolsPage } from '../../src/webapp/posting/creative_tools_page';
import { EditPostPage } from '../../src/webapp/posting/edit_post_page';
import { useAuth } from '../../src/webapp/session/auth/use_auth';
import {
  createBrowserHistory,
  withPersistentQueryParams,
} from '../../src/webapp/session/routes/history';
import { Route, Router, Switch } from '../../src/webapp/session/routes/router';
import { PostType } from '../../src/webapp/session/shared_enums';
import { NAMED_USER_ROUTES, SHARED_LINK_ROUTES } from '../../src/webapp/shared_links/routes';
import LoggedOutApp from '../../src/webapp/sign_in/logged_out_app';

/** The platform serves this page for every address below its own, so that a reload finds it. */
const basename = '/showcase/webapp.html';

const history = createBrowserHistory({ basename });
const historyWithClass = withPersistentQueryParams(createBrowserHistory, ['class'])({ basename });

/** Where it is not exact, a route also holds the full-size view of a post, one segment further. */
function Routes() {
  return (
    <Switch>
      <Route path="/class/:classId/:feedIdentifier(feed\.\w+)">
        <ClassFeedScreen />
      </Route>
      <Route path="/class/:classId">
        <ClassHome />
      </Route>
      <Route path="/create">
        <NewPost />
      </Route>
      <Route path="/post/:postId/:action/:creativeTool?">
        <EditPostPage destinationType="class" />
      </Route>
      <Route path="/activities/:libraryPath(.*)?">
        <ActivityLibraryFrame />
      </Route>
      {SHARED_LINK_ROUTES}
      {NAMED_USER_ROUTES}
      <Route path="/">
        <HomeScreen />
      </Route>
    </Switch>
  );
}

/** The class stays in the query from the chooser to the tool, and on the way to the camera. */
function NewPost() {
  return (
    <Router history={historyWithClass}>
      <Route path="/create">
        <ClassPicker>
          <CreativeToolsPage postType={PostType.JOURNAL} destinationType="class" />
        </ClassPicker>
      </Route>
    </Router>
  );
}

function ForCurrentUser() {
  const [{ user, role }] = useAuth();
  if (useSwitchUserFromQuery()) return <LoadingScreen debugMessage="switch user" />;
  return (
    <AuthUserBoundary>
      <Routes key={`${user?.person_id} ${role}`} />
    </AuthUserBoundary>
  );
}

startPage({
  SignedOutApp: () => <LoggedOutApp basename={basename} />,
  SignedInApp: track({ isLoggedIn: true })(() => (
    <Router history={history}>
      <ForCurrentUser />
    </Router>
  )),
});
