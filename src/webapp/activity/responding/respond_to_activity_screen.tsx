/*
 * Takes the viewer from an activity's link to the creative tools, where the response is made. The
 * loader fetches the activity, sends a signed-out viewer to the login if the server asks for that,
 * and completes the address with a tool. Only then is `Response` mounted, because its hook may
 * send the request for a copy as soon as it mounts. From there the hook's flags decide between the
 * tools, the question for a name and a loading screen. Loaded data is kept in component state, so
 * a sign-out does not take the drawing away.
 */
import { useEffect, useState } from 'react';
import { NativeBridge } from '../../../bridge/native_bridge';
import { CREATIVE_TOOL } from '../../../creative_tools/screen/creative_tool';
import { Screen } from '../../../library/views/screen';
import { trackScreen } from '../../../services/analytics/tracking';
import { NOT_LOADING } from '../../../services/request_state';
import { useTranslation } from '../../../services/texts/i18n';
import { useAlert } from '../../../web_kit/alerts/use_alert';
import { useNewFailureAlert } from '../../../web_kit/alerts/use_new_failure_alert';
import { LoadingScreen } from '../../../web_kit/loading_screen';
import { usePageTitle } from '../../../web_kit/page_title';
import { CreativeTools } from '../../posting/creative_tools';
import type { PostRecord } from '../../posts/post_record';
import { useStandalonePost } from '../../posts/standalone_posts_store';
import { useAuth } from '../../session/auth/use_auth';
import type { History } from '../../session/routes/history';
import { generatePath } from '../../session/routes/path_pattern';
import { Redirect, useHistory, useParams, useRouteMatch } from '../../session/routes/router';
import { PostType } from '../../session/shared_enums';
import { RespondentDialog } from './respondent_dialog';
import { useResponseCopy } from './use_response_copy';

export const RespondToActivityScreen = trackScreen('creativeTools')(
  function RespondToActivityScreen() {
    const { activityId = '' } = useParams();
    useEffect(NativeBridge.notifyFinishedLoadingScreen, []);
    // The key mounts a new loader for another id. Otherwise the activity kept in its state would
    // still be shown under the new address.
    return <ActivityLoader key={activityId} activityId={activityId} />;
  },
);

/** Signing in there leads back to this page. */
const signInAddress = (history: History) =>
  `/login?${new URLSearchParams({ redirectAfterLogin: history.getLocation().pathname })}`;

function ActivityLoader({ activityId }: { activityId: string }) {
  const { path, params } = useRouteMatch();
  const history = useHistory();
  const [{ status }] = useAuth();
  const [{ post, requestState }, { loadPost }] = useStandalonePost(activityId);
  // A sign-out empties the store. The tool goes on with the activity that it had.
  const [activity, setActivity] = useState(post);
  // Setting state while rendering makes React render again at once, and the comparison ends that
  // after one round. An undefined `post` is passed over, which is how the last activity survives
  // an emptied store.
  if (post && post !== activity) setActivity(post);

  // An error counts as asked for. If it didn't, the effect below would send a failed request again
  // and again.
  const isAskedFor = Boolean(post || requestState.isLoading || requestState.error);
  // Runs for each id even if the store already has the post.
  useEffect(() => {
    loadPost(activityId);
  }, [activityId, loadPost]);
  // Covers the emptied store: with no post, no request and no error left, the activity is asked
  // for once more.
  useEffect(() => {
    if (!isAskedFor) loadPost(activityId);
  }, [isAskedFor, activityId, loadPost]);
  // All three must hold. A viewer who is signed in, or already has the activity, gets the failure
  // alert and stays on the page.
  const needsSignIn =
    !activity && status === 'LOGGED_OUT' && requestState.error?.suggestedAction === 'logout';
  // "Go Back" must never be offered over a drawing.
  useNewFailureAlert(
    activity ? 'backgroundAction' : 'pageLoad',
    needsSignIn ? NOT_LOADING : requestState,
  );

  if (needsSignIn) return <Redirect to={signInAddress(history)} />;
  if (!activity) return <LoadingScreen debugMessage="activity" />;
  // An address that ends in "/respond" gets the drawing tool as its last part. The other
  // parameters are kept, and with the tool in place the next render goes on to `Response`.
  if (!params.creativeTool) {
    return (
      <Redirect to={generatePath(path, { ...params, creativeTool: CREATIVE_TOOL.DRAWING_TOOL })} />
    );
  }
  return <Response activityId={activityId} activity={activity} />;
}

function Response({ activityId, activity }: { activityId: string; activity: PostRecord }) {
  const { t } = useTranslation('creativeTools');
  const [{ user, hasAccount }, { logout }] = useAuth();
  const { presentConfirmationAlert } = useAlert();
  const history = useHistory();
  const { needsName, hasFailed, isStarted, copy, startAs } = useResponseCopy(activityId, activity);
  usePageTitle(t('respondToActivityScreenTitle', { activityName: activity.main_content?.name }));

  // Signing in leaves the page, and would leave a drawing behind.
  const offersSignIn = activity.class_id && !isStarted;
  // Reached only through `leaveAccount`, so the owner of an account has agreed to the sign-out by
  // now.
  function signIn() {
    // Visitors are signed out by the sign-in itself.
    if (hasAccount) logout();
    history.push(signInAddress(history));
  }

  /** Asks before it ends another sign-in. An account's unsent messages are only on this device. */
  function leaveAccount(proceed: () => void) {
    const leave = () => history.askToExit(proceed);
    // Viewers without an account skip the question about signing out, but still go through
    // `askToExit`.
    if (!hasAccount) return leave();
    presentConfirmationAlert(
      t('respondToActivitySignOutTitle', { userName: user?.display_name }),
      leave,
      t('common:signOut'),
      t('respondToActivitySignOutMessage'),
    );
  }

  // The three parts are independent. Once started, the tools stay mounted while the dialog asks
  // for a name again on top of them, so the drawing is not lost. The loading screen fills the time
  // before the start, unless a name is needed or the request has failed.
  return (
    <>
      {isStarted && (
        <Screen>
          <CreativeTools
            post={copy}
            postType={PostType.JOURNAL}
            inResponseToPost={activity}
            classId={copy?.class_id ?? activity.class_id}
            destinationType={activity.class_id ? 'class' : 'activity'}
          />
        </Screen>
      )}
      {needsName && (
        <RespondentDialog
          onSignIn={offersSignIn ? () => leaveAccount(signIn) : undefined}
          onName={(name) => leaveAccount(() => startAs(name))}
        />
      )}
      {!isStarted && !needsName && !hasFailed && (
        <LoadingScreen debugMessage="activity response copy" />
      )}
    </>
  );
}
