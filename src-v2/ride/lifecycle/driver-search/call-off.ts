import { selectAwaitedBookingId, selectConfirmedEstimateId } from '@/app/rider/user-selectors';
import { type AppState, dispatch } from '@/app/store/store';
import { estimateApi } from './estimate-endpoints';

/**
 * What the drivers are asked for: an estimate where they make offers, otherwise the booking that waits for one. The
 * options that the rider has chosen don't tell, since a search that was begun elsewhere may be for others.
 */
export function selectAsked(state: AppState) {
  const estimateId = selectConfirmedEstimateId(state);
  return { estimateId, bookingId: estimateId ? null : selectAwaitedBookingId(state) };
}

/** A driver has accepted, and their booking is about to open. An open one that waits for its next driver has no estimate. */
export const selectHasAcceptedDriver = (state: AppState) =>
  selectAwaitedBookingId(state) !== null && selectConfirmedEstimateId(state) !== null;

/** How a booking is cancelled that waits for a driver. */
export const searchedBooking = {
  additionalInfo: 'others',
  reallocate: false,
  reasonCode: '',
  reasonStage: 'OnSearch',
} as const;

/**
 * Tells the backend that no driver is wanted any more for an estimate. False when it may send one all the same, because one
 * was being assigned already. Fails when the call does, and while nobody knows what they are asked for.
 */
export async function callOffDrivers(estimateId: string | null): Promise<boolean> {
  if (!estimateId) throw new Error('It isn’t known yet what drivers are asked for');
  const { estimateEstimateIdCancelPost: cancel } = estimateApi.endpoints;
  const { result } = await dispatch(cancel.initiate({ estimateId })).unwrap();
  return result === 'Success';
}
