/*
 * Holds one record per rider, keyed by token, and changes it along two paths. The entries in
 * `changes` become actions that name their rider by `id`, while the shared ride and search events
 * carry a `userToken` that `change` uses to pick the record. Both paths move between searches
 * through `showSearch`, so that the estimate, the awaited booking and the pending request don't
 * outlive the search they belong to. At the end the slice is registered with its rules for saving,
 * and a listener does the one write to storage that a reducer must not do.
 */
import type { WithSlice } from '@reduxjs/toolkit';
import { fieldsOf } from '@/api/codec/decoder';
import type { ProfileRes } from '@/api/entities/rider/profile';
import { driverSearch } from '../session/driver-search';
import { rideOpened } from '../session/ride-opened';
import { rideSearchLifecycle as lifecycle } from '../session/ride-search-lifecycle';
import { isListOfRecords } from '../storage/fitted';
import { setStringItem } from '../storage/storage';
import { onAction } from '../store/device-writes';
import { changeRecord, createKeyedSlice, type Id, type Records, storing } from '../store/keyed-slice';
import { addSlice } from '../store/store';
import type { RiderPreference } from './rider-record';
import { blankRider, type EmergencyContact, type RiderRecord } from './rider-record';
import { type CacheVisits, mergeVisits } from './suggestions-cache';

const without = <T>(list: T[], item: T) => list.filter(other => other !== item);
/**
 * Gives back the same array when the item is there already, so adding it twice changes nothing.
 */
const withItem = <T>(list: T[], item: T) => (list.includes(item) ? list : [...list, item]);

const store = storing<RiderRecord>();

/** Shows a search, in which no driver is asked yet. A request still under way no longer counts. */
function showSearch(rider: RiderRecord, searchId: string | null) {
  rider.searchId = searchId;
  rider.confirmedEstimateId = null;
  rider.awaitedBookingId = null;
  rider.pendingSearchRequestId = null;
  rider.searchIdBeforeRequest = null;
}

/**
 * The events below reach their reducers with all records. The token in the event decides whose
 * record changes, even if somebody else has signed in since.
 */
const change = (riders: Records<RiderRecord>, token: Id, apply: (rider: RiderRecord) => void) =>
  changeRecord(riders, token, blankRider, apply);

