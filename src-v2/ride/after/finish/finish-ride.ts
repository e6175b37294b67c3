import { api } from '@/app/http/api';
import { selectToken } from '@/app/rider/auth-slice';
import { userActions } from '@/app/rider/user-slice';
import { dispatch, store } from '@/app/store/store';
import { bookingActions } from '../../booking/booking-slice';
import { flowStatusApi } from '../../booking/flow-status/flow-status-endpoints';
import { returnHome } from '../../trip/leave-ride';

/** Puts away what belonged to the ride and brings the rider home. */
export function finishRide(bookingId: string) {
  const id = selectToken(store.getState());
  dispatch(bookingActions.setPostRideCustomerTip({ id: bookingId, payload: undefined }));
  dispatch(userActions.setSelectedPaymentMethod({ id, payload: null }));
  dispatch(api.util.invalidateTags(['Rewards']));
  returnHome(bookingId, 'ride_rated');
}

/** The rider doesn't want to rate the ride. The backend is told, so that it doesn't ask again. */
export function skipRating(bookingId: string) {
  const { frontendNotifyEventPost } = flowStatusApi.endpoints;
  void dispatch(frontendNotifyEventPost.initiate({ event: 'RATE_DRIVER_SKIPPED' }, { track: false }));
  finishRide(bookingId);
}
