/*
 * Draws a card with two clickable halves, one counting finished responses and one counting those
 * in progress. Both halves call the same click handler, so a caller can't tell which of them was
 * pressed.
 */
import Card from '@mui/material/Card';
import Divider from '@mui/material/Divider';
import { alpha } from '@mui/material/styles';
import Typography from '@mui/material/Typography';
import { useTranslation } from '../../services/texts/i18n';
import { CoreCardActionArea } from '../../web_kit/controls/core_card_action_area';
import type { ResponsesInfo } from '../posts/post_responses_store';

const HIGHLIGHT_OPACITY = 0.15;

type Kind = 'Finished' | 'InProgress';

interface ResponseStatsCardProps {
  responsesInfo: ResponsesInfo;
  onClickResponses(): void;
}

export function ResponseStatsCard({ responsesInfo, onClickResponses }: ResponseStatsCardProps) {
  // The default turns an undefined total into a shown 0.
  const half = (kind: Kind, count = 0) => (
    <Count kind={kind} count={count} onClick={onClickResponses} />
  );
  return (
    <Card sx={{ display: 'flex' }}>
      {half('Finished', responsesInfo.total_finished_responses_count)}
      <Divider orientation="vertical" flexItem />
      {half('InProgress', responsesInfo.total_in_progress_responses_count)}
    </Card>
  );
}

/**
 * The kind is spliced into three names. For 'InProgress' they are ":totalInProgressResponses",
 * "clickTotalInProgressResponses" and "activityPageStatsCardNumInProgressResponsesCaption", so
 * renaming a kind also changes the test id, the tracking name and the text key.
 */
function Count({ kind, count, onClick }: { kind: Kind; count: number; onClick(): void }) {
  const { t } = useTranslation('common');
  return (
    <CoreCardActionArea
      data-testid={`:total${kind}Responses`}
      instrument={`clickTotal${kind}Responses`}
      sx={{
        padding: 2,
        textAlign: 'center',
        borderRadius: 0,
        // Only a half that has something to count is tinted; at 0 the card's own background shows.
        bgcolor: ({ palette }) =>
          count > 0 ? alpha(palette.secondary.light, HIGHLIGHT_OPACITY) : undefined,
      }}
      onClick={onClick}
    >
      <Typography variant="h4" component="div">
        {count}
      </Typography>
      <Typography variant="body2" color="textSecondary">
        {t(`activityPageStatsCardNum${kind}ResponsesCaption`)}
      </Typography>
    </CoreCardActionArea>
  );
}
