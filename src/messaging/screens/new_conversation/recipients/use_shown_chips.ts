import {
  type RefObject,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';

/** More than the field shows at once, and few enough to add nothing to the time of a tap. */
const BATCH = 40;

/**
 * Keeps the newest chips in the page, as all classes of a district would hold it up for seconds. Older
 * ones come when the field is scrolled to them. The field is the scrolling parent of the input, which
 * stays in view when a chip is added.
 */
export function useShownChips(count: number, input: RefObject<HTMLInputElement | null>) {
  const [shownCount, setShownCount] = useState(BATCH);
  const [outOfSightCount, setOutOfSightCount] = useState(0);
  const firstShown = Math.max(0, count - shownCount);
  const heightBelow = useRef<number>(undefined);

  function handleScroll(): void {
    const field = input.current?.parentElement;
    if (!field) return;
    setOutOfSightCount(firstShown + countOutOfSight(field));
    if (firstShown === 0 || field.scrollTop > field.clientHeight) return;
    heightBelow.current = field.scrollHeight - field.scrollTop;
    setShownCount(shownCount + BATCH);
  }

  // What is added above must not push away what is being looked at.
  // biome-ignore lint/correctness/useExhaustiveDependencies: that is when chips are added above.
  useLayoutEffect(() => {
    const field = input.current?.parentElement;
    if (field && heightBelow.current) field.scrollTop = field.scrollHeight - heightBelow.current;
  }, [shownCount]);

  const lastCount = useRef(0);
  const followCount = useEffectEvent(() => {
    const field = input.current?.parentElement;
    if (count > lastCount.current) field?.scrollTo({ top: field.scrollHeight });
    lastCount.current = count;
    handleScroll();
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: a chip has come or gone.
  useEffect(() => followCount(), [count]);

  return { firstShown, outOfSightCount, handleScroll };
}

function countOutOfSight(field: HTMLElement): number {
  const { scrollTop, clientHeight } = field;
  const chips = [...field.querySelectorAll<HTMLElement>('.MuiChip-root')];
  return chips.filter(({ offsetTop, offsetHeight }) => {
    const middle = offsetTop + offsetHeight / 2;
    return middle < scrollTop || middle > scrollTop + clientHeight;
  }).length;
}
