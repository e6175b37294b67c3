import { languageNamed } from '../session/languages';
import type { AppState } from '../store/store';
import { selectToken } from './auth-slice';
import './user-slice';
import { blankRider, type RiderRecord, type RideSearch } from './rider-record';

const nobody = blankRider();

/** The signed-in rider's record; without one, the defaults. */
export const selectRider = (state: AppState): RiderRecord => state.user[selectToken(state) ?? ''] ?? nobody;

export const selectUserProfile = (state: AppState) => selectRider(state).profile;
/** Whether somebody's code has been applied. A rider can have one only. */
export const selectWasReferred = (state: AppState) =>
  !!selectUserProfile(state)?.referralCode || selectRider(state).referralApplied;
/** Empty ids count as none: a profile has one only once the backend has answered. */
export const selectUserId = (state: AppState) => selectUserProfile(state)?.id || undefined;
/** What is stored may be damaged, and the backend may know languages that the app doesn't. */
export const selectUserProfileLanguage = (state: AppState) =>
  languageNamed(selectUserProfile(state)?.language);
export const selectSearchId = (state: AppState, searchId: string | null = null) =>
  searchId ?? selectRider(state).searchId;
export const selectBookingId = (state: AppState) => selectRider(state).bookingId;
export const selectAwaitedBookingId = (state: AppState) => selectRider(state).awaitedBookingId;
/** The search from which a ride came. One that was booked elsewhere has none. */
export const selectRideSearch = (
  state: AppState,
  bookingId: string | null | undefined,
): RideSearch | undefined => selectRider(state).rideSearches[bookingId ?? ''];
/** The search on screen or for a driver, and those of rides that aren't done with. */
export const selectSearchesInUse = (state: AppState): string[] => {
  const { searchId, rideSearches } = selectRider(state);
  return [searchId, ...Object.values(rideSearches).map(ride => ride.searchId)].flatMap(id => id ?? []);
};
export const selectActiveRideSearchId = (state: AppState, bookingId: string | null | undefined) =>
  selectRideSearch(state, bookingId)?.searchId ?? null;
export const selectActiveBookingIds = (state: AppState) => selectRider(state).activeBookingIds;
export const selectConfirmedEstimateId = (state: AppState) => selectRider(state).confirmedEstimateId;
export const selectEmergencyContacts = (state: AppState) => selectRider(state).emergencyContacts;
export const selectFollowers = (state: AppState) => selectRider(state).followers;
export const selectCurrentFollower = (state: AppState) => selectRider(state).currentFollower;
export const selectShareNumberNoticeRideIds = (state: AppState) =>
  selectRider(state).shareNumberNoticeRideIds;
export const selectCachedDestinations = (state: AppState) => selectRider(state).cachedDestinations;
export const selectMobileNumber = (state: AppState) => selectRider(state).mobileNumber;
export const selectSavedLocations = (state: AppState) => selectRider(state).savedLocations;
export const selectSelectedPaymentMethod = (state: AppState) => selectRider(state).selectedPaymentMethod;
export const selectPaymentInfo = (state: AppState) => selectRider(state).paymentInfo;
export const selectPayoutVpa = (state: AppState) => selectRider(state).payoutVpa;
export const selectReferralAmountToCollect = (state: AppState) => selectRider(state).referralAmountToCollect;
export const selectMbpermissionForRedbus = (state: AppState) => selectRider(state).redBusPermission;
