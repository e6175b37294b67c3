import { createNextState } from '@reduxjs/toolkit';
import { copyWithStructuralSharing } from '@reduxjs/toolkit/query';
import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { changeRecord, createKeyedSlice, type Records, storing } from '@/app/store/keyed-slice';
import { newest, savedRecords } from '@/app/store/saved-state';
import { addSlice, purge, store } from '@/app/store/store';
import { bookingActions } from '../booking/store/booking-slice';
import { blankRide, type RatingScreenType, type RideRecord, type StopCondition } from './ride-record';

/** Rides that outlive a restart: those under way, and the one that waits for its rating. */
const SAVED_RIDES = 10;

/** Takes over a booking's rides. What hasn't changed stays the same object, so that nothing is drawn anew for it. */
function takeRides(rides: Records<RideRecord>, { rideList }: BookingAPIEntity) {
  for (const details of rideList) {
    changeRecord(rides, details.id, blankRide, ride => {
      ride.rideDetails = copyWithStructuralSharing(ride.rideDetails, details);
      ride.isRideEnded = details.status === 'COMPLETED' || details.status === 'CANCELLED';
    });
  }
}

/** The rides saved, and those of bookings that came before this slice was loaded. */
function knownRides() {
  const bookings = Object.values(store.getState().booking);
  return createNextState(savedRecords<RideRecord>('ride', 1, newest(SAVED_RIDES)), rides => {
    for (const { bookingDetails } of bookings) if (bookingDetails) takeRides(rides, bookingDetails);
  });
}
const initialRides = knownRides();

const put = storing<RideRecord>();

export const rideSlice = createKeyedSlice({
  name: 'ride',
  blank: blankRide,
  initialState: () => initialRides,
  changes: {
    setPickupDistance(ride: RideRecord, metres: number) {
      ride.pickupDistance = metres;
      ride.initialPickupDistance ??= metres;
    },
    setDriverETA(ride, minutes: number) {
      ride.driverETA = minutes;
      ride.initialDriverETA ??= minutes;
    },
    setStopInfo(ride, condition: StopCondition) {
      ride.stopInfo = condition;
    },
    /** The questions depend on the stars, so the answers to others go. */
    setRating(ride, rating: number) {
      if (ride.rating !== rating) ride.submitApiData = undefined;
      ride.rating = rating;
    },
    setRatingScreen(ride, screen: RatingScreenType) {
      ride.ratingScreen = screen;
    },
    setCurrentChatSessionId: put('currentChatSessionId'),
    setDestinationETA: put('destinationETA'),
    setDistanceMoved: put('distanceMoved'),
    setFeedback: put('feedback'),
    setInsuranceData: put('insuranceData'),
    setIsDanger: put('isDanger'),
    setIsFavorite: put('isFavorite'),
    setNumberConsentAnnounced: put('numberConsentAnnounced'),
    setPreviousDrop: put('previousDrop'),
    setShowLogo: put('showLogo'),
    setSubmitApiData: put('submitApiData'),
  },
  extraReducers: builder =>
    builder
      .addCase(bookingActions.setBookingData, (rides, { payload }) => takeRides(rides, payload.payload))
      .addCase(purge, () => ({})),
});

declare module '@/app/store/store' {
  interface AppState {
    ride: Records<RideRecord>;
  }
}
addSlice(rideSlice);

export const rideActions = rideSlice.actions;
