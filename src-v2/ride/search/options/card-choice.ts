import { isSameEstimate } from '../cards/find-estimate';
import type { PricingItem } from '../pricing/pricing-item';
import { AMBULANCE_SERVICE, BOOK_ANY, canBeBooked, isAmbulance } from './service-tiers';

type Items = readonly PricingItem[];

/** The options that a press on a card chooses; none when the card can't be booked. */
export function optionsBehind(card: PricingItem, items: Items, bookAny: Items): Items {
  if (card.serviceTierName === BOOK_ANY)
    return items.filter(({ id }) => bookAny.some(item => item.id === id));
  if (card.serviceTierName === AMBULANCE_SERVICE) return items.filter(isAmbulance);
  return canBeBooked(card) ? items.filter(({ id }) => id === card.id) : [];
}

/** The card that stands for the chosen options. */
export function chosenCard(cards: Items, chosen: Items): PricingItem | undefined {
  const [first] = chosen;
  if (!first) return undefined;
  const named = (name: string) => cards.find(({ serviceTierName }) => serviceTierName === name);
  const group = (isAmbulance(first) && named(AMBULANCE_SERVICE)) || (chosen.length > 1 && named(BOOK_ANY));
  // A taxi queue and drivers' offers for the same tier are two cards of one name.
  const own = cards.find(({ id }) => id === first.id);
  return group || own || cards.find(card => card.serviceTierName !== BOOK_ANY && isSameEstimate(first, card));
}
