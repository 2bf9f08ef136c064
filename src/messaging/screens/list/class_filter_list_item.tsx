/*
 * Draws one row with checkbox, picture and name for a class filter. It keeps no state: the tick
 * comes in as a prop, and a change goes out through the callback, so the row looks different only
 * once its parent renders it with the new value.
 */
import { mdiAccountMultiple } from '@mdi/js';
import Avatar from '@mui/material/Avatar';
import ListItemText from '@mui/material/ListItemText';
import type { CSSProperties } from 'react';
import { Box } from '../../../web_kit/box';
import { CoreCheckbox } from '../../../web_kit/controls/core_checkbox';
import { PathIcon } from '../../../web_kit/path_icon';
import type { ClassFilter } from '../../core/drafts/draft_recipients';

export interface ClassFilterListItemProps {
  classFilter: ClassFilter;
  isChecked?: boolean;
  /**
   * Gets the opposite of the current prop as the new value: an unticked row reports true.
   */
  onToggleChecked(classFilter: ClassFilter, newValue: boolean): void;
  /** By which a windowed list places the row. */
  style?: CSSProperties;
}

/** A class to tick. The whole row is the label of its checkbox. */
export function ClassFilterListItem({
  classFilter,
  isChecked = false,
  onToggleChecked,
  style,
}: ClassFilterListItemProps) {
  const { className, iconUrl } = classFilter;
  // The icon inside the avatar is a fallback, shown when the class has no picture or the picture
  // fails to load.
  return (
    <Box
      as="label"
      data-testid=":classFilterListItem"
      style={style}
      sx={{ alignItems: 'center', gap: 1.5, paddingX: 1, cursor: 'pointer' }}
    >
      <CoreCheckbox
        checked={isChecked}
        slotProps={{ input: { 'aria-label': className } }}
        onChange={() => onToggleChecked(classFilter, !isChecked)}
      />
      <Avatar variant="square" alt={className} src={iconUrl}>
        <PathIcon path={mdiAccountMultiple} />
      </Avatar>
      <ListItemText
        primary={className}
        secondary={className}
        slotProps={{ primary: { noWrap: true }, secondary: { noWrap: true } }}
      />
    </Box>
  );
}
