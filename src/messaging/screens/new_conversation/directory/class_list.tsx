/*
 * Shows a long list of classes by mounting only the rows in view and a few beyond. The virtualizer
 * turns the scroll position into indexes and offsets, and each row is placed absolutely inside a
 * box as tall as the whole list. Ticks live with the caller, and a row's change goes up as a list
 * of one class.
 */
import { useVirtualizer } from '@tanstack/react-virtual';
import { memo, useCallback, useRef } from 'react';
import type { ClassFilter } from '../../../core/drafts/new_conversation_recipients';
import { ClassFilterListItem, type ClassFilterListItemProps } from './class_filter_list_item';

/**
 * Serves as both the estimate and the real height. Rows are never measured, so the two must agree:
 * row 10 starts at 720, and 100 classes make a box of 7200.
 */
const ROW_HEIGHT = 72;
const OVERSCAN_ROWS = 6;

interface ClassListProps {
  classes: ClassFilter[];
  selected: ReadonlyMap<string, ClassFilter>;
  /** Must be stable: a scroll renders only the rows that come into view. */
  setChecked(classes: ClassFilter[], isChecked: boolean): void;
}

/** A windowed list of classes to tick. It fills what is left of a column. */
export function ClassList({ classes, selected, setChecked }: ClassListProps) {
  const scroller = useRef<HTMLDivElement>(null);
  const virtualizer = useVirtualizer({
    count: classes.length,
    getScrollElement: () => scroller.current,
    estimateSize: () => ROW_HEIGHT,
    overscan: OVERSCAN_ROWS,
    useFlushSync: false,
  });
  const toggle = useCallback(
    (classFilter: ClassFilter, isChecked: boolean) => setChecked([classFilter], isChecked),
    [setChecked],
  );
  return (
    <div ref={scroller} data-testid=":classList" style={SCROLLER}>
      <div style={{ position: 'relative', height: virtualizer.getTotalSize() }}>
        {virtualizer.getVirtualItems().map(({ index, start }) => {
          const classFilter = classes[index];
          return (
            classFilter && (
              <Row
                key={classFilter.id}
                top={start}
                classFilter={classFilter}
                isChecked={selected.has(classFilter.id)}
                onToggleChecked={toggle}
              />
            )
          );
        })}
      </div>
    </div>
  );
}

/**
 * Strict containment keeps the rows from giving the scroller a height, so it comes from `flex`,
 * with two rows (144) as the least.
 */
const SCROLLER = {
  flex: '1 1 0',
  minHeight: 2 * ROW_HEIGHT,
  overflowY: 'auto',
  contain: 'strict',
  willChange: 'scroll-position',
} as const;

/**
 * `top` comes as a number because a style object made anew by the list would defeat `memo`.
 */
const Row = memo(function Row({ top, ...item }: ClassFilterListItemProps & { top: number }) {
  const place = { position: 'absolute', top, left: 0, right: 0, height: ROW_HEIGHT } as const;
  return <ClassFilterListItem {...item} style={place} />;
});
