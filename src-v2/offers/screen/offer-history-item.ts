/*
 * Turns an offer that the rider has used into the item that an offer card draws. The footnote
 * joins how often it was used with when it was last used, and the aside carries the money it
 * brought. Texts are translated here, so the card receives finished strings.
 */
import type { UsedOfferAPIEntity } from '@/api/entities/money/used-offers';
import { formatDateTime } from '@/i18n/formats/dates';
import { offerAmountText } from '@/i18n/formats/money';
import { getTranslationString } from '@/i18n/translate';
import { type OfferCardItem, offerTitleOf } from '../available/offer-card-item';
import { isOfferUsedUp } from '../fares/offer-fares';
import { toUsedOfferMilestones } from '../milestones/milestones';
import { offersScreenTexts as texts } from './offers-screen-texts';

/**
 * A missing, infinite, NaN or below-one cap counts as no cap.
 */
const isCap = (cap: number | undefined): cap is number =>
  cap !== undefined && Number.isFinite(cap) && cap >= 1;

/** How much of an offer is used. One that comes again each day or week has no end to count towards. */
function toStatusLabel(used: UsedOfferAPIEntity): string {
  const { maxApplyCount, frequencyType, totalAppliedCount } = used;
  // Comes first, so a finished offer says so instead of giving a count.
  if (isOfferUsedUp(used)) return getTranslationString(texts.OfferCompleted);
  // With 2 uses, a cap of 3.7 and no frequency, this gives 'Used 2 of 3 times'.
  if (!frequencyType && isCap(maxApplyCount))
    return getTranslationString(texts.OfferUsedOfCap, [totalAppliedCount, Math.floor(maxApplyCount)]);
  return totalAppliedCount === 1
    ? getTranslationString(texts.OfferUsedOnce)
    : getTranslationString(texts.OfferUsedTimes, [totalAppliedCount]);
}

/** What the offer has brought the rider so far. */
function toEarnedAside({ totalCashbackAmount = 0, totalDiscountAmount = 0 }: UsedOfferAPIEntity) {
  const aside = (amount: number, caption: string) => ({ value: offerAmountText(amount), caption });
  // Cashback wins over discount: with 50 and 20, the card shows 50 as earned and leaves out the
  // 20.
  if (totalCashbackAmount > 0)
    return aside(totalCashbackAmount, getTranslationString(texts.OfferCashbackEarnedCaption));
  return totalDiscountAmount > 0
    ? aside(totalDiscountAmount, getTranslationString(texts.OfferDiscountSavedCaption))
    : undefined;
}

export function toOfferHistoryItem(used: UsedOfferAPIEntity): OfferCardItem {
  // If this comes out empty, the filter below drops it, and the footnote has no dangling
  // separator.
  const lastUsed = formatDateTime(used.lastAppliedAt, 'DD MMM YYYY');
  return {
    id: used.offerId,
    title: offerTitleOf(used),
    code: used.offerCode,
    tncItems: [],
    milestones: toUsedOfferMilestones(used),
    footnote: [toStatusLabel(used), lastUsed && getTranslationString(texts.OfferLastUsed, [lastUsed])]
      .filter(Boolean)
      .join(' · '),
    aside: toEarnedAside(used),
  };
}
