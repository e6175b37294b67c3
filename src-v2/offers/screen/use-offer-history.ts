import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { useOffersAppliedGetQuery } from '../earnings/earnings-endpoints';
import { isOfferHistoryEntry } from '../fares/offer-fares';
import { toOfferHistoryItem } from './offer-history-item';

/**
 * The offers that the rider has used, the latest first. Editions with the classic offers don't ask for them.
 */
export function useOfferHistory() {
  const { useNewOffersUI } = useAppSelector(selectAppConfig).uiConfig;
  const { data = [], isLoading, isError, refetch } = useOffersAppliedGetQuery({}, { skip: !useNewOffersUI });
  const latestFirst = data
    .filter(isOfferHistoryEntry)
    .sort((a, b) => (a.lastAppliedAt < b.lastAppliedAt ? 1 : a.lastAppliedAt > b.lastAppliedAt ? -1 : 0));
  return {
    history: latestFirst.map(toOfferHistoryItem),
    isLoading,
    isError,
    refetch: () => {
      if (useNewOffersUI) void refetch();
    },
  };
}
