import Typography from '@mui/material/Typography';
import { type ReactNode, type TouchEvent, useLayoutEffect, useRef, useState } from 'react';
import { useTranslation } from '../../../services/texts/i18n';
import { Box } from '../../../web_kit/box';

const THRESHOLD = 100;
/** The list moves by this share of the distance that the finger has moved. */
const RESISTANCE = 0.5;

/** How far each person has scrolled. On a phone the list is unmounted while a conversation is open. */
const places = new Map<string, number>();

interface PullToRefreshProps {
  id: string;
  personId: string;
  onRefresh(): void;
  children: ReactNode;
}

/** A scrolling pane that asks for fresh content when it is pulled down from its top and let go. */
export function PullToRefresh({ id, personId, onRefresh, children }: PullToRefreshProps) {
  const { t } = useTranslation('common');
  const pane = useRef<HTMLDivElement>(null);
  const startY = useRef<number>(undefined);
  const [pulled, setPulled] = useState(0);

  useLayoutEffect(() => {
    const { current } = pane;
    if (!current) return;
    current.scrollTop = places.get(personId) ?? 0;
    return () => {
      places.set(personId, current.scrollTop);
    };
  }, [personId]);

  function begin({ touches, currentTarget }: TouchEvent) {
    const canPull = touches.length === 1 && currentTarget.scrollTop <= 0;
    startY.current = canPull ? touches[0]?.clientY : undefined;
    setPulled(0);
  }

  function follow({ touches, currentTarget }: TouchEvent) {
    if (currentTarget.scrollTop > 0) startY.current = undefined;
    const y = touches[0]?.clientY ?? 0;
    setPulled(Math.max(0, y - (startY.current ?? y)));
  }

  function end({ type }: TouchEvent) {
    if (type === 'touchend' && pulled >= THRESHOLD) onRefresh();
    startY.current = undefined;
    setPulled(0);
  }

  return (
    <div
      ref={pane}
      id={id}
      style={{ flex: 1, minHeight: 0, overflowY: 'auto', overscrollBehaviorY: 'contain' }}
      onTouchStart={begin}
      onTouchMove={follow}
      onTouchEnd={end}
      onTouchCancel={end}
    >
      {pulled > 0 && (
        <Box
          style={{ height: Math.min(pulled * RESISTANCE, THRESHOLD) }}
          sx={{ alignItems: 'center', justifyContent: 'center', overflow: 'hidden' }}
        >
          <Typography variant="caption" color="textSecondary">
            {t(pulled >= THRESHOLD ? 'releaseToRefresh' : 'pullToRefresh')}
          </Typography>
        </Box>
      )}
      {children}
    </div>
  );
}
