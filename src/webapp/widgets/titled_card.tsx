/*
 * Stacks its children with even gaps in a padded column, under an h2 that is left out when the
 * title is missing or empty.
 */
import Card from '@mui/material/Card';
import Typography from '@mui/material/Typography';
import type { ReactNode } from 'react';

/** A card that stacks its parts under a heading. */
export function TitledCard({ title, children }: { title?: string; children?: ReactNode }) {
  return (
    <Card sx={{ display: 'flex', flexDirection: 'column', gap: 2, padding: 2 }}>
      {title && (
        <Typography variant="h6" component="h2">
          {title}
        </Typography>
      )}
      {children}
    </Card>
  );
}
