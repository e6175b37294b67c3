type Kind = 'text' | 'number' | 'boolean' | 'texts' | 'json';
/**
 * Whose a value is: the device's values stay, the rider's go when the rider logs out. What is known of a ride
 * or journey only by its id may stay; places, names and tokens never do.
 */
type Owner = 'device' | 'rider';

/** A cache can be fetched again: it gives way when the device's store is full. */
type Entry = readonly [Kind, Owner, 'cache'?];

/** Every value that the app keeps on the device under a fixed key. Each is stored under its own name. */
export const storedKeys = {
  AD_CONFIG_URL: ['text', 'device'],
  ALL_LOCAL_ASSETS: ['json', 'device'],
  APP_NAME: ['text', 'device'],
  BASE_URL: ['text', 'device'],
  BUSINESS_EMAIL_VERIFICATION_START_TIME: ['number', 'rider'],
  BUSINESS_RIDES_INFO_DISMISSED: ['boolean', 'device'],
  CHAT_STAGE_SUGGESTION_FREQUENCY_MAP: ['json', 'rider'],
  CONFIG_CACHE_INFO: ['json', 'device'],
  CUSTOMER_FIRST_RIDE: ['text', 'rider'],
  CUSTOMER_VELKA_TAGS: ['texts', 'rider'],
  DISMISSED_LIVE_JOURNEY_POPUP_IDS: ['json', 'device'],
  DRUSK_MAP_HINT_OPEN_COUNT: ['number', 'device'],
  EVENT_STARTING_POINTS: ['json', 'rider'],
  /** The rider's tickets for places and events, which show without a connection. */
  EVENT_TICKETS: ['json', 'rider'],
  FCM_TOKEN: ['text', 'device'],
  FIRST_RIDE_COMPLETE: ['boolean', 'rider'],
  /** Also the tickets behind the list's first page have been brought to the device since the sign-in. */
  HAS_OLDER_TICKETS: ['boolean', 'rider'],
  /** The city has media for the launch screen. */
  HAS_SPLASH_MEDIA: ['boolean', 'device'],
  IS_GESTURE_ENABLE: ['boolean', 'device'],
  IS_INSTALL_RECORDED: ['boolean', 'device'],
  /**
   * The rider has asked to log out or to delete the account, and it isn't known yet
   * whether the backend has done so.
   */
  IS_LEAVING: ['boolean', 'rider'],
  IS_LOGIN_RECORDED: ['boolean', 'device'],
  IS_MOCK_PAYMENT: ['boolean', 'device'],
  /** The phone's push address still reaches a rider who has left. */
  IS_PUSH_ADDRESS_OWED: ['boolean', 'device'],
  IS_SIGNUP_RECORDED: ['boolean', 'device'],
  LANGUAGE_INITIALIZED: ['text', 'device'],
  LAST_CRASH: ['json', 'device'],
  LAST_KNOWN_LAT: ['text', 'rider'],
  LAST_KNOWN_LON: ['text', 'rider'],
  LAST_NEGATIVE_EXPERIENCE_DATE: ['text', 'device'],
  LAST_REVIEW_PROMPT_DATE: ['text', 'device'],
  /** The safety recording of a rider whose session the backend has ended: nobody else gets it. */
  LEFT_RECORDING: ['json', 'device'],
  /** Calls of a rider whose session the backend has ended: nobody else sends them. */
  LEFT_REQUESTS: ['json', 'device'],
  LEGAL_AUTO_ACCEPT_DONE: ['boolean', 'rider'],
  LINK_BEFORE_RESTART: ['text', 'device'],
  LOCAL_CUG_ENABLED: ['text', 'rider'],
  LOGGER_ENVIRONEMT_NAME: ['text', 'device'],
  MAPS_LINK_PROMO_DRAWER_DISMISSED: ['boolean', 'device'],
  MAPS_LINK_PROMO_SESSION_COUNT: ['number', 'device'],
  MAPS_LINK_USED: ['boolean', 'device'],
  MOBILE_NUMBER: ['text', 'rider'],
  MOCK_JOURNEY_LOCATION: ['json', 'device'],
  NEARBY_BUSES_TUTORIAL_SHOWN: ['boolean', 'device'],
  OPERATING_CITY: ['text', 'device'],
  PAGE_APP_ICON: ['text', 'device'],
  PASS_SHOWINGS: ['json', 'rider'],
  PAYMENT_PAGE_PAYLOAD: ['json', 'rider'],
  PENDING_REQUESTS: ['json', 'rider'],
  PLAY_NOTIFICATION_SOUND: ['boolean', 'device'],
  PLAY_SOUND_TOGGLE_ENABLED: ['boolean', 'device'],
  PROGRESS_SEARCH_ID: ['text', 'rider'],
  PROGRESS_START_TIME: ['number', 'device'],
  PUBLIC_TRANSPORT_RECENT_SEARCHES_V3: ['json', 'rider'],
  /** The rider's passes, which show without a connection. */
  PURCHASED_PASSES: ['json', 'rider'],
  QUICK_TRIP_HISTORY: ['json', 'rider'],
  /**
   * The SOS that were raised on this phone. Only there its position goes with them by
   * itself, also after a new sign-in.
   */
  RAISED_SOS_IDS: ['texts', 'device'],
  RECENT_MULTIMODAL_TRIPS: ['json', 'rider'],
  RECENT_PUSHES: ['json', 'rider'],
  RECENT_SEARCHES: ['json', 'rider'],
  RECENT_SINGLE_MODE_BOOKINGS: ['json', 'rider'],
  RECENT_SINGLE_MODE_TRIPS: ['json', 'rider'],
  /** The rider signed up with a referral code, and hasn't been told yet what that brings. */
  REFERRAL_BENEFIT_UNTOLD: ['boolean', 'rider'],
  REFERRAL_STATUS: ['text', 'device'],
  REGISTRATION_TOKEN: ['text', 'rider'],
  /** The activated tickets whose buses the rider has located, the newest first. */
  REPORTED_BUSES: ['texts', 'rider'],
  RESTARTED_FOR_RELEASE: ['text', 'device'],
  REVIEW_ALREADY_DONE_DATE: ['text', 'device'],
  /**
   * Whose session the backend has ended. Until somebody else signs in, the phone
   * goes on getting their messages.
   */
  RIDER_TO_RETURN: ['text', 'device'],
  RIDE_CHECKS: ['json', 'device'],
  RIDE_PREFERENCES: ['json', 'device'],
  RIDE_PREFERENCES_REMEMBER: ['text', 'device'],
  SEARCH_STAGE_SINCE: ['number', 'rider'],
  SERVER_CLOCK_OFFSET: ['number', 'device'],
  SESSION_KEY: ['json', 'rider'],
  SHUTTLE_RECENT_SEARCHES: ['json', 'rider'],
  SHUTTLE_RIDE_COUNT: ['number', 'device'],
  SIGN_AUTH_REQ: ['text', 'rider'],
  SPECIAL_ZONE_ENTERED_ID: ['text', 'device'],
  STOP_COACH_MARK_SHOWN: ['boolean', 'device'],
  SUCCESSFUL_TICKET_COUNT: ['number', 'device'],
  SUGGESTED_LOCATIONS: ['json', 'rider'],
  TAKE_RIDE_MODAL_LAST_SEEN_DATE: ['text', 'rider'],
  TICKETS_OVER_SINCE: ['json', 'rider'],
  UPGRADE_SHOWN_RIDE_IDS: ['texts', 'device'],
  USER_CITY_KEY: ['text', 'device'],
  USER_ID: ['text', 'rider'],
  USER_LANGUAGE: ['text', 'device'],
  USER_NAME: ['text', 'rider'],
  USER_SELECTED_APP_ICON: ['text', 'device'],
  UTM_DATA_SEND: ['boolean', 'device'],
  UTS_DEVICE_ID: ['text', 'device'],
  VIDEO_POPUP_LAST_SHOWN: ['json', 'device'],
  /** Live tickets that can be shown without a connection. */
  cached_journeys: ['json', 'rider'],
  glimra_banners: ['json', 'rider', 'cache'],
  /** The content package empties it at logout, but for what the service still has to learn. */
  glimra_outbox: ['json', 'device'],
  glimra_person: ['json', 'rider'],
  glimra_posts: ['json', 'rider', 'cache'],
  mock_city: ['text', 'device'],
  mock_city_location: ['text', 'device'],
  /** The city whose stations and routes are stored. */
  public_transport_city: ['text', 'device'],
  public_transport_config_version: ['text', 'device'],
  public_transport_confirmed_at: ['number', 'device'],
  public_transport_data_v26: ['json', 'device', 'cache'],
  rider_location_history: ['json', 'rider'],
  remote_config_fetched: ['json', 'device', 'cache'],
} as const satisfies Record<string, Entry>;

