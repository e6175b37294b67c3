/*
 * Decides whether a requested picture is one the app draws itself, and which one. The table lists,
 * for each drawing, the outside names that stand for it; it is turned round once, when the module
 * loads, into a map from name to drawing. A lookup tries the text as a plain name first, then as
 * an address on the app's asset host, and otherwise gives undefined. The result is a key for the
 * drawings table, not the shapes themselves.
 */
import { DEFAULT_ASSET_DOMAIN } from '@/config/build-addresses';

/** Pictures that the app draws itself, by the names that the backend, editions and screens use for them. */
const namesOf = {
  auto: [
    'AUTO_RICKSHAW',
    'INSTANT_AUTO',
    'TESHVALI_OMRUN',
    'UNKNOWN_VEHICLE_VARIANT',
    'auto_side_view',
    'zv_auto_right_avatar',
    'zv_ic_auto_arrived',
    'zv_ic_auto_trip_started',
    'zv_ic_cancel_ride_auto',
    'transit_auto',
  ],
  priorityAuto: ['AUTO_PLUS', 'zv_ic_auto_priority'],
  electricAuto: ['EV_AUTO_RICKSHAW', 'ferrox_ic_electric_vehicle_review'],
  pinkAuto: ['zv_ic_women_ev_auto_side'],
  eRickshaw: ['E_RICKSHAW', 'zv_ic_e_rickshaw_right'],
  bike: ['BIKE', 'zv_ic_service_bike', 'zv_ic_bike_ride_complete', 'zv_ic_cancel_ride_bike'],
  bikePlus: ['BIKE_PLUS', 'zv_ic_bike_plus'],
  deliveryBike: ['DELIVERY_BIKE', 'zv_ic_service_delivery'],
  hatchback: ['HATCHBACK', 'ECO', 'ferrox_ic_ac_mini_review', 'white_hatchback', 'zv_ic_car_corolla'],
  sedan: [
    'SEDAN',
    'COMFY',
    'TAXI_PLUS',
    'UNKNOWN_SERVICE_TYPE',
    'ferrox_ic_sedan_vehicle_review',
    'white_sedan_front',
    'zv_ic_cab_arrived',
    'zv_ic_cancel_ride_cab',
    'zv_ic_car_ride_complete',
    'zv_ic_share_ride',
  ],
  premiumSedan: ['PREMIUM_SEDAN', 'PREMIUM', 'AC_PRIORITY', 'zv_ic_priority_cab'],
  taxi: ['TAXI', 'HERITAGE_CAB', 'mm_home_taxi'],
  blackSedan: ['BLACK'],
  suv: ['SUV', 'ferrox_ic_white_premiuim_review', 'white_suv', 'white_suv_front', 'suv_upgrade'],
  premiumSuv: ['SUV_PLUS'],
  blackSuv: ['BLACK_XL', 'black_suv', 'ferrox_ic_black_xl_review'],
  electricHatchback: ['EV_HATCHBACK'],
  electricSedan: ['EV_SEDAN'],
  electricSuv: ['EV_SUV'],
  ambulance: [
    'AMBULANCE_TAXI',
    'AMBULANCE_TAXI_OXY',
    'AMBULANCE_AC',
    'AMBULANCE_AC_OXY',
    'AMBULANCE_VENTILATOR',
    'vr_ic_ambulance_confirmation',
    'vr_ic_book_any_ambulance',
    'zv_ic_ambulance',
    'zv_ic_service_ambulance',
  ],
  deliveryVan: ['DELIVERY_LIGHT_GOODS_VEHICLE'],
  anyVehicle: ['zv_book_any', 'zv_ic_cancel_ride', 'zv_ic_service_instant'],
  bikeOrSedan: ['bookany_bikesedan'],
  hatchbackOrSedan: ['bookany_minisedan'],
  hatchbackOrSuv: ['bookany_minixl'],
  rupeeCoin: ['zv_ic_rupee_coin', 'zv_ic_rupee_coin_dot', 'zv_ic_coin_star'],
  dog: ['zv_ic_pet_ride_rules'],
  bus: [
    'bus_side_v2',
    'bus_transit',
    'zv_ic_service_bus',
    'ordinary_bus',
    'zv_ic_bus_side_view',
    'zv_ic_deluxe_service',
    'services_grid_bus',
  ],
  premiumBus: [
    'premium_bus',
    'zv_ic_service_shuttle',
    'shuttle_bus',
    'prem_bus_with_shadow',
    'zv_ic_premium_bus_side',
    'zv_ic_express_service',
  ],
  pinkBus: ['zv_ic_pink_bus'],
  metro: [
    'home_metro',
    'metro_transit',
    'zv_ic_service_metro',
    'metro_side_view',
    'zv_ic_metro_side_view',
    'services_grid_metro',
  ],
  suburbanTrain: ['home_train', 'suburban_transit', 'zv_ic_train_side_view', 'services_grid_suburban'],
  busAndMetro: ['zv_ic_service_transit'],
  tickets: ['zv_ic_service_ticketing'],
  passCard: ['drusk_pass_placeholder'],
  cityStreet: ['drusk_hero_banner'],
  metroPassCard: ['drusk_metro_pass_placeholder'],
  boat: ['zv_ic_service_boating', 'zv_ic_boating_icon'],
  pandal: ['zv_ic_durgapuja'],
  carByTheHour: ['zv_ic_service_rental'],
  carInTheHills: ['zv_ic_service_intercity'],
  carOnADay: ['zv_ic_service_schedule'],
  pickupZone: ['zv_ic_loc_unserviceable'],
  gift: [
    'zv_ic_referral_cover',
    'zv_ic_referral_modal',
    'zv_ic_referral_r2r_cover',
    'zv_ic_gift_box',
    'ic_no_rewards',
  ],
  coins: ['zv_ic_referral_coins'],
  payout: ['first_ride_cashback_img', 'zv_ic_collect_earning_bg', 'zv_ic_cash_in_hand', 'zv_ic_wallet_upi'],
  savingsJar: ['fundraising_jar'],
  family: ['fundraising_family'],
  transportEmblem: ['shuttle_govt_logo'],
  metroFront: ['metro_front_violet'],
} as const;

