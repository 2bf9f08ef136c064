/*
 * Draws a chat bubble, grey by default and in the primary colour with `fromMe`. A class name makes
 * the choice, so the style function depends on the theme alone and both kinds share its styles.
 */
import { styled } from '@mui/material/styles';
import type { ReactNode } from 'react';

/** One plain element: a fling through a conversation mounts hundreds of them. */
const Bubble = styled('div')(({ theme: { palette, shape } }) => ({
  maxWidth: '100%',
  borderRadius: shape.borderRadius,
  overflow: 'hidden',
  backgroundColor: palette.grey[200],
  color: palette.text.primary,
  '&.fromMe': { backgroundColor: palette.primary.main, color: palette.primary.contrastText },
}));

interface ChatBubbleCardProps {
  fromMe?: boolean;
  children?: ReactNode;
}

export function ChatBubbleCard({ fromMe = false, children }: ChatBubbleCardProps) {
  return <Bubble className={fromMe ? 'fromMe' : undefined}>{children}</Bubble>;
}
