/*
 * Renders texts through the real i18n module and compares what appears on screen, first with the
 * built-in tables and then with a faked translation service. The module keeps its language and its
 * hosted switch between tests, so the last test has to lead it through its states in order.
 */
import { Suspense } from 'react';
import { expect, test, vi } from 'vitest';
import { mount } from '../../../tests/mount';
import { ServiceSettings } from '../../bridge/service_settings';
import type { TextKey, TranslationNamespace } from './text_tables';

// text_tables chooses its fetched tables once, while it loads. The page is therefore named first
// and the modules imported dynamically, since static imports would run before this line.
document.documentElement.dataset.page = 'messaging';
const { readBuiltInTable } = await import('./text_tables');
const { getAvailableLanguages, setHostedTranslationsEnabled, useTranslation } = await import(
  './i18n'
);

interface TextProps {
  ns?: TranslationNamespace;
  name: string;
  options?: Record<string, unknown>;
}

function Text({ ns, name, options }: TextProps) {
  return useTranslation(ns).t(name as TextKey, options);
}

/**
 * The boundary is needed because a component suspends until a table outside the script has
 * arrived.
 */
const showText = (props: TextProps) =>
  mount(
    <Suspense>
      <Text {...props} />
    </Suspense>,
  ).host;

/**
 * Months count from zero, so 1 is February. The date is in local time, as is the formatting, so
 * the day holds in any time zone.
 */
const february = (day: number) => new Date(2024, 1, day);

// Among the cases: a count of 0 takes the English plural, "<Bo>" stays unescaped, and an unknown
// key is shown without its namespace.
test.each<[TranslationNamespace | undefined, string, TextProps['options'], string]>([
  [undefined, 'itemWithCount', { count: 1 }, '1 post'],
  [undefined, 'itemWithCount', { count: 0 }, '0 posts'],
  [undefined, 'list.2', { item0: 'Ana', item1: '<Bo>' }, 'Ana and <Bo>'],
  [undefined, 'messaging:nowhere', undefined, 'nowhere'],
  ['messaging', 'okButtonTitle', undefined, 'OK'],
  ['messaging', 'groupSelectedCount', { count: 3 }, '3 selected'],
  [
    'messaging',
    'removeMessage.removedMessageText.by',
    { remover: 'Ana' },
    'Message removed by Ana',
  ],
  ['calendar', 'itemAriaLabel', { date: february(9), count: 2 }, 'February 9, 2 items'],
  [
    'accessibility',
    'messageAriaLabel',
    { authorName: 'Ana', date: 'today' },
    'Message from Ana, today',
  ],
  [
    'dates',
    'dateRangeSameMonthNotInCurrentYear',
    { startDate: february(3), endDate: february(9) },
    'Feb 3–9, 2024',
  ],
])('%s %s with %o', async (ns, name, options, expected) => {
  const host = showText({ ns, name, options });
  await expect.poll(() => host.textContent).toBe(expected);
});

test('every table can be read', async () => {
  const tables = import.meta.glob('./tables/*.json', { eager: true, import: 'default' });
  for (const [path, table] of Object.entries(tables)) {
    const namespace = path.slice('./tables/'.length, -'.json'.length);
    expect(await readBuiltInTable(namespace)).toEqual(table);
  }
  // Three tables in the script and 17 fetched ones. The count also keeps the loop above from
  // passing on an empty match.
  expect(Object.keys(tables)).toHaveLength(20);
});

test('hosted texts replace those on screen, and the built-in ones stand in for what fails', async () => {
  const answers: Record<string, unknown> = {
    '/p1/en/common': { okButtonTitle: 'Okey-dokey' },
    '/p1/languages': { en: { name: 'English' }, fr: { name: 'French' } },
  };
  const asked = vi.spyOn(window, 'fetch').mockImplementation(async (address) => {
    const answer = answers[new URL(String(address)).pathname];
    // A path without an answer fails with 500, which sends that table back to the built-in texts.
    return answer ? Response.json(answer) : new Response(null, { status: 500 });
  });
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const okButton = showText({ name: 'okButtonTitle' });

  // Without a service address the call returns before it changes the switch, so the same call can
  // still take effect below.
  await setHostedTranslationsEnabled(true);
  expect(asked).not.toHaveBeenCalled();

  Object.assign(ServiceSettings, {
    translationsAddress: 'https://texts.example',
    translationsProject: 'p1',
  });
  await setHostedTranslationsEnabled(true);
  await expect.poll(() => okButton.textContent).toBe('Okey-dokey');
  expect(showText({ ns: 'accessibility', name: 'openPost' }).textContent).toBe('Open post');
  expect(Object.keys(getAvailableLanguages())).toEqual(['en', 'fr']);

  await setHostedTranslationsEnabled(false);
  await expect.poll(() => okButton.textContent).toBe('OK');
  expect(Object.keys(getAvailableLanguages())).toEqual(['en']);

  // Switched back while the hosted texts are still loading.
  await Promise.all([setHostedTranslationsEnabled(true), setHostedTranslationsEnabled(false)]);
  expect(okButton.textContent).toBe('OK');
  expect(Object.keys(getAvailableLanguages())).toEqual(['en']);
});
