import { capitalize } from '../texts/capitalize';

const WORD = /\p{Lu}+(?!\p{Ll})|\p{Lu}?\p{Ll}+|\p{Lo}+|\p{N}+/gu;

/** "max-pages", "max_pages" and "maxPages" all become "maxPages". */
export function camelCase(name: string): string {
  const plainLetters = name.normalize('NFD').replace(/[\p{M}'’]/gu, '');
  const words = plainLetters.match(WORD) ?? [];
  return words
    .map((word) => word.toLowerCase())
    .map((word, index) => (index ? capitalize(word) : word))
    .join('');
}

/** Camel-cases the names in nested records too. A list becomes a record with the keys "0", "1" … */
export function camelCaseObjectKeys(record: object): Record<string, unknown> {
  return Object.fromEntries(
    Object.entries(record).map(([name, value]) => [
      camelCase(name),
      value && typeof value === 'object' ? camelCaseObjectKeys(value) : value,
    ]),
  );
}
