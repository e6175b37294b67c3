/*
 * Watches the store for a booking that succeeds this one and moves the ride over to it.
 */
import { useEffect, useEffectEvent } from 'react';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { selectBookingDetailsWithId } from '@/booking/store/booking-selectors';
import { swapToBooking } from '../../lifecycle/reallocation/swap-to-booking';
import { betterDriverActions, successorOf } from '../../lifecycle/updates/better-driver-slice';

/** Goes on with the better driver's booking once it has replaced this one. */
export function useBetterDriverSwap(bookingId: string) {
  const successor = useAppSelector(state => successorOf(state, selectBookingDetailsWithId(state, bookingId)));
  // As an effect event it reads the current bookingId without being a dependency, so only a new
  // successor starts a swap.
  const swap = useEffectEvent(async (to: string) => {
    // Awaited, so that swapped is dispatched only after the move is done.
    await swapToBooking(bookingId, to, 'better_driver');
    dispatch(betterDriverActions.swapped());
  });
  useEffect(() => {
    if (successor) void swap(successor);
  }, [successor]);
}
