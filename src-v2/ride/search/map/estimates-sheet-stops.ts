/** Where the sheet with the ride options can stand. */
export const EstimatesSnap = { Map: 0, List: 1, Full: 2 } as const;

export type EstimatesSnap = (typeof EstimatesSnap)[keyof typeof EstimatesSnap];

/** Nothing while the sheet is closed. */
export const toSnapIndex = (index: number) => Object.values(EstimatesSnap).find(snap => snap === index);

/** The most that the sheet covers at its lowest stop, which leaves the map in view. */
const MAP_SNAP_HEIGHT_DP = 365;
/** How much of the screen's height the sheet takes when it opens. */
export const LIST_SHARE = 0.7;
const FULL_STOP_HEADER_GAP_DP = 8;
export const RIDE_HEADER_PILL_HEIGHT_DP = 44;
const RIDE_HEADER_ROW_HEIGHT_DP = 40;

export const getMapSnapHeight = (screenHeight: number) =>
  Math.round(Math.min(screenHeight * 0.6, MAP_SNAP_HEIGHT_DP));

/** The pill is a little higher than the row in which it is centred, so it begins above that row. */
const getRideHeaderTop = (topInset: number) =>
  topInset - (RIDE_HEADER_PILL_HEIGHT_DP - RIDE_HEADER_ROW_HEIGHT_DP) / 2;
export const getRideHeaderBottom = (topInset: number) =>
  getRideHeaderTop(topInset) + RIDE_HEADER_PILL_HEIGHT_DP;

/** The sheet's heights, in the order of `EstimatesSnap`. */
export const getEstimatesSnapPoints = (screenHeight: number, topInset: number): [number, string, number] => [
  getMapSnapHeight(screenHeight),
  `${LIST_SHARE * 100}%`,
  screenHeight - (getRideHeaderBottom(topInset) + FULL_STOP_HEADER_GAP_DP),
];

/** How much of a list that fits the highest sheet is on screen while the sheet stands lower. */
export function visibleListHeight(fullHeight: number, sheetPosition: number, topStop: number): number {
  'worklet';
  return Math.max(0, Math.round(fullHeight - Math.max(0, sheetPosition - topStop)));
}
