import Typography from '@mui/material/Typography';
import type { ReactNode } from 'react';
import { Box } from '../../web_kit/box';
import { PersonAvatar } from '../frame/person_avatar';
import { RelativeTime } from '../widgets/relative_time';
import type { PostRecord } from './post_record';

/** A card that fills its place in a grid, with its footer at the bottom. */
export const postCardLayout = {
  position: 'relative',
  display: 'flex',
  flex: 1,
  flexDirection: 'column',
  justifyContent: 'space-between',
  minWidth: 0,
} as const;

/** A button that would leave the owner and the texts less than this goes on a line of its own. */
const BYLINE_WIDTH = 190;

const footer = {
  flexWrap: 'wrap',
  alignItems: 'center',
  justifyContent: 'flex-end',
  gap: '4px 10px',
  padding: 1.5,
  bgcolor: 'grey.100',
} as const;

const byline = { flex: `1 1 ${BYLINE_WIDTH}px`, minWidth: 0, alignItems: 'center', gap: '10px' };

const oneLine = {
  display: 'block',
  maxWidth: '100%',
  overflow: 'hidden',
  textOverflow: 'ellipsis',
};

interface PostFooterProps {
  post: PostRecord;
  /** Stands above the owner's name. */
  title?: string;
  /** Ends the row. */
  children?: ReactNode;
}

/** Who made a post, and when. */
export function PostFooter({ post, title, children }: PostFooterProps) {
  const date = post.publish_date ?? post.create_date;
  return (
    <Box sx={footer}>
      <Box sx={byline}>
        <PersonAvatar person={post.owner} imageOnly />
        <Box sx={{ flex: 1, flexDirection: 'column', minWidth: 0 }}>
          {title && (
            <Typography noWrap sx={{ fontWeight: 700 }}>
              {title}
            </Typography>
          )}
          <Typography noWrap variant="body2">
            {post.owner?.display_name}
          </Typography>
          <Typography noWrap variant="caption" color="textSecondary" sx={{ '& button': oneLine }}>
            {date != null && <RelativeTime ts={date} />}
          </Typography>
        </Box>
      </Box>
      {children}
    </Box>
  );
}
