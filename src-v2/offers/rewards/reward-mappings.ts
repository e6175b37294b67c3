/*
 * Turns the backend's reward summaries into what the list and the reveal screen show. Both
 * mappings first read the handwritten presentation through presentationOf and give undefined if
 * its main parts are missing, so such a reward is neither listed nor opened. Optional texts are
 * cleaned on the way: empty or non-string values become undefined, and fields that must be strings
 * then fall back to an empty one.
 */
import { fieldsOf, isObject, itemsOf } from '@/api/codec/decoder';
import type { RewardUnlockSummary } from '@/api/entities/money/rewards';
import { formatDateTime } from '@/i18n/formats/dates';

/** What the voucher's own sheet shows; the list shows a part of it. */
export interface Reward {
  /**
   * The unlock id when built from a summary; MyRewardsFlow uses it to find that summary again.
   */
  id: string;
  title: string;
  brandLogoUri?: string;
  heroImageUri?: string;
  bannerImageUri?: string;
  expiryText: string;
  /** The campaign worded it itself; else it is a date. */
  isExpiryWorded?: boolean;
  platform: string;
  offerCode: string;
  voucherTitle: string;
  subtitle: string;
  steps: readonly string[];
  termsNote?: string;
  /**
   * Same text as termsNote, but an empty string when there is none.
   */
  termsAndConditions: string;
  termsUrl?: string;
  redeemUrl?: string;
}

/**
 * Parameters of the reveal screen. Here a missing redeem link is an empty string, which the screen
 * reads as "can't be redeemed by link".
 */
export interface CouponRevealParams {
  couponCode: string;
  title: string;
  subtitle: string;
  termsText: string;
  termsAndConditions: string;
  voucherTitle: string;
  expiryText: string;
  platform: string;
  heroImageUri?: string;
  bannerImageUri?: string;
  redeemUrl: string;
  howToRedeemSteps: readonly string[];
  termsNote?: string;
  brandLogoUri?: string;
  termsUrl?: string;
}

/**
 * Treats an empty string like a missing one, so that fallbacks with ?? work on the result.
 */
const textIn = (value: unknown) => (typeof value === 'string' && value ? value : undefined);

/** Campaigns write the presentation by hand. Without its main parts there is nothing to show. */
function presentationOf({ presentation }: RewardUnlockSummary) {
  const { card, detail } = fieldsOf(presentation);
  // Body and links are taken out for checks of their own; texts keeps the remaining fields of the
  // detail, still unchecked.
  const { body, links, ...texts } = fieldsOf(detail);
  // An empty list of links passes, as a voucher may do without them; a missing list doesn't.
  if (!isObject(card) || !isObject(body) || !Array.isArray(links)) return undefined;
  // Takes the first link whose label contains the given part, so "LINK_TO_REDEEM_NOW" fits
  // "LINK_TO_REDEEM". A link without a label counts as an empty label and doesn't match. No match,
  // or an empty address, gives undefined.
  const linkWith = (label: string) =>
    textIn(links.map(fieldsOf).find(link => String(link.label ?? '').includes(label))?.url);
  return {
    cardTitle: textIn(card.title) ?? '',
    subtitlePrefix: textIn(card.subtitlePrefix),
    headline: textIn(texts.headline) ?? '',
    subheadline: textIn(texts.subheadline) ?? '',
    footnote: textIn(texts.footnote),
    bannerImageUrl: textIn(texts.bannerImageUrl),
    heroImageUrl: textIn(texts.heroImageUrl),
    steps: itemsOf(body.content).filter(step => typeof step === 'string'),
    redeemUrl: linkWith('LINK_TO_REDEEM'),
    termsUrl: linkWith('TERMS_AND_CONDITION'),
  };
}

const validityText = ({ couponValidTill = '' }: RewardUnlockSummary) =>
  formatDateTime(couponValidTill, 'DD MMM, YYYY');

/**
 * The campaign's own wording wins over the date: with the prefix "Ends soon" that is the expiry
 * text and isExpiryWorded is true. Without a prefix the formatted end date is used and the flag is
 * false, so the list adds its "Valid until".
 */
export function summaryToReward(summary: RewardUnlockSummary): Reward | undefined {
  const shown = presentationOf(summary);
  if (!shown) return undefined;
  const { rewardImageUrl } = summary;
  return {
    id: summary.unlockId,
    title: shown.cardTitle,
    brandLogoUri: rewardImageUrl,
    heroImageUri: rewardImageUrl,
    bannerImageUri: shown.bannerImageUrl,
    expiryText: shown.subtitlePrefix ?? validityText(summary),
    isExpiryWorded: shown.subtitlePrefix !== undefined,
    platform: summary.sponsorName,
    offerCode: summary.couponCode ?? '',
    voucherTitle: shown.headline,
    subtitle: shown.subheadline,
    steps: shown.steps,
    termsNote: shown.footnote,
    termsAndConditions: shown.footnote ?? '',
    termsUrl: shown.termsUrl,
    redeemUrl: shown.redeemUrl,
  };
}

/** Swaps the pictures: the reveal shows the banner large, the voucher's own sheet the hero picture. */
export function summaryToCouponParams(summary: RewardUnlockSummary): CouponRevealParams | undefined {
  // The titles trade places too: the headline becomes title, and the card's title becomes
  // voucherTitle, which the sheet shows. The expiry is always the date here, even if the campaign
  // worded its own.
  const shown = presentationOf(summary);
  if (!shown) return undefined;
  return {
    couponCode: summary.couponCode ?? '',
    title: shown.headline,
    subtitle: shown.subheadline,
    termsText: shown.footnote ?? '',
    termsAndConditions: shown.footnote ?? '',
    voucherTitle: shown.cardTitle,
    expiryText: validityText(summary),
    platform: summary.sponsorName,
    heroImageUri: shown.bannerImageUrl,
    bannerImageUri: shown.heroImageUrl,
    redeemUrl: shown.redeemUrl ?? '',
    howToRedeemSteps: shown.steps,
    termsNote: shown.footnote,
    brandLogoUri: summary.sponsorLogoUrl,
    termsUrl: shown.termsUrl,
  };
}
