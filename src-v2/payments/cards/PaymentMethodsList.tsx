/*
 * Draws the ways to pay as one column: a loading box, a failure notice with a retry, a tile for
 * each saved card, cash, and the tile that adds a card. It keeps no state of its own. The cards
 * and the chosen id come in as props, and each press goes back out through a callback. The blocks
 * don't depend on one another, so cash can be chosen while the cards load or after they failed to.
 */
import { View } from 'react-native';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { ActivityIndicator } from '@/design/loading/ActivityIndicator';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { CASH_PAYMENT_ID } from '../payment-instrument';
import { cardTexts } from './card-texts';
import { MethodTile } from './MethodTile';
import { PaymentCard } from './PaymentCard';
import type { useStripePayments } from './use-stripe-payments';

function PaymentCardLoader({ loading }: { loading: boolean }) {
  const theme = useTheme();
  // This return has to stay below `useTheme`, since hooks must run in the same order on each
  // render.
  if (!loading) return null;
  return (
    <View style={theme.style('h-[100px] items-center justify-center rounded-[5px] bg-[#f0f0f0]')}>
      <ActivityIndicator size="large" color={theme.muted} />
    </View>
  );
}

/**
 * Shown above the cards, not in their place, so any that `paymentMethodList` still holds can be
 * chosen. The alert role and the assertive live region make screen readers announce it when it
 * appears.
 */
function CardsNotLoaded({ onRetry }: { onRetry: () => void }) {
  const theme = useTheme();
  return (
    <View
      role="alert"
      aria-live="assertive"
      style={theme.style('flex-row items-center gap-3 p-3 ps-4 rounded-[14px] bg-dangerSoft')}
    >
      <Text textKey={cardTexts.CardsNotLoaded} type="body-1" tone="danger" style={theme.style('flex-1')} />
      <Button
        textKey="Retry"
        type="secondary"
        size="md"
        eventName="payment_methods_retry"
        onPress={onRetry}
      />
    </View>
  );
}

const CashPaymentOption = ({ isSelected, onSelect }: { isSelected: boolean; onSelect: () => void }) => (
  <MethodTile
    picture={<LineIcon name="cash" color="#2E2C2F" />}
    isSelected={isSelected}
    eventName="cash_payment_option"
    onPress={onSelect}
  >
    <Text textKey="Cash" type="subhead-3" />
  </MethodTile>
);

function AddCard({ isEnabled, onAddCard }: { isEnabled: boolean; onAddCard: () => void }) {
  const theme = useTheme();
  // While no card can be added, a spinner replaces the plus and the tile is disabled. The spinner
  // is hidden from screen readers, which leaves them the tile's two texts.
  const picture = isEnabled ? (
    <LineIcon name="plus" />
  ) : (
    <ActivityIndicator color={theme.muted} aria-hidden />
  );
  return (
    <MethodTile picture={picture} disabled={!isEnabled} eventName="add_payment_card" onPress={onAddCard}>
      <Text textKey={cardTexts.AddNewCard} type="subhead-3" numberOfLines={2} />
      <Text textKey={cardTexts.SaveAndPayViaCards} type="body-4" tone="muted" numberOfLines={2} />
    </MethodTile>
  );
}

interface PaymentMethodsListProps {
  /** What `useStripePayments` gives. */
  cards: ReturnType<typeof useStripePayments>;
  /** A card's id, or "cash". */
  selectedPaymentMethodId: string | undefined;
  /**
   * Gets a card's id or `CASH_PAYMENT_ID`.
   */
  setSelectedPaymentMethodId: (id: string) => void;
  onAddCard: () => void;
  /**
   * This and the next two go unchanged to each `PaymentCard`; the screen gives them only while the
   * rider manages the cards.
   */
  onDeleteCard?: (cardId: string) => void;
  onEditCard?: (cardId: string) => void;
  onSetDefault?: (cardId: string) => void;
  showCashOption?: boolean;
}

/**
 * The saved cards, cash and the way to a new card. It is as high as its content: its screen or sheet scrolls.
 */
export function PaymentMethodsList({
  cards,
  selectedPaymentMethodId: selectedId,
  setSelectedPaymentMethodId: select,
  onAddCard,
  onDeleteCard,
  onEditCard,
  onSetDefault,
  showCashOption = true,
}: PaymentMethodsListProps) {
  const theme = useTheme();
  // Marks go by id: with "cash" selected, no card matches and only the cash tile is marked.
  // Without a default card, `defaultPaymentMethod?.cardId` is undefined, which equals no card's
  // id, so none is shown as the default.
  return (
    <View style={theme.style('gap-3')}>
      <PaymentCardLoader loading={cards.isLoading} />
      {cards.hasFailed && <CardsNotLoaded onRetry={cards.retry} />}
      {cards.paymentMethodList.map(card => (
        <PaymentCard
          key={card.cardId}
          card={card}
          isSelected={card.cardId === selectedId}
          isDefault={card.cardId === cards.defaultPaymentMethod?.cardId}
          onSelect={() => select(card.cardId)}
          onDelete={onDeleteCard}
          onEdit={onEditCard}
          onSetDefault={onSetDefault}
        />
      ))}
      {showCashOption && (
        <CashPaymentOption
          isSelected={selectedId === CASH_PAYMENT_ID}
          onSelect={() => select(CASH_PAYMENT_ID)}
        />
      )}
      <AddCard isEnabled={cards.isAddCardEnabled} onAddCard={onAddCard} />
    </View>
  );
}
