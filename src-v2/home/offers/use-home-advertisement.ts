/*
 * Gathers the offers' card, the live reward and the configured advertisement, and picks one by the
 * configured order. Offers come first in the flow because they decide whether the live reward is
 * requested at all and whether the configured advertisement may take part.
 */
import { useAppSelector } from '@/app/store/hooks';
import { useMinute } from '@/app/time/use-each-second';
import { selectAppConfig } from '@/config/selectors';
import { chooseAdvertisement, needsLiveReward } from './choose-advertisement';
import { useRewardsLiveGetQuery } from './live-reward-endpoint';
import { fromLiveRewardCard, fromRemoteAdvertisement } from './promo-card';
import { useHomeOffers } from './use-home-offers';

/** The one card that the home screen shows of all that could be advertised there. */
export function useHomeAdvertisement() {
  const { homePromoCardPriority: order, showHomeAdvertisement } = useAppSelector(selectAppConfig).uiConfig;
  const { offers, promoCard, isLoading: areOffersLoading } = useHomeOffers();
  const now = useMinute();
  const hasOffers = offers.length > 0;
  // A promotion card without any offers behind it doesn't count.
  const offersCard = hasOffers ? promoCard : undefined;
  // While offers load, their card is assumed possible. A live reward ranked behind them isn't
  // requested until they turn out to have none.
  const mayShowOffers = !!offersCard || areOffersLoading;
  const live = useRewardsLiveGetQuery(undefined, { skip: !needsLiveReward(order, mayShowOffers) });

  const advertisement = chooseAdvertisement(order, {
    offers: offersCard,
    liveRewards: fromLiveRewardCard(live.data?.card),
    remote: hasOffers ? fromRemoteAdvertisement(showHomeAdvertisement, now) : undefined,
  });
  // A skipped query isn't loading, so a live reward that isn't needed holds nothing up. Loading
  // offers count only when the order includes them.
  return { advertisement, isLoading: (order.includes('offers') && areOffersLoading) || live.isLoading };
}
