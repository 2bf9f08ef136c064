import { useEffect, useMemo } from 'react';

/** The titles of the open screens and dialogs, by order of opening. The newest is the page's. */
const titles = new Map<number, string>();
let latest = 0;
let form = '%s';
let titleWithoutThem = '';

function update(): void {
  const title = titles.get(Math.max(...titles.keys()));
  document.title = title === undefined ? titleWithoutThem : form.replace('%s', () => title);
}

/** For a page whose titles have a common form, such as "%s - Orvane". Called once, when it starts. */
export function setPageTitles(commonForm: string, titleOfNoScreen: string): void {
  form = commonForm;
  titleWithoutThem = titleOfNoScreen;
  update();
}

/** The page has the title while the component shows one, or until a later one takes its place. */
export function usePageTitle(title: string | undefined): void {
  const isShown = Boolean(title);
  // Counted while rendering: a screen comes before the dialogs in it, whose effects run first.
  const order = useMemo(() => (isShown ? ++latest : 0), [isShown]);
  useEffect(() => {
    if (!title) return;
    if (titles.size === 0) titleWithoutThem = document.title;
    titles.set(order, title);
    update();
  }, [order, title]);
  useEffect(
    () => () => {
      if (titles.delete(order)) update();
    },
    [order],
  );
}
