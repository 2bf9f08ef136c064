import type { TextKey } from './text_tables';

/** A text to be translated when it is shown. */
export interface TranslationKey {
  key: TextKey;
  options?: Record<string, unknown>;
}

export function isTranslationKey(value: unknown): value is TranslationKey {
  return (value as Partial<TranslationKey> | null | undefined)?.key !== undefined;
}
