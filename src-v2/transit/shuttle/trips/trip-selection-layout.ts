/** From the sides of the screen. */
export const SHUTTLE_LIST_GUTTER = 16;
export const LIST_PADDING_TOP = 10;
export const LIST_PADDING_BOTTOM = 24;

/**
 * The chip's 73 with the paddings of 16 above and 8 below, so a change to one of these has to be
 * made here too.
 */
export const DATE_STRIP_HEIGHT = 97;
export const DATE_STRIP_PADDING_TOP = 16;
export const DATE_STRIP_PADDING_BOTTOM = 8;
export const DATE_CHIP_WIDTH = 66;
export const DATE_CHIP_HEIGHT = 73;
export const DATE_CHIP_RADIUS = 20;
export const DATE_CHIP_GAP = 12;

export const PERIOD_TOGGLE_HEIGHT = 51;
export const PERIOD_TOGGLE_RADIUS = 29;
export const PERIOD_TOGGLE_PADDING_TOP = 16;
export const PERIOD_TOGGLE_PADDING_BOTTOM = 2;
