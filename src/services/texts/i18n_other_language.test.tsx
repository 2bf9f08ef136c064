/*
 * Starts the i18n module with Polish already stored, and checks that plural forms and dates follow
 * English until hosted Polish texts arrive.
 */
import { expect, test, vi } from 'vitest';
import { mount } from '../../../tests/mount';
import { ServiceSettings } from '../../bridge/service_settings';
import type { TextKey } from './text_tables';

// Chosen on an earlier visit.
localStorage.setItem('__orvane_falvendo_user_language__', 'pl');
/**
 * The language is read from storage once, as the module starts, so the import must come after the
 * line above and storage can be cleared right after it.
 */
const { setHostedTranslationsEnabled, useTranslation } = await import('./i18n');
localStorage.clear();

const options = { count: 5, date: new Date(2024, 1, 9) };

function Texts() {
  const { t } = useTranslation();
  // No built-in table has "today", so the key itself is shown at first.
  return `${t('itemWithCount', options)}, ${t('today' as TextKey, options)}`;
}

test('a language chosen before has English texts as in English, then its own with its own dates', async () => {
  // For Polish, a count of 5 takes the form with the suffix _2.
  const hosted = { itemWithCount_2: '{{count}} postów', today: '{{date, D MMMM}}' };
  vi.spyOn(window, 'fetch').mockImplementation(async (address) =>
    Response.json(String(address).endsWith('/pl/common') ? hosted : {}),
  );
  const { host } = mount(<Texts />);
  await expect.poll(() => host.textContent).toBe('5 posts, today');

  ServiceSettings.translationsAddress = 'https://texts.example';
  await setHostedTranslationsEnabled(true);
  // Needs no polling: the switch waits for the Polish date locale and the reloaded texts before it
  // resolves.
  expect(host.textContent).toBe('5 postów, 9 lutego');
});
