import accessibility from './tables/accessibility.json';
import common from './tables/common.json';
import creativeTools from './tables/creativeTools.json';

export type TextTable = { [key: string]: string | TextTable };

/** The tables that every page reads are bundled into its script. */
export const tablesInScript = { accessibility, common, creativeTools };

/** The others are read in the messaging page only, which fetches each when a screen asks for it. */
const fetchedTables =
  __PAGE__ === 'messaging'
    ? {
        activityLibrary: () => import('./tables/activityLibrary.json'),
        addStudentsSchoolDirectory: () => import('./tables/addStudentsSchoolDirectory.json'),
        alertMessageDialog: () => import('./tables/alertMessageDialog.json'),
        blog: () => import('./tables/blog.json'),
        calendar: () => import('./tables/calendar.json'),
        colors: () => import('./tables/colors.json'),
        dates: () => import('./tables/dates.json'),
        families: () => import('./tables/families.json'),
        gradeLevels: () => import('./tables/gradeLevels.json'),
        journalFeed: () => import('./tables/journalFeed.json'),
        messaging: () => import('./tables/messaging.json'),
        moreOptionsMenu: () => import('./tables/moreOptionsMenu.json'),
        progressDashboard: () => import('./tables/progressDashboard.json'),
        promptFeed: () => import('./tables/promptFeed.json'),
        recording: () => import('./tables/recording.json'),
        signIn: () => import('./tables/signIn.json'),
        windowTitles: () => import('./tables/windowTitles.json'),
      }
    : undefined;

type FetchedTables = NonNullable<typeof fetchedTables>;
type Tables = typeof tablesInScript & {
  [Name in keyof FetchedTables]: Awaited<ReturnType<FetchedTables[Name]>>['default'];
};

export type TranslationNamespace = keyof Tables;

type PathsIn<Table> = {
  [Key in keyof Table & string]: Table[Key] extends string ? Key : `${Key}.${PathsIn<Table[Key]>}`;
}[keyof Table & string];

/** The key of a text in any of the tables, with or without its namespace in front. */
export type TextKey = {
  [Name in keyof Tables]: PathsIn<Tables[Name]> | `${Name}:${PathsIn<Tables[Name]>}`;
}[keyof Tables];

/** A page without the table shows the texts of "common", else the keys. */
export async function readBuiltInTable(namespace: string): Promise<TextTable> {
  const inScript: Record<string, TextTable> = tablesInScript;
  const fetched: Record<string, () => Promise<{ default: TextTable }>> = fetchedTables ?? {};
  const table = inScript[namespace] ?? (await fetched[namespace]?.())?.default;
  if (!table) console.error(`This page has no texts named "${namespace}"`);
  return table ?? {};
}
