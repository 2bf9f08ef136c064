/** What the feed sections of the homes are made of. */

import Typography from '@mui/material/Typography';
import { useTranslation } from '../../../services/texts/i18n';
import { ClassFeedSection, type ClassFeedSectionProps } from '../../feeds/feed_section';
import type { AddCardProps, SectionHeading } from '../../feeds/strip';
import { useHistory } from '../../session/routes/router';
import { setQueryParam } from '../../session/routes/url_utils';
import { PlaceholderCard } from '../../widgets/placeholder_card';
import type { HomeSection } from './sectioned_screen';

const CREATE_POST_PATH = '/create/';

/**
 * Turns feed options into a section. The heading's keys are left out of the options because the
 * screen supplies them when it renders.
 */
export const feedSection = (
  name: HomeSection['name'],
  title: string,
  feed: Omit<ClassFeedSectionProps, keyof SectionHeading>,
): HomeSection => ({
  name,
  title,
  // The feed's options are spread last and would win a clash with the heading, hence the keys
  // omitted from their type.
  render: (heading) => <ClassFeedSection {...heading} {...feed} />,
});

export function useAddPostCard(classId: string | undefined): AddCardProps {
  const { t } = useTranslation('common');
  const history = useHistory();
  // With the id 'c1' the path gets a 'class' parameter of 'c1'. Without an id the plain create
  // path is used, so the card works before a class is known.
  const path = classId
    ? setQueryParam({ pathname: CREATE_POST_PATH, search: '' }, 'class', classId)
    : CREATE_POST_PATH;
  return {
    action: 'add',
    buttonTitle: t('feedAddPostButtonTitle'),
    instrument: 'clickAddPostFromFeed',
    onClick: () => history.push(path),
  };
}

/**
 * The caller names the click, so that the class page and the teacher's home can be told apart in
 * tracking.
 */
export function useBrowseLibraryCard(instrument: string): AddCardProps {
  const { t } = useTranslation('common');
  const history = useHistory();
  return {
    action: 'add',
    buttonTitle: t('feedBrowseActivityLibraryButtonTitle'),
    instrument,
    onClick: () => history.push('/activities/'),
  };
}

export function EmptyStateCard({ message }: { message: string }) {
  return (
    <PlaceholderCard>
      <Typography variant="h6" component="p" color="textSecondary">
        {message}
      </Typography>
    </PlaceholderCard>
  );
}
