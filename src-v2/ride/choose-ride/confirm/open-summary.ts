import { navigate } from '@/app/routes/navigate';
import { store } from '@/app/store/store';
import { endOpenDeposit } from '@/ride/lifecycle/deposit/follow-left-deposit';
import { selectIsScheduled } from '@/ride/search/time/use-schedule-ride';
import { isFixedFare, type PricingItem, TripCategory } from '../../search/pricing/pricing-item';

const longTrips: readonly TripCategory[] = [
  TripCategory.Rental,
  TripCategory.InterCity,
  TripCategory.CrossCity,
];

/**
 * A long trip, and a fixed fare for later, are looked at as a whole before they are booked, which the summary
 * does. False for any other ride.
 */
export function openSummary(item: PricingItem | undefined): boolean {
  const isFixedForLater =
    item?.tripCategory === TripCategory.OneWay && isFixedFare(item) && selectIsScheduled(store.getState());
  if (!item || !(isFixedForLater || longTrips.includes(item.tripCategory))) return false;
  void endOpenDeposit();
  navigate('preBookRideSummary');
  return true;
}
