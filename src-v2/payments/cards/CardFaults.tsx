/*
 * Shows up to two warnings for a saved card: that it has expired, which is worked out from the
 * card, and that it was declined, which is looked up by its id in the store.
 */
import type { CustomerCard } from '@/app/rider/rider-record';
import { useAppSelector } from '@/app/store/hooks';
import { Text } from '@/design/text/Text';
import { expiryOf, hasExpired } from './card-expiry';
import { cardTexts } from './card-texts';
import { selectDeclinedCards } from './saved-cards';

/** Why a saved card may not pay. Nothing shows for one that does. */
export function CardFaults({ card }: { card: CustomerCard }) {
  const wasDeclined = useAppSelector(selectDeclinedCards).includes(card.cardId);
  // The two are independent, so a card can show both.
  return (
    <>
      {hasExpired(card) && (
        <Text textKey={cardTexts.CardHasExpired} args={[expiryOf(card)]} type="body-5" tone="danger" />
      )}
      {wasDeclined && <Text textKey={cardTexts.CardWasDeclined} type="body-5" tone="danger" />}
    </>
  );
}
