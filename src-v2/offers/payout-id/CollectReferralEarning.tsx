/*
 * Joins the payout id hook to a sheet with an id field and a collect button. Verifying asks the
 * backend and, for a valid id, starts saving at once; collecting waits for that save, closes the
 * sheet and, on most screens, leads on to the payment screen. The flow component holds the state
 * and the navigation, and the UI component draws what it is given.
 */
import { answerOf } from '@/app/http/answer-of';
import { navigate } from '@/app/routes/navigate';
import { navigationRef } from '@/app/routes/navigation-ref';
import { dispatch } from '@/app/store/store';
import { Button } from '@/design/button/Button';
import { Image } from '@/design/pictures/Image';
import { SheetFrame } from '@/design/sheet/SheetFrame';
import { useRefsContext } from '@/design/sheet/shared-refs/refs-context';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { beginLead } from '@/design/toast/begin-lead';
import { useTranslate } from '@/i18n/translate';
import { PayoutIdField } from './PayoutIdField';
import { payoutApi } from './payout-endpoints';
import { payoutIdTexts as texts } from './payout-id-texts';
import { usePayoutId } from './use-payout-id';

/**
 * An invalid id comes back as an ordinary answer here, so `isValid` has to be read; `undefined`
 * makes the hook show the id as failed. A valid one is returned in the backend's spelling, and
 * that is what gets saved: `Asha@upi` may become `asha@upi`.
 */
async function verifyVpa(vpa: string) {
  const { referralVerifyVpaGet } = payoutApi.endpoints;
  // Without `forceRefetch` an id that was checked before could be answered from the query cache.
  const answer = await answerOf(dispatch(referralVerifyVpaGet.initiate({ vpa }, { forceRefetch: true })));
  return answer.isValid ? answer.vpa : undefined;
}

interface CollectReferralEarningFlowProps {
  /** Told when the rider goes on from here, and not merely closes the sheet. */
  setIsCollectEarningsPressed?(isPressed: boolean): void;
  /** The money is the cashback for the first ride. */
  customerFirstRide?: boolean;
}

/**
 * Asks where earnings should be paid: the content of the sheet that
 * `collectReferralEarningModalRef` presents.
 */
export function CollectReferralEarningFlow(props: CollectReferralEarningFlowProps) {
  const { setIsCollectEarningsPressed, customerFirstRide } = props;
  const { collectReferralEarningModalRef } = useRefsContext();
  // The hook keeps the function from the first render, so a check that changed between renders
  // would not be picked up.
  const payoutId = usePayoutId(verifyVpa);

  // The result of this early save is dropped, so a failure stays silent until the rider presses
  // collect.
  const verify = async () => {
    // Saves a valid id at once. `collect` waits for that, and tries again if it has failed.
    if (await payoutId.verify()) void payoutId.save();
  };
  const collect = async () => {
    const lead = beginLead();
    // Read before the wait, so the steps below go by the screen on which the rider pressed, even
    // if another one has opened meanwhile.
    const screen = navigationRef.getCurrentRoute()?.name;
    // By now `saveOrTell` has shown what went wrong. The sheet stays open, and the next press
    // saves again.
    if (!(await payoutId.saveOrTell())) return;
    setIsCollectEarningsPressed?.(true);
    collectReferralEarningModalRef.current?.dismiss();
    // From the referral earnings screen the rider goes nowhere else: the sheet closes and that is
    // all.
    if (screen === 'referralEarningsScreen') return;
    const fromReviewFeedback = screen === 'reviewAndFeedback';
    lead(
      () => navigate('referralPayment', { fromReviewFeedback, isFromOffersAndEarnings: false }),
      texts.CollectEarnings,
    );
  };
  return (
    <CollectReferralEarningUI
      payoutId={payoutId}
      customerFirstRide={customerFirstRide}
      onVerify={verify}
      onCollect={collect}
    />
  );
}

interface CollectReferralEarningUIProps {
  payoutId: ReturnType<typeof usePayoutId>;
  customerFirstRide?: boolean;
  onVerify(): void;
  onCollect(): void;
}

function CollectReferralEarningUI(props: CollectReferralEarningUIProps) {
  const { payoutId, customerFirstRide = false, onVerify, onCollect } = props;
  const t = useTranslate();
  const theme = useTheme();
  // Title, description and picture are chosen together, so the sheet can't mix the cashback
  // wording with the referral picture.
  const [title, description, image] = customerFirstRide
    ? [
        texts.CollectFirstRideCashbackEarnings,
        texts.VerifyYourUpiIdToReceiveYourFirstRideCashback,
        'first_ride_cashback_img',
      ]
    : [
        texts.CollectReferralEarnings,
        texts.VerifyYourUpiIdToReceiveYourReferralEarnings,
        'zv_ic_collect_earning_bg',
      ];
  return (
    <SheetFrame testID="collect-earnings">
      <Text textKey={title} type="title-3" accessibilityRole="header" style={theme.style('text-center')} />
      <Image
        image={image}
        resizeMode="contain"
        accessibilityLabel={t(texts.CollectEarningsImage)}
        style={theme.style('w-full h-32')}
      />
      <Text textKey={description} type="body-2" tone="muted" style={theme.style('text-center')} />
      <PayoutIdField
        upiId={payoutId.upiId}
        state={payoutId.state}
        onChangeUpiId={payoutId.onChangeUpiId}
        onVerifyPress={onVerify}
        canTryAgain={false}
        inputId="collect_referral_earning_upi_id"
        verifyId="collect_referral_earning_verify_upi"
      />
      <Button
        testID="collect_referral_earning_got_it"
        textKey={texts.CollectEarnings}
        disabled={payoutId.state !== 'verified'}
        isLoading={payoutId.isSaving}
        onPress={onCollect}
      />
    </SheetFrame>
  );
}
