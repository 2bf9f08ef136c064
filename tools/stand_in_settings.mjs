/** Settings that point the pages at the stand-in platform, which serves them too. */
export const STAND_IN_SETTINGS = {};
