/** A phone on its side: the composer is laid out in one line, or no message would be left to see. */
export const LOW_SCREEN = '@media (max-height: 500px)';
