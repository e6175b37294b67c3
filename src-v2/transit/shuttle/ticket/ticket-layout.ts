export const SHUTTLE_TICKET_SHEET_ANIMATION_MS = 350;
export const SHUTTLE_TICKET_SHEET_TOP_GUTTER = 45;
export const SHUTTLE_TICKET_RECENTER_GAP = 12;
const SHUTTLE_TICKET_MAX_SHEET_FRACTION = 0.9;
export const SHUTTLE_TICKET_DEFAULT_SNAP_INDEX = 1;
export const SHUTTLE_TICKET_WIDTH_INSET = 9;

export const DRIVER_CARD_HEIGHT = 61;
export const DRIVER_CARD_BOTTOM = 12;
const TICKET_TO_DRIVER_GAP = 6;
const DRIVER_CARD_BACKDROP_TOP_MARGIN = 16;
const DRIVER_CARD_BACKDROP_HEIGHT = DRIVER_CARD_BACKDROP_TOP_MARGIN + DRIVER_CARD_HEIGHT + DRIVER_CARD_BOTTOM;
const FIRST_STOP_TO_DRIVER_GAP = 5;
const TICKET_SCROLL_BOTTOM_CLEARANCE = DRIVER_CARD_HEIGHT + DRIVER_CARD_BOTTOM + TICKET_TO_DRIVER_GAP;

export const SHUTTLE_ETA_BLOCK_HEIGHT = 73;
/** From the ticket's top, as are all heights that end in "bottom". */
export const SHUTTLE_TICKET_FACT_ROW_BOTTOM = 253;
export const FACT_ROW_TO_STOP = 22;
export const STOP_TO_STOP = 48;
/** Without the driver's card, this much is free below the ticket and inside it. */
export const END_MARGIN = 24;
const STOP_LABEL = 15;
const STOP_TIMES = 50;
const STOP_NAME = 60;

export const stopBlockHeight = (showTimes: boolean) => STOP_LABEL + (showTimes ? STOP_TIMES : 0) + STOP_NAME;

export const getShuttleBottomBandHeight = (hasDriver: boolean) =>
  hasDriver ? DRIVER_CARD_BACKDROP_HEIGHT : END_MARGIN;

export const getShuttleScrollBottomClearance = (hasDriver: boolean) =>
  hasDriver ? TICKET_SCROLL_BOTTOM_CLEARANCE : END_MARGIN;

const getShuttleCutClearance = (hasDriver: boolean) =>
  hasDriver ? FIRST_STOP_TO_DRIVER_GAP + DRIVER_CARD_BACKDROP_HEIGHT : END_MARGIN;

export const getShuttleTicketFirstStopBottom = (showTimes: boolean) =>
  SHUTTLE_TICKET_FACT_ROW_BOTTOM + FACT_ROW_TO_STOP + stopBlockHeight(showTimes);

export const getShuttleTicketHeight = (hasEta: boolean, showTimes: boolean) =>
  getShuttleTicketFirstStopBottom(showTimes) +
  STOP_TO_STOP +
  stopBlockHeight(showTimes) +
  (hasEta ? SHUTTLE_ETA_BLOCK_HEIGHT : 0) +
  END_MARGIN;

/**
 * The heights at which the ticket's sheet rests: down to the facts, to the first stop, and all of it. They
 * always rise, also on a window too low for them.
 */
export function computeTicketSnapPoints(
  windowHeight: number,
  hasEta: boolean,
  bottomOffset: number,
  showTimes: boolean,
  hasDriver: boolean,
): [number, number, number] {
  const above = SHUTTLE_TICKET_SHEET_TOP_GUTTER + bottomOffset;
  const cut = above + getShuttleCutClearance(hasDriver);
  const whole =
    above + getShuttleTicketHeight(hasEta, showTimes) + getShuttleScrollBottomClearance(hasDriver);
  const expanded = Math.min(whole, windowHeight * SHUTTLE_TICKET_MAX_SHEET_FRACTION);
  const middle = Math.min(cut + getShuttleTicketFirstStopBottom(showTimes), expanded - 1);
  return [Math.min(cut + SHUTTLE_TICKET_FACT_ROW_BOTTOM, middle - 1), middle, expanded];
}
