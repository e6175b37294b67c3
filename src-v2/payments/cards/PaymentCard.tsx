/*
 * Fills a payment tile with a saved card's logo, name, expiry and faults, and adds a row of
 * buttons. It changes nothing itself: choosing, editing, deleting and making default all go to the
 * parent's callbacks. Which callbacks are given decides which buttons appear.
 */
import { View } from 'react-native';
import type { CustomerCard } from '@/app/rider/rider-record';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import type { TextKey } from '@/i18n/english';
import { useTranslate } from '@/i18n/translate';
import { CardFaults } from './CardFaults';
import { expiryOf, hasExpired } from './card-expiry';
import { cardTexts } from './card-texts';
import { MethodTile } from './MethodTile';
import { lookOfMethod } from './method-look';
import { PaymentCardBrandLogo } from './PaymentCardBrandLogo';

interface PaymentCardProps {
  card: CustomerCard;
  isSelected: boolean;
  isDefault: boolean;
  onSelect: () => void;
  /**
   * Without this callback there is no delete button; the same holds for the two below.
   */
  onDelete?: (cardId: string) => void;
  onEdit?: (cardId: string) => void;
  onSetDefault?: (cardId: string) => void;
}

/** A saved card, with a button for each action that it is given. */
export function PaymentCard({
  card,
  isSelected,
  isDefault,
  onSelect,
  onDelete,
  onEdit,
  onSetDefault,
}: PaymentCardProps) {
  const theme = useTheme();
  const t = useTranslate();
  // A missing last4 becomes an empty string, so 'undefined' never gets into labels or test ids.
  const { cardId, last4 = '' } = card;
  // This form is for the spoken labels; the logo takes the brand as it came and lowers its case
  // itself.
  const brand = card.brand.toUpperCase();
  const expiry = expiryOf(card);

  // Makes one button, or nothing when no callback is given. The spoken label adds brand and last
  // digits, since several cards in a list carry the same visible words.
  const action = (name: string, textKey: TextKey, run?: (cardId: string) => void) =>
    run && (
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={`${t(textKey)}: ${t(cardTexts.CardEndingIn, [brand, last4])}`}
        testID={`card-${name}-${last4}`}
        eventName="payment_pressable"
        onPress={() => run(cardId)}
        style={theme.style('grow h-11 items-center justify-center')}
      >
        <Text textKey={textKey} type="body-1" tone={name === 'delete' ? 'danger' : 'text'} />
      </Pressable>
    );
  // Undefined when no callback is given, so the tile gets no bordered row. A default card leaves
  // out the button that would make it default.
  const actions = (onSetDefault || onEdit || onDelete) && (
    <View style={theme.style('flex-row border-t border-line')}>
      {!isDefault && action('default', cardTexts.CardMakeDefault, onSetDefault)}
      {action('edit', 'Edit', onEdit)}
      {action('delete', cardTexts.CardDelete, onDelete)}
    </View>
  );

  // The muted expiry is for cards that still run. An expired one gets its date from CardFaults
  // instead, so the date isn't shown twice.
  return (
    <MethodTile
      picture={<PaymentCardBrandLogo cardBrand={card.brand} />}
      isSelected={isSelected}
      actions={actions}
      testID={`payment-card-${last4}`}
      eventName="payment_card_option"
      onPress={onSelect}
    >
      <Text textWithoutTranslation={lookOfMethod(card, t).name} type="subhead-3" />
      <View style={theme.style('flex-row flex-wrap gap-x-2')}>
        {expiry && !hasExpired(card) && (
          <Text textKey={cardTexts.CardExpires} args={[expiry]} type="body-4" tone="muted" />
        )}
        <CardFaults card={card} />
        {isDefault && <Text textKey={cardTexts.CardIsDefault} type="body-5" tone="success" />}
      </View>
    </MethodTile>
  );
}
