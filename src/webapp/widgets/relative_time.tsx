import { useMemo, useState } from 'react';
import { fromServerTime } from '../../services/texts/date_lib';
import { TapTooltip } from '../../web_kit/controls/tap_tooltip';
import { useInterval } from './use_interval';

const REFRESH_MS = 1000;
/** From this age on the wording changes once a minute at most, and long lists have hundreds of such times. */
const OLD_MS = 90_000;
const OLD_REFRESH_MS = 15_000;
/** A phone's clock can be slow. What lies less than this ahead of it has only just happened. */
const CLOCK_TOLERANCE_MS = 5 * 60_000;

interface RelativeTimeProps {
  /** A date and time in UTC, written without a zone, or unix seconds. */
  ts: string | number;
  /** Leaves out the tooltip with the full date, which is a button and can't stand inside another. */
  disableHover?: boolean;
}

/** Says how long ago something was, and keeps that current. */
export function RelativeTime({ ts, disableHover = false }: RelativeTimeProps) {
  const date = useMemo(() => fromServerTime(ts), [ts]);
  const describe = () => {
    const msAhead = date.valueOf() - Date.now();
    return msAhead > 0 && msAhead < CLOCK_TOLERANCE_MS ? date.from(date) : date.fromNow();
  };
  const text = describe();
  // Causes a render only when the wording changes.
  const [, setLatestText] = useState(text);
  const isOld = Date.now() - date.valueOf() >= OLD_MS;
  useInterval(() => setLatestText(describe()), isOld ? OLD_REFRESH_MS : REFRESH_MS);
  return disableHover ? text : <TapTooltip title={date.format('llll')}>{text}</TapTooltip>;
}
