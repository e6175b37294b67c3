/** The places on screens that show ads, by the names that the ad server knows. */
export const AD_VIEW_UNIT_IDS = {
  RIDE_CONFIRMED_BANNER: 'ride_confirmed_banner',
  REVIEW_FEEDBACK_BANNER: 'review_feedback_banner',
  RIDE_COMPLETED_FEEDBACK_BANNER: 'ride_completed_feedback_banner',
  LOOKING_FOR_RIDES_BANNER: 'looking_for_rides_banner',
  TICKET_SCREEN_BANNER: 'ticket_screen',
  DRUSK_HOME_SCREEN: 'drusk_home_screen',
  TRACK_YOUR_BUSES_SCREEN: 'track_your_buses',
  BUS_TRACKING_SHEET_BANNER: 'bus_tracking_sheet',
  PURCHASED_PASS_BANNER: 'purchased_pass',
  NEARBY_BUS_SECTION: 'nearby_bus_section',
  DRUSK_CAROUSAL: 'drusk_carousal',
  MAP_VEHICLE_AD: 'map_vehicle_ad',
} as const;
/**
 * The union of the values, such as 'ticket_screen', not of the keys, such as TICKET_SCREEN_BANNER.
 * It depends on "as const" above, without which it would widen to plain string. A unit needs no
 * entry in the fallback table: 'map_vehicle_ad' has none, so the ad network never fills in there.
 */
export type AdViewUnit = (typeof AD_VIEW_UNIT_IDS)[keyof typeof AD_VIEW_UNIT_IDS];

/** The ad network's placements. Each stands for a unit in the account. */
const placements = {
  VelkaRombuCustomer_HomePage_Banner: { unitCode: '003', sizes: ['343x108'] },
  VelkaRombuCustomer_SearchScreen_Banner: { unitCode: '004', sizes: ['343x108'] },
  VelkaRombuCustomer_RideConfirmation_Banner: { unitCode: '002', sizes: ['343x108'] },
  VelkaRombu_review_feedback_banner: { unitCode: '002RFB', sizes: ['343x108'] },
  VelkaRombuCustomer_NativeAd: { unitCode: '978', sizes: ['343x108'] },
  VelkaRombuDriver_RideEndScreen_Banner: { unitCode: '006', sizes: ['343x108'] },
  Drusk_HomeScreen: { unitCode: '101', sizes: ['343x108'] },
  Drusk_track_your_buses: { unitCode: '102', sizes: ['343x108'] },
  Drusk_ticket_screen: { unitCode: '103', sizes: ['343x108'] },
  Drusk_bus_tracking_sheet: { unitCode: '104', sizes: ['343x108'] },
  Drusk_purchased_pass: { unitCode: '105', sizes: ['343x108'] },
  Drusk_nearby_bus_section: { unitCode: '106', sizes: ['343x108'] },
  Drusk_carousal: { unitCode: '107', sizes: ['360x200'] },
};
/**
 * Follows the keys of the table, so a placement added there is allowed here at once, and a
 * misspelt name in the fallback table fails to compile.
 */
export type AdPlacementName = keyof typeof placements;

/** Where the ad network may fill in when the ad server has nothing for a place. */
export const GOOGLE_FALLBACK_PLACEMENT: Partial<Record<string, AdPlacementName>> = {
  ride_confirmed_banner: 'VelkaRombuCustomer_RideConfirmation_Banner',
  review_feedback_banner: 'VelkaRombu_review_feedback_banner',
  ride_completed_feedback_banner: 'VelkaRombuDriver_RideEndScreen_Banner',
  ticket_screen: 'Drusk_ticket_screen',
  drusk_home_screen: 'Drusk_HomeScreen',
  track_your_buses: 'Drusk_track_your_buses',
  bus_tracking_sheet: 'Drusk_bus_tracking_sheet',
  purchased_pass: 'Drusk_purchased_pass',
  nearby_bus_section: 'Drusk_nearby_bus_section',
  drusk_carousal: 'Drusk_carousal',
} satisfies Partial<Record<AdViewUnit, AdPlacementName>>;

/**
 * Codes are strings and must stay so: '003' would lose its zeros as a number, and '002RFB' isn't
 * one. The key type rules out an unknown placement, so there is no undefined to handle.
 */
export const unitCodeOf = (placement: AdPlacementName) => placements[placement].unitCode;
/**
 * Hands out the table's own array, not a copy, hence the readonly type. Drusk_carousal gives
 * ['360x200'], the others ['343x108'].
 */
export const getAdSizes = (placement: AdPlacementName): readonly string[] => placements[placement].sizes;
