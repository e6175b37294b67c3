import { useEffect, useEffectEvent, useRef } from 'react';
import { sessionActions } from '@/app/session/session-slice';
import { useIsVisible } from '@/app/session/use-is-visible';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { selectLanguage } from '@/i18n/effective-language';
import { useHomeOffersGetQuery } from '@/offers/available/home-offers-endpoint';
import { toPromoCard } from './promo-card';

const HOME_OFFERS_MAX_AGE_MS = 300_000;

/**
 * The rider's offers. Back on the home screen they are asked for anew once they
 * are old, or in another language.
 */
export function useHomeOffers() {
  const { data, isLoading, isError, refetch, fulfilledTimeStamp } = useHomeOffersGetQuery();
  const language = useAppSelector(selectLanguage);
  const fetchedIn = useRef(language);
  const isVisible = useIsVisible();

  const renewIfStale = useEffectEvent(() => {
    const isOld = !!fulfilledTimeStamp && Date.now() - fulfilledTimeStamp > HOME_OFFERS_MAX_AGE_MS;
    if (!isOld && language === fetchedIn.current) return;
    fetchedIn.current = language;
    void refetch();
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: each of them is a moment to look at the age
  useEffect(() => {
    if (isVisible) renewIfStale();
  }, [isVisible, language, fulfilledTimeStamp]);

  // The ride screen promises cashback only if an offer may bring some.
  useEffect(() => {
    if (!data) return;
    const hasCashback = data.offerListResp.some(({ offerType }) => offerType !== 'DISCOUNT');
    dispatch(sessionActions.setHasOffers(hasCashback));
  }, [data]);

  return {
    offers: data?.offerListResp ?? [],
    promoCard: toPromoCard(data?.promoCard),
    greetingLottieUrl: data?.greetingLottieUrl,
    source: data?.source,
    isLoading,
    isError,
    refetch,
  };
}