/**
 * The same for keys that end in an id. Of saved slices only caches are here: each
 * says itself what stays at logout.
 */
const storedPrefixes = {
  available_passes_: ['json', 'device', 'cache'],
  'cached_asset:': ['text', 'device', 'cache'],
  'confirmed-boarding-time-v2-': ['json', 'device'],
  /** The anonymous account for chats. */
  'firebase:': ['text', 'device'],
  map_snapshot_: ['json', 'rider', 'cache'],
  pass_photo_: ['json', 'rider'],
  saved_state_adConfig: ['json', 'device', 'cache'],
  /** Fares that have expired soon. A ride that has come of them needs the room more. */
  saved_state_search: ['json', 'device', 'cache'],
  'timetable-': ['json', 'device', 'cache'],
  /** Its keys hold where riders live. */
  'waypoints-': ['json', 'rider', 'cache'],
} as const satisfies Record<string, Entry>;

/** What the tables say of a key; nothing for one that they don't know. */
export const entryOf = (key: string): Entry | undefined =>
  (storedKeys as Record<string, Entry>)[key] ??
  Object.entries(storedPrefixes).find(([prefix]) => key.startsWith(prefix))?.[1];

type Keys = typeof storedKeys;
type Prefixes = typeof storedPrefixes;
type NamesFor<Table extends Record<string, Entry>, K> = {
  [Name in keyof Table & string]: Table[Name][0] extends K ? Name : never;
}[keyof Table & string];

export type KeyFor<K extends Kind> = NamesFor<Keys, K> | `${NamesFor<Prefixes, K>}${string}`;
export type StorageKey = KeyFor<Kind>;

export const StorageKey = Object.fromEntries(Object.keys(storedKeys).map(key => [key, key])) as {
  readonly [Name in keyof Keys]: Name;
};
