/*
 * Adds the rider's way to pay to the ride footer where cards are on, and otherwise passes the
 * footer through unchanged. The payment label comes from the store's chosen method and the state
 * of the saved cards, and a press opens the sheet to change it.
 */
import { useState } from 'react';
import { useAppSelector } from '@/app/store/hooks';
import { useTranslate } from '@/i18n/translate';
import { cardTexts } from '@/payments/cards/card-texts';
import { lookOfMethod } from '@/payments/cards/method-look';
import {
  idOfMethod,
  selectAreCardsOn,
  selectDeclinedCards,
  selectRidePaymentMethod,
} from '@/payments/cards/saved-cards';
import { useSavedCards } from '@/payments/cards/use-stripe-payments';
import { FerroxEstimatesFooter, type FerroxFooterProps } from './FerroxEstimatesFooter';
import { FerroxPaymentOptionsSheet } from './FerroxPaymentOptionsSheet';

/**
 * Kept as a component of its own so that the saved cards are asked for only when it is rendered.
 */
function FooterWithPayment(footer: FerroxFooterProps) {
  const t = useTranslate();
  // Brings the default card, which pays when the rider has chosen nothing.
  const { isLoading, hasFailed } = useSavedCards();
  const chosen = useAppSelector(selectRidePaymentMethod);
  // A known method wins even if loading failed. Without one, naming cash too early could be wrong,
  // so the label says that cards are loading or asks for a choice.
  const isUnknown = !chosen && (isLoading || hasFailed);
  const unknown = hasFailed ? cardTexts.ChooseHowToPay : 'Loading';
  const method = chosen ?? 'Cash';
  const { name, icon } = lookOfMethod(method, t);
  const declined = useAppSelector(selectDeclinedCards);
  // The sheet also hides while a booking is busy, whatever this says.
  const [isOpen, setIsOpen] = useState(false);
  return (
    <>
      <FerroxEstimatesFooter
        {...footer}
        paymentLabel={isUnknown ? t(unknown) : name}
        paymentIcon={isUnknown ? 'card' : icon}
        wasCardDeclined={declined.includes(idOfMethod(method) ?? '')}
        onPaymentPress={() => setIsOpen(true)}
      />
      {isOpen && !footer.confirm.isBusy && (
        <FerroxPaymentOptionsSheet
          selectedId={isUnknown ? undefined : idOfMethod(method)}
          onClose={() => setIsOpen(false)}
        />
      )}
    </>
  );
}

/** The footer, with the rider's way to pay where that can be chosen. */
export function FerroxModernFooter(footer: FerroxFooterProps) {
  const showPayment = useAppSelector(selectAreCardsOn);
  return showPayment ? <FooterWithPayment {...footer} /> : <FerroxEstimatesFooter {...footer} />;
}
