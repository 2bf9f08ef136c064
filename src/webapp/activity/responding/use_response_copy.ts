import { useEffect, useEffectEvent, useState } from 'react';
import { useApiPostWithAlert } from '../../../services/alerting_requests';
import type { PostRecord } from '../../posts/post_record';
import { readPost } from '../../posts/read_post';
import type { PersonRecord } from '../../session/auth/records';
import { useAuth, useClasses } from '../../session/auth/use_auth';
import { isInClass } from '../../session/auth/user_roles';

interface StartedResponse {
  /** The respondent's own copy of the activity. Without one the response starts on a blank page. */
  duplicated_post?: unknown;
  /** These two come when the server has made a temporary user for a name. */
  auth_token?: string;
  temp_user?: PersonRecord;
}

/**
 * Gets the copy of an activity in which the viewer responds, and signs in a visitor who gave a name.
 * Once there is a copy it stays, whatever becomes of the sign-in: the drawing must outlive that.
 */
export function useResponseCopy(activityId: string, activity: PostRecord) {
  const [{ user, hasAccount, authActivity }, { logout, processTempActivityLogin }] = useAuth();
  const classes = useClasses();
  const { class_id: classId } = activity;
  const isOfClass =
    classes.some(({ class_id }) => class_id === classId) ||
    Boolean(user && classId && isInClass(user, classId));
  const isKnownRespondent =
    authActivity?.post_id === activity.post_id || (classId ? isOfClass : hasAccount);
  const [started, setStarted] = useState<{ copy?: PostRecord }>();
  const [hasName, setHasName] = useState(false);
  const { run, data, isLoading } = useApiPostWithAlert<StartedResponse | null>(
    '/api/falvendo/post/start_response',
    { post_id: activityId },
    // Over a drawing a failure must never lead away from the page.
    started ? 'userAction' : 'pageLoad',
    // A link that opened the page leaves nothing to go back to, except the question for the name.
    () => setHasName(false),
  );

  const startIfKnown = useEffectEvent(() => {
    if (isKnownRespondent) run();
  });
  useEffect(() => startIfKnown(), []);

  const takeAnswer = useEffectEvent(async (answer: StartedResponse) => {
    const { auth_token: token, temp_user: temporaryUser } = answer;
    if (!isKnownRespondent && token && temporaryUser) {
      if (user) logout();
      await processTempActivityLogin(activity, temporaryUser, token);
      // Should this sign-in end too, the name is asked for again.
      setHasName(false);
    } else if (!user) {
      // Nobody was signed in, so nothing could be saved.
      setHasName(false);
      return;
    }
    setStarted({ copy: readPost(answer.duplicated_post) });
  });
  useEffect(() => {
    if (data && !data.error) takeAnswer(data.result ?? {});
  }, [data]);

  return {
    needsName: !isKnownRespondent && !hasName,
    hasFailed: !isLoading && Boolean(data?.error),
    isStarted: started !== undefined,
    copy: started?.copy,
    startAs(name: string) {
      setHasName(true);
      run({ respondent_name: name });
    },
  };
}
