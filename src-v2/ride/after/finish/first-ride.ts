import { profileApi } from '@/app/endpoints/profile-endpoints';
import { answerOf } from '@/app/http/answer-of';
import { changeRider } from '@/app/rider/change-rider';
import { selectUserProfile } from '@/app/rider/user-selectors';
import { getStringItem, setStringItem } from '@/app/storage/storage';
import { dispatch, store } from '@/app/store/store';
import { selectAppConfig } from '@/config/selectors';
import { selectNeedsPayoutId } from '@/offers/payout-id/needs-payout-id';

const isKnown = () => !!getStringItem('CUSTOMER_FIRST_RIDE');

/** Only the backend can tell that this ride was the rider's first. It is asked while the rider still rates. */
export async function askWhetherFirstRide(): Promise<void> {
  if (isKnown()) return;
  const { getProfile } = profileApi.endpoints;
  const request = dispatch(getProfile.initiate(undefined, { forceRefetch: true }));
  const profile = await answerOf(request).catch(() => undefined);
  if (profile) changeRider.setProfile(profile);
}

/** True once at most: when the first ride has earned money, and the rider hasn't said yet where it should go. */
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
