/*
 * Shows the current way to pay as a pressable label and opens a sheet in which cash can be picked.
 * The label comes from the store. A press on the cash option runs `choose`, which writes the
 * choice through `handleSelectPaymentMethod` and then closes the sheet, so the label changes by
 * way of the selector and not by local state.
 */
import { useRef } from 'react';
import { View } from 'react-native';
import { selectToken } from '@/app/rider/auth-slice';
import { selectSelectedPaymentMethod } from '@/app/rider/user-selectors';
import { userActions } from '@/app/rider/user-slice';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch, store } from '@/app/store/store';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { Dot, UnFilled } from '@/design/selection/RadioIcons';
import { PopUpModal } from '@/design/sheet/PopUpModal';
import type { SheetHandle } from '@/design/sheet/shared-refs/refs-context';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { useGlimraTranslation } from '@/i18n/translate';
import { CASH_PAYMENT_ID } from '@/payments/payment-instrument';

/** Nothing happens for an id that names no way to pay. */
function handleSelectPaymentMethod(id: string) {
  // An id other than the cash one ends here and leaves the stored choice as it was. `choose` still
  // dismisses the sheet afterwards.
  if (id !== CASH_PAYMENT_ID) return;
  // The token is read from the store at the moment of the press, because this function stands
  // outside React and can't use hooks.
  dispatch(userActions.setSelectedPaymentMethod({ id: selectToken(store.getState()), payload: 'Cash' }));
}

/** How the ride is paid, where riders can choose that. */
export function PaymentRow() {
  const method = useAppSelector(selectSelectedPaymentMethod);
  const sheet = useRef<SheetHandle>(null);
  const isCash = method === 'Cash';
  const payBy = useGlimraTranslation('PayBy');
  const cashOrNothing = useGlimraTranslation(isCash ? 'Cash' : 'Add');
  // A method with `last4` of 4242 shows 4242, and cash shows the word for cash. With no method at
  // all, or one without `last4`, the text for Add is shown.
  const shown = (!isCash && method?.last4) || cashOrNothing;
  const choose = (id: string) => {
    handleSelectPaymentMethod(id);
    sheet.current?.dismiss();
  };
  return (
    <View style={tailwind.style('flex-row items-center justify-between pb-2')}>
      <Text textWithoutTranslation={payBy} type="body-1" />
      <Pressable
        testID="payment_methods_click"
        eventName="payment_methods_click"
        accessibilityRole="button"
        accessibilityLabel={`${payBy} ${shown}`}
        onPress={() => sheet.current?.present()}
        style={tailwind.style('flex-row items-center gap-1.5 h-11 pl-4')}
      >
        <LineIcon name="chevron-down" size={16} />
        <Text textWithoutTranslation={shown} type="callout-2" />
      </Pressable>
      <PopUpModal sheetRef={sheet} showHandle borderRadius={24}>
        <View accessibilityRole="radiogroup" style={tailwind.style('px-5 pt-3 pb-6 gap-2')}>
          <Text textKey="HowToPay" type="title-3" />
          <Pressable
            testID="payment-method-cash"
            eventName="payment-method-cash"
            accessibilityRole="radio"
            aria-checked={isCash}
            onPress={() => choose(CASH_PAYMENT_ID)}
            style={tailwind.style('flex-row items-center justify-between h-14')}
          >
            <Text textKey="Cash" type="callout" />
            {isCash ? <Dot /> : <UnFilled />}
          </Pressable>
        </View>
      </PopUpModal>
    </View>
  );
}
