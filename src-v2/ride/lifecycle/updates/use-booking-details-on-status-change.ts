import { useRef } from 'react';
import { usePolling } from '@/app/async/use-polling';
import type { BookingStatusAPIEntity } from '@/app/endpoints/booking-status';
import { isLostAlone, lineBackOrMs } from '@/app/http/connection/line';
import { hear } from '@/app/http/heard';
import { useIsVisible } from '@/app/session/use-is-visible';
import { dispatch, store } from '@/app/store/store';
import { firstLiveRide, isRental } from '@/booking/booking-kind';
import { bookingApi } from '@/booking/endpoints/booking-endpoints';
import { rideActions } from '@/booking/ride-slice';
import {
  selectBookingDetailsWithId,
  selectBookingWithId,
  selectRideIdWithBookingId,
} from '@/booking/store/booking-selectors';
import { bookingActions } from '@/booking/store/booking-slice';
import { isSosRunning } from '../../sos-running';
import { checkIfBookingChanged, getCurrentStopCondition, resolveDetailsTrigger } from './booking-changes';
import { fetchDetails } from './fetch-details';

/** While nobody looks, only the ride's end matters: it stops sharing the position. Pushes tell the rest. */
const UNSEEN_POLL_MS = 30_000;
/**
 * In a longer pause, as in a pocket, the next driver can come as far as the last one
 * was: the status tells nothing.
 */
const LONG_PAUSE_MS = 10_000;
/** Each look at the status would ask for details that get lost while all else gets through. */
const DETAILS_REST_MS = 8000;

const { getBookingStatusById, getBookingDetails } = bookingApi.endpoints;

/** Asks for the short status. It lacks some changes of a rental, so for a rental it fetches the booking. */
async function askStatus(bookingId: string): Promise<BookingStatusAPIEntity | undefined> {
  if (!isRental(selectBookingDetailsWithId(store.getState(), bookingId))) {
    return dispatch(getBookingStatusById.initiate(bookingId, { track: false })).unwrap();
  }
  await dispatch(getBookingDetails.initiate(bookingId, { track: false })).unwrap();
  return undefined;
}

function keepStatus(bookingId: string, { isSilentReallocation = false, stopInfo }: BookingStatusAPIEntity) {
  dispatch(bookingActions.setIsSilentReallocation({ id: bookingId, payload: isSilentReallocation }));
  const rideId = stopInfo?.[0]?.rideId;
  if (rideId) dispatch(rideActions.setStopInfo({ id: rideId, payload: getCurrentStopCondition(stopInfo) }));
}

/** Stores where the driver drops another rider first. The status doesn't name the place after that. */
function keepPreviousDrop(bookingId: string, status: BookingStatusAPIEntity) {
  const { driversPreviousRideDropLocLat: latitude, driversPreviousRideDropLocLon: longitude } = status;
  const isKnown = latitude !== undefined && longitude !== undefined;
  const id = selectRideIdWithBookingId(store.getState(), bookingId);
  dispatch(rideActions.setPreviousDrop({ id, payload: isKnown ? { latitude, longitude } : undefined }));
}

/**
 * Keeps a booking and its rides up to date in the stores until the booking is over. Its details are fetched
 * when its status has changed, and after every look with `alwaysFetchDetails`.
 */
export function useBookingDetailsOnStatusChange(
  bookingId: string,
  pollingInterval = 2000,
  alwaysFetchDetails = false,
  enabled = true,
) {
  /** The booking whose details have just got lost. */
  const resting = useRef<string>(undefined);
  /** The last status whose details have arrived. */
  const seen = useRef<BookingStatusAPIEntity>(undefined);
  const isVisible = useIsVisible();
  /** When the rider last saw all that had changed by then. */
  const shownAt = useRef(0);

  async function restDetails() {
    resting.current = bookingId;
    await lineBackOrMs(DETAILS_REST_MS);
    resting.current = undefined;
  }

  usePolling({
    callApiFn: askStatus,
    params: bookingId,
    pollingInterval,
    unseenInterval: UNSEEN_POLL_MS,
    triesLine: true,
    conditionToCall: () => {
      const known = selectBookingDetailsWithId(store.getState(), bookingId);
      const seenStatus = seen.current?.id === bookingId ? seen.current.bookingStatus : undefined;
      const status = isRental(known) ? known?.status : seenStatus;
      const isOver = status === 'COMPLETED' || status === 'CANCELLED';
      // The rating waits until a running SOS has ended.
      return !isOver || isSosRunning(store.getState(), bookingId);
    },
    async postApiCall(status) {
      if (!status) return;
      const previous = seen.current?.id === bookingId ? seen.current : undefined;
      const changed = checkIfBookingChanged(previous, status);
      const { isUpdateRequired } = selectBookingWithId(store.getState(), bookingId);
      // Between two looks one driver can give the ride back and another take it:
      // the status then reads as before.
      const known = selectBookingDetailsWithId(store.getState(), bookingId);
      const lacksDriver = status.bookingStatus === 'TRIP_ASSIGNED' && !!known && !firstLiveRide(known);
      const hasPaused = isVisible && Date.now() - shownAt.current > LONG_PAUSE_MS;
      if (changed || alwaysFetchDetails || isUpdateRequired || lacksDriver || hasPaused) {
        keepStatus(bookingId, status);
        if (resting.current === bookingId) return;
        await fetchDetails(bookingId, resolveDetailsTrigger(changed, !!previous)).catch(error => {
          if (isLostAlone(error)) void restDetails();
          throw error;
        });
        if (isUpdateRequired) dispatch(bookingActions.setIsUpdateRequired({ id: bookingId, payload: false }));
        keepPreviousDrop(bookingId, status);
        seen.current = status;
      }
      // Also when nothing has changed, what the phone shows is the truth.
      hear(`booking ${bookingId}`);
      if (isVisible) shownAt.current = Date.now();
    },
    forceRefetchDeps: [bookingId],
    enable: enabled && !!bookingId,
  });
}
