import { useEffect } from 'react';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { usePastJourneyGetQuery } from '@/ride/after/history-endpoints';
import { forgetJourney, reportRatingSkipped } from '../feedback/submit-feedback';
import { useGoHomeOnce } from '../feedback/use-go-home-once';
import { convertJourneyToJourneyInfoResp } from '../journey/journey-record';
import { selectJourneyWithId } from '../journey/journey-selectors';
import { journeyActions } from '../journey/journey-slice';

/** A finished journey and the ways home. Until the backend sends the fares, the app's copy is used. */
export function useFinishedJourney(journeyId: string) {
  const { data: answer, isError, isFetching, refetch } = usePastJourneyGetQuery(journeyId);
  const kept = useAppSelector(state => selectJourneyWithId(state, journeyId));
  const goHome = useGoHomeOnce();
  // The ticket reads the journey from the store.
  useEffect(() => {
    if (answer) dispatch(journeyActions.setJourneyResp({ id: journeyId, payload: answer }));
  }, [answer, journeyId]);

  const data = answer ?? (kept?.journeyId ? convertJourneyToJourneyInfoResp(kept) : undefined);
  return {
    journey: { data, isError, isFetching, refetch },
    goHome,
    /** Doesn't wait for the backend, so that a rider without a connection can leave too. */
    leaveUnrated() {
      void reportRatingSkipped();
      goHome();
      forgetJourney(journeyId);
    },
  };
}
