import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { isListedOffer } from '../fares/offer-fares';
import { useHomeOffersGetQuery } from './home-offers-endpoint';
import { toOfferCardItem } from './offer-card-item';

/** The offers open to the rider, from the answer that the home shows too. */
export function useAvailableOffers() {
  const { useNewOffersUI } = useAppSelector(selectAppConfig).uiConfig;
  const { data, isLoading, isError, isFetching, refetch } = useHomeOffersGetQuery();
  const offers = data?.offerListResp.filter(offer => !useNewOffersUI || isListedOffer(offer));
  return { offers: offers?.map(toOfferCardItem), isLoading, isError, isFetching, refetch };
}
