/** For the children of a `Switch`, in the page's signed-out program and in its signed-in one. */

import { ActivityPage } from '../activity/activity_page';
import { RespondToActivityScreen } from '../activity/responding/respond_to_activity_screen';
import { SettingsScreen } from '../homes/settings_screen';
import { LessonInfoPage } from '../lesson/lesson_info_page';
import { EditPostPage } from '../posting/edit_post_page';
import { Route } from '../session/routes/router';

/** Where links lead that were handed out, whoever follows them. */
export const SHARED_LINK_ROUTES = [
  <Route key="respond" path="/activity/:activityId/respond/:creativeTool?">
    <RespondToActivityScreen />
  </Route>,
  <Route key="activity" path="/activity/:activityShortCode([0-9a-zA-Z]{6})">
    <ActivityPage />
  </Route>,
  <Route key="lesson" path="/lesson/:lessonId">
    <LessonInfoPage />
  </Route>,
];

/** Where the buttons of those screens lead anybody who has a name, with an account or without. */
export const NAMED_USER_ROUTES = [
  <Route key="activity by id" path="/activity/:activityPostId">
    <ActivityPage />
  </Route>,
  <Route key="edit" path="/post/:postId/:action/:creativeTool?">
    <EditPostPage destinationType="class" returnsToActivity />
  </Route>,
  <Route key="settings" path="/settings">
    <SettingsScreen />
  </Route>,
];
