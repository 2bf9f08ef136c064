import { useMemo, useRef, useState } from 'react';
import type { Item } from '../../core/records';
import { toFeedItemRecord } from './item_view/feed_item_adapters';

/** Yields the item with all its pages, or nothing if that fails. */
export type LoadItem = () => Promise<Item | undefined>;

export type ItemPages = ReturnType<typeof useItemPages>;

/** An item's pages as far as they are known, and the one that is shown. The others come when needed. */
export function useItemPages(item: Item, loadItem: LoadItem) {
  const itemRecord = useMemo(() => toFeedItemRecord(item), [item]);
  const [wantedIndex, setPageIndex] = useState(0);

  // A page that is shown keeps its record when the others come, unless the item was edited since.
  const [held, setHeld] = useState({ item, pages: itemRecord.pages.objects });
  if (held.item !== item) {
    const kept = held.item.version === item.version ? held.pages : [];
    setHeld({ item, pages: itemRecord.pages.objects.map((page, index) => kept[index] ?? page) });
  }

  const runningLoad = useRef<Promise<Item | undefined>>(undefined);
  /** Whoever asks while the pages are loading waits for the same request. */
  function loadAllPages(): Promise<Item | undefined> {
    if (itemRecord.num_pages <= itemRecord.pages.objects.length) return Promise.resolve(item);
    runningLoad.current ??= loadItem().finally(() => {
      runningLoad.current = undefined;
    });
    return runningLoad.current;
  }

  return {
    itemRecord,
    pages: held.pages,
    pageIndex: Math.min(wantedIndex, itemRecord.num_pages - 1),
    loadAllPages,
    goToPage(index: number) {
      loadAllPages();
      setPageIndex(index);
    },
  };
}
