import { UAParser } from 'ua-parser-js';
import { PAGE } from './page_build';

const APPLE_MOBILE_PLATFORMS = [
  'iPad',
  'iPad Simulator',
  'iPhone',
  'iPhone Simulator',
  'iPod',
  'iPod Simulator',
  'iPod touch',
];
const CHROME_NAMES = ['Chrome Headless', 'Chrome WebView', 'Chrome', 'Chromium'];
const SAFARI_NAMES = ['Safari', 'Mobile Safari'];
/** From this version on Edge is built on Chromium. */
const FIRST_MODERN_EDGE = 79;

interface BrowserWindow {
  navigator: {
    userAgent: string;
    platform: string;
    maxTouchPoints?: number;
    msMaxTouchPoints?: number;
  };
  MSStream?: unknown;
  ontouchstart?: unknown;
}

/** What the browser behind a window says of itself. */
export function browserFacts(browserWindow: BrowserWindow) {
  const { userAgent, platform, maxTouchPoints = 0, msMaxTouchPoints = 0 } = browserWindow.navigator;
  const { name = '', version } = new UAParser(userAgent).getBrowser();
  const isEdge = name === 'Edge';
  return {
    isMacDevice: platform.toLowerCase().startsWith('mac'),
    isiOSBrowser: APPLE_MOBILE_PLATFORMS.includes(platform),
    isiPadPretendingToBeMac:
      platform === 'MacIntel' && maxTouchPoints > 1 && !('MSStream' in browserWindow),
    isAndroidBrowser: userAgent.toLowerCase().includes('android'),
    isEdge,
    isLegacyEdge: isEdge && Number.parseInt(version ?? '', 10) < FIRST_MODERN_EDGE,
    isChrome: CHROME_NAMES.includes(name),
    isSafari: SAFARI_NAMES.includes(name),
    isTouchEnabled: maxTouchPoints > 0 || msMaxTouchPoints > 0 || 'ontouchstart' in browserWindow,
    getBrowserVersion: () => version,
  };
}

export const Environment = {
  IOS: 'ios',
  ANDROID: 'android',
  WEB: 'web',
  /** Fixed when the page is built: it doesn't follow the browser. */
  platform: PAGE.platform as 'ios' | 'android' | 'web',
  ...browserFacts(window),
  /** The browser extension leaves this element in every page. */
  hasOrvaneChromeExtension: () =>
    document.getElementById('orvaneExtensionClientInstalled') !== null,
} as const;
