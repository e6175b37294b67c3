import { useAppSelector } from '@/app/store/hooks';
import { useRide } from '@/booking/use-ride';
import { selectFeatureFlags } from '@/config/selectors';

/** Whether `PostRideStartFragment` lies over the ride's map, in cities that show none on board. */
export function useHasPostStartView(bookingId: string): boolean {
  const { ride } = useRide(bookingId);
  const isInCity = useAppSelector(state => selectFeatureFlags(state).postRideStartFragment);
  return isInCity && (ride?.status === 'INPROGRESS' || ride?.status === 'COMPLETED');
}
