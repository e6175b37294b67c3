/*
 * Offers a pass for the bus behind a code, with a single ticket as the other way on. The passes on
 * sale come from a cached query and the ids that the bus accepts from the boarding view. The first
 * pass found in both is offered with its price. Buying runs through the shared purchase hook,
 * whose progress locks the buttons, and the sheet closes itself once the payment page is open
 * during that purchase.
 */
import { useEffect, useEffectEvent } from 'react';
import type { PassAPIEntity } from '@/api/entities/transit/passes';
import { logEvent } from '@/app/analytics/log-event';
import { selectIsPaymentPageOpen } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { Button } from '@/design/button/Button';
import { LoadedContent } from '@/design/screen/LoadedContent';
import { SheetFrame } from '@/design/sheet/SheetFrame';
import { ShownSheet } from '@/design/sheet/ShownSheet';
import { Text } from '@/design/text/Text';
import { amountText } from '@/i18n/formats/money';
import { useBuyPass } from '../../../booking/pass/buy-pass';
import { lastMidnightInIndia } from '../../../passes/pass-dates';
import { useCachedAvailablePasses } from '../../../passes/use-cached-passes';
import { useBoardingView } from '../boarding-view';
import { codeTexts as texts } from '../code-texts';

interface TouristBusProps {
  otp: string;
  /**
   * Called when the rider dismisses the sheet, and also by the effect below when the payment page
   * opens.
   */
  onClose(): void;
  /** The rider wants no pass, but a ticket for this ride. */
  onSearchTouristBusDestination(): void;
}

/** Sells the pass that a tourist bus takes. */
export function TouristBusBottomsheet({ otp, onClose, onSearchTouristBusDestination }: TouristBusProps) {
  const available = useCachedAvailablePasses();
  const { eligiblePassIds } = useBoardingView(otp);
  const { isBuying: isProcessingPayment, buy } = useBuyPass();
  const isPageOpen = useAppSelector(selectIsPaymentPageOpen);
  // The effect event calls the newest onClose without making it a dependency, so a parent that
  // passes a new function on each render doesn't rerun the effect.
  const close = useEffectEvent(onClose);
  // Both conditions are needed: a purchase may be under way before its page is open, and a payment
  // page may be open without a purchase started here.
  useEffect(() => {
    // The payment page comes up under sheets, so this one makes way.
    if (isProcessingPayment && isPageOpen) close();
  }, [isProcessingPayment, isPageOpen]);

  function onBuyTouristBusTicket(pass: PassAPIEntity) {
    logEvent('VR_BUS_OTP_BUY_TOURIST_BUS_TICKET', { otp });
    buy(pass, lastMidnightInIndia(), { source: 'busOtpFlow' });
  }

  return (
    <ShownSheet onClose={onClose}>
      <SheetFrame titleKey={texts.TouristBusTitle} testID="tourist-bus">
        <LoadedContent query={available}>
          {categories => {
            // The order on sale decides, not the order of the eligible ids. With passes a and b in
            // one category, c in the next, and eligible ids c and b, the sheet offers b.
            const pass = categories
              .flatMap(category => category.passes)
              .find(({ id }) => eligiblePassIds.includes(id));
            // Only the offer is replaced by this text. The single ticket button stands outside the
            // loaded content, so it stays available here.
            if (!pass) return <Text textKey={texts.TouristPassUnavailable} type="body-2" tone="muted" />;
            return (
              <>
                <Text
                  textKey={texts.TouristBusOffer}
                  args={[pass.name ?? pass.code]}
                  type="body-2"
                  tone="muted"
                />
                <Button
                  textKey={texts.BuyTouristPass}
                  args={[amountText(pass.amount)]}
                  testID="tourist-bus-buy"
                  isLoading={isProcessingPayment}
                  onPress={() => onBuyTouristBusTicket(pass)}
                />
              </>
            );
          }}
        </LoadedContent>
        <Button
          type="secondary"
          textKey={texts.TouristSingleTicket}
          testID="tourist-bus-single"
          disabled={isProcessingPayment}
          onPress={onSearchTouristBusDestination}
        />
      </SheetFrame>
    </ShownSheet>
  );
}
