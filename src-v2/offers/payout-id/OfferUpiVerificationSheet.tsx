/*
 * Joins the payout id hook to a sheet in which verifying and saving are separate steps. The
 * field's verify button only checks the id; the main button is enabled once that has worked, saves
 * the id and closes the sheet. The payment screen follows only when the press came from the offers
 * screen.
 */
import type { RefObject } from 'react';
import { View } from 'react-native';
import { navigate } from '@/app/routes/navigate';
import { navigationRef } from '@/app/routes/navigation-ref';
import { dispatch } from '@/app/store/store';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { SheetFrame } from '@/design/sheet/SheetFrame';
import type { SheetHandle } from '@/design/sheet/shared-refs/refs-context';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { beginLead } from '@/design/toast/begin-lead';
import type { AnyTextKey } from '@/i18n/translate';
import type { TranslationArg } from '@/i18n/translation-args';
import { PayoutIdField } from './PayoutIdField';
import { payoutApi } from './payout-endpoints';
import { payoutIdTexts as texts } from './payout-id-texts';
import { usePayoutId } from './use-payout-id';

/**
 * A refusal arrives as a failed call, which `unwrap` turns into a throw and the hook into the
 * failed state. On success the id is returned as it was typed, since this endpoint's answer isn't
 * read for another spelling.
 */
async function verifyVpa(vpa: string) {
  await dispatch(payoutApi.endpoints.paymentVerifyVpaPost.initiate({ vpa })).unwrap();
  return vpa;
}

interface OfferUpiVerificationSheetProps {
  /**
   * Comes from whoever presents the sheet, and is used here only to dismiss it after a save.
   */
  sheetRef: RefObject<SheetHandle | null>;
  primaryButtonTextKey?: AnyTextKey;
  primaryButtonTextArgs?: readonly TranslationArg[];
}

/** Asks where cashback should be paid: the content of the sheet that `upiVerificationSheetRef` presents. */
export function OfferUpiVerificationSheet(props: OfferUpiVerificationSheetProps) {
  const { sheetRef, primaryButtonTextKey = texts.AddUpiDetails, primaryButtonTextArgs } = props;
  const theme = useTheme();
  const payoutId = usePayoutId(verifyVpa);
  // Also true without a check when the typed id equals the one already saved. Confirming then
  // sends nothing and simply closes the sheet.
  const isVerified = payoutId.state === 'verified';

  const confirm = async () => {
    // Taken at the press, before the wait for the save, as is the screen's name below: the rider
    // may be elsewhere when the save ends.
    const lead = beginLead();
    // On a ride no confirmation opens: the card that asked for the id shows it.
    const isAtOffers = navigationRef.getCurrentRoute()?.name === 'offersScreen';
    // On a failure the rider has been told and the sheet stays open, so the same button can try
    // again.
    if (!(await payoutId.saveOrTell())) return;
    sheetRef.current?.dismiss();
    if (isAtOffers) lead(() => navigate('referralPayment', { isFromOffersAndEarnings: true }));
  };
  return (
    <SheetFrame testID="offer-upi-sheet" titleKey={texts.WhereToSendCashback}>
      <PayoutIdField
        upiId={payoutId.upiId}
        state={payoutId.state}
        onChangeUpiId={payoutId.onChangeUpiId}
        onVerifyPress={() => void payoutId.verify()}
        canTryAgain
        inputId="offer-upi-input"
        verifyId="offer-upi-verify-button"
      />
      {isVerified && (
        <View style={theme.style('flex-row items-center gap-2')}>
          <LineIcon name="info" size={18} color={theme.muted} />
          <Text textKey={texts.EditUpiIdHint} type="body-4" tone="muted" style={theme.style('flex-1')} />
        </View>
      )}
      <Button
        testID="offer-upi-primary-button"
        textKey={primaryButtonTextKey}
        args={primaryButtonTextArgs}
        disabled={!isVerified}
        isLoading={payoutId.isSaving}
        onPress={confirm}
      />
    </SheetFrame>
  );
}
