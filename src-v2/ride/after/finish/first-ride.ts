import { quietly } from '@/app/async/quietly';
import { refreshProfile } from '@/app/rider/refresh-profile';
import { selectUserProfile } from '@/app/rider/user-selectors';
import { getStringItem, setStringItem } from '@/app/storage/storage';
import { store } from '@/app/store/store';
import { selectAppConfig } from '@/config/selectors';
import { selectNeedsPayoutId } from '@/offers/payout-id/needs-payout-id';

const isKnown = () => !!getStringItem('CUSTOMER_FIRST_RIDE');

/**
 * Only the backend can tell that this ride was the rider's first. It is asked while the rider still rates.
 */
export async function askWhetherFirstRide(): Promise<void> {
  if (isKnown()) return;
  await quietly('Nobody says whether this was the first ride:', refreshProfile);
}

/**
 * True once at most: when the first ride has earned money, and the rider hasn't said yet where it should go.
 */
export function completeFirstRide(): boolean {
  const state = store.getState();
  const profile = selectUserProfile(state);
  if (isKnown() || !profile?.hasTakenRide) return false;
  setStringItem('CUSTOMER_FIRST_RIDE', 'true');

  const { isPayoutEnabled, referredByEarnings = 0, referralEarnings = 0 } = profile;
  const hasEarned = !!isPayoutEnabled && (referredByEarnings > 0 || referralEarnings > 0);
  return (
    selectNeedsPayoutId(state) && (selectAppConfig(state).flowConfig.enableFirstRideCashback || hasEarned)
  );
}
