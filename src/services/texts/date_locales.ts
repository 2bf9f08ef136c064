import type { dateLib } from './date_lib';

type DateLocale = (typeof dateLib.Ls)[string];

const locales = import.meta.glob<DateLocale>('../../../node_modules/dayjs/esm/locale/*.js', {
  eager: true,
  import: 'default',
});

/** This script holds every locale but English. It is fetched when another language is chosen. */
export function findDateLocale(language: string): DateLocale {
  const locale = Object.values(locales).find(({ name }) => name === language.toLowerCase());
  if (!locale) throw new Error(`There is no way to write dates in the language "${language}"`);
  return locale;
}
