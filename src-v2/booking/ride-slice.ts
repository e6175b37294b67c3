/*
 * Keeps one record per ride, under the ride's id, and adds it to the store as saved state. Ride
 * details arrive with the booking slice's setBookingData, while the other fields are set one ride
 * at a time. Bookings that are in the store before this module loads are replayed at its end,
 * since the reducer has missed their actions. Clearing the user's data empties it all.
 */
import { createAction } from '@reduxjs/toolkit';
import { copyWithStructuralSharing } from '@reduxjs/toolkit/query';
import { isObject } from '@/api/codec/decoder';
import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { clearAllUserData } from '@/app/session/clear-all-user-data';
import { changeRecord, createKeyedSlice, type Records, storing } from '@/app/store/keyed-slice';
import { addSlice, store } from '@/app/store/store';
import { blankRide, type RatingScreenType, type RideRecord, type StopCondition } from './ride-record';
import { bookingActions } from './store/booking-slice';

/** Rides that outlive a restart: those under way, and the one that waits for its rating. */
const SAVED_RIDES = 10;

/**
 * Takes over a booking's rides. What hasn't changed stays the same object, so
 * that nothing is drawn anew for it.
 */
function takeRides(rides: Records<RideRecord>, { rideList }: BookingAPIEntity) {
  // Rides missing from the list keep their records; nothing is removed here.
  for (const details of rideList) {
    changeRecord(rides, details.id, blankRide, ride => {
      // Only these two fields change, so the rating, distances and chat of a known ride survive
      // each new answer.
      ride.rideDetails = copyWithStructuralSharing(ride.rideDetails, details);
      ride.isRideEnded = details.status === 'COMPLETED' || details.status === 'CANCELLED';
    });
  }
}

/** The bookings that came before this slice was loaded. */
const earlierBookings = createAction<BookingAPIEntity[]>('ride/earlierBookings');

/**
 * Makes the setters that need no rule beyond storing a value in the named field.
 */
const put = storing<RideRecord>();

const rideSlice = createKeyedSlice({
  name: 'ride',
  blank: blankRide,
  changes: {
    setPickupDistance(ride: RideRecord, metres: number) {
      ride.pickupDistance = metres;
      // Set once: after 900 and then 400 metres, pickupDistance is 400 and this stays 900. A first
      // value of 0 counts as known too.
      ride.initialPickupDistance ??= metres;
    },
    setDriverETA(ride, minutes: number) {
      ride.driverETA = minutes;
      ride.initialDriverETA ??= minutes;
    },
    setStopInfo(ride, condition: StopCondition) {
      ride.stopInfo = condition;
    },
    /** The questions depend on the stars, so answers given for other stars are dropped. */
    setRating(ride, rating: number) {
      // The same stars again keep the answers; going from 4 to 5 drops them.
      if (ride.rating !== rating) ride.submitApiData = undefined;
      ride.rating = rating;
    },
    setRatingScreen(ride, screen: RatingScreenType) {
      ride.ratingScreen = screen;
    },
    setContribution: put('contribution'),
    setCurrentChatSessionId: put('currentChatSessionId'),
    setDestinationETA: put('destinationETA'),
    setDistanceMoved: put('distanceMoved'),
    setFeedback: put('feedback'),
    setHasSaidWhoRides: put('hasSaidWhoRides'),
    setInsuranceData: put('insuranceData'),
    setIsDanger: put('isDanger'),
    setIsFavorite: put('isFavorite'),
    setNumberConsentAnnounced: put('numberConsentAnnounced'),
    setPassenger: put('passenger'),
    setPreviousDrop: put('previousDrop'),
    setShowLogo: put('showLogo'),
    setSubmitApiData: put('submitApiData'),
    setToNextStop: put('toNextStop'),
  },
  extraReducers: builder =>
    builder
      .addCase(bookingActions.setBookingData, (rides, { payload }) => takeRides(rides, payload.payload))
      .addCase(clearAllUserData, () => ({}))
      .addCase(earlierBookings, (rides, { payload }) => {
        for (const booking of payload) takeRides(rides, booking);
      }),
});

declare module '@/app/store/store' {
  interface AppState {
    ride: Records<RideRecord>;
  }
}
// Has to come before the dispatch below, or the replayed bookings would find no ride reducer.
addSlice(rideSlice, {
  saved: { version: 1, newest: SAVED_RIDES, atOnce: [], checks: { rideDetails: isObject } },
});
// The empty array makes flatMap skip records that have no booking details.
store.dispatch(
  earlierBookings(Object.values(store.getState().booking).flatMap(booking => booking.bookingDetails ?? [])),
);

export const rideActions = rideSlice.actions;
