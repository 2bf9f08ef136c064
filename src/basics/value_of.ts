/** One of the values that a table of constants holds. */
export type ValueOf<Table> = Table[keyof Table];
