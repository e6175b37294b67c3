import type { OfferRespAPIEntity } from '@/api/entities/money/offers';
import { isListedOffer } from '../fares/offer-fares';

/** The listed offer that saves the most, unless the one in force does as well. */
export function promotedOffer(
  offers: readonly OfferRespAPIEntity[],
  applied: OfferRespAPIEntity | undefined,
): OfferRespAPIEntity | undefined {
  const [best] = offers.filter(isListedOffer).sort((a, b) => b.amountSaved - a.amountSaved);
  return best && best.amountSaved > (applied?.amountSaved ?? 0) ? best : undefined;
}
