/*
 * Builds the sections a student sees on a class page and hands them to the shared class layout.
 * The class id from the frame goes into each feed and into the add-post card, so they all concern
 * the same class.
 */
import { useTranslation } from '../../../services/texts/i18n';
import { useClassId } from '../../frame/use_class_id';
import { EmptyStateCard, feedSection, useAddPostCard } from '../sections/feed_sections';
import { ClassHomeLayout } from './class_home_layout';

export function StudentClassHome() {
  const { t } = useTranslation('common');
  const classId = useClassId();
  const addPost = useAddPostCard(classId);
  // One element shared by three of the sections. Announcements get none, because that section asks
  // to be hidden when empty.
  const emptyStateCard = <EmptyStateCard message={t('feedNoPostsTitle')} />;

  const sections = [
    feedSection('announcementsRef', t('announcementsTitle'), {
      classId,
      feedIdentifier: 'feed.announcements',
      hideIfEmpty: true,
    }),
    feedSection('activitiesRef', t('assignedByMyTeacherTitle'), {
      classId,
      feedIdentifier: 'feed.studentActivities',
      placeholderCardProps: addPost,
      emptyStateCard,
    }),
    feedSection('myWorkRef', t('myWorkTitle'), {
      classId,
      feedIdentifier: 'feed.myJournal',
      emptyStateCard,
    }),
    feedSection('classJournalRef', t('classFeedHeaderTitle'), {
      classId,
      feedIdentifier: 'feed.classJournal',
      emptyStateCard,
    }),
  ];
  return <ClassHomeLayout sections={sections} />;
}
