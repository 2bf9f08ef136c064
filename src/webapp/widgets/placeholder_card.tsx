/*
 * Draws a card with a dashed outline around centred content. With an onClick the content is
 * wrapped in an action area that makes it one button; without one it stands in a plain box with
 * the same layout, so an empty state offers nothing to press.
 */
import Card, { type CardProps } from '@mui/material/Card';
import CardContent from '@mui/material/CardContent';
import { styled } from '@mui/material/styles';
import { Box } from '../../web_kit/box';
import { CoreCardActionArea } from '../../web_kit/controls/core_card_action_area';

const DashedCard = styled(Card)(({ theme }) => ({
  display: 'flex',
  flex: 1,
  border: `2px dashed ${theme.palette.grey[300]}`,
  backgroundColor: 'rgba(255, 255, 255, 0.75)',
  textAlign: 'center',
}));

const centered = { display: 'flex', flex: 1, alignItems: 'center', justifyContent: 'center' };

/**
 * Card's own onClick is replaced, since the handler here gets no event and goes to the inner
 * action area instead of the card.
 */
export interface PlaceholderCardProps extends Omit<CardProps, 'onClick'> {
  onClick?(): void;
  instrument?: string | false;
}

/** For "add" tiles, reload tiles and empty states. */
export function PlaceholderCard({ children, onClick, instrument, ...props }: PlaceholderCardProps) {
  const content = (
    <CardContent>
      <Box sx={{ ...centered, flexDirection: 'column' }}>{children}</Box>
    </CardContent>
  );
  return (
    <DashedCard elevation={0} {...props}>
      {onClick ? (
        <CoreCardActionArea
          disableTouchRipple
          data-testid=":placeholderCardButton"
          instrument={instrument}
          sx={centered}
          onClick={() => onClick()}
        >
          {content}
        </CoreCardActionArea>
      ) : (
        <Box sx={centered}>{content}</Box>
      )}
    </DashedCard>
  );
}
