import type { AppConfig } from '@/config/editions/app-config';

export interface RidePreferences {
  isPetRide: boolean;
  isBusiness: boolean;
  isTransitEnabled: boolean;
  /** Off, the rider chooses among the drivers' offers. */
  isAutoAssign: boolean;
}

export const DEFAULT_RIDE_PREFERENCES: RidePreferences = {
  isPetRide: false,
  isBusiness: false,
  isTransitEnabled: false,
  isAutoAssign: true,
};

/** Configuration and rows name a preference by its id, state and storage by its field. */
export const RIDE_PREFERENCE_KEY_BY_ID = {
  pet: 'isPetRide',
  business: 'isBusiness',
  transit: 'isTransitEnabled',
  autoAssign: 'isAutoAssign',
} as const;

export type RidePreferenceId = keyof typeof RIDE_PREFERENCE_KEY_BY_ID;
export type RidePreferenceConfig = AppConfig['flowConfig']['ridePreferences'];

const ids = Object.keys(RIDE_PREFERENCE_KEY_BY_ID) as RidePreferenceId[];

const recordOf = (valueFor: (id: RidePreferenceId, field: keyof RidePreferences) => boolean) => {
  const record = { ...DEFAULT_RIDE_PREFERENCES };
  for (const id of ids) record[RIDE_PREFERENCE_KEY_BY_ID[id]] = valueFor(id, RIDE_PREFERENCE_KEY_BY_ID[id]);
  return record;
};

/** Whether the rider may change the preference. */
export const isRidePreferenceEnabled = (config: RidePreferenceConfig, id: RidePreferenceId) =>
  config[id]?.enabled ?? true;

const configRidePreferenceDefaults = (config: RidePreferenceConfig) =>
  recordOf((id, field) => config[id]?.defaultValue ?? DEFAULT_RIDE_PREFERENCES[field]);

/** What the edition fixes takes its fixed value, and transit gives way to a pet or a business trip. */
export function normalizeRidePreferences(prefs: RidePreferences, config: RidePreferenceConfig = {}) {
  const fixed = configRidePreferenceDefaults(config);
  const allowed = recordOf((id, field) => (isRidePreferenceEnabled(config, id) ? prefs : fixed)[field]);
  return allowed.isPetRide || allowed.isBusiness ? { ...allowed, isTransitEnabled: false } : allowed;
}

export const resolveInitialRidePreferences = (saved: RidePreferences | null, config: RidePreferenceConfig) =>
  normalizeRidePreferences(saved ?? configRidePreferenceDefaults(config), config);

export const toggleRidePreference = (
  prefs: RidePreferences,
  field: keyof RidePreferences,
  config?: RidePreferenceConfig,
) => normalizeRidePreferences({ ...prefs, [field]: !prefs[field] }, config);

/** What a new search starts with. Transit is asked for with the search itself. */
export const toSearchSeedPreferences = ({ isPetRide, isBusiness, isAutoAssign }: RidePreferences) => ({
  isPetRide,
  tripTypeSelection: isBusiness ? ('BUSINESS' as const) : ('PERSONAL' as const),
  isAutoAssign,
});
