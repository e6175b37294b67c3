/*
 * Splits an offer's terms into lines and lists them, falling back to three translated standard
 * terms when no line has any text.
 */
import type { ScreenProps } from '@/app/routes/screen-params';
import { Screen } from '@/design/screen/Screen';
import { useTranslate } from '@/i18n/translate';
import { toTncItems } from './offer-card-item';
import { offerTexts as texts } from './offer-texts';
import { TermsList } from './TermsList';

/** The terms of one offer; those of all coupons when it brings none. */
export function CouponTermsConditionsScreen({ offerTnc }: ScreenProps<'couponTermsConditionsScreen'>) {
  const t = useTranslate();
  // Missing terms and terms made only of blank lines both give an empty list, so either case leads
  // to the standard terms.
  const own = toTncItems(offerTnc);
  const usual = [texts.CouponTermDeclared, texts.CouponTermNewCustomers, texts.CouponTermValidRide];
  return (
    <Screen titleKey={texts.CouponTermsAndConditions}>
      <TermsList terms={own.length > 0 ? own : usual.map(key => t(key))} />
    </Screen>
  );
}
