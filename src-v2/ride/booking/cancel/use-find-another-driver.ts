import { logEvent } from '@/app/analytics/log-event';
import { useOneAtATime } from '@/app/async/use-one-at-a-time';
import { sessionActions } from '@/app/session/session-slice';
import { useAppSelector } from '@/app/store/hooks';
import { type AppState, dispatch, store } from '@/app/store/store';
import type { RideRecord } from '@/booking/ride-record';
import {
  selectInitialDriverETAWithId,
  selectInitialPickupDistanceWithId,
  selectRideDetailsWithId,
  selectRideWithId,
} from '@/booking/ride-selectors';
import { bookingActions } from '@/booking/store/booking-slice';
import { selectNewFeatureFlags } from '@/config/selectors';
import { tellFailure } from '@/design/toast/tell-failure';
import { cancelBooking } from '../../lifecycle/leaving/cancel-booking';
import { useCancelIntent } from './use-cancel-intent';

const CLOSING_MS = 400;

/**
 * A driver who has said that they are at the pickup, and waits there, isn't sent away. One whose phone is
 * merely near may stand around the corner until the rider gives up.
 */
export const isDriverTooNear = ({ rideDetails, pickupDistance = 0 }: RideRecord, thresholdMetres = 0) =>
  !!rideDetails?.driverArrivalTime && pickupDistance <= thresholdMetres;

function selectIsDriverTooNear(state: AppState, rideId?: string) {
  const { pickupThresholdForReallocation } = selectNewFeatureFlags(state);
  return isDriverTooNear(selectRideWithId(state, rideId), pickupThresholdForReallocation);
}

interface FindAnotherDriver {
  bookingId: string;
  rideId?: string;
  /** The picture that the rider saw beside the offer. */
  imageKey?: string;
  onSuccess(): void;
  /** Closes the caller's sheet when there is no other driver to be had. */
  onClose(isOpen: false): void;
}

/** Lets the rider have another driver in place of the one who was assigned. */
export function useFindAnotherDriver({ bookingId, rideId, imageKey, ...then }: FindAnotherDriver) {
  const { isRunning: isLoading, run } = useOneAtATime();
  const intent = useCancelIntent(bookingId);
  const isOffered = !useAppSelector(state => selectIsDriverTooNear(state, rideId));

  const ask = async () => {
    intent.begin();
    const asked = store.getState();
    // The ride may lose its driver before the answer is there.
    dispatch(sessionActions.setFindAnotherDriver(true));
    const data = {
      reasonCode: 'CHANGE_DRIVER',
      additionalInfo: 'Change driver',
      ...({ reasonStage: 'OnAssign', reallocate: true } as const),
    };
    const outcome = await cancelBooking(bookingId, data, { isKept: intent.isRideKept });
    if (outcome !== 'done') return void dispatch(sessionActions.setFindAnotherDriver(false));
    logEvent('VR_USER_FIND_ANOTHER_DRIVER', {
      PickupETA: selectInitialDriverETAWithId(asked, rideId),
      PickupDistance: selectInitialPickupDistanceWithId(asked, rideId),
      imageKey,
      RideId: rideId,
      VehicleVariant: selectRideDetailsWithId(asked, rideId)?.vehicleVariant,
    });
    if (rideId) dispatch(bookingActions.driverSentAway({ id: bookingId, payload: rideId }));
    then.onSuccess();
  };

  const findAnotherDriver = () => {
    if (!selectIsDriverTooNear(store.getState(), rideId)) return run(ask);
    // They have arrived in this moment.
    then.onClose(false);
    const tell = () => tellFailure('DriverIsAlreadyAtPickupPointThisOptionIsntAvailable', 2500);
    setTimeout(tell, CLOSING_MS);
  };
  return { findAnotherDriver, keepDriver: intent.keepRide, isLoading, isOffered };
}
