import { type BackendModule, createInstance, type FormatFunction } from 'i18next';
import { useCallback } from 'react';
import {
  initReactI18next,
  type UseTranslationOptions,
  useTranslation as useFrameworkTranslation,
} from 'react-i18next';
import { readStored, writeStored } from '../../basics/browser_storage';
import { withTimeout } from '../with_timeout';
import { dateLib } from './date_lib';
import {
  hasHostedTranslations,
  type Languages,
  listHostedLanguages,
  readHostedTable,
} from './hosted_translations';
import {
  readBuiltInTable,
  type TextKey,
  type TextTable,
  type TranslationNamespace,
  tablesInScript,
} from './text_tables';

const LANGUAGE_KEY = '__orvane_falvendo_user_language__';

/** Screens wait for their texts. With less time a slow network would cost people their language. */
const HOSTED_TABLE_TIMEOUT_MS = 15_000;

const ENGLISH_ONLY: Languages = {
  en: { name: 'English', nativeName: 'English', isReferenceLanguage: true },
};

let isHosted = false;
let availableLanguages = ENGLISH_ONLY;

const storedLanguage = () => readStored('local', LANGUAGE_KEY) || 'en';

async function readTable(language: string, namespace: string): Promise<TextTable> {
  if (isHosted) {
    try {
      const table = await withTimeout(
        readHostedTable(language, namespace),
        HOSTED_TABLE_TIMEOUT_MS,
      );
      if (isHosted) return table;
    } catch (error) {
      console.error(`Built-in texts are shown for "${namespace}":`, error);
    }
  }
  // Where another language has no texts the English ones are shown, with the plural forms of English.
  return language === 'en' ? readBuiltInTable(namespace) : {};
}

const textSource: BackendModule = {
  type: 'backend',
  init() {},
  read(language, namespace, callback) {
    readTable(language, namespace).then(
      (table) => callback(null, table),
      (error) => {
        console.error(error);
        // Asks for another try: a phone is often offline for a moment only.
        callback(error, true);
      },
    );
  },
};

/** The text after the comma in a placeholder such as "{{date, MMMM D}}" says how a date is written. */
const formatDate: FormatFunction = (value, format) => {
  // The viewer shows no dates, and goes without the date library.
  if (__PAGE__ === 'one_up' || !(value instanceof Date)) return value;
  return format === 'relative' ? dateLib(value).fromNow() : dateLib(value).format(format);
};

const i18n = createInstance();
i18n
  .use(initReactI18next)
  .use(textSource)
  .init({
    compatibilityJSON: 'v3',
    lng: storedLanguage(),
    fallbackLng: 'en',
    ns: Object.keys(tablesInScript),
    defaultNS: 'common',
    fallbackNS: 'common',
    // A copy, since texts that arrive later are written into it.
    resources: { en: { ...tablesInScript } },
    partialBundledLanguages: true,
    interpolation: { escapeValue: false, format: formatDate },
  });

export type Translate = (key: TextKey, placeholders?: Record<string, unknown>) => string;

/** The first namespace is the one of keys that name none. The component waits for the texts. */
export function useTranslation(
  ns?: TranslationNamespace | TranslationNamespace[],
  options?: UseTranslationOptions<undefined>,
) {
  const translation = useFrameworkTranslation(ns, { ...options, i18n });
  const translate = translation.t;
  const t = useCallback<Translate>(
    (key, placeholders) => translate(key, placeholders),
    [translate],
  );
  return { ...translation, t };
}

export const getAvailableLanguages = () => availableLanguages;

async function writeDatesIn(lang: string) {
  if (__PAGE__ === 'one_up') return;
  const locale = lang === 'en' ? lang : (await import('./date_locales')).findDateLocale(lang);
  if (lang === i18n.language) dateLib.locale(locale);
}

export async function setLanguage(lang: string) {
  if (lang === storedLanguage()) return;
  await i18n.changeLanguage(lang);
  await writeDatesIn(lang);
  writeStored('local', LANGUAGE_KEY, lang);
}

/** Takes the texts from the hosted service, or from the built-in tables again. */
export async function setHostedTranslationsEnabled(enabled: boolean) {
  if (enabled === isHosted || !hasHostedTranslations()) return;
  isHosted = enabled;
  if (enabled) {
    // Until now a language chosen on an earlier visit had only English texts, and so English dates.
    await writeDatesIn(i18n.language).catch(console.error);
  } else {
    availableLanguages = ENGLISH_ONLY;
    await setLanguage('en');
  }
  await i18n.reloadResources();
  // Tells the components on screen that their texts have changed.
  await i18n.changeLanguage(i18n.language);
  if (!enabled) return;
  const languages = await listHostedLanguages().catch(() => ENGLISH_ONLY);
  if (isHosted) availableLanguages = languages;
}
