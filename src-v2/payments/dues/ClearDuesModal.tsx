/*
 * Lets the rider choose a saved card, or add one, and charge it for all dues. `CardChoice` holds
 * the content: `useCardToCharge` settles which card is selected, and `useClearDues` gives the
 * amount and makes the payment. A successful payment goes up through `onPaid` to the modal, which
 * closes the sheet and informs its caller.
 */
import { type RefObject, useEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { Button } from '@/design/button/Button';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { PopUpModal } from '@/design/sheet/PopUpModal';
import type { SheetHandle } from '@/design/sheet/shared-refs/refs-context';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { amountText } from '@/i18n/formats/money';
import { PaymentMethodsList } from '../cards/PaymentMethodsList';
import { cardAddedTo, idOfMethod, selectRidePaymentMethod } from '../cards/saved-cards';
import { useStripePayments } from '../cards/use-stripe-payments';
import { duesActions, selectDues } from './dues-slice';
import { duesTexts } from './dues-texts';
import { useClearDues } from './use-clear-dues';

/** The card to charge. Only a card that the rider can see in the list counts. */
function useCardToCharge({ paymentMethodList, defaultPaymentMethod }: ReturnType<typeof useStripePayments>) {
  const storedId = idOfMethod(useAppSelector(selectRidePaymentMethod));
  const ids = paymentMethodList.map(card => card.cardId);
  // Stays undefined until the rider taps a card; a tapped card goes before all the fallbacks.
  const [pick, select] = useState<string>();
  const { earlierCardIds } = useAppSelector(selectDues);
  const unpicked = earlierCardIds
    ? [cardAddedTo(earlierCardIds, paymentMethodList)?.cardId]
    : [storedId, defaultPaymentMethod?.cardId, ...ids];
  // The first candidate that is in the list wins. With no pick, a stored id "c9" that isn't
  // listed, default "c2" and cards "c1" and "c2", the result is "c2". Once `earlierCardIds` is
  // set, the added card is the only fallback, so until it turns up nothing is selected and the pay
  // button is disabled.
  return { selectedId: [pick, ...unpicked].find(id => id !== undefined && ids.includes(id)), select };
}

function CardChoice({ onPaid }: { onPaid: () => void }) {
  const theme = useTheme();
  const { bottom } = useSafeAreaInsets();
  const cards = useStripePayments();
  const { selectedId, select } = useCardToCharge(cards);
  const { hasDues, dueAmount, dueCurrency, clearDuesStatus, handleClearDues } = useClearDues();
  // The button keeps its amount while the sheet slides away.
  const [shown, setShown] = useState(dueAmount);
  // Setting state while rendering makes React render again at once, and the comparison ends that
  // after one round. If 12 was due and `hasDues` turns false, `shown` stays 12.
  if (hasDues && shown !== dueAmount) setShown(dueAmount);

  const add = () =>
    void cards.addCard({
      failureText: 'Payment sheet initialize error',
      onSaved(earlierIds) {
        // An earlier pick would go before the new card, so it is cleared first.
        select(undefined);
        dispatch(duesActions.setEarlierCards(earlierIds));
      },
    });
  const pay = async () => {
    // After a failure the sheet stays open, and the rider can try again or take another card.
    if (await handleClearDues(selectedId)) onPaid();
  };
  return (
    <View testID="clear-dues" style={[theme.style('gap-4 px-4 pt-2'), { paddingBottom: bottom }]}>
      <Text textKey={duesTexts.SelectPaymentMethod} type="title-3" accessibilityRole="header" />
      <PaymentMethodsList
        cards={cards}
        selectedPaymentMethodId={selectedId}
        setSelectedPaymentMethodId={select}
        showCashOption={false}
        onAddCard={add}
      />
      <Button
        textKey={duesTexts.ClearFees}
        args={[amountText(shown, dueCurrency)]}
        testID="clear_dues_button"
        disabled={!selectedId || !hasDues}
        isLoading={clearDuesStatus === 'processing'}
        onPress={pay}
      />
    </View>
  );
}

interface ClearDuesModalProps {
  visible: boolean;
  /** May be called twice for one closing. */
  onClose: () => void;
  onPaymentSuccess?: () => void;
  sheetRef?: RefObject<SheetHandle | null>;
}

/** The sheet in which the rider picks a card, or adds one, and pays all dues. */
export function ClearDuesModal({ visible, onClose, onPaymentSuccess, sheetRef }: ClearDuesModalProps) {
  const theme = useTheme();
  const ownRef = useRef<SheetHandle>(null);
  const sheet = sheetRef ?? ownRef;
  // Only opens the sheet. Turning `visible` off doesn't dismiss it, and `onClose` has to turn it
  // off, or the next opening would be no change and the effect wouldn't run.
  useEffect(() => {
    if (visible) sheet.current?.present();
  }, [visible, sheet]);

  // Dismisses the sheet itself, since a changed `visible` wouldn't. The dismissal may report
  // `onClose` as well.
  const finish = () => {
    sheet.current?.dismiss();
    onPaymentSuccess?.();
    onClose();
  };
  return (
    <PopUpModal
      sheetRef={sheet}
      isScrollable
      showHandle
      enablePanDownToClose
      backgroundStyle={{ backgroundColor: theme.surface, borderRadius: 16 }}
      onHardwareBackPress={onClose}
      onDismissed={onClose}
    >
      <CardChoice onPaid={finish} />
    </PopUpModal>
  );
}
