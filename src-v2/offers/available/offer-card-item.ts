import type { OfferRespAPIEntity } from '@/api/entities/money/offers';
import { type OfferMilestones, toOfferMilestones } from '../milestones/milestones';

/** What an offer's card shows, whether the offer can be used or has been. */
export interface OfferCardItem {
  id: string;
  title: string;
  code: string;
  tncItems: readonly string[];
  milestones?: OfferMilestones;
  footnote?: string;
  /** An amount that stands beside the title. */
  aside?: { value: string; caption: string };
}

/** One entry for each line that says something. */
export const toTncItems = (terms = '') =>
  terms
    .split(/\r?\n/)
    .map(line => line.trim())
    .filter(line => line !== '');

export const offerTitleOf = ({
  offerTitle = '',
  offerDescription = '',
  offerCode,
}: Pick<OfferRespAPIEntity, 'offerTitle' | 'offerDescription' | 'offerCode'>) =>
  offerTitle.trim() || offerDescription.trim() || offerCode;

export const toOfferCardItem = (offer: OfferRespAPIEntity): OfferCardItem => ({
  id: offer.offerId,
  title: offerTitleOf(offer),
  code: offer.offerCode,
  tncItems: toTncItems(offer.offerTnc),
  milestones: toOfferMilestones(offer, offer.offerType === 'CASHBACK' ? offer.amountSaved : undefined),
});
