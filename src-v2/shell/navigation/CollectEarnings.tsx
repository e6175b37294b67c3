import { useState } from 'react';
import { navigationRef } from '@/app/routes/navigation-ref';
import { store } from '@/app/store/store';
import { selectAppConfig } from '@/config/selectors';
import { selectSuffixButton } from '@/home/overlay/suffix-buttons';
import { CollectReferralEarningFlow } from '@/offers/payout-id/CollectReferralEarning';

/** Whether the money is the first ride's cashback, and not what invitations have earned. */
function isFirstRideCashback(): boolean {
  const state = store.getState();
  const screen = navigationRef.getCurrentRoute()?.name;
  if (screen === 'homeTab_homeScreen') return selectSuffixButton(state) === 'claimCashback';
  return screen === 'reviewAndFeedback' && selectAppConfig(state).flowConfig.enableFirstRideCashback;
}

export function CollectEarnings({ onCollect }: { onCollect(): void }) {
  // Decided when the sheet opens, since the rider may be on another screen by the time it closes.
  const [customerFirstRide] = useState(isFirstRideCashback);
  return (
    <CollectReferralEarningFlow
      customerFirstRide={customerFirstRide}
      setIsCollectEarningsPressed={onCollect}
    />
  );
}
