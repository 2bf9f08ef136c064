import { Route } from '../session/routes/router';
import { ActivityPage } from './activity_page';
import { RespondToActivityScreen } from './responding/respond_to_activity_screen';

/** Where the link of a shared activity leads, whoever follows it. For the children of a `Switch`. */
export const SHARED_ACTIVITY_ROUTES = [
  <Route key="respond" path="/activity/:activityId/respond/:creativeTool?">
    <RespondToActivityScreen />
  </Route>,
  <Route key="activity" path="/activity/:activityShortCode([0-9a-zA-Z]{6})">
    <ActivityPage />
  </Route>,
];
