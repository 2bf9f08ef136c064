/** A row of cards that scrolls sideways under its heading. */

import { styled } from '@mui/material/styles';
import Typography from '@mui/material/Typography';
import type { ReactNode } from 'react';
import { useTranslation } from '../../services/texts/i18n';
import { Box } from '../../web_kit/box';
import { CoreButton } from '../../web_kit/controls/core_button';
import { PlaceholderCard } from '../widgets/placeholder_card';

/**
 * Used as a flex basis in pixels that neither grows nor shrinks, so every slot keeps this width
 * however many cards there are.
 */
const CARD_WIDTH = 300;
/**
 * A floor and not a fixed height: a taller card stretches its slot.
 */
const MIN_CARD_HEIGHT = 150;

export interface SectionHeading {
  icon: ReactNode;
  localizedTitle: string;
}

/**
 * Without `onViewMore` there is no button, and the title takes the whole row. The button calls it
 * through an arrow function, so the click event isn't passed on as an argument.
 */
export function FeedSectionHeader({
  icon,
  localizedTitle,
  onViewMore,
}: SectionHeading & { onViewMore?(): void }) {
  const { t } = useTranslation('common');
  return (
    <Box sx={{ alignItems: 'center', gap: '10px', minHeight: 64, paddingX: 2, paddingTop: 3 }}>
      {icon}
      <Typography variant="h6" component="h2" sx={{ flex: 1 }}>
        {localizedTitle}
      </Typography>
      {onViewMore && (
        <CoreButton data-testid=":seeAllButton" sx={{ flexShrink: 0 }} onClick={() => onViewMore()}>
          {t('seeAll')}
        </CoreButton>
      )}
    </Box>
  );
}

/**
 * Since slots don't shrink, four of them need 1200 px plus gaps. On a narrower screen the row
 * overflows, and it scrolls here instead of widening the page.
 */
export const Strip = styled(Box)(({ theme }) => ({
  gap: theme.spacing(2),
  padding: theme.spacing(1, 2),
  overflowX: 'auto',
}));

/** The place of one card, which fills it. */
export const StripSlot = styled('div')({
  display: 'grid',
  gridTemplateColumns: 'minmax(0, 1fr)',
  flex: `0 0 ${CARD_WIDTH}px`,
  minHeight: MIN_CARD_HEIGHT,
});

export interface AddCardProps {
  /**
   * `AddCard` doesn't read this, but the type demands it of whoever builds the props.
   */
  action: 'add';
  buttonTitle: string;
  instrument: string;
  onClick(): void;
}

/** The first card of a strip, which makes a new one. */
export function AddCard({ buttonTitle, instrument, onClick }: AddCardProps) {
  // The plus sign is hidden from screen readers, which leaves `buttonTitle` as the only text they
  // get from the card's content.
  return (
    <StripSlot>
      <PlaceholderCard instrument={instrument} onClick={onClick}>
        <Typography aria-hidden variant="h2" component="span" color="primary">
          +
        </Typography>
        <Typography variant="button" color="primary">
          {buttonTitle}
        </Typography>
      </PlaceholderCard>
    </StripSlot>
  );
}
