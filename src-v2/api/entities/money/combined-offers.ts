import type { Value } from '../../codec/decoder';
import { each } from '../../codec/lists';
import { optional, record } from '../../codec/record';
import { alias, anyJson, number, text, texts } from '../../codec/scalars';
import { decodeOfferRespAPIEntity } from './offers';

/** The card that the home screen draws for an offer. */
const decodePromoCard = record({
  bgGradientColors: optional(texts),
  header: optional(text),
  imageUrl: optional(text),
  lottieUrl: optional(text),
  subtitle: optional(text),
  subtitleInfo: optional(text),
  textColor: optional(text),
  title: optional(text),
});
export type PromoCard = Value<typeof decodePromoCard>;

/** All offers that apply to one purchase, under one title. */
export const decodeCumulativeOfferResp = record({
  greetingLottieUrl: optional(text),
  metadata: optional(anyJson),
  offerDescription: text,
  offerIds: texts,
  offerListResp: each(decodeOfferRespAPIEntity),
  offerSponsoredBy: texts,
  offerTitle: text,
  promoCard: optional(decodePromoCard),
});
export type CumulativeOfferResp = Value<typeof decodeCumulativeOfferResp>;

/** An amount that the backend sends as a bare number. */
export const decodeHighPrecMoney = alias(number, 'failed to decode highPrecMoney float');
