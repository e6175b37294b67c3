/*
 * Connects the voucher screen to its actions: redeeming opens the link outside the app, and the
 * help button mounts a sheet with the steps. All data comes from the route parameters; the only
 * state is whether that sheet is open.
 */
import { useState } from 'react';
import { navigate } from '@/app/routes/navigate';
import type { ScreenProps } from '@/app/routes/screen-params';
import { openOutside } from '@/platform/links/incoming-links';
import { CouponRevealUI } from './CouponRevealUI';
import { VoucherDetailSheet } from './VoucherDetailSheet';

/** One voucher, with its code in large and the way to use it. */
export function CouponRevealFlow(params: ScreenProps<'couponRevealScreen'>) {
  const { couponCode, redeemUrl, howToRedeemSteps, bannerImageUri, voucherTitle } = params;
  const { termsAndConditions: termsText, termsUrl } = params;
  const [isExplaining, setIsExplaining] = useState(false);
  const stopExplaining = () => setIsExplaining(false);
  /** Shows the campaign's terms, or opens their web page if the campaign only has an address. */
  const openTerms = () => {
    // The sheet is closed first, so it doesn't stay open over the terms.
    stopExplaining();
    if (termsText) navigate('myRewardsTermsScreen', { termsText });
    else if (termsUrl) openOutside(termsUrl).catch(() => {});
  };
  // Gives the parameters the shape that the sheet expects. The hero picture travels as
  // bannerImageUri, so it is put back here.
  const reward = {
    ...params,
    id: couponCode,
    offerCode: couponCode,
    title: voucherTitle,
    heroImageUri: bannerImageUri,
    steps: howToRedeemSteps,
  };
  return (
    <>
      <CouponRevealUI
        {...params}
        canRedeem={redeemUrl !== ''}
        onRedeem={() => void openOutside(redeemUrl).catch(() => {})}
        onHowToRedeem={() => setIsExplaining(true)}
      />
      {isExplaining && (
        <VoucherDetailSheet
          reward={reward}
          showOfferCode
          onClose={stopExplaining}
          onTermsPress={termsText || termsUrl ? openTerms : undefined}
        />
      )}
    </>
  );
}
