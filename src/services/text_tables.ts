import accessibility from './texts/accessibility.json';
import common from './texts/common.json';
import creativeTools from './texts/creativeTools.json';

export type TextTable = { [key: string]: string | TextTable };

/** The tables that every page reads stand in its own script. */
export const tablesInScript = { accessibility, common, creativeTools };

/** The others are read in the messaging page only, which fetches each when a screen asks for it. */
const fetchedTables =
  __PAGE__ === 'messaging'
    ? {
        activityLibrary: () => import('./texts/activityLibrary.json'),
        addStudentsSchoolDirectory: () => import('./texts/addStudentsSchoolDirectory.json'),
        alertMessageDialog: () => import('./texts/alertMessageDialog.json'),
        blog: () => import('./texts/blog.json'),
        calendar: () => import('./texts/calendar.json'),
        colors: () => import('./texts/colors.json'),
        dates: () => import('./texts/dates.json'),
        families: () => import('./texts/families.json'),
        gradeLevels: () => import('./texts/gradeLevels.json'),
        journalFeed: () => import('./texts/journalFeed.json'),
        messaging: () => import('./texts/messaging.json'),
        moreOptionsMenu: () => import('./texts/moreOptionsMenu.json'),
        progressDashboard: () => import('./texts/progressDashboard.json'),
        promptFeed: () => import('./texts/promptFeed.json'),
        recording: () => import('./texts/recording.json'),
        signIn: () => import('./texts/signIn.json'),
        windowTitles: () => import('./texts/windowTitles.json'),
      }
    : undefined;

export type TranslationNamespace =
  keyof typeof tablesInScript | keyof NonNullable<typeof fetchedTables>;

/** A page without the table shows the texts of "common", else the keys. */
export async function readBuiltInTable(namespace: string): Promise<TextTable> {
  const inScript: Record<string, TextTable> = tablesInScript;
  const fetched: Record<string, () => Promise<{ default: TextTable }>> = fetchedTables ?? {};
  const table = inScript[namespace] ?? (await fetched[namespace]?.())?.default;
  if (!table) console.error(`This page has no texts named "${namespace}"`);
  return table ?? {};
}
