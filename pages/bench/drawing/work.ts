import { useSyncExternalStore } from 'react';
import { readStored, writeStored } from '../../../src/bridge/page_storage';
import type { DrawingPage } from '../../../src/canvas/document/drawing_page';
import { DrawingState } from '../../../src/canvas/document/drawing_state';

/** What lies on the bench. */
export interface Work {
  readonly drawing: DrawingState;
  /** The address of the last picture of each page, by the page's id. */
  readonly pictures: ReadonlyMap<string, string>;
}

interface StoredWork {
  pages: DrawingPage[];
  currentPageId: string;
  pictures: [pageId: string, address: string][];
}

const STORAGE_KEY = 'drawing_bench';

let work = findStoredWork() ?? { drawing: DrawingState.empty(), pictures: new Map() };
const readers = new Set<() => void>();

export const currentWork = () => work;

export function changeWork(change: Partial<Work>): void {
  work = { ...work, ...change };
  for (const reader of readers) reader();
}

/** A change is drawn before the next press is heard, so that no stroke gets onto the wrong page. */
export function useWork(): Work {
  return useSyncExternalStore(subscribe, currentWork);
}

function subscribe(reader: () => void): () => void {
  readers.add(reader);
  return () => {
    readers.delete(reader);
  };
}

window.addEventListener('pagehide', () => {
  const { drawing, pictures } = work;
  const stored: StoredWork = {
    pages: drawing.toPages(),
    currentPageId: drawing.currentPageId(),
    pictures: [...pictures],
  };
  writeStored('session', STORAGE_KEY, JSON.stringify(stored));
});

function findStoredWork(): Work | undefined {
  const text = readStored('session', STORAGE_KEY);
  if (!text) return undefined;
  const { pages, currentPageId, pictures }: StoredWork = JSON.parse(text);
  return { drawing: DrawingState.fromPages(pages, currentPageId), pictures: new Map(pictures) };
}
