/** A stroke that comes this near to a control, in pixels, makes it slide away. */
export const HIDE_TOOL_ON_DRAWING_DISTANCE_PIXELS = 20;
/** A hit slop that reaches the edge of the screen. */
export const TO_THE_EDGE = 1000;