const userSlice = createKeyedSlice({
  name: 'user',
  blank: blankRider,
  changes: {
    setSearchId: showSearch,
    setProfile(rider, profile: ProfileRes) {
      rider.profile = profile;
      // `refreshProfile` sets `followsRide` whenever the list has entries, so a refresh doesn't
      // empty it here.
      if (!profile.followsRide) rider.followers = [];
    },
    setFollowers(rider, followers: unknown[]) {
      rider.followers = followers;
      // A change of the language or the name stores this profile again.
      if (rider.profile && followers.length > 0) rider.profile.followsRide = true;
    },
    addActiveBookingIds(rider, bookingId: string) {
      if (bookingId) rider.activeBookingIds = withItem(rider.activeBookingIds, bookingId);
    },
    /** The ride is done with. Other rides, and a search that is on, are left alone. */
    removeActiveBookingId(rider, bookingId: string) {
      rider.activeBookingIds = without(rider.activeBookingIds, bookingId);
      delete rider.rideSearches[bookingId];
      if (rider.bookingId === bookingId) rider.bookingId = null;
    },
    /** Another driver's booking takes the place of one, as if it had been that all along. */
    replaceActiveBookingId(rider, { from, to }: { from: string; to: string }) {
      // `to` is taken out first so that it can't stand twice: with A, B, C, replacing A by C gives
      // C, B. When `from` isn't listed, `to` goes to the end.
      const others = without(rider.activeBookingIds, to);
      rider.activeBookingIds = others.includes(from)
        ? others.map(id => (id === from ? to : id))
        : [...others, to];
      const search = rider.rideSearches[from];
      if (search) rider.rideSearches[to] = search;
      delete rider.rideSearches[from];
      if (rider.bookingId === from) rider.bookingId = to;
    },
    setEmergencyContacts(rider, contacts: EmergencyContact[]) {
      // Sorts a copy, since the payload belongs to the action. A contact without a priority counts
      // as 0 and so comes before 1; equal ones keep their order.
      rider.emergencyContacts = [...contacts].sort((a, b) => (a.priority ?? 0) - (b.priority ?? 0));
    },
    markGeohashChecked(rider, geohash: string) {
      rider.scannedGeohashes = withItem(rider.scannedGeohashes, geohash);
    },
    recordShareNumberNoticeRide(rider, { rideId, limit }: { rideId: string; limit: number }) {
      const shown = rider.shareNumberNoticeRideIds;
      // With a limit of 3, a fourth ride isn't noted. A ride that is noted already takes no second
      // place.
      if (shown.length < limit) rider.shareNumberNoticeRideIds = withItem(shown, rideId);
    },
    cacheVisits(rider, visits: CacheVisits) {
      rider.cachedDestinations = mergeVisits(rider.cachedDestinations, visits);
    },
    upsertRiderPreference(rider, preference: RiderPreference) {
      // Keeps one preference per map cell: the new one replaces that of the same `sourceGeohash`
      // and goes to the end.
      const others = rider.riderPreferences?.filter(
        other => other.sourceGeohash !== preference.sourceGeohash,
      );
      rider.riderPreferences = [...(others ?? []), preference];
    },
    /**
     * Keeps a pickup with the ride that was booked from there, since the search ends before the ride begins.
     */
    bookedFrom(rider, { bookingId, pickup }: { bookingId: string; pickup: RiderPreference }) {
      // The spread keeps the search and wishes that were noted for this booking before.
      rider.rideSearches[bookingId] = { ...rider.rideSearches[bookingId], confirmedPickup: pickup };
    },
    /** Notes from which search the ride in front came. */
    setActiveSearchId(rider, searchId: string) {
      // Replaces the whole entry, so an estimate, wishes or pickup noted there before are gone.
      // Without a ride in front nothing is noted.
      if (rider.bookingId) rider.rideSearches[rider.bookingId] = { searchId };
    },
    setBookingId: store('bookingId'),
    setAwaitedBookingId: store('awaitedBookingId'),
    setConfirmedEstimateId: store('confirmedEstimateId'),
    setCurrentFollower: store('currentFollower'),
    setCachedDestinations: store('cachedDestinations'),
    setMobileNumber: store('mobileNumber'),
    setSavedLocations: store('savedLocations'),
    setSelectedPaymentMethod: store('selectedPaymentMethod'),
    setPaymentInfo: store('paymentInfo'),
    setTicketBookingOrderId: store('ticketBookingOrderId'),
    setPayoutVpa: store('payoutVpa'),
    setReferralAmountToCollect: store('referralAmountToCollect'),
    setReferralApplied: store('referralApplied'),
    setRedBusPermission: store('redBusPermission'),
    setSpecialAssistance: store('specialAssistance'),
    setSuggestedDestination: store('suggestedDestinations'),
    setRecentTrip: store('recentTrips'),
    setClosestPickupInstruction: store('closestPickupInstruction'),
  },
  extraReducers: builder =>
    builder
      .addCase(rideOpened, (riders, { payload: { userToken, bookingId, ...found } }) =>
        change(riders, userToken, rider => {
          // Read before `showSearch` clears both below.
          const { searchId, confirmedEstimateId: estimateId } = rider;
          const { searchedWith: wishes, isWithCode } = found;
          rider.bookingId = bookingId;
          rider.activeBookingIds = withItem(rider.activeBookingIds, bookingId);
          // Without wishes the ride wasn't found through the search here, so that search stays on
          // screen and no entry is written.
          if (!wishes) return;
          rider.rideSearches[bookingId] = {
            searchId: searchId ?? undefined,
            estimateId: estimateId ?? undefined,
            wishes,
            isWithCode,
          };
          showSearch(rider, null);
        }),
      )
      .addCase(driverSearch.ended, (riders, { payload }) =>
        change(riders, payload.userToken, rider => {
          // `searchId` stays, so the rider is still in the same search after the asking has ended.
          rider.awaitedBookingId = null;
          rider.confirmedEstimateId = null;
        }),
      )
      .addCase(lifecycle.requested, (riders, { payload }) =>
        change(riders, payload.userToken, rider => {
          // A second request finds `searchId` already null and must keep the older fallback. With
          // S1 shown, R1 and then R2 leave S1 as the fallback and R2 pending.
          rider.searchIdBeforeRequest = rider.searchId ?? rider.searchIdBeforeRequest;
          rider.pendingSearchRequestId = payload.requestId;
          rider.searchId = null;
        }),
      )
      .addCase(lifecycle.created, (riders, { payload }) =>
        change(riders, payload.userToken, rider => showSearch(rider, payload.searchResponse.searchId)),
      )
      .addCase(lifecycle.aborted, (riders, { payload }) =>
        change(riders, payload.userToken, rider => {
          // Only the latest request may bring the old search back. In that example, giving up R1
          // does nothing, while giving up R2 shows S1 again.
          if (rider.pendingSearchRequestId === payload.requestId)
            showSearch(rider, rider.searchIdBeforeRequest);
        }),
      )
      .addCase(lifecycle.walkApplied, (riders, { payload }) =>
        change(riders, payload.userToken, rider => showSearch(rider, payload.targetSearchId)),
      )
      .addCase(lifecycle.walkReverted, (riders, { payload }) =>
        change(riders, payload.userToken, rider => showSearch(rider, payload.revertTo)),
      ),
});

declare module '@/app/store/store' {
  interface AppState extends WithSlice<typeof userSlice> {}
}
/**
 * Used twice below: these fields are also spread into `atOnce`, so a name added here counts in
 * both places.
 */
const vital = [
  'profile',
  'mobileNumber',
  'emergencyContacts',
  'followers',
  'paymentInfo',
  'ticketBookingOrderId',
] as const;

addSlice(userSlice, {
  saved: {
    version: 1,
    // A voice note is large and private.
    leftOut: ['closestPickupInstruction'],
    atOnce: [
      ...vital,
      'searchId',
      'confirmedEstimateId',
      'awaitedBookingId',
      'bookingId',
      'activeBookingIds',
      'selectedPaymentMethod',
    ],
    checks: {
      // Asks only that the field `id` is there, not what it holds.
      profile: saved => 'id' in fieldsOf(saved),
      savedLocations: isListOfRecords,
      riderPreferences: isListOfRecords,
    },
  },
  vital,
});

export const userActions = userSlice.actions;

// Runs for a profile stored under any rider's id. The middle name is left out, and a profile
// without a first and last name leaves the stored text as it was.
onAction(userActions.setProfile, ({ payload: { payload: profile } }) => {
  const name = [profile.firstName, profile.lastName].filter(Boolean).join(' ');
  if (name) setStringItem('USER_NAME', name);
});
