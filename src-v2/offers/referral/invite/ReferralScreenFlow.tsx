/*
 * Gathers what the invite screen shows from the store and gives it to `ReferralScreenUI` together
 * with the actions. It draws at once from the values already stored, while a profile refresh runs
 * once per mount in the background. The QR sheet is opened through its shared ref, and the FAQ by
 * navigation.
 */
import { useEffect } from 'react';
import { quietly } from '@/app/async/quietly';
import { refreshProfile } from '@/app/rider/refresh-profile';
import {
  selectPayoutVpa,
  selectReferralAmountToCollect,
  selectUserProfile,
} from '@/app/rider/user-selectors';
import { navigate } from '@/app/routes/navigate';
import { selectOperatingCity } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig, selectAppReadableName, selectReferralPayoutConfigV2 } from '@/config/selectors';
import { useRefsContext } from '@/design/sheet/shared-refs/refs-context';
import { shareApp } from '@/links/sharing/share-invite';
import { getBodyHeaderData } from './get-body-header-data';
import { ReferralScreenUI } from './ReferralScreenUI';

/** The rider's invite code, ways to share it, and what it has earned. */
export function ReferralScreenFlow() {
  const { qrViewModalRef } = useRefsContext();
  const profile = useAppSelector(selectUserProfile);
  const payoutVpa = useAppSelector(selectPayoutVpa);
  // Goes into `getBodyHeaderData` with the UPI id, the currency symbol and the amount already
  // paid, which together make up the earnings part.
  const amountToCollect = useAppSelector(selectReferralAmountToCollect);
  const operatingCity = useAppSelector(selectOperatingCity);
  const readableName = useAppSelector(selectAppReadableName);
  const { currencySymbol } = useAppSelector(selectAppConfig).textConfig;
  // Undefined without a profile or a code. The screen receives it that way and can tell that it is
  // missing, whereas `shareApp` is given an empty string.
  const code = profile?.customerReferralCode;
  // A friend may have taken a first ride meanwhile.
  useEffect(() => void quietly('The profile was not fetched again:', refreshProfile), []);
  return (
    <ReferralScreenUI
      payout={useAppSelector(selectReferralPayoutConfigV2)}
      currencySymbol={currencySymbol}
      earnings={getBodyHeaderData({
        payoutVpa,
        amountToCollect,
        currencySymbol,
        amountPaid: profile?.referralAmountPaid,
      })}
      customerReferralCode={code}
      appName={readableName}
      onShare={() => void shareApp(operatingCity, code ?? '', readableName, true)}
      onShowQr={() => qrViewModalRef.current?.present()}
      onOpenFaq={() => navigate('referralFaq')}
    />
  );
}
