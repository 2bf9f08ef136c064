/** Where the home of a class is. */
export const classPath = (classId: string): string => `/class/${encodeURIComponent(classId)}`;
