import { useRef, useState } from 'react';
import { useRetryWhile } from '@/app/async/use-retry-while';
import { logger } from '@/app/log/logger';
import { isSearchRunning } from '@/app/session/driver-search';
import { selectAppState } from '@/app/session/session-selectors';
import { useAppStateChange } from '@/app/session/use-app-state-change';
import { useAppSelector } from '@/app/store/hooks';
import { askFlowStatusBriefly } from '../booking/flow-status/check-flow-status';
import { learnJourneys } from '../booking/flow-status/learn-journeys';
import { resumeAsking } from '../booking/flow-status/resume-flow-status';
import { learnRides } from './learn-rides';

/**
 * Learns of all that goes on without this phone: rides, a journey, and then a search for a driver, which home shows. That one
 * was begun elsewhere, or is for a ride that has lost its driver.
 */
export async function learnUnderWay() {
  await learnRides();
  const flow = await askFlowStatusBriefly();
  await learnJourneys(flow);
  // The rider may have begun a search meanwhile.
  if (!isSearchRunning()) await resumeAsking(flow, { mayStay: true });
}

/** The app may be opened and left again every few seconds. */
const ASK_AGAIN_AFTER_MS = 15_000;

/** Asks what is under way when the app comes to the front: a message about it may have been lost. */
export function useNewsFromElsewhere() {
  const askedAt = useRef(Date.now());
  // A phone often finds its connection only after the rider has unlocked it.
  const [hasFailed, setHasFailed] = useState(false);
  const isInFront = useAppSelector(selectAppState) === 'active';
  const look = async () => {
    try {
      await learnUnderWay();
      setHasFailed(false);
    } catch (error) {
      logger.warn('No look for what is under way elsewhere:', error);
      setHasFailed(true);
    }
  };
  useRetryWhile(hasFailed && isInFront, () => void look());
  useAppStateChange({
    onActive() {
      if (Date.now() - askedAt.current < ASK_AGAIN_AFTER_MS) return;
      askedAt.current = Date.now();
      void look();
    },
  });
}
