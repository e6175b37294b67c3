/*
 * Shows how a ride will be paid and lets the rider change it. PaymentRow decides between the card
 * choice, a note about cash and nothing at all. PaymentChoice shows the current method and opens a
 * sheet with MethodChoice, which lists the methods, adds a card or leads to the payment screen.
 * The two don't pass the method to each other: a pick goes to choosePaymentMethod, and both read
 * the method with selectRidePaymentMethod.
 */
import { useRef } from 'react';
import { View } from 'react-native';
import { navigate } from '@/app/routes/navigate';
import { useAppSelector } from '@/app/store/hooks';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { Pressable } from '@/design/press/pressables';
import { PopUpModal } from '@/design/sheet/PopUpModal';
import type { SheetHandle } from '@/design/sheet/shared-refs/refs-context';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { useTranslate } from '@/i18n/translate';
import { cardTexts } from '@/payments/cards/card-texts';
import { lookOfMethod } from '@/payments/cards/method-look';
import { PaymentCardBrandLogo } from '@/payments/cards/PaymentCardBrandLogo';
import { PaymentMethodsList } from '@/payments/cards/PaymentMethodsList';
import {
  choosePaymentMethod,
  idOfMethod,
  selectAreCardsOn,
  selectDeclinedCards,
  selectRidePaymentMethod,
} from '@/payments/cards/saved-cards';
import { useSavedCards, useStripePayments } from '@/payments/cards/use-stripe-payments';
import { selectHasUpi } from '@/payments/has-upi';

function MethodChoice({ onDone }: { onDone: () => void }) {
  const { bottom } = useSafeAreaInsets();
  const cards = useStripePayments();
  const selectedId = idOfMethod(useAppSelector(selectRidePaymentMethod));
  // Serves a tap in the list and a newly added card alike: the pick is stored, then the sheet
  // closes.
  const handleSelectPaymentMethod = (id: string) => {
    choosePaymentMethod(id);
    onDone();
  };
  // Without a card in return, nothing is chosen and the sheet stays open, so the rider can still
  // pick another method.
  const add = async () => {
    const added = await cards.addCard({ failureText: 'Payment sheet initialize error' });
    if (added) handleSelectPaymentMethod(added.cardId);
  };
  // The sheet is dismissed before the navigation, so that it isn't left open over the payment
  // screen.
  const manage = () => {
    onDone();
    navigate('showPaymentScreen');
  };
  return (
    <View style={[tailwind.style('px-4 pt-2 gap-3'), { paddingBottom: bottom }]}>
      <Text textKey="HowToPay" type="title-3" accessibilityRole="header" />
      <PaymentMethodsList
        cards={cards}
        selectedPaymentMethodId={selectedId}
        setSelectedPaymentMethodId={handleSelectPaymentMethod}
        onAddCard={add}
      />
      <Button
        type="link"
        textKey={cardTexts.ManagePaymentMethods}
        testID="manage_payment_methods"
        onPress={manage}
      />
    </View>
  );
}

function PaymentChoice({ isBooking }: { isBooking: boolean }) {
  const t = useTranslate();
  // Brings the default card, which pays when the rider has chosen nothing.
  const { isLoading, hasFailed } = useSavedCards();
  const method = useAppSelector(selectRidePaymentMethod);
  const sheet = useRef<SheetHandle>(null);
  // The ref is empty while the sheet isn't mounted, as during booking; the press then does
  // nothing.
  const handlePaymentNavigation = () => sheet.current?.present();
  // Null for cash and undefined when there is no method yet. Either way the logo and the brand in
  // the spoken label are left out.
  const card = method === 'Cash' ? null : method;
  // A failed load is tested before a running one, so a retry after a failure would still ask the
  // rider to choose. 'Add' is left for a load that ended well but gave no method.
  const unchosen = hasFailed ? cardTexts.ChooseHowToPay : isLoading ? 'Loading' : 'Add';
  const shown = (method && lookOfMethod(method, t).short) || t(unchosen);
  const wasDeclined = useAppSelector(selectDeclinedCards).includes(card?.cardId ?? '');
  // While the ride is being booked, the button is disabled and the sheet is unmounted, which also
  // takes away one that was open. The method therefore can't be changed from here halfway through
  // a booking.
  return (
    <View style={tailwind.style('flex-row items-center justify-between pb-2')}>
      <View style={tailwind.style('shrink')}>
        <Text textKey="PayBy" type="body-1" />
        {wasDeclined && <Text textKey={cardTexts.CardWasDeclined} type="body-5" tone="danger" />}
      </View>
      <Pressable
        testID="payment_methods_click"
        eventName="payment_methods_click"
        accessibilityRole="button"
        disabled={isBooking}
        accessibilityLabel={[t('PayBy'), card?.brand.toUpperCase(), shown].filter(Boolean).join(' ')}
        onPress={handlePaymentNavigation}
        style={tailwind.style('flex-row items-center gap-1.5 h-11 ps-4')}
      >
        <LineIcon name="chevron-down" size={16} />
        {card && <PaymentCardBrandLogo cardBrand={card.brand} width={40} height={40} />}
        <Text textWithoutTranslation={shown} type="callout-2" />
      </Pressable>
      {!isBooking && (
        <PopUpModal sheetRef={sheet} isScrollable showHandle borderRadius={24}>
          <MethodChoice onDone={() => sheet.current?.dismiss()} />
        </PopUpModal>
      )}
    </View>
  );
}

/**
 * How the ride will be paid: the rider's choice where cards are taken. Where only
 * cash is, they have to bring it. While the ride is being booked, the choice stays.
 */
export function PaymentRow(props: { isBooking: boolean }) {
  // Read before the early return on purpose: React needs the same hooks on every render, and below
  // that return this one would be skipped whenever cards are on.
  const hasUpi = useAppSelector(selectHasUpi);
  if (useAppSelector(selectAreCardsOn)) return <PaymentChoice {...props} />;
  return hasUpi ? null : (
    <Text testID="only-cash" textKey="PayInCash" type="body-1" style={tailwind.style('pb-3')} />
  );
}
