/*
 * Loads a lesson by the id in the route and lets the visitor try it. With an account, trying posts
 * the assign request at once; otherwise the sign-in dialog opens and carries the wish along in its
 * context. When that wish turns up in the session, the page sends the request itself, and either
 * way it moves on to the copied activity once the answer arrives.
 */
import { useEffect, useState } from 'react';
import { useApiPostWithAlert } from '../../services/alerting_requests';
import { trackScreen } from '../../services/analytics/tracking';
import { useTranslation } from '../../services/texts/i18n';
import { LoadingScreen } from '../../web_kit/loading_screen';
import { ScreenLayout } from '../frame/screen_layout';
import { activityPath, type PostRecord } from '../posts/post_record';
import { useAuth } from '../session/auth/use_auth';
import { useHistory, useParams, useQueryParam } from '../session/routes/router';
import { LessonAuthDialog } from './lesson_auth_dialog';
import { LessonLayout } from './lesson_layout';
import { useLesson } from './use_lesson';

/** Kept over the sign-in: the visitor was about to assign the activity. */
const WISH_TO_ASSIGN = { assignActivity: true };

/** A ready-made lesson. Trying it gives a teacher a copy of its activity. */
export const LessonInfoPage = trackScreen('lessonInfo')(function LessonInfoPage() {
  const { t } = useTranslation('common');
  const { lessonId = '' } = useParams();
  const locale = useQueryParam('locale');
  const lesson = useLesson(lessonId, locale);
  const [{ hasAccount, afterLoginContext }, { clearAfterLoginContextKey }] = useAuth();
  const history = useHistory();
  const [isSigningIn, setSigningIn] = useState(false);
  // Undefined until the lesson has loaded.
  const promptId = lesson?.primaryPromptId;
  const {
    run: assign,
    data,
    isLoading,
  } = useApiPostWithAlert<{ duplicated_post: PostRecord }>('/api/falvendo/post/assign', {
    prompt_id: promptId,
  });

  // Waits for the prompt id too, since the wish may be there before the lesson is.
  const isWished = Boolean(afterLoginContext?.assignActivity && promptId);
  useEffect(() => {
    if (!isWished) return;
    // Without this the wish would remain in the session and could assign the activity again on a
    // later visit. Once it is cleared, a rerun of the effect stops at the check above.
    clearAfterLoginContextKey('assignActivity');
    assign();
  }, [isWished, clearAfterLoginContextKey, assign]);

  const copy = data?.result?.duplicated_post;
  useEffect(() => {
    if (copy) history.push(activityPath(copy));
  }, [copy, history]);

  // Must stay below all the hooks, because React needs the same hooks to run in every render.
  if (!lesson) return <LoadingScreen debugMessage="lesson" />;
  const lessonName = lesson.title ?? '';
  return (
    <ScreenLayout title={lessonName}>
      <LessonLayout
        lesson={lesson}
        isAssigning={isLoading}
        onTry={() => (hasAccount ? assign() : setSigningIn(true))}
      />
      <LessonAuthDialog
        open={isSigningIn}
        signupTitle={t('lessonSignupDialogTitle', { lessonName })}
        loginTitle={t('lessonLoginDialogTitle', { lessonName })}
        afterLoginContext={WISH_TO_ASSIGN}
        onCancel={() => setSigningIn(false)}
      />
    </ScreenLayout>
  );
});
