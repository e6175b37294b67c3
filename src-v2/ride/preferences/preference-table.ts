/*
 * Holds the texts and the fixed table of ride preferences, and turns the table into rows for given
 * values. `preferenceRows` leaves out entries that the configuration fixes, keeps the table's
 * order, and adds the value, the disabled state and the subtitle. Nothing is stored here: the same
 * preferences and configuration give the same rows. That transit gives way to pet and business is
 * enforced in the rules module. This one words the reason, so a change to that rule has to be made
 * in both.
 */
import type { LineIconName } from '@/design/icons/line-icons';
import type { DrawnPictureName } from '@/design/pictures/drawn-picture-names';
import { defineTexts } from '@/i18n/define-texts';
import type { AnyTextKey } from '@/i18n/translate';
import {
  isRidePreferenceEnabled,
  RIDE_PREFERENCE_KEY_BY_ID,
  type RidePreferenceConfig,
  type RidePreferenceId,
  type RidePreferences,
} from './preference-rules';

/**
 * A member yields its key and not its wording: the rows test expects a `subtitleKey` of
 * 'TurnOffPetRideToEnableTransit'.
 */
export const preferenceTexts = defineTexts({
  Preferences: 'Preferences',
  Update: 'Update',
  RidePreferences: 'Ride preferences',
  RidePreferencesSubtitle: 'Tell us how you like to travel, and we’ll show rides that fit.',
  SavePreferenceForFutureRides: 'Save for future rides',
  PetRide: 'Pet ride',
  PetRideSummary: 'Bring your pet along',
  PetRideHeadline: 'Ride with drivers who welcome your pet',
  PetRidePointDrivers: 'Only vehicles that take pets are shown.',
  PetRidePointFare: 'The pet charge is part of the fare you see.',
  BusinessRide: 'Business ride',
  BusinessRideSummary: 'Book on your business profile',
  BusinessRideHeadline: 'Keep work rides separate from personal ones',
  BusinessRidePointFare: 'The fare you see includes business discounts.',
  BusinessRidePointHistory: 'The ride is marked as a business ride.',
  TransitPreference: 'Public transport',
  TransitPreferenceSummary: 'Show buses and trains too',
  TransitPreferenceHeadline: 'Compare your ride with bus, metro and train',
  TransitPreferencePointOptions: 'Public transport is listed beside autos and cabs.',
  TransitPreferencePointLimits: 'Not available for pet rides and business rides.',
  AutoAssignDriver: 'Auto-assign driver',
  AutoAssignSummary: 'Get the first driver who accepts',
  AutoAssignHeadline: 'Take the first driver, or choose your own',
  AutoAssignPointOn: 'On: the first driver who accepts comes for you. This is quickest.',
  AutoAssignPointOff: 'Off: you compare drivers’ offers and pick one.',
  TurnOffBusinessAndPetRideToEnableTransit: 'Turn off Business and Pet ride to enable transit',
  TurnOffBusinessToEnableTransit: 'Turn off Business to enable transit',
  TurnOffPetRideToEnableTransit: 'Turn off pet ride to enable transit',
});
const texts = preferenceTexts;

/**
 * The part of a preference that does not depend on the rider's choices. `PreferenceRow` adds what
 * does.
 */
export interface Preference {
  id: RidePreferenceId;
  field: keyof RidePreferences;
  icon: LineIconName;
  titleKey: AnyTextKey;
  /** The second line of its row. */
  summaryKey: AnyTextKey;
  /** `headlineKey`, `pointKeys` and `picture` are for the page that explains the preference. */
  headlineKey: AnyTextKey;
  /**
   * Shown from top to bottom in this order.
   */
  pointKeys: readonly AnyTextKey[];
  picture: DrawnPictureName;
}

/**
 * Looks the field up from the id, so that the two cannot disagree: 'pet' gives `isPetRide`. `Omit`
 * keeps an entry from passing either of them in `look`.
 */
const preference = (id: RidePreferenceId, look: Omit<Preference, 'id' | 'field'>): Preference => ({
  id,
  field: RIDE_PREFERENCE_KEY_BY_ID[id],
  ...look,
});

/**
 * The order here is the order of the rows, and the first row left after filtering is the card that
 * starts open on the page of explanations. A new id also needs an entry here, or it gets no row.
 */
const preferenceTable = [
  preference('pet', {
    icon: 'paw',
    titleKey: texts.PetRide,
    summaryKey: texts.PetRideSummary,
    headlineKey: texts.PetRideHeadline,
    pointKeys: [texts.PetRidePointDrivers, texts.PetRidePointFare],
    picture: 'dog',
  }),
  preference('business', {
    icon: 'briefcase',
    titleKey: texts.BusinessRide,
    summaryKey: texts.BusinessRideSummary,
    headlineKey: texts.BusinessRideHeadline,
    pointKeys: [texts.BusinessRidePointFare, texts.BusinessRidePointHistory],
    picture: 'blackSedan',
  }),
  preference('transit', {
    icon: 'train',
    titleKey: texts.TransitPreference,
    summaryKey: texts.TransitPreferenceSummary,
    headlineKey: texts.TransitPreferenceHeadline,
    pointKeys: [texts.TransitPreferencePointOptions, texts.TransitPreferencePointLimits],
    picture: 'metro',
  }),
  preference('autoAssign', {
    icon: 'bolt',
    titleKey: texts.AutoAssignDriver,
    summaryKey: texts.AutoAssignSummary,
    headlineKey: texts.AutoAssignHeadline,
    pointKeys: [texts.AutoAssignPointOn, texts.AutoAssignPointOff],
    picture: 'anyVehicle',
  }),
];

/** A preference as its row shows it. While it is disabled, the subtitle says why. */
export interface PreferenceRow extends Preference {
  /**
   * Taken from the preferences as they are passed in. The rules are not applied again, so callers
   * should pass normalized ones, as `useRidePreferences` does.
   */
  value: boolean;
  /**
   * Only transit can be true here. A preference fixed by the configuration has no row at all.
   */
  disabled: boolean;
  subtitleKey: AnyTextKey;
}

/**
 * Undefined means that nothing blocks transit, not that it is on.
 */
function whyTransitIsOff({ isPetRide, isBusiness }: RidePreferences) {
  // Both are tested first. Otherwise the text would name one, and transit would still be blocked
  // after the rider had turned that one off.
  if (isPetRide && isBusiness) return texts.TurnOffBusinessAndPetRideToEnableTransit;
  if (isBusiness) return texts.TurnOffBusinessToEnableTransit;
  return isPetRide ? texts.TurnOffPetRideToEnableTransit : undefined;
}

/**
 * One reason decides both results, so a row is disabled exactly when its subtitle explains why.
 * With only a pet chosen, transit is disabled and names the pet ride, while the pet row stays
 * enabled with its summary.
 */
function getPreferenceStatus({ id, summaryKey }: Preference, prefs: RidePreferences) {
  const reason = id === 'transit' ? whyTransitIsOff(prefs) : undefined;
  return { disabled: !!reason, subtitleKey: reason ?? summaryKey };
}

/** The preferences that the rider may change, in their order. */
export const preferenceRows = (prefs: RidePreferences, config: RidePreferenceConfig): PreferenceRow[] =>
  preferenceTable
    .filter(({ id }) => isRidePreferenceEnabled(config, id))
    .map(entry => ({ ...entry, value: prefs[entry.field], ...getPreferenceStatus(entry, prefs) }));
