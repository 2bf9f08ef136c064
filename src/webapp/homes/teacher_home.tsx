/*
 * Puts a teacher's activities and classes on one sectioned screen. Cards lead away through the
 * router, to the activity library or to a class, except the one for creating a class, which raises
 * an alert.
 */
import Typography from '@mui/material/Typography';
import { useTranslation } from '../../services/texts/i18n';
import { useAlert } from '../../web_kit/alerts/use_alert';
import { classPath } from '../session/routes/class_path';
import { useHistory } from '../session/routes/router';
import { PlaceholderCard } from '../widgets/placeholder_card';
import { ClassCardPicker } from './class_card_picker';
import { feedSection, useBrowseLibraryCard } from './sections/feed_sections';
import { type HomeSection, SectionedScreen } from './sections/sectioned_screen';

/**
 * Ready-made text, not translation keys, so it can be passed to presentAlert as it stands.
 */
const CLASSES_ARE_MADE_ELSEWHERE = {
  title: "Sorry! We don't support creating new classes yet",
  message: 'Please create the class in the shipping app, and it will appear here.',
};

/** A teacher's own activities and classes. */
export function TeacherHome() {
  const { t } = useTranslation('common');
  const { presentAlert } = useAlert();
  const history = useHistory();
  // Used twice: as the add card of the activities, and for its onClick alone on the empty-state
  // card, so both lead to the library.
  const browseLibrary = useBrowseLibraryCard('clickBrowseActivityLibraryFromTeacherHome');

  // The activities feed gets no class id here, unlike the feeds on the class pages.
  const sections: HomeSection[] = [
    feedSection('activitiesRef', t('teacherFeedActivitiesSectionTitle'), {
      feedIdentifier: 'feed.myActivities',
      placeholderCardProps: browseLibrary,
      emptyStateCard: (
        <PlaceholderCard onClick={browseLibrary.onClick}>
          <Typography variant="h6" component="span" color="textPrimary">
            {t('teacherHomeNoActivitiesTitle')}
          </Typography>
          <Typography variant="h6" component="span" color="textSecondary">
            {t('teacherHomeNoActivitiesBody')}
          </Typography>
        </PlaceholderCard>
      ),
    }),
    {
      name: 'classesRef',
      title: t('teacherFeedClassesSectionTitle'),
      // The heading made by SectionedScreen passes through the picker to its header. Choosing a
      // class pushes a history entry, so Back returns here.
      render: (heading) => (
        <ClassCardPicker
          {...heading}
          onChooseClass={({ class_id }) => history.push(classPath(class_id))}
          onCreateClass={() => presentAlert(CLASSES_ARE_MADE_ELSEWHERE)}
        />
      ),
    },
  ];
  return <SectionedScreen title={t('teacherHomeScreenTitle')} sections={sections} />;
}