/**
 * Derived from the table's keys, so a new key here is a type error in the drawings table until a
 * drawing exists for it. Adding another outside name to a list needs no change elsewhere.
 */
export type DrawnPictureName = keyof typeof namesOf;

/**
 * Each drawing is also found by its own key: 'dog' and 'zv_ic_pet_ride_rules' both lead to dog.
 * Lookups respect case, which is why 'BIKE' is listed beside the key bike. A name put under two
 * drawings would raise no error; the later one would win. The cast is needed because
 * Object.entries types keys as plain strings.
 */
const drawnPictures = new Map<string, DrawnPictureName>(
  Object.entries(namesOf).flatMap(([drawing, names]) =>
    [drawing, ...names].map(name => [name, drawing as DrawnPictureName] as const),
  ),
);

/**
 * Captures the last path segment without its extension, so a path ending in
 * /images/zv_ic_pink_bus.png gives zv_ic_pink_bus, however deep the folders are. The end anchor
 * means that an address with a query after the extension does not match. With no global flag the
 * expression keeps no position between calls and can be shared.
 */
const ownPicture = new RegExp(`^https://${DEFAULT_ASSET_DOMAIN}/.*?([^/]+)\\.(?:webp|png|svg)$`);

/**
 * The drawing for an asset's name, or for its address on the app's own asset host. A picture from elsewhere
 * is another one, even if its file has such a name.
 */
export const findDrawnPicture = (nameOrAddress: string): DrawnPictureName | undefined =>
  drawnPictures.get(nameOrAddress) ?? drawnPictures.get(ownPicture.exec(nameOrAddress)?.[1] ?? '');
