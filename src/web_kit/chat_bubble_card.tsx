import Card from '@mui/material/Card';
import type { ReactNode } from 'react';

interface ChatBubbleCardProps {
  fromMe?: boolean;
  children?: ReactNode;
}

export function ChatBubbleCard({ fromMe = false, children }: ChatBubbleCardProps) {
  return (
    <Card
      elevation={0}
      sx={{
        maxWidth: '100%',
        backgroundColor: fromMe ? 'primary.main' : 'grey.200',
        color: fromMe ? 'primary.contrastText' : 'text.primary',
      }}
    >
      {children}
    </Card>
  );
}
