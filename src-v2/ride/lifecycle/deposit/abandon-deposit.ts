import { handleApiCallWithOfflineFallback } from '@/app/http/connection/offline-fallback';
import { dropPendingRequests } from '@/app/http/connection/pending-requests';
import { isAtTabs, navigate } from '@/app/routes/navigate';
import { resetIds } from '@/app/session/booking-flow-actions';
import { dispatch } from '@/app/store/store';
import { leaveSearch } from '@/places/search/steps/leave-search';
import { isBetweenSearches, leadRider } from '../../lead-rider';
import { bookedTripSettled, bookingDepositCleared } from './deposit-slice';

const data = {
  additionalInfo: 'others',
  reallocate: false,
  reasonCode: '',
  reasonStage: 'OnSearch',
} as const;

/**
 * Cancels a booking without waiting for the answer. Without one it is cancelled
 * again later: a driver would come.
 */
export function cancelUnpaidBooking(bookingId: string) {
  void handleApiCallWithOfflineFallback({ endpoint: 'cancelBooking', mutationConfig: { bookingId, data } });
  resetIds(bookingId);
  dispatch(bookedTripSettled(bookingId));
}

/**
 * Whoever pays for a booking wants it after all, though the backend has yet to
 * hear that they had cancelled it.
 */
export const takeBackCancellation = (bookingId: string) =>
  dropPendingRequests('cancelBooking', waiting => (waiting as { bookingId: string }).bookingId === bookingId);

/** Leads home from a deposit. A booking that wasn't paid for ends. */
export function abandonDeposit({ bookingId, unpaid }: { bookingId: string | null; unpaid: boolean }) {
  if (bookingId && unpaid) cancelUnpaidBooking(bookingId);
  dispatch(bookingDepositCleared());
  leaveSearch('bookingDepositAbandoned');
  // The rider may have opened something else by now, such as an SOS.
  leadRider('depositLeft', {
    isWanted: isBetweenSearches,
    to: () => void (isAtTabs() || navigate('homeTab_homeScreen')),
  });
}
