/*
 * Polls for ride results of the search that owns the screen, for as long as `wantedNow` reports
 * something left to find. The answers aren't handled here: they go through the store's API
 * endpoint.
 */
import { usePolling } from '@/app/async/use-polling';
import { answerOf } from '@/app/http/answer-of';
import { selectIsTransitEnabled } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch, store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { getTranslationString } from '@/i18n/translate';
import { selectOwner } from '../record/walk-link-selectors';
import { getSourceType } from '../request/process-pricing-items';
import { rideSearchApi } from '../request/ride-search-api';
import { selectOwnerId } from '../walk/walk-selectors';
import { resultsWanted } from './results-wanted';

const POLLING_MS = 2000;

/**
 * Reads the store and the clock at the time of the call, so each poll decides by the current state
 * and not by that of the last render.
 */
function wantedNow() {
  const state = store.getState();
  return resultsWanted(selectOwner(state), selectIsTransitEnabled(state), serverNow());
}

/**
 * Keeps asking for what the search on screen has yet to find. During a walk that is the rider's own search.
 */
export function useSearchResults() {
  const searchId = useAppSelector(selectOwnerId);

  usePolling({
    callApiFn: (id: string) => {
      const { searchedSource } = store.getState().session;
      const args = {
        searchId: id,
        sourceType: searchedSource ? getSourceType(searchedSource) : undefined,
        toastMessage: getTranslationString('VehicleNotAvailableNow'),
        alternatesOnly: wantedNow() === 'alternates',
      };
      // The arguments are often the same from poll to poll; without `forceRefetch` the cached
      // answer would come back and no request would go out.
      const { initiate } = rideSearchApi.endpoints.searchResults;
      return answerOf(dispatch(initiate(args, { forceRefetch: true })));
    },
    params: searchId ?? '',
    pollingInterval: POLLING_MS,
    conditionToCall: () => wantedNow() !== 'none',
    postApiCall() {},
    forceRefetchDeps: [searchId],
    enable: !!searchId,
  });
}
