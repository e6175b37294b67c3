import { Button } from '@/design/button/Button';
import { SheetFrame } from '@/design/sheet/SheetFrame';
import { ShownSheet } from '@/design/sheet/ShownSheet';
import type { EarlierQuestion } from '../purchase/use-purchase';
import { footerTexts as texts } from './footer-texts';

/**
 * Asks a rider who has a ticket for the same ride already, or waits for it, whether they want another one.
 */
export function EarlierPurchaseModal({ earlier, answer }: EarlierQuestion) {
  const { isUnderWay } = earlier;
  return (
    <ShownSheet onClose={() => answer(undefined)}>
      <SheetFrame
        titleKey={isUnderWay ? texts.PaymentForTripIsOpen : texts.TicketForTripIsHeld}
        testID="earlier-purchase"
      >
        <Button
          textKey={isUnderWay ? texts.ShowOpenPayment : texts.ShowHeldTicket}
          testID="earlier-purchase-show"
          onPress={() => answer('show')}
        />
        <Button
          type="secondary"
          textKey={texts.BuyAnotherTicket}
          testID="earlier-purchase-another"
          onPress={() => answer('another')}
        />
      </SheetFrame>
    </ShownSheet>
  );
}
