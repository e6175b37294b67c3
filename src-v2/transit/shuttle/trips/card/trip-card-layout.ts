import type { TextStyle } from 'react-native';

export const CARD_PADDING_TOP = 20;
const CARD_PADDING_BOTTOM = 6;
export const CARD_PADDING_HORIZONTAL = 16;
export const SHUTTLE_TRIP_CARD_RADIUS = 22;
export const SELECTED_BORDER = '#0A74FC';

const TIMES_LABEL_HEIGHT = 14;
export const TIMES_LABEL_GAP = 9;
export const TIME_LINE_HEIGHT = 22;
export const TIMES_BAR_GAP = 16;
export const FILL_BAR_HEIGHT = 18;
/** A route's tag may be longer than the bar below it. */
export const ROUTE_TAG_OVERHANG = 10;
export const ROUTE_TAG_ICON_CIRCLE = 22;
export const ROUTE_TAG_ICON_WIDTH = 8;
export const ROUTE_TAG_ICON_HEIGHT = 10;

export const ROW_GAP = 28;

export const FACTS_ROW_HEIGHT = 36;
/** The texts stand higher than the shuttle between them. */
export const FACTS_SIDE_LIFT = 6;
const FACTS_LABEL_HEIGHT = 12;
export const FACTS_LABEL_GAP = 6;
export const FACTS_VALUE_HEIGHT = 18;
export const SIDE_COLUMN_FLEX = 1;
export const VAN_CENTER_FLEX = 1.5;
export const COLUMN_GAP = 4;
export const VAN_ART_HEIGHT = 73;
/** How much of the shuttle's picture the card cuts off at the bottom. */
export const VAN_BLEED_BOTTOM = 18;
export const ETA_PILL_TOP = 20;
export const ETA_GREEN = '#1B9E3A';
export const SEAT_ICON_SCALE = 1.5;
export const DEFAULT_SEAT_COLOR = '#FE6D25';

/** The height of every card. Since it is fixed, a list knows where each card begins before drawing it. */
export const SHUTTLE_TRIP_CARD_HEIGHT =
  CARD_PADDING_TOP +
  TIMES_LABEL_HEIGHT +
  TIMES_LABEL_GAP +
  TIME_LINE_HEIGHT +
  ROW_GAP +
  FACTS_ROW_HEIGHT +
  CARD_PADDING_BOTTOM;

const label = (fontSize: number, lineHeight: number): TextStyle => ({
  fontSize,
  lineHeight,
  letterSpacing: 0.6,
  textTransform: 'uppercase',
});
export const LABEL_LG = label(11, TIMES_LABEL_HEIGHT);
export const LABEL_SM = label(10, FACTS_LABEL_HEIGHT);
export const TIME: TextStyle = { fontSize: 17, lineHeight: TIME_LINE_HEIGHT };
export const VALUE: TextStyle = { fontSize: 14, lineHeight: FACTS_VALUE_HEIGHT };

/** A long text shrinks to this share of its size before it is cut. */
const TAG_MIN_FONT_SCALE = 0.75;
export const shrinking = {
  numberOfLines: 1,
  adjustsFontSizeToFit: true,
  minimumFontScale: TAG_MIN_FONT_SCALE,
};
