/*
 * Draws the rows near the visible part of the list and lets them be dragged into a new order. The
 * start of a drag marks the page through `setSortingPageId`; a drop selects it, clears the mark
 * and hands the parent a reordered copy of the ids. The parent owns the order and passes it back
 * as `pageIdList`. Rows stand at their index times `rowHeight`, on which the virtual list, the
 * scrolling and the placing rely.
 */
import {
  type Announcements,
  closestCenter,
  DndContext,
  type DragEndEvent,
  MouseSensor,
  TouchSensor,
  useSensor,
  useSensors,
} from '@dnd-kit/core';
import { restrictToFirstScrollableAncestor, restrictToVerticalAxis } from '@dnd-kit/modifiers';
import {
  arrayMove,
  SortableContext,
  useSortable,
  verticalListSortingStrategy,
} from '@dnd-kit/sortable';
import { defaultRangeExtractor, type Range, useVirtualizer } from '@tanstack/react-virtual';
import { type ReactNode, useCallback, useEffect, useEffectEvent, useRef } from 'react';
import { ScrollView } from '../../../library/views/scroll_view';
import { View } from '../../../library/views/view';

/**
 * A mouse that moves less than this still clicks the thumbnail.
 */
const MOUSE_DRAG = { activationConstraint: { distance: 5 } };
/** A finger that moves at once scrolls the list. */
const TOUCH_DRAG = { activationConstraint: { delay: 200, tolerance: 5 } };
const MODIFIERS = [restrictToVerticalAxis, restrictToFirstScrollableAncestor];
const OVERSCAN_ROWS = 3;

export interface PageListProps {
  pageIdList: readonly string[];
  currentPageId?: string | null;
  sortingPageId?: string | null;
  rowHeight: number;
  isSortingDisabled: boolean;
  renderPage: (pageId: string, index: number) => ReactNode;
  setSortingPageId: (pageId: string | null) => void;
  onSelectPage: (pageId: string) => void;
  onReorderPages: (pageIdList: string[]) => void;
}

