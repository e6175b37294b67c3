/*
 * Chooses the one banner that a sheet shows, or none. Two plain functions hold the rules, and the
 * first rule that fits wins, so the order of their checks is the order of importance. The
 * selectors collect the rider's assistance, the preferences and the fares from the store and pass
 * them to these functions. The result is a name, for which the look is found elsewhere.
 */
import { selectRider, selectUserProfile } from '@/app/rider/user-selectors';
import type { AppState } from '@/app/store/store';
import { selectBookingWithId } from '@/booking/store/booking-selectors';
import { selectNewFeatureFlags } from '@/config/selectors';
import type { RidePreferences } from '../preferences/preference-rules';
import { isAmbulance } from '../search/options/service-tiers';
import { selectActivePreferences } from '../search/preferences/active-preferences';
import { isFixedFare } from '../search/pricing/pricing-item';
import { selectSelectedPricingItems } from '../search/record/search-selectors';

type AssistanceBanner = 'Blind' | 'Deaf' | 'Locomotor' | 'OtherDisability' | 'SpecialAssistanceOff';
type PreferenceBanner =
  | 'PetRide'
  | 'NotAPetRide'
  | 'BusinessRide'
  | 'NotABusinessRide'
  | 'AutoAssign'
  | 'Transit'
  | 'MultipleSelections';
type SosBanner = 'FollowRideSosOn' | 'FollowRideSosSafe' | 'RideConfirmedSosOn';

export type BottomSheetTopBannerType =
  | AssistanceBanner
  | PreferenceBanner
  | SosBanner
  | 'RideInsurance'
  | 'SpecialPickUpLocation'
  | 'RideConfirmedPetRide'
  | 'BETA';

/** The coloured strip, without the sheet's edge below it. */
export const BANNER_HEIGHT = 36;

interface Assistance {
  hasDisability?: boolean;
  /**
   * Before booking, `undefined` and `null` differ: the first shows `SpecialAssistanceOff`, the
   * second no banner.
   */
  specialAssistance?: { description?: string } | null;
}

/**
 * The descriptions have to match to the letter. Another one finds nothing, which means no banner.
 */
const assistanceBanners = new Map<string | undefined, AssistanceBanner>([
  ['Blind/Low Vision', 'Blind'],
  ['Hearing Impairment (Deaf/Mute)', 'Deaf'],
  ['Locomotor Disability', 'Locomotor'],
  ['Other', 'OtherDisability'],
  ['', 'SpecialAssistanceOff'],
]);

export interface EstimatesSituation extends Assistance, RidePreferences {
  stage: string;
  isInZone: boolean;
  isInsured: boolean;
  /** A fixed fare is always booked as a personal ride, and its driver isn't told of a pet. */
  isFareFixed: boolean;
}

export function getEstimatesBottomSheetTopBannerType(
  now: EstimatesSituation,
): BottomSheetTopBannerType | undefined {
  // At this stage the pick-up zone alone counts, and preferences and assistance are left out.
  if (now.stage === 'ConfirmPickup') return now.isInZone ? 'SpecialPickUpLocation' : undefined;
  // The two fixed-fare notices come before the count below. A pet and business mode together at a
  // fixed fare give `NotAPetRide`, not `MultipleSelections`.
  if (now.isPetRide && now.isFareFixed) return 'NotAPetRide';
  if (now.isBusiness && now.isFareFixed) return 'NotABusinessRide';
  // Auto-assign counts as a choice when it is off. A pet ride without auto-assign makes two
  // choices, so `MultipleSelections` is shown, even to a rider with a disability.
  const choices = [now.isPetRide, now.isBusiness, !now.isAutoAssign, now.isTransitEnabled];
  if (choices.filter(Boolean).length > 1) return 'MultipleSelections';
  if (now.hasDisability) {
    if (now.specialAssistance === undefined) return 'SpecialAssistanceOff';
    // Returns even when nothing is found, so a single preference or the insurance isn't shown in
    // its place.
    return assistanceBanners.get(now.specialAssistance?.description);
  }
  // At most one of the four choices is left here, so the order among them doesn't matter.
  // Insurance comes last.
  if (now.isBusiness) return 'BusinessRide';
  if (now.isPetRide) return 'PetRide';
  if (!now.isAutoAssign) return 'AutoAssign';
  // The list of ride options shows journeys by public transport itself, so it needs no banner for them.
  if (now.isTransitEnabled && now.stage !== 'ChooseRide') return 'Transit';
  return now.isInsured ? 'RideInsurance' : undefined;
}

export function getRideConfirmedBottomSheetTopBannerType(
  { hasDisability, specialAssistance }: Assistance,
  isPetRide = false,
): BottomSheetTopBannerType | undefined {
  // Unlike before booking, missing details don't give `SpecialAssistanceOff` here: the lookup
  // finds nothing for `undefined`.
  if (hasDisability) return assistanceBanners.get(specialAssistance?.description);
  return isPetRide ? 'RideConfirmedPetRide' : undefined;
}

/**
 * Makes a new object at each call. The selectors below use it only on the way to a string or
 * `undefined`, so subscribers don't see a change.
 */
const selectAssistance = (state: AppState): Assistance => ({
  hasDisability: selectUserProfile(state)?.hasDisability,
  specialAssistance: selectRider(state).specialAssistance,
});

/** The banner of the home sheet while a ride is put together. */
export function selectEstimatesBanner(state: AppState) {
  const { bottomSheetStage: stage, searchedSource, isPickup } = state.session;
  const { showInsurancePolicy = false } = selectNewFeatureFlags(state);
  const items = selectSelectedPricingItems(state);
  // The first item stands for the selection where ambulance and fixed fare are concerned, but
  // insurance has to hold for all items. `every` is true for an empty list, so `chosen` is checked
  // as well.
  const [chosen] = items;
  // Later spreads win. For an ambulance auto-assign is set to on after the preferences, so it
  // isn't counted as a choice.
  return getEstimatesBottomSheetTopBannerType({
    ...selectAssistance(state),
    ...selectActivePreferences(state),
    stage,
    isInZone: isPickup && !!searchedSource?.specialLocation,
    isInsured: showInsurancePolicy && !!chosen && items.every(item => item.isInsured),
    ...(chosen && isAmbulance(chosen) && { isAutoAssign: true }),
    isFareFixed: !!chosen && isFixedFare(chosen),
  });
}

export function selectRideBanner(state: AppState, bookingId: string) {
  const { bookingDetails, specialAssistance: booked } = selectBookingWithId(state, bookingId);
  const { hasDisability, specialAssistance } = selectAssistance(state);
  return getRideConfirmedBottomSheetTopBannerType(
    // The assistance that was asked for with this ride. If it isn't known here, the rider's profile counts.
    { hasDisability, specialAssistance: booked ?? specialAssistance },
    bookingDetails?.isPetRide,
  );
}
