import { navigate } from '@/app/routes/navigate';
import { dispatch } from '@/app/store/store';
import { leaveSearch } from '@/places/search/steps/leave-search';
import { bookingApi } from '../../booking/endpoints/booking-endpoints';
import { bookingDepositCleared } from './deposit-slice';

const data = {
  additionalInfo: 'others',
  reallocate: false,
  reasonCode: '',
  reasonStage: 'OnSearch',
} as const;

/** Leads home from a deposit. A booking that wasn't paid for ends; nobody waits for that. */
export function abandonDeposit({ bookingId, unpaid }: { bookingId: string | null; unpaid: boolean }) {
  if (bookingId && unpaid) void dispatch(bookingApi.endpoints.cancelBooking.initiate({ bookingId, data }));
  dispatch(bookingDepositCleared());
  leaveSearch('bookingDepositAbandoned');
  navigate('homeTab_homeScreen');
}
