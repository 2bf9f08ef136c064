import {
  type FocusEvent,
  type RefObject,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';

/** More than the field shows at once, and few enough to add nothing to the time of a tap. */
const BATCH = 40;
/** The arrow keys go from chip to chip, and must never come to one that is not there. */
const LEAST_BEFORE_FOCUS = 10;

/**
 * Keeps the newest chips in the page, as all classes of a district would hold it up for seconds. Older
 * ones come when the field is scrolled to them. The field is the scrolling parent of the input, which
 * stays in view when a chip is added.
 */
export function useShownChips(count: number, input: RefObject<HTMLInputElement | null>) {
  const [shownCount, setShownCount] = useState(BATCH);
  const [outOfSightCount, setOutOfSightCount] = useState(0);
  const firstShown = Math.max(0, count - shownCount);
  /** The first chip, and where it was before others came above it. */
  const pushed = useRef<{ chip: HTMLElement; top: number }>(undefined);

  function showMore(): void {
    const chip = input.current?.parentElement?.querySelector<HTMLElement>('.MuiChip-root');
    if (firstShown === 0 || !chip) return;
    pushed.current = { chip, top: chip.offsetTop };
    setShownCount(shownCount + BATCH);
  }

  function handleScroll(): void {
    const field = input.current?.parentElement;
    if (!field) return;
    setOutOfSightCount(firstShown + countOutOfSight(field));
    if (field.scrollTop <= field.clientHeight) showMore();
  }

  function handleFocus({ target }: FocusEvent<HTMLElement>): void {
    if (Number(target.dataset.itemIndex) < firstShown + LEAST_BEFORE_FOCUS) showMore();
  }

  // What is being looked at stays where it is.
  // biome-ignore lint/correctness/useExhaustiveDependencies: that is when chips come above it.
  useLayoutEffect(() => {
    const field = input.current?.parentElement;
    if (!field || !pushed.current) return;
    const { chip, top } = pushed.current;
    field.scrollTop += chip.offsetTop - top;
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

  return { firstShown, outOfSightCount, handleScroll, handleFocus };
}

function countOutOfSight(field: HTMLElement): number {
  const { scrollTop, clientHeight } = field;
  const chips = [...field.querySelectorAll<HTMLElement>('.MuiChip-root')];
  return chips.filter(({ offsetTop, offsetHeight }) => {
    const middle = offsetTop + offsetHeight / 2;
    return middle < scrollTop || middle > scrollTop + clientHeight;
  }).length;
}
