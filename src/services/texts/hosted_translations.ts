/*
 * Reads text tables and the list of languages as JSON from the translation service, with the
 * address taken from the settings at each call.
 */
import { ServiceSettings } from '../../bridge/service_settings';
import type { TextTable } from './text_tables';

export type Languages = Record<
  string,
  { name: string; nativeName: string; isReferenceLanguage: boolean }
>;

/** Without an address there is no such service: the built-in texts stay in use. */
export const hasHostedTranslations = () => ServiceSettings.translationsAddress !== '';

export const readHostedTable = (language: string, namespace: string): Promise<TextTable> =>
  read(language, namespace);

export const listHostedLanguages = (): Promise<Languages> => read('languages');

async function read(...path: string[]) {
  const { translationsAddress, translationsProject } = ServiceSettings;
  // With project "p1", the parts "en" and "common" give a path ending in /p1/en/common.
  const address = [translationsAddress, translationsProject, ...path.map(encodeURIComponent)];
  const response = await fetch(address.join('/'), { credentials: 'omit' });
  // fetch resolves on error statuses too; throwing lets callers fall back.
  if (!response.ok) throw new Error(`The translation service answered ${response.status}`);
  return response.json();
}
