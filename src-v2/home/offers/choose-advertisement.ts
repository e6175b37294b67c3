import type { HomePromoCard } from './promo-card';

export type CardSource = 'offers' | 'liveRewards';

/** The live reward is only asked for when its card could be the one that shows. */
export const needsLiveReward = (order: readonly CardSource[], hasOffersCard: boolean) =>
  order.includes('liveRewards') &&
  !(hasOffersCard && order.includes('offers') && order.indexOf('offers') < order.indexOf('liveRewards'));

/** The first card in the edition's order, else what the edition itself advertises. */
export const chooseAdvertisement = (
  order: readonly CardSource[],
  cards: Partial<Record<CardSource | 'remote', HomePromoCard>>,
) => order.map(source => cards[source]).find(Boolean) ?? cards.remote;
