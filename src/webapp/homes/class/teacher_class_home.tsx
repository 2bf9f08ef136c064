/*
 * Assembles a teacher's page for one class: four feeds and a help heading, given as a list to the
 * shared class layout. The class id drives the feeds and the add-post card, while the student list
 * goes to the button in the bar. One local flag links the announcements card to the dialog that is
 * rendered beside the layout.
 */
import { useState } from 'react';
import { useTranslation } from '../../../services/texts/i18n';
import { ViewAsStudentButton } from '../../activity/owner/student_view';
import { useRecentlyApprovedPost } from '../../feeds/recently_approved_post';
import { FeedSectionHeader } from '../../feeds/strip';
import { useClassId } from '../../frame/use_class_id';
import { useClassInfo } from '../../session/auth/use_auth';
import {
  EmptyStateCard,
  feedSection,
  useAddPostCard,
  useBrowseLibraryCard,
} from '../sections/feed_sections';
import type { HomeSection } from '../sections/sectioned_screen';
import { ClassHomeLayout } from './class_home_layout';
import { CreateAnnouncementDialog } from './create_announcement_dialog';

export function TeacherClassHome() {
  const { t } = useTranslation('common');
  // Everything below uses the id that this hook hands back, not the frame's id directly.
  const { classId, classInfo } = useClassInfo(useClassId());
  // Goes only to the class journal, as its recently added post.
  const [{ recentlyApprovedPostId }] = useRecentlyApprovedPost();
  // The dialog is mounted only while this is true, so whatever state it holds is dropped on
  // closing and it starts afresh next time.
  const [isAnnouncing, setAnnouncing] = useState(false);
  const addPost = useAddPostCard(classId);
  const browseLibrary = useBrowseLibraryCard('clickBrowseActivityLibraryFromFeed');

  const sections: HomeSection[] = [
    feedSection('needsReviewRef', t('needsReviewTitle'), {
      classId,
      feedIdentifier: 'feed.unapprovedPosts',
      emptyStateCard: <EmptyStateCard message={t('needsReviewEmptyStateMessage')} />,
    }),
    feedSection('classJournalRef', t('classFeedHeaderTitle'), {
      classId,
      feedIdentifier: 'feed.classJournal',
      recentlyAddedPostId: recentlyApprovedPostId,
      placeholderCardProps: addPost,
    }),
    feedSection('activitiesRef', t('studentActivitiesTitle'), {
      classId,
      feedIdentifier: 'feed.studentActivities',
      placeholderCardProps: browseLibrary,
    }),
    feedSection('announcementsRef', t('announcementsTitle'), {
      classId,
      feedIdentifier: 'feed.announcements',
      placeholderCardProps: {
        action: 'add',
        buttonTitle: t('feedShowSendAnnouncementDialogButtonTitle'),
        instrument: 'clickSendAnnouncement',
        // Only raises the flag. The dialog also waits for a class id, so without one nothing
        // opens.
        onClick: () => setAnnouncing(true),
      },
    }),
    {
      name: 'helpRef',
      title: t('helpAndResourcesTitle'),
      // Made by hand instead of with feedSection: this section is a heading with no feed under it.
      render: (heading) => <FeedSectionHeader {...heading} />,
    },
  ];

  return (
    <>
      <ClassHomeLayout
        sections={sections}
        barButton={<ViewAsStudentButton students={classInfo?.students?.objects} />}
      />
      {isAnnouncing && classId && (
        <CreateAnnouncementDialog classId={classId} onClose={() => setAnnouncing(false)} />
      )}
    </>
  );
}
