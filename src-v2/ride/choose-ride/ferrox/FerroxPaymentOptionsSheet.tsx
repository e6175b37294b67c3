/*
 * Shows a sheet where the rider pays in cash, picks a saved card or adds a new one. The saved
 * cards and the means to add one come from `useStripePayments`, and cash is put in front of them.
 * A pressed row and a newly added card both end in `choose`, which stores the choice and closes
 * the sheet. The sheet keeps no selection of its own: the mark follows `selectedId` from the
 * caller.
 */
import { View } from 'react-native';
import type { CustomerCard } from '@/app/rider/rider-record';
import { navigate } from '@/app/routes/navigate';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { CardFaults } from '@/payments/cards/CardFaults';
import { cardTexts } from '@/payments/cards/card-texts';
import { lookOfMethod } from '@/payments/cards/method-look';
import { choosePaymentMethod } from '@/payments/cards/saved-cards';
import { useStripePayments } from '@/payments/cards/use-stripe-payments';
import { CASH_PAYMENT_ID } from '@/payments/payment-instrument';
import { EnteringRow, FerroxSheet } from './FerroxSheet';
import { useFerroxPalette } from './ferrox-palette';
import { ferroxTexts as texts } from './ferrox-texts';

interface PaymentOptionRowProps {
  /**
   * The card's `cardId`, or `CASH_PAYMENT_ID` for cash. It is what gets stored when the row is
   * pressed, and it also goes into the test ID and the event.
   */
  id: string;
  label: string;
  /** Without one it is cash. */
  card?: CustomerCard;
  isSelected: boolean;
  onPress(): void;
}

/**
 * Whether `card` is given decides the icon, its colour and the line for card faults. The row
 * reports a press but doesn't mark itself: the tick appears when the parent passes `isSelected`.
 */
function PaymentOptionRow({ id, label, card, isSelected, onPress }: PaymentOptionRowProps) {
  const theme = useTheme();
  const palette = useFerroxPalette();
  return (
    <Pressable
      testID={`ferrox_payment_option_${id}`}
      eventName="ferrox_payment_option"
      eventProps={{ id }}
      accessibilityRole="radio"
      aria-checked={isSelected}
      onPress={onPress}
      style={theme.style('flex-row items-center gap-3 min-h-[54px] py-1 px-4 rounded-2xl bg-page')}
    >
      <LineIcon name={card ? 'card' : 'cash'} color={card ? palette.cardIcon : palette.cashIcon} />
      <View style={theme.style('flex-1')}>
        <Text textWithoutTranslation={label} type="subhead-3" numberOfLines={1} />
        {card && (
          <View style={theme.style('flex-row flex-wrap gap-x-2')}>
            <CardFaults card={card} />
          </View>
        )}
      </View>
      <View
        style={[
          theme.style(
            'w-7 h-7 rounded-full items-center justify-center',
            isSelected ? 'bg-primary' : 'border-2',
          ),
          { borderColor: palette.radioBorder },
        ]}
      >
        {isSelected && <LineIcon name="check" size={16} strokeWidth={3} color={theme.onPrimary} />}
      </View>
    </Pressable>
  );
}

/** Cash, the saved cards, and the way to a new one. */
export function FerroxPaymentOptionsSheet({ selectedId, onClose }: { selectedId?: string; onClose(): void }) {
  const t = useTranslate();
  const theme = useTheme();
  const palette = useFerroxPalette();
  // A failed load only adds a Retry button. Cash stays on offer, because its row doesn't depend on
  // this list.
  const { paymentMethodList, isAddCardEnabled, addCard, hasFailed, retry } = useStripePayments();
  // Cash comes first and is there even when no card is saved. With two saved cards there are three
  // options with indexes 0, 1 and 2, which `EnteringRow` turns into delays of 100, 160 and 220 ms.
  const options: Pick<PaymentOptionRowProps, 'id' | 'label' | 'card'>[] = [
    { id: CASH_PAYMENT_ID, label: t(texts.PayingViaCash) },
    ...paymentMethodList.map(card => ({
      id: card.cardId,
      label: lookOfMethod(card, t).name,
      card,
    })),
  ];
  // Stores the choice before closing, without waiting for anything in between.
  const choose = (id: string) => {
    choosePaymentMethod(id);
    onClose();
  };
  // A new card is chosen at once, as if its row had been pressed. When `addCard` gives nothing
  // back, the choice is left as it was and the sheet stays open.
  const add = async () => {
    const added = await addCard({ failureText: 'Payment sheet initialize error' });
    if (added) choose(added.cardId);
  };
  // The sheet is closed before the payment screen opens, so that it isn't left standing over it.
  const manage = () => {
    onClose();
    navigate('showPaymentScreen');
  };
  // At most one row is marked, as long as the ids differ, and none is when `selectedId` is
  // undefined or matches no option. The link to manage cards needs at least one saved card.
  return (
    <FerroxSheet titleKey={texts.PaymentOptions} onClose={onClose}>
      <View accessibilityRole="radiogroup" style={theme.style('gap-2')}>
        {options.map((option, index) => (
          <EnteringRow key={option.id} index={index}>
            <PaymentOptionRow
              {...option}
              isSelected={option.id === selectedId}
              onPress={() => choose(option.id)}
            />
          </EnteringRow>
        ))}
      </View>
      {hasFailed && <Button type="link" textKey="Retry" testID="ferrox_cards_retry" onPress={retry} />}
      <Button
        type="secondary"
        textKey={texts.AddPaymentCard}
        textColor={palette.addCardButton}
        prefix={<LineIcon name="plus" size={20} color={palette.addCardButton} />}
        testID="ferrox_payment_option_add"
        eventName="ferrox_payment_option"
        eventProps={{ id: 'add' }}
        disabled={!isAddCardEnabled}
        onPress={add}
      />
      {paymentMethodList.length > 0 && (
        <Button
          type="link"
          textKey={cardTexts.ManagePaymentMethods}
          testID="manage_payment_methods"
          onPress={manage}
        />
      )}
    </FerroxSheet>
  );
}
