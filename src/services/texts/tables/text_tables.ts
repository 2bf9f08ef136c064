import accessibility from './accessibility.json';
import common from './common.json';
import creativeTools from './creativeTools.json';

export type TextTable = { [key: string]: string | TextTable };

/** The tables that every page reads stand in its own script. */
export const tablesInScript = { accessibility, common, creativeTools };

/** The others are read in the messaging page only, which fetches each when a screen asks for it. */
const fetchedTables =
  __PAGE__ === 'messaging'
    ? {
        activityLibrary: () => import('./activityLibrary.json'),
        addStudentsSchoolDirectory: () => import('./addStudentsSchoolDirectory.json'),
        alertMessageDialog: () => import('./alertMessageDialog.json'),
        blog: () => import('./blog.json'),
        calendar: () => import('./calendar.json'),
        colors: () => import('./colors.json'),
        dates: () => import('./dates.json'),
        families: () => import('./families.json'),
        gradeLevels: () => import('./gradeLevels.json'),
        journalFeed: () => import('./journalFeed.json'),
        messaging: () => import('./messaging.json'),
        moreOptionsMenu: () => import('./moreOptionsMenu.json'),
        progressDashboard: () => import('./progressDashboard.json'),
        promptFeed: () => import('./promptFeed.json'),
        recording: () => import('./recording.json'),
        signIn: () => import('./signIn.json'),
        windowTitles: () => import('./windowTitles.json'),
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
