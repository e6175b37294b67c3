import { dispatch } from '@/app/store/store';
import { estimateApi } from './estimate-endpoints';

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
