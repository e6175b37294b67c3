/*
 * Shows the payment methods screen, or a plain notice when the cards are switched off. With cards
 * on, `usePaymentMethodsFlow` supplies the cards and the actions, and the list shows them. The one
 * piece of state held here is whether the rider is managing the cards, which decides if the list
 * gets its delete, edit and default actions. Choices go straight to the store through
 * `choosePaymentMethod`.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppReadableName } from '@/config/selectors';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { Screen } from '@/design/screen/Screen';
import { StateView } from '@/design/screen/StateView';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import type { AnyTextKey } from '@/i18n/translate';
import { cardSheet } from '@/platform/card-sheet/card-sheet';
import { cardTexts } from './card-texts';
import { PaymentMethodsList } from './PaymentMethodsList';
import { choosePaymentMethod, selectAreCardsOn } from './saved-cards';
import { usePaymentMethodsFlow } from './use-payment-methods-flow';

function HeaderButton({ textKey, onPress }: { textKey: AnyTextKey; onPress: () => void }) {
  return (
    <Pressable
      accessibilityRole="button"
      eventName="payment_pressable"
      onPress={onPress}
      hitSlop={6}
      style={{ height: 40, justifyContent: 'center' }}
    >
      <Text textKey={textKey} type="callout-2" style={{ color: '#7D4BFF' }} />
    </Pressable>
  );
}

function CardsAndCash() {
  const theme = useTheme();
  const appName = useAppSelector(selectAppReadableName);
  const { cards, selectedId, add, edit, setDefault, askToDelete } = usePaymentMethodsFlow();
  // Local to this mount, so the screen opens with the management controls hidden.
  const [isManaging, setIsManaging] = useState(false);
  // The manage button needs at least one card to act on. The test card button runs the same `add`
  // as the tile in the list.
  const headerButtons = (
    <View style={theme.style('flex-row gap-3')}>
      {cardSheet.offersTestCards && <HeaderButton textKey={cardTexts.PaymentMethodsTest} onPress={add} />}
      {cards.paymentMethodList.length > 0 && (
        <HeaderButton
          textKey={isManaging ? 'Done' : cardTexts.PaymentMethodsManage}
          onPress={() => setIsManaging(!isManaging)}
        />
      )}
    </View>
  );
  // Spreading `false` adds no props, so outside managing the three card actions are absent.
  // Choosing stays possible in both modes, because its callback is always passed.
  return (
    <Screen testID="payment-methods" titleKey={cardTexts.PaymentMethods} headerAction={headerButtons}>
      <PaymentMethodsList
        cards={cards}
        selectedPaymentMethodId={selectedId}
        setSelectedPaymentMethodId={choosePaymentMethod}
        onAddCard={add}
        {...(isManaging && { onDeleteCard: askToDelete, onEditCard: edit, onSetDefault: setDefault })}
      />
      <View style={theme.style('flex-row items-center gap-3 px-3 pt-5')}>
        <LineIcon name="lock" size={18} color={theme.muted} />
        <Text
          textKey={cardTexts.PaymentMethodsPrivacy}
          args={[appName]}
          type="body-4"
          tone="muted"
          style={theme.style('flex-1')}
        />
      </View>
    </Screen>
  );
}

/** Where the rider chooses between cash and cards, and looks after the cards. */
export function PaymentMethodsScreen() {
  // The flow's hooks live in `CardsAndCash`, so they don't run while the cards are off. Moving
  // them up here would run them for riders who can't use cards. When the switch changes, the whole
  // component is swapped and `isManaging` is lost.
  if (useAppSelector(selectAreCardsOn)) return <CardsAndCash />;
  return (
    <Screen titleKey={cardTexts.PaymentMethods}>
      <StateView
        icon="cash"
        titleKey={cardTexts.PaymentMethodsOff}
        descriptionKey={cardTexts.PaymentMethodsOffDescription}
      />
    </Screen>
  );
}
