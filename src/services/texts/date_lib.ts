import dayjs from 'dayjs/esm';
import calendar from 'dayjs/esm/plugin/calendar';
import localizedFormat from 'dayjs/esm/plugin/localizedFormat';
import relativeTime from 'dayjs/esm/plugin/relativeTime';
import utc from 'dayjs/esm/plugin/utc';

dayjs.extend(relativeTime);
dayjs.extend(localizedFormat);
dayjs.extend(calendar);
dayjs.extend(utc);

/** Every date goes through this instance: it has the plugins, and its locale follows the language. */
export const dateLib = dayjs;

/** The servers write a time as Unix seconds, or as a date and time in UTC without a zone. */
export const fromServerTime = (time: number | string) =>
  typeof time === 'number' ? dateLib.unix(time) : dateLib.utc(time).local();
