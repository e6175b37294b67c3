import { createAction } from '@reduxjs/toolkit';
import { copyWithStructuralSharing } from '@reduxjs/toolkit/query';
import { fieldsOf } from '@/api/codec/decoder';
import type { BookingAPIDetails } from '@/api/entities/rides/booking-details';
import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { userActions } from '@/app/rider/user-slice';
import { clearAllUserData } from '@/app/session/clear-all-user-data';
import type { LocationObject } from '@/app/session/places';
import { isListOfRecords } from '@/app/storage/fitted';
import { changeRecord, createKeyedSlice, type Id, type Records, storing } from '@/app/store/keyed-slice';
import { addSlice } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { transformLocationApiEntityToLocation } from '@/places/addresses/location-transforms';
import {
  endOf,
  isBookingOver,
  isFarOff,
  plannedEndOf,
  plannedStartOf,
  rideThatCounts,
  statusOf,
} from '../booking-kind';
import { type BookingRecord, blankBooking, blankFlags } from './booking-record';
import { setRideDriverFlagsPatch } from './ride-driver-flags';

/** Bookings that outlive a restart: those under way, and the one that waits for its rating. */
const SAVED_BOOKINGS = 10;
const DAY_MS = 24 * 60 * 60_000;

/** The rides that are booked for later: ten others may have come since. */
const bookedAhead = (bookings: Records<BookingRecord>) =>
  Object.keys(bookings).filter(id => {
    const details = bookings[id]?.bookingDetails;
    return (
      !!details?.isScheduled &&
      !isBookingOver(details.status) &&
      serverNow() - Date.parse(details.rideScheduledTime ?? '') < DAY_MS
    );
  });

/** Holds the assistance that a rider asks for before there is a booking. No booking has such an id. */
export const PENDING_BOOKING_ID = '<pending>';
/** Moves that assistance to the booking that was made. */
export const assignPendingSpecialAssistance = createAction<{ id: Id }>(
  'booking/assignPendingSpecialAssistance',
);

/**
 * Drops what is known of a booking whose driver has left, but for that ride: another driver may take it over.
 */
export const forgetBooking = createAction<{ id: Id }>('booking/forgetBooking');

const store = storing<BookingRecord>();

function takeOtpCode(booking: BookingRecord, details?: BookingAPIDetails) {
  booking.otpCode = (details && 'otpCode' in details.contents && details.contents.otpCode) || null;
}

/** Where the trip goes, in its order. */
function stopsOf({ contents }: BookingAPIDetails): LocationObject[] {
  const stops = 'stops' in contents ? contents.stops : [];
  const end = 'toLocation' in contents ? contents.toLocation : undefined;
  const rentalStop = 'stopLocation' in contents ? contents.stopLocation : undefined;
  return [...stops, end, rentalStop].flatMap(stop => transformLocationApiEntityToLocation(stop) ?? []);
}

/** With all waiting and traffic, no ride goes on for so much longer than estimated. */
const MOST_DELAY_MS = 4 * 60 * 60_000;

/**
 * Nobody tells when a ride was called off. It may have been long ago, while the app was closed: one that
 * never began, such as a round trip of several days, soon after its pickup.
 */
export function calledOffAt(details: BookingAPIEntity | undefined): number {
  const latest = details && (details.rideStartTime ? plannedEndOf(details) : plannedStartOf(details));
  return latest ? Math.min(serverNow(), latest + MOST_DELAY_MS) : serverNow();
}

/**
 * The ride of a booking that is over. One that is called off long before its pickup was never the rider's.
 */
export function rideLeft({ rideId, bookingDetails: details }: BookingRecord): BookingRecord['left'] {
  if (!rideId || (details?.isScheduled && isFarOff(details.rideScheduledTime))) return undefined;
  return { rideId, at: (details && endOf(details)) ?? calledOffAt(details) };
}

