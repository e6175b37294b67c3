/*
 * Pins down which banner wins when several could be shown. The rows of the first table change a
 * neutral situation, so they name only what matters, and those of the second describe the rider of
 * a booked pet ride.
 */
import { DEFAULT_RIDE_PREFERENCES } from '../preferences/preference-rules';
import {
  type EstimatesSituation,
  getEstimatesBottomSheetTopBannerType,
  getRideConfirmedBottomSheetTopBannerType,
} from './banner-type';

/**
 * The row that changes nothing expects no banner, so the defaults must have auto-assign on, and
 * pet and business off.
 */
const usual = {
  ...DEFAULT_RIDE_PREFERENCES,
  stage: 'ChooseRide',
  isInZone: false,
  isInsured: false,
  isFareFixed: false,
};
const blind = { hasDisability: true, specialAssistance: { description: 'Blind/Low Vision' } };

// A missing `specialAssistance` gives `SpecialAssistanceOff`, while `null` gives no banner.
test.each<[Partial<EstimatesSituation>, string | undefined]>([
  [{}, undefined],
  [{ stage: 'ConfirmPickup', isInZone: true, isPetRide: true, ...blind }, 'SpecialPickUpLocation'],
  [{ stage: 'ConfirmPickup', isPetRide: true }, undefined],
  [{ isPetRide: true, isAutoAssign: false, ...blind }, 'MultipleSelections'],
  [{ isBusiness: true, isInsured: true }, 'BusinessRide'],
  [{ isBusiness: true, isFareFixed: true }, 'NotABusinessRide'],
  [{ isBusiness: true, isPetRide: true, isFareFixed: true }, 'NotAPetRide'],
  [{ isAutoAssign: false }, 'AutoAssign'],
  [{ isTransitEnabled: true, isInsured: true }, 'RideInsurance'],
  [{ isTransitEnabled: true, stage: 'SelectQuote' }, 'Transit'],
  [{ isPetRide: true, ...blind }, 'Blind'],
  [{ hasDisability: true }, 'SpecialAssistanceOff'],
  [{ hasDisability: true, specialAssistance: null }, undefined],
])('the home sheet with %j shows %s', (situation, banner) => {
  expect(getEstimatesBottomSheetTopBannerType({ ...usual, ...situation })).toBe(banner);
});

// A disability without details hides the pet banner too, as the pet is looked at only for riders
// without a disability.
test.each([
  [{}, 'RideConfirmedPetRide'],
  [blind, 'Blind'],
  [{ hasDisability: true }, undefined],
])('a booked pet ride with %j shows %s', (rider, banner) => {
  expect(getRideConfirmedBottomSheetTopBannerType(rider, true)).toBe(banner);
});
