/*
 * Lets the rider enter a coupon code and has the parent apply it. The parent owns the code and
 * does the applying, while the sheet keeps the `step` that says how the last attempt went. A press
 * on the button or the keyboard's done key runs `apply`, which moves from entry through applying
 * to applied or refused. Applied replaces the form with a success view and starts the timer that
 * calls `onClose`; refused keeps the form open with an error.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { View } from 'react-native';
import { logEvent } from '@/app/analytics/log-event';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { LottieWithFallback } from '@/design/animations/LottieWithFallback';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { InputField } from '@/design/inputs/InputField';
import { SheetTextInput } from '@/design/inputs/SheetTextInput';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { couponTexts as texts } from './coupon-texts';

/**
 * Leaves the success view on screen for 1.3 seconds before the sheet asks to be closed.
 */
const CLOSES_AFTER_MS = 1300;
const LONGEST_CODE = 30;

interface CouponCodeSheetProps {
  /**
   * The input is controlled: the parent has to store what `onCouponCodeChange` reports and pass it
   * back here, or typing has no effect.
   */
  couponCode: string;
  onCouponCodeChange(code: string): void;
  /** Returns whether the code was applied. */
  onApply(code: string): Promise<boolean> | boolean;
  /**
   * Called after success and also before `onViewMorePress`. The sheet doesn't hide itself, so the
   * parent has to take it away.
   */
  onClose(): void;
  onViewMorePress(): void;
  isApplyLoading?: boolean;
  isApplyDisabled?: boolean;
}

/**
 * Stands in for the check animation at the same 80 by 80 size, so the layout stays put whichever
 * of them is shown.
 */
const Tick = () => {
  const theme = useTheme();
  return (
    <View style={theme.style('w-20 h-20 rounded-full bg-success items-center justify-center')}>
      <LineIcon name="check" size={44} strokeWidth={3} color={theme.onInverse} />
    </View>
  );
};

const CouponApplied = () => {
  const theme = useTheme();
  return (
    <View accessibilityLiveRegion="polite" style={theme.style('items-center gap-4 py-8')}>
      <LottieWithFallback
        name="check_animation"
        loop={false}
        autoPlay
        style={{ width: 80, height: 80 }}
        fallback={<Tick />}
      />
      <Text textKey={texts.OfferCouponApplied} type="title-3" />
    </View>
  );
};

/** Takes a coupon code. It closes by itself once a code has been applied. */
export function CouponCodeSheet({
  couponCode,
  onCouponCodeChange,
  onApply,
  onClose,
  onViewMorePress,
  isApplyLoading = false,
  isApplyDisabled = false,
}: CouponCodeSheetProps) {
  const t = useTranslate();
  const theme = useTheme();
  const { bottom } = useSafeAreaInsets();
  const { useOffersPromotionFlow, useNewOffersUI } = useAppSelector(selectAppConfig).uiConfig;
  const [step, setStep] = useState<'entry' | 'applying' | 'refused' | 'applied'>('entry');
  // Loading may come from the parent or from an attempt started here; either one blocks another
  // attempt.
  const isLoading = isApplyLoading || step === 'applying';
  // A code of nothing but spaces counts as empty. The trimmed text serves this test only:
  // `onApply` receives the code as it was typed.
  const isDisabled = isApplyDisabled || couponCode.trim() === '';

  const apply = async () => {
    // The keyboard's done key calls this too and knows nothing of the button's disabled state, so
    // the check has to be made here as well.
    if (isDisabled || isLoading) return;
    setStep('applying');
    // Calling `onApply` inside the chain treats its outcomes alike: a plain boolean, a promise, a
    // rejection or an error thrown at once. The last two count as a refusal, so the sheet can't
    // get stuck in “applying”.
    const isApplied = await Promise.resolve(couponCode)
      .then(onApply)
      .catch(() => false);
    setStep(isApplied ? 'applied' : 'refused');
  };
  // Gives the timer the latest `onClose` without making it a dependency of the effect. Otherwise a
  // parent that passes a new function on each render would restart the countdown.
  const close = useEffectEvent(onClose);
  useEffect(() => {
    if (step !== 'applied') return;
    const timer = setTimeout(close, CLOSES_AFTER_MS);
    // Runs when the sheet is unmounted before the time is up. Without it, the old timer would
    // still call `onClose` and could close a sheet opened since.
    return () => clearTimeout(timer);
  }, [step]);

  const viewMore = () => {
    logEvent('VR_OFFER_COUPON_VIEW_MORE_CLICKED');
    // Closing comes first, so that whatever `onViewMorePress` opens isn't closed by this call.
    onClose();
    onViewMorePress();
  };

  // Both views share this frame. The bottom inset keeps the content clear of the system's area at
  // the screen edge.
  const frame = [theme.style('gap-4 px-4 pt-6'), { paddingBottom: bottom }];
  if (step === 'applied')
    return (
      <View style={frame}>
        <CouponApplied />
      </View>
    );
  return (
    <View style={frame}>
      <View style={theme.style('flex-row items-center gap-2')}>
        <Text
          textKey={texts.EnterYourCouponCode}
          type="title-3"
          accessibilityRole="header"
          style={theme.style('flex-1')}
        />
        {useOffersPromotionFlow && useNewOffersUI && (
          <Button
            testID="coupon-sheet-view-more-button"
            type="link"
            size="sm"
            textKey={texts.ViewMore}
            accessibilityLabel={t(texts.ViewMoreOffers)}
            onPress={viewMore}
          />
        )}
      </View>
      <View style={theme.style('gap-1.5')}>
        <InputField
          type="secondary"
          Input={SheetTextInput}
          testID="coupon-sheet-input"
          accessibleLabel={t(texts.CouponCodeInput)}
          placeholder={t('EnterCode')}
          value={couponCode}
          hasError={step === 'refused'}
          maxLength={LONGEST_CODE}
          autoCapitalize="characters"
          autoCorrect={false}
          autoFocus
          returnKeyType="done"
          onSubmitEditing={apply}
          onChangeText={code => {
            // Editing the code after a refusal removes the error, which belonged to the previous
            // code.
            setStep('entry');
            onCouponCodeChange(code);
          }}
        />
        {step === 'refused' && (
          <Text
            textKey={texts.InvalidCouponCode}
            type="body-4"
            tone="danger"
            accessibilityRole="alert"
            aria-live="assertive"
          />
        )}
      </View>
      <Button
        testID="coupon-sheet-apply-button"
        size="lg"
        textKey={texts.Apply}
        disabled={isDisabled}
        isLoading={isLoading}
        onPress={apply}
      />
    </View>
  );
}
