/*
 * Draws the heading of a page section: an icon, the title as a second-level heading, and a small
 * spinner behind it while the section loads.
 */
import Typography from '@mui/material/Typography';
import type { Ref } from 'react';
import { Box } from '../../web_kit/box';
import { CircularProgress } from '../../web_kit/circular_progress';
import { PathIcon } from '../../web_kit/path_icon';

const SPINNER_SIZE = 20;

interface SectionHeaderProps {
  /**
   * Lands on the outer box, so a caller can reach the whole header row.
   */
  ref?: Ref<HTMLDivElement>;
  icon: string;
  title: string;
  isLoading?: boolean;
}

export function SectionHeader({ ref, icon, title, isLoading }: SectionHeaderProps) {
  return (
    <Box ref={ref} sx={{ alignItems: 'center', gap: 1, marginTop: 4, marginBottom: 1.5 }}>
      <PathIcon path={icon} color="primary" />
      <Typography variant="h6" component="h2">
        {title}
      </Typography>
      {isLoading && <CircularProgress size={SPINNER_SIZE} />}
    </Box>
  );
}
