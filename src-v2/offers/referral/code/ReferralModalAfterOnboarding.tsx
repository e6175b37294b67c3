/*
 * Shows a new rider the benefit of the referral and offers one button that starts the search for a
 * ride. The amount and the currency symbol come from the config in the store, and the sheet is
 * closed through its shared ref.
 */
import { gotoStage } from '@/app/session/goto-stage';
import { BottomSheetStage } from '@/app/session/session-enums';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig, selectReferralYouGet } from '@/config/selectors';
import { Button } from '@/design/button/Button';
import { Image } from '@/design/pictures/Image';
import { SheetFrame } from '@/design/sheet/SheetFrame';
import { useRefsContext } from '@/design/sheet/shared-refs/refs-context';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { referralTexts as texts } from '../referral-texts';

/** Tells a new rider who came with a code what the first ride brings, and leads to it. */
export function ReferralModalAfterOnboarding() {
  const t = useTranslate();
  const theme = useTheme();
  const { referralModalAfterOnboardingRef } = useRefsContext();
  // A number from the config that is turned into a string below, as the arguments of a text are
  // passed as strings here, with the currency symbol second.
  const youGet = useAppSelector(selectReferralYouGet);
  const { currencySymbol } = useAppSelector(selectAppConfig).textConfig;

  // The sheet has to be dismissed explicitly, because changing the stage is a separate step that
  // knows nothing of this ref. The second argument names this sheet as the origin of the change.
  const takeRide = () => {
    referralModalAfterOnboardingRef.current?.dismiss();
    gotoStage(BottomSheetStage.Search, 'refModalAfterOnboarding');
  };
  return (
    <SheetFrame testID="referral-benefit">
      <Image
        image="zv_ic_referral_coins"
        resizeMode="contain"
        accessibilityLabel={t(texts.ReferralCoinsImage)}
        style={theme.style('w-full h-36')}
      />
      <Text
        textKey={texts.GetXReferralBenefit}
        args={[String(youGet), currencySymbol]}
        type="title-3"
        accessibilityRole="header"
        style={theme.style('text-center')}
      />
      <Text
        textKey={texts.GetReferralBenefitHint}
        type="body-2"
        tone="muted"
        style={theme.style('text-center')}
      />
      <Button testID="referral_modal_take_a_ride" textKey={texts.TakeARideNow} onPress={takeRide} />
    </SheetFrame>
  );
}
