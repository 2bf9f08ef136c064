/*
 * Draws one class as a row with a tick, an icon and its name. The row keeps no tick state: it
 * shows the `isChecked` it is given and reports the opposite value on a change, so the tick moves
 * only when the parent passes a new one. A real checkbox lies transparent over the drawn tick,
 * which CSS colours from the checkbox's state. The one thing remembered here is an icon URL that
 * failed to load.
 */
import { mdiAccountMultiple, mdiCheckboxBlankOutline, mdiCheckboxMarked } from '@mdi/js';
import { styled } from '@mui/material/styles';
import { type CSSProperties, useState } from 'react';
import type { ClassFilter } from '../../../core/drafts/new_conversation_recipients';

export interface ClassFilterListItemProps {
  classFilter: ClassFilter;
  isChecked?: boolean;
  /**
   * `newValue` is the state asked for, not the present one.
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
  // Keeps the URL that failed rather than a flag. If the class later gets another `iconUrl`, the
  // two differ and the new picture is tried.
  const [brokenUrl, setBrokenUrl] = useState<string>();
  // The input must stay directly before the tick, because the `+ .tick` rules reach only the next
  // sibling. It is transparent rather than hidden, so it still takes focus and keys, and its 42
  // pixels cover the tick's 24 plus a margin of 9 on either side.
  return (
    <Row data-testid=":classFilterListItem" style={style}>
      <input
        type="checkbox"
        aria-label={className}
        checked={isChecked}
        onChange={() => onToggleChecked(classFilter, !isChecked)}
      />
      <svg className="tick" aria-hidden="true" viewBox="0 0 24 24">
        <path d={isChecked ? mdiCheckboxMarked : mdiCheckboxBlankOutline} />
      </svg>
      {iconUrl && iconUrl !== brokenUrl ? (
        <img className="icon" alt={className} src={iconUrl} onError={() => setBrokenUrl(iconUrl)} />
      ) : (
        <svg className="icon" aria-hidden="true" viewBox="-8 -8 40 40">
          <path d={mdiAccountMultiple} />
        </svg>
      )}
      <span className="lines">
        <span>{className}</span>
        <span className="secondary">{className}</span>
      </span>
    </Row>
  );
}

/** Rows mount in the middle of a fling, so their parts are plain elements rather than MUI components. */
const Row = styled('label')(({ theme: { palette, typography, spacing } }) => ({
  ...typography.body1,
  position: 'relative',
  display: 'flex',
  alignItems: 'center',
  gap: spacing(1.5),
  padding: spacing(0, 1),
  cursor: 'pointer',

  input: { position: 'absolute', width: 42, height: 42, margin: 0, opacity: 0, cursor: 'inherit' },
  '.tick': { flex: 'none', width: 24, height: 24, margin: 9, fill: palette.text.secondary },
  'input:checked + .tick': { fill: palette.primary.main },
  'input:focus-visible + .tick': { outline: `2px solid ${palette.primary.main}`, outlineOffset: 2 },
  '.icon': { flex: 'none', width: 40, height: 40, objectFit: 'cover' },
  'svg.icon': { background: palette.grey[600], fill: palette.common.white },
  '.lines': { minWidth: 0 },
  '.lines > *': {
    display: 'block',
    overflow: 'hidden',
    textOverflow: 'ellipsis',
    whiteSpace: 'nowrap',
  },
  '.secondary': { ...typography.body2, color: palette.text.secondary },
}));
