/*
 * Feeds `browserFacts` made-up navigators and compares the names of all facts that come out true.
 */
import { expect, test } from 'vitest';
import { browserFacts } from './environment';

const MAC_SAFARI =
  'Mozilla/5.0 (Macintosh; Intel Mac OS X 10_15_7) AppleWebKit/605.1.15 (KHTML, like Gecko) Version/17.4 Safari/605.1.15';
const WINDOWS_CHROME =
  'Mozilla/5.0 (Windows NT 10.0; Win64; x64) AppleWebKit/537.36 (KHTML, like Gecko) Chrome/120.0.0.0 Safari/537.36';

test.each([
  [
    'an iPad that says it is a Mac',
    MAC_SAFARI,
    'MacIntel',
    5,
    ['isMacDevice', 'isiPadPretendingToBeMac', 'isSafari', 'isTouchEnabled'],
  ],
  ['a Mac', MAC_SAFARI, 'MacIntel', 0, ['isMacDevice', 'isSafari']],
  ['Edge 18', `${WINDOWS_CHROME} Edge/18.17763`, 'Win32', 0, ['isEdge', 'isLegacyEdge']],
  ['Edge 120', `${WINDOWS_CHROME} Edg/120.0.0.0`, 'Win32', 0, ['isEdge']],
  [
    'the web view of an Android app',
    'Mozilla/5.0 (Linux; Android 14; Pixel 8 Build/UD1A; wv) AppleWebKit/537.36 (KHTML, like Gecko) Version/4.0 Chrome/120.0.0.0 Mobile Safari/537.36',
    'Linux armv81',
    5,
    ['isAndroidBrowser', 'isChrome', 'isTouchEnabled'],
  ],
])('%s', (_name, userAgent, platform, maxTouchPoints, expected) => {
  // The object has no `ontouchstart`, so touch rests on `maxTouchPoints` alone.
  const facts = browserFacts({ navigator: { userAgent, platform, maxTouchPoints } });
  // `getBrowserVersion` is a function, and this comparison leaves it out.
  const holding = Object.entries(facts).filter(([, value]) => value === true);
  // A fact too many fails as surely as one missing.
  expect(holding.map(([name]) => name).sort()).toEqual([...expected].sort());
});
