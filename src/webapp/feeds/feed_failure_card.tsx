import Typography from '@mui/material/Typography';
import { useTranslation } from '../../services/texts/i18n';
import { CoreButton } from '../../web_kit/controls/core_button';
import { PlaceholderCard } from '../widgets/placeholder_card';

/** Stays when the alert is gone: a feed that didn't load must not pass for an empty one. */
export function FeedFailureCard({ onRetry }: { onRetry(): void }) {
  const { t } = useTranslation('common');
  return (
    <PlaceholderCard>
      <Typography variant="h6" component="p" color="textSecondary" gutterBottom>
        Failed to load posts
      </Typography>
      <CoreButton variant="outlined" data-testid=":retryLoadFeedButton" onClick={() => onRetry()}>
        {t('retryButtonTitle')}
      </CoreButton>
    </PlaceholderCard>
  );
}
