/** The constants in which the three pages differ. Each is fixed when its page is built. */

export type PageName = 'one_up' | 'creative_tool' | 'messaging';

interface PageConstants {
  /** What `Environment.platform` reports. The messaging page says "web" inside the phone app too. */
  platform: 'android' | 'web';
  /** Whether alerts are shown by the native host or inside the page. */
  alertForm: 'host' | 'in-page';
  /** Names the program in analytics events. */
  analyticsApp: 'Webapp' | 'messaging';
}

/** Replaced by the page's name in a build; in development and tests it reads the page's own mark. */
declare const __PAGE__: PageName;

export const PAGE_NAME: PageName = __PAGE__;

export const PAGE: PageConstants =
  __PAGE__ === 'messaging'
    ? { platform: 'web', alertForm: 'in-page', analyticsApp: 'messaging' }
    : { platform: 'android', alertForm: 'host', analyticsApp: 'Webapp' };
