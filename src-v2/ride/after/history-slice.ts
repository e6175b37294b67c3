/*
 * Keeps past bookings and journeys in two maps by id, filled from three requests: the list, a
 * single booking and a single journey. Whatever arrives last replaces the whole entry, so a
 * refetch also overwrites what `rideRated` or `feeWaived` changed locally. Those two patch an
 * entry in place, so that screens show the change without another request. The slice removes no
 * entries.
 */
import { createSlice, type PayloadAction, type WithSlice } from '@reduxjs/toolkit';
import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import type { RideAPIEntity } from '@/api/entities/rides/rides';
import type { JourneyInfoResp } from '@/api/entities/transit/journeys';
import { bookingListV2Api } from '@/app/endpoints/booking-list-v2';
import { type AppState, addSlice } from '@/app/store/store';
import { rideThatCounts } from '@/booking/booking-kind';
import { historyApi } from './history-endpoints';

interface RideHistory {
  /**
   * `Partial` makes a lookup by id possibly undefined, so readers have to handle an id that hasn't
   * been loaded.
   */
  bookings: Partial<Record<string, BookingAPIEntity>>;
  journeys: Partial<Record<string, JourneyInfoResp>>;
}

/**
 * The rides and journeys that the list and the details have loaded, by id. They stay out of the booking
 * store, which saves only its newest few and must not lose a ride under way to them.
 */
const slice = createSlice({
  name: 'rideHistory',
  initialState: { bookings: {}, journeys: {} } as RideHistory,
  reducers: {
    setBookingData({ bookings }, { payload }: PayloadAction<BookingAPIEntity>) {
      bookings[payload.id] = payload;
    },
    setJourneyData({ journeys }, { payload }: PayloadAction<JourneyInfoResp>) {
      journeys[payload.journeyId] = payload;
    },
    // Does nothing when the booking isn't loaded or has no ride that counts. Otherwise the rating
    // is written into the ride of the Immer draft, which is how it reaches the store.
    rideRated(
      { bookings },
      { payload }: PayloadAction<Pick<RideAPIEntity, 'rideRating'> & { bookingId: string }>,
    ) {
      const booking = bookings[payload.bookingId];
      const ride = booking && rideThatCounts(booking);
      if (ride) ride.rideRating = payload.rideRating;
    },
    // Marks every ride of the booking, not just the one that counts. For a booking that isn't
    // loaded the loop runs over an empty list.
    feeWaived({ bookings }, { payload: bookingId }: PayloadAction<string>) {
      for (const ride of bookings[bookingId]?.rideList ?? []) ride.cancellationFeeStatus = 'WAIVED';
    },
  },
  extraReducers: builder =>
    builder
      .addMatcher(bookingListV2Api.endpoints.rideBookingListV2Get.matchFulfilled, (history, { payload }) => {
        // The list mixes both kinds. The tag decides the map and also the key: rides go by `id`,
        // journeys by `journeyId`.
        for (const { tag, contents } of payload.list) {
          if (tag === 'Ride') history.bookings[contents.id] = contents;
          else history.journeys[contents.journeyId] = contents;
        }
      })
      .addMatcher(historyApi.endpoints.pastBookingGet.matchFulfilled, ({ bookings }, { payload }) => {
        bookings[payload.id] = payload;
      })
      .addMatcher(historyApi.endpoints.pastJourneyGet.matchFulfilled, ({ journeys }, { payload }) => {
        journeys[payload.journeyId] = payload;
      }),
});

declare module '@/app/store/store' {
  interface AppState extends WithSlice<typeof slice> {}
}
// Runs on import, so a module that uses these selectors also registers the state they read. They
// take `bookings` and `journeys` straight from the slice, without checking that it is there.
addSlice(slice);

export const historyActions = slice.actions;
export const selectPastBookings = (state: AppState) => slice.selectSlice(state).bookings;
export const selectPastBooking = (state: AppState, id = '') => slice.selectSlice(state).bookings[id];
export const selectPastJourney = (state: AppState, id = '') => slice.selectSlice(state).journeys[id];

/** The earlier booking that this one replaced when the driver changed. */
export const selectReplacedBooking = (state: AppState, id: string) =>
  Object.values(slice.selectSlice(state).bookings).findLast(booking => booking?.supersededByBookingId === id);
