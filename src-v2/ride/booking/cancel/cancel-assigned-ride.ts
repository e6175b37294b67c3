import { logEvent } from '@/app/analytics/log-event';
import { getBookingFunnel, logBookingFunnelEvent } from '@/app/analytics/telemetry/booking/booking-funnel';
import { selectActiveRideSearchId } from '@/app/rider/user-selectors';
import { dispatch, store } from '@/app/store/store';
import type { CancellationBody } from '@/booking/endpoints/booking-endpoints';
import { selectRideWithId } from '@/booking/ride-selectors';
import { selectBookingWithId } from '@/booking/store/booking-selectors';
import { cancelBooking } from '../../lifecycle/leaving/cancel-booking';
import { searchActions } from '../../search/record/search-slice';

export const OTHER_REASON = 'OTHER';

/** What the rider said on leaving; nothing when no reason was chosen. */
export interface ChosenReason {
  code: string;
  text: string;
}

const whyOf = (reason?: ChosenReason): Pick<CancellationBody, 'reasonCode' | 'additionalInfo'> =>
  reason ? { reasonCode: reason.code, additionalInfo: reason.text } : {};

/** What the rider was shown before saying yes. */
export interface AgreedCost {
  fee?: number;
  /** The picture beside the fee. Operators compare two of them. */
  imageKey: string;
}

function logCancellation(bookingId: string, reason?: ChosenReason, agreed?: AgreedCost) {
  const state = store.getState();
  const { bookingDetails, bookedSource, rideId: RideId } = selectBookingWithId(state, bookingId);
  const { rideDetails, driverETA, pickupDistance } = selectRideWithId(state, RideId);
  const ride = { RideId, VehicleVariant: rideDetails?.vehicleVariant };
  logEvent('VR_USER_RIDE_CANCELLED_BY_USER', {
    ...ride,
    imageKey: agreed?.imageKey,
    PickupETA: driverETA,
    PickupDistance: pickupDistance,
    CancellationFee: agreed?.fee,
  });
  logEvent('VR_USER_CANCELLATION_REASON', { ...ride, 'Reason code': reason?.code });
  logEvent('VR_USER_RIDER_CANCELLATION', {
    ...ride,
    'Reason code': reason?.code,
    'Additional info': reason?.text,
    Pickup: bookedSource,
    'Estimated Ride Distance': bookingDetails?.estimatedDistance,
  });
  const properties = { booking_id: bookingId, cancel_stage: 'driver_assigned' };
  logBookingFunnelEvent(getBookingFunnel(bookingDetails), 'cancelled', properties);
}

function forgetTip(bookingId: string) {
  const id = selectActiveRideSearchId(store.getState(), bookingId);
  dispatch(searchActions.setCustomerTip({ id, payload: undefined }));
  dispatch(searchActions.setPersistedTipOptions({ id, payload: null }));
  dispatch(searchActions.setPersistedSmartTipValue({ id, payload: null }));
  dispatch(searchActions.setIsAddTipSelected({ id, payload: false }));
}

/**
 * Cancels a ride that has a driver, for the fee that the rider has agreed to. True when that was
 * done: of one that had ended already, its own screen tells. `isKept` says whether they have
 * decided to keep the ride meanwhile.
 */
export async function cancelAssignedRide(
  bookingId: string,
  reason?: ChosenReason,
  agreed?: AgreedCost,
  isKept?: () => boolean,
): Promise<boolean> {
  const data = { ...whyOf(reason), reasonStage: 'OnAssign', reallocate: false } as const;
  if ((await cancelBooking(bookingId, data, { isKept })) !== 'done') return false;
  logCancellation(bookingId, reason, agreed);
  forgetTip(bookingId);
  return true;
}
