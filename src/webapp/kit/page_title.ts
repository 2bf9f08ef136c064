import { useEffect, useState } from 'react';

/** Of the screens and dialogs that are shown. The latest one is the page's title. */
const titles = new Map<symbol, string>();
let titleWithoutThem = '';

function setTitle(owner: symbol, title: string | undefined) {
  if (titles.size === 0) titleWithoutThem = document.title;
  if (title) titles.set(owner, title);
  else if (!titles.delete(owner)) return;
  document.title = [...titles.values()].at(-1) ?? titleWithoutThem;
}

/** The page has the title while the component shows one, or until a later one takes its place. */
export function usePageTitle(title: string | undefined) {
  const [owner] = useState(() => Symbol());
  useEffect(() => setTitle(owner, title), [owner, title]);
  useEffect(() => () => setTitle(owner, undefined), [owner]);
}
