import type { ReceivedRequest } from '../request_log.ts';
import { readData } from '../school/read_data.ts';

export const LESSON_SERVICE_PATH = '/lesson_service/';

/** As `tools/stand_in_settings.mjs` gives them to the pages. */
const SPACE = 'willowlane01';
const TOKEN = 'StandInDeliveryToken0123456789StandInTokens';

const DEFAULT_LOCALE = 'en';

/** The fields of each lesson by its id, and then by locale. */
type Lessons = Record<string, Record<string, object | undefined> | undefined>;

/** Plays the hosted service that holds the lessons. Returns the entry, or the status that refuses it. */
export function readLesson({ path, query, headers }: ReceivedRequest): object | number {
  if (headers.authorization !== `Bearer ${TOKEN}`) return 401;
  const [, space, id = ''] = /\/spaces\/([^/]+)\/entries\/([^/]+)$/.exec(path) ?? [];
  const locales = space === SPACE ? readData<Lessons>('lessons')[id] : undefined;
  if (!locales) return 404;
  return { id, fields: { ...locales[DEFAULT_LOCALE], ...locales[query.locale ?? DEFAULT_LOCALE] } };
}
