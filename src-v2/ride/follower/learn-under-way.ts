import { useRef } from 'react';
import { useRetryWhile } from '@/app/async/use-retry-while';
import { mayGetThroughLater } from '@/app/http/api-error';
import { logger } from '@/app/log/logger';
import { selectAppState } from '@/app/session/session-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { useAppStateChange } from '@/app/session/use-app-state-change';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { askFlowStatus } from '../booking/flow-status/check-flow-status';
import { learnJourneys } from '../booking/flow-status/learn-journeys';
import { updateSearch } from '../booking/flow-status/resume-flow-status';
import { learnRides } from './learn-rides';
import { askUntilItHolds } from './question';

/**
 * Learns of all that goes on without this phone: rides, a journey, and a search for a driver, which home shows. That one was
 * begun or called off elsewhere, or is for a ride that has lost its driver. `useNewsFromElsewhere` asks again for what can't
 * be had now.
 */
export async function learnUnderWay() {
  dispatch(sessionActions.setHasMissedNews(false));
  try {
    // The rides may take longer than the status, which has to hold until then.
    const [flow] = await askUntilItHolds(() => Promise.all([askFlowStatus(), learnRides()]));
    await Promise.all([updateSearch(flow), learnJourneys(flow)]);
  } catch (error) {
    logger.warn('No look for what is under way elsewhere:', error);
    dispatch(sessionActions.setHasMissedNews(mayGetThroughLater(error)));
  }
}

/** The app may be opened and left again every few seconds. */
const ASK_AGAIN_AFTER_MS = 15_000;

/** Asks what is under way when the app comes to the front: a message about it may have been lost. */
export function useNewsFromElsewhere() {
  const askedAt = useRef(Date.now());
  const isInFront = useAppSelector(selectAppState) === 'active';
  const hasMissedNews = useAppSelector(({ session }) => session.hasMissedNews);
  // A phone often finds its connection only after the rider has unlocked it.
  useRetryWhile(hasMissedNews && isInFront, () => void learnUnderWay());
  useAppStateChange({
    onActive() {
      if (Date.now() - askedAt.current < ASK_AGAIN_AFTER_MS) return;
      askedAt.current = Date.now();
      void learnUnderWay();
    },
  });
}
