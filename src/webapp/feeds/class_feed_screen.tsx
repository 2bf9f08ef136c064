/*
 * Shows a class's feed as a full screen, titled with the class's name or a fallback text until
 * that is known. The screen settles which class is meant, and the list inside it refreshes the
 * class info and picks the feed from the route.
 */
import { useEffect } from 'react';
import { trackScreen } from '../../services/analytics/tracking';
import { useTranslation } from '../../services/texts/i18n';
import { useRequestStateErrorAlert } from '../../web_kit/alerts/use_request_state_error_alert';
import { ScreenLayout } from '../frame/screen_layout';
import { useClassId } from '../frame/use_class_id';
import { useAuth, useClassInfo } from '../session/auth/use_auth';
import { Redirect, useParams } from '../session/routes/router';
import { FeedList } from './feed_list';
import { useFeedSource } from './use_feed_source';

/** One feed of one class, both named by the route. */
export const ClassFeedScreen = trackScreen('classFeed')(function ClassFeedScreen() {
  const { t } = useTranslation('common');
  const { classId, classInfo } = useClassInfo(useClassId());
  // Without a class there is no feed to ask for, so the user is sent to the start page.
  if (!classId) return <Redirect to="/" />;
  return (
    <ScreenLayout title={classInfo?.name ?? t('classScreenFallbackTitle')}>
      <ClassFeedList classId={classId} />
    </ScreenLayout>
  );
});

/** @public */
export function ClassFeedList({ classId }: { classId: string }) {
  // A route that names no feed shows the class journal.
  const { feedIdentifier = 'feed.classJournal' } = useParams();
  const [, { loadClassInfo }] = useAuth();
  useEffect(() => {
    // The catch only prevents an unhandled rejection. The user learns of a failure from the
    // request state that the alert hook below watches.
    loadClassInfo(classId).catch(console.error);
  }, [classId, loadClassInfo]);
  useRequestStateErrorAlert('pageLoad', useClassInfo(classId).requestState);
  return <FeedList {...useFeedSource(feedIdentifier, classId)} />;
}
