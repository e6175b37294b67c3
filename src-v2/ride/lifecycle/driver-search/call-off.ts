import { dispatch } from '@/app/store/store';
import { bookingApi } from '@/booking/endpoints/booking-endpoints';
import { estimateApi } from './estimate-endpoints';

interface Asked {
  bookingId: string | null;
  estimateId: string | null;
}

async function cancelViaEstimate(estimateId: string): Promise<boolean> {
  const { estimateEstimateIdCancelPost: cancel } = estimateApi.endpoints;
  const { result } = await dispatch(cancel.initiate({ estimateId })).unwrap();
  return result === 'Success';
}

/**
 * Tells the backend that no driver is wanted any more. False when it may send one all the same, because one was being
 * assigned already. Fails when the call does, and while nobody knows what they are asked for.
 */
export async function callOffDrivers({ bookingId, estimateId }: Asked): Promise<boolean> {
  if (bookingId) {
    const data = {
      additionalInfo: 'others',
      reallocate: false,
      reasonCode: '',
      reasonStage: 'OnSearch',
    } as const;
    await dispatch(bookingApi.endpoints.cancelBooking.initiate({ bookingId, data })).unwrap();
    return true;
  }
  if (!estimateId) throw new Error('It isn’t known yet what drivers are asked for');
  return cancelViaEstimate(estimateId);
}