const bookingSlice = createKeyedSlice({
  name: 'booking',
  blank: blankBooking,
  changes: {
    /** Takes over a booking as the backend tells it. The ride store follows this action. */
    setBookingData(booking: BookingRecord, details: BookingAPIEntity) {
      // What hasn't changed stays the same object: a rental's details come every two seconds.
      const told = { ...details, status: statusOf(details) };
      booking.bookingDetails = copyWithStructuralSharing(booking.bookingDetails, told);
      takeOtpCode(booking, details.bookingDetails);
      booking.rideId = rideThatCounts(details)?.id ?? booking.rideId;
      const source = transformLocationApiEntityToLocation(details.fromLocation);
      booking.bookedSource = copyWithStructuralSharing(booking.bookedSource, source);
      booking.bookedStops = copyWithStructuralSharing(booking.bookedStops, stopsOf(details.bookingDetails));
    },
    /** Where a ride goes whose driver has accepted, until its booking can be fetched. */
    noteTrip(booking, { source, stops }: { source?: LocationObject; stops: LocationObject[] }) {
      if (booking.bookingDetails) return;
      booking.bookedSource = source;
      booking.bookedStops = stops;
    },
    driverSentAway(booking, rideId: string) {
      booking.sentAway = { rideId, at: serverNow() };
    },
    /** The rider wants nobody in that driver's place, or does so after all. */
    cancelledSince({ sentAway }, cancellation: 'asked' | 'failed' | undefined) {
      if (sentAway) sentAway.cancellation = cancellation;
    },
    setOtpCode: takeOtpCode,
    noteCity(booking, city: string) {
      booking.city ??= city;
    },
    /** A stop that the rider added or changed during the ride. */
    setBookedStops(booking, stop: LocationObject) {
      booking.bookedStops = [stop];
    },
    incrementPickupInstructionsEditCount(booking, _: void) {
      booking.pickupInstructionsEditCount++;
    },
    setBookingSpecialAssistance: store('specialAssistance'),
    setDriverAssignedShown: store('driverAssignedShown'),
    setDriverHighlightMessage: store('driverHighlightMessage'),
    setEditLocationAttemptsExhausted: store('editLocationAttemptsExhausted'),
    setEditPickupAttemptsExhausted: store('editPickupAttemptsExhausted'),
    setIsSilentReallocation: store('isSilentReallocation'),
    setIsUpdateRequired: store('isUpdateRequired'),
    setRideChecks: store('rideChecks'),
    setIsFollowed: store('isFollowed'),
    setIsLinkSent: store('isLinkSent'),
    setIsPassengerTold: store('isPassengerTold'),
    setIsPickupMoved: store('isPickupMoved'),
    setIsRoundTrip: store('isRoundTrip'),
    setTripStartedLottieShown: store('tripStartedLottieShown'),
  },
  extraReducers: builder =>
    builder
      .addCase(setRideDriverFlagsPatch, (bookings, { payload: { bookingId, rideId, patch } }) => {
        if (!rideId) return;
        changeRecord(bookings, bookingId, blankBooking, booking => {
          booking.rideDriverFlags ??= {};
          booking.rideDriverFlags[rideId] = {
            ...(booking.rideDriverFlags[rideId] ?? blankFlags()),
            ...patch,
          };
        });
      })
      .addCase(assignPendingSpecialAssistance, (bookings, { payload: { id } }) => {
        const wish = bookings[PENDING_BOOKING_ID]?.specialAssistance;
        delete bookings[PENDING_BOOKING_ID];
        if (!wish) return;
        changeRecord(bookings, id, blankBooking, booking => {
          booking.specialAssistance ??= wish;
        });
      })
      .addCase(userActions.removeActiveBookingId, (bookings, { payload: { payload: id } }) => {
        const booking = bookings[id];
        if (booking) booking.left = rideLeft(booking) ?? booking.left;
      })
      .addCase(clearAllUserData, () => ({}))
      .addCase(forgetBooking, (bookings, { payload: { id } }) => {
        if (!id) return;
        const left = bookings[id]?.left;
        delete bookings[id];
        if (left) bookings[id] = { ...blankBooking(), left };
      }),
});

declare module '@/app/store/store' {
  interface AppState {
    booking: Records<BookingRecord>;
  }
}
addSlice(bookingSlice, {
  saved: {
    version: 1,
    newest: SAVED_BOOKINGS,
    pinned: bookedAhead,
    // The backend doesn't know `isFollowed` and `isRoundTrip`, so they couldn't be fetched again.
    atOnce: ['rideId', 'isFollowed', 'isRoundTrip'],
    checks: { bookingDetails: saved => isListOfRecords(fieldsOf(saved).rideList) },
  },
});

export const bookingActions = bookingSlice.actions;