/** The drawer's rows as a virtual list that is sorted by dragging and keeps the current page in view. */
export function PageList({
  pageIdList,
  currentPageId,
  sortingPageId,
  rowHeight,
  isSortingDisabled,
  renderPage,
  setSortingPageId,
  onSelectPage,
  onReorderPages,
}: PageListProps) {
  const scroller = useRef<HTMLDivElement>(null);
  const sensors = useSensors(
    useSensor(MouseSensor, MOUSE_DRAG),
    useSensor(TouchSensor, TOUCH_DRAG),
  );
  // Gives -1 for null, undefined or an id that has left the list; the code below tests for that.
  const indexOf = (pageId: unknown) => pageIdList.indexOf(pageId as string);
  const currentIndex = indexOf(currentPageId);
  const sortingIndex = indexOf(sortingPageId);

  const virtualizer = useVirtualizer({
    count: pageIdList.length,
    getScrollElement: () => scroller.current,
    estimateSize: () => rowHeight,
    overscan: OVERSCAN_ROWS,
    // Scrolled out of view, the current row must still take the focus, and the dragged one must live on.
    rangeExtractor: useCallback(
      (range: Range) => {
        // With rows 4 to 8 of 20 in view, the overscan gives 1 to 11, and a current row 15 is
        // added. The set drops duplicates, the filter drops the -1 of a missing page, and the sort
        // is numeric, as the default would put 10 before 2.
        const indexes = new Set([...defaultRangeExtractor(range), currentIndex, sortingIndex]);
        return [...indexes].filter((index) => index >= 0).sort((a, b) => a - b);
      },
      [currentIndex, sortingIndex],
    ),
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: the list caches the height of its rows.
  useEffect(() => virtualizer.measure(), [virtualizer, rowHeight]);

  const showCurrentPage = (behavior: ScrollBehavior) => {
    if (!scroller.current || currentIndex < 0) return;
    const { scrollTop, clientHeight } = scroller.current;
    // Row 10 at a height of 100 has its top at 1000. In a list 500 high and scrolled to 0 it is
    // out of view, so the list scrolls to 1000 - 200 = 800, which puts the row in the middle. A
    // row wholly in view moves nothing.
    const top = currentIndex * rowHeight;
    if (top >= scrollTop && top + rowHeight <= scrollTop + clientHeight) return;
    scroller.current.scrollTo({ top: top - (clientHeight - rowHeight) / 2, behavior });
  };
  const glideToCurrentPage = useEffectEvent(() => showCurrentPage('smooth'));
  // biome-ignore lint/correctness/useExhaustiveDependencies: each of them may move the page out of view.
  useEffect(() => glideToCurrentPage(), [currentPageId, currentIndex, pageIdList.length]);

  const drop = ({ active, over }: DragEndEvent) => {
    // Without a target `over` is null and `to` becomes -1, so the order stays. Moving from 0 to 2
    // in a, b, c, d gives b, c, a, d. The page is selected even when it lands where it was.
    const [from, to] = [indexOf(active.id), indexOf(over?.id)];
    onSelectPage(String(active.id));
    setSortingPageId(null);
    if (from >= 0 && to >= 0 && from !== to) onReorderPages(arrayMove([...pageIdList], from, to));
  };
  // The drag library's own announcements would read out page ids.
  const announcements: Announcements = {
    onDragStart: ({ active }) => `Moving page ${indexOf(active.id) + 1}`,
    onDragOver: () => undefined,
    onDragEnd: ({ over }) => (over ? `Moved to position ${indexOf(over.id) + 1}` : undefined),
    onDragCancel: () => undefined,
  };

  return (
    <DndContext
      sensors={sensors}
      modifiers={MODIFIERS}
      collisionDetection={closestCenter}
      accessibility={{ announcements }}
      onDragStart={({ active }) => setSortingPageId(String(active.id))}
      onDragEnd={drop}
      onDragCancel={() => setSortingPageId(null)}
    >
      <SortableContext
        items={[...pageIdList]}
        strategy={verticalListSortingStrategy}
        disabled={isSortingDisabled}
      >
        <ScrollView
          ref={scroller}
          // A scroll bar would cover part of the narrow rows.
          style={{ flexBasis: 0, scrollbarWidth: 'none' }}
          onLayout={() => showCurrentPage('auto')}
        >
          <View style={{ height: pageIdList.length * rowHeight }}>
            {virtualizer.getVirtualItems().map(({ index }) => {
              // The key is the page's id, so a row keeps its state when its index changes.
              const pageId = pageIdList[index] as string;
              return (
                <SortableRow key={pageId} pageId={pageId} top={index * rowHeight}>
                  {renderPage(pageId, index)}
                </SortableRow>
              );
            })}
          </View>
        </ScrollView>
      </SortableContext>
    </DndContext>
  );
}

interface SortableRowProps {
  pageId: string;
  top: number;
  children: ReactNode;
}

function SortableRow({ pageId, top, children }: SortableRowProps) {
  const { setNodeRef, listeners, transform, isDragging, isSorting } = useSortable({
    id: pageId,
    // After a drop the rows get their new `top` directly; a layout animation would move them a
    // second time.
    animateLayoutChanges: () => false,
  });
  // The dragged row follows the pointer without a transition and lies above the rest, while the
  // others glide aside. Of the transform only `y` is used, so no scaling reaches the row.
  return (
    <View
      {...listeners}
      ref={setNodeRef}
      style={[
        { left: 0, position: 'absolute', right: 0, top, zIndex: isDragging ? 1 : 0 },
        transform && { transform: [{ translateY: transform.y }] },
        isSorting &&
          !isDragging && { transitionDuration: '200ms', transitionProperty: 'transform' },
      ]}
    >
      {children}
    </View>
  );
}
