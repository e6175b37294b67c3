/*
 * Confirms a submitted UPI id on a full-screen success view and says what will be credited to it.
 * The outer component gathers the id, the amount and the way out from the store, the stored flags
 * and the route params; the inner one chooses the wording and draws it. The Done button and the
 * back press share one exit function, so both end in the same place.
 */
import { useState } from 'react';
import { View } from 'react-native';
import Animated, { FadeIn } from 'react-native-reanimated';
import { useDebounceBackPress } from '@/app/back-press/use-debounce-back-press';
import { selectPayoutVpa, selectReferralAmountToCollect } from '@/app/rider/user-selectors';
import { goBack, navigate } from '@/app/routes/navigate';
import type { ScreenProps } from '@/app/routes/screen-params';
import { getStringItem } from '@/app/storage/storage';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { LottieWithFallback } from '@/design/animations/LottieWithFallback';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { formatCurrencyAmount, getCurrencyApiType } from '@/i18n/formats/money';
import { inviteTexts as texts } from './referral-texts';

/**
 * Stands in for the collected amount when that is not above 0 and the first ride counts as taken.
 */
const FIRST_RIDE_CASHBACK = 50;
/**
 * Length of the fade with which the success animation, or its fallback tick, comes in.
 */
const FADE_MS = 1500;

/** Confirms that earnings have a UPI id to go to. */
export function ReferralPaymentScreen(params: ScreenProps<'referralPayment'>) {
  // Both flags default to false, so a caller that passes neither gets the plain exit by `goBack`
  // and may see an amount.
  const { fromReviewFeedback = false, isFromOffersAndEarnings = false } = params;
  const payoutVpa = useAppSelector(selectPayoutVpa);
  const due = useAppSelector(selectReferralAmountToCollect);
  // The amount is 0 as soon as it has been paid, and the rider should still see how much it was.
  const [amountToCollect] = useState(due);
  const { flowConfig, textConfig } = useAppSelector(selectAppConfig);
  // Storage holds strings, so only the exact text 'true' counts, and the config must enable the
  // cashback as well.
  const isFirstRideTaken =
    getStringItem('CUSTOMER_FIRST_RIDE') === 'true' && flowConfig.enableFirstRideCashback;

  // After a review the way leads home, since the review behind this screen is finished.
  const leave = () => (fromReviewFeedback ? navigate('homeTab_homeScreen') : goBack());
  // Returning true marks the press as handled; otherwise the default back action could run on top
  // of `leave`.
  useDebounceBackPress(() => {
    leave();
    return true;
  });
  // With 120 due the screen gets 120, whatever the first ride says. With 0 due it gets 50 if the
  // first ride counts as taken, and 0 if not, which leads to the wording without an amount.
  return (
    <ReferralPaymentUI
      payoutVpa={payoutVpa ?? ''}
      amount={amountToCollect > 0 || !isFirstRideTaken ? amountToCollect : FIRST_RIDE_CASHBACK}
      currencySymbol={textConfig.currencySymbol}
      isFromOffersAndEarnings={isFromOffersAndEarnings}
      onDonePress={leave}
    />
  );
}

interface ReferralPaymentUIProps {
  /**
   * An empty string when the store has no id.
   */
  payoutVpa: string;
  amount: number;
  currencySymbol: string;
  isFromOffersAndEarnings: boolean;
  onDonePress(): void;
}

function ReferralPaymentUI(props: ReferralPaymentUIProps) {
  const { payoutVpa, amount, currencySymbol, isFromOffersAndEarnings, onDonePress } = props;
  const theme = useTheme();
  const insets = useSafeAreaInsets();
  // Formatted on every render, but used only when `hasAmount` holds.
  const shownAmount = formatCurrencyAmount(amount, getCurrencyApiType(currencySymbol));
  // A cashback that comes later has no amount yet.
  const hasAmount = !isFromOffersAndEarnings && amount > 0;
  // `hasAmount` picks the text key and its arguments together, because the two texts take
  // different ones: the credit message needs amount, id and currency symbol, the other only the
  // id. Change both conditions at once, or the placeholders get the wrong values.
  return (
    <View
      testID="referral-payment"
      style={[
        theme.style('flex-1 items-center justify-center px-6 gap-3 bg-success'),
        { paddingTop: insets.top, paddingBottom: insets.bottom },
      ]}
    >
      <View style={theme.style('flex-1 items-center justify-center gap-3')}>
        <Animated.View entering={FadeIn.duration(FADE_MS)}>
          <LottieWithFallback
            name="success_lottie_v2"
            autoPlay
            loop
            style={{ width: 160, height: 160 }}
            fallback={
              <View style={theme.style('w-28 h-28 rounded-full bg-surface items-center justify-center')}>
                <LineIcon name="check" size={64} strokeWidth={2.5} color={theme.success} />
              </View>
            }
          />
        </Animated.View>
        <Text
          textKey={texts.UpiIdSubmitted}
          type="title"
          tone="onInverse"
          accessibilityRole="header"
          style={theme.style('mt-4 text-center')}
        />
        <Text
          textKey={hasAmount ? texts.UpiCreditMessage : texts.EarningsWillBeCreditedTo}
          args={hasAmount ? [shownAmount, payoutVpa, currencySymbol] : [payoutVpa]}
          type="body-2"
          tone="onInverse"
          style={theme.style('text-center')}
        />
      </View>
      <View style={theme.style('w-full')}>
        <Button
          testID="referral_payment_done_click"
          textKey="Done"
          bgColor={theme.surface}
          textColor={theme.text}
          onPress={onDonePress}
        />
      </View>
    </View>
  );
}
