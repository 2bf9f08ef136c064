/**
 * Upper-cases the first character only; an empty word stays empty.
 */
export const capitalize = (word: string) => word.charAt(0).toUpperCase() + word.slice(1);
