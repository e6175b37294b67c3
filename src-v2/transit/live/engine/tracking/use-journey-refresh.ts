import { useEffect, useEffectEvent, useRef } from 'react';
import { usePolling } from '@/app/async/use-polling';
import { wait } from '@/app/async/wait';
import { getNotificationsSince } from '@/app/push/push-intake';
import { usePush } from '@/app/push/use-push';
import { useAppStateChange } from '@/app/session/use-app-state-change';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch, store } from '@/app/store/store';
import { selectJourneyLegs, selectJourneyWithId } from '../../../journey/journey-selectors';
import { journeyActions } from '../../../journey/journey-slice';
import {
  APPROACHING,
  currentLegOf,
  goesBy,
  isFinished,
  isIn,
  type Legs,
  legAfter,
  RIDING,
  TAXI_MODES,
} from '../../../journey/live-leg';
import { mapCityToFrfsCityType } from '../../../network/transit-city';
import { usePublicTransportData } from '../../../network/use-public-transport-data';
import { refreshStoredJourney, resendLostStatuses } from '../journey-actions';
import type { JourneyTracker } from './journey-tracker';
import { loadLegSources } from './leg-sources';

const REFRESH_EVERY_MS = 5000;
const SOURCES_EVERY_MS = 20_000;
/** The pace while the rider can't see the screen. */
const UNSEEN_REFRESH_MS = 30_000;
const RECENT_PUSH_MS = 30_000;
const SHOWN_AS_LOADING_MS = 2000;

const setRefresh = (id: string, payload: boolean) =>
  void dispatch(journeyActions.setJourneyRefreshFlag({ id, payload }));

/** A taxi leg lacks its fare, or has a driver and no booking yet, or a driver is being looked for. */
const lacksRide = (legs: Legs) =>
  legs.some(leg => {
    if (!goesBy(leg, TAXI_MODES) || isFinished(leg)) return false;
    const { selectedQuoteId, bookingId } = leg.staticInfo;
    return !selectedQuoteId || (!bookingId && isIn(leg, [...APPROACHING, ...RIDING, 'SEARCHINGFORVEHICLE']));
  });

/**
 * Loads a journey when it is first followed, when the app comes to the front, and whenever something
 * asks for it, until it succeeds.
 */
export function useJourneyRefresh({ journeyId, getLegs }: JourneyTracker) {
  const isAskedFor = useAppSelector(state => selectJourneyWithId(state, journeyId)?.journeyRefresh ?? true);
  const hasLoaded = useRef(false);
  // Without the rider's position, no answer to it tells what was changed elsewhere.
  useAppStateChange({ onActive: () => setRefresh(journeyId, true) });
  usePolling({
    enable: true,
    params: journeyId,
    pollingInterval: REFRESH_EVERY_MS,
    unseenInterval: UNSEEN_REFRESH_MS,
    forceRefetchDeps: [isAskedFor],
    conditionToCall: () => isAskedFor || lacksRide(getLegs()),
    callApiFn: refreshStoredJourney,
    postApiCall() {
      if (!hasLoaded.current) resendLostStatuses(journeyId);
      hasLoaded.current = true;
      setRefresh(journeyId, false);
    },
  });
}

/** Keeps the legs' routes, timetables and station outlines on the device. */
export function useLegSources({ journeyId, rebuild }: JourneyTracker) {
  const legs = useAppSelector(state => selectJourneyLegs(state, journeyId));
  const { isDataAvailable } = usePublicTransportData();
  useEffect(() => {
    if (isDataAvailable) rebuild();
  }, [isDataAvailable, rebuild]);
  usePolling({
    enable: true,
    params: legs,
    pollingInterval: SOURCES_EVERY_MS,
    unseenInterval: UNSEEN_REFRESH_MS,
    forceRefetchDeps: [legs],
    async callApiFn(wanted) {
      const cityName = selectJourneyWithId(store.getState(), journeyId)?.merchantOperatingCityName;
      const city = mapCityToFrfsCityType(cityName || 'Bangalore');
      const news = await Promise.all(wanted.map(leg => loadLegSources(leg, city)));
      if (news.includes(true)) rebuild();
    },
    postApiCall() {},
  });
}

/**
 * Loads the journey again after a push, which may be about the taxi that the rider is in or takes next. That
 * leg shows as loading meanwhile, but not for long: its buttons wait with it.
 */
export function useJourneyNotificationSync(journeyId: string, getLegs: () => Legs) {
  async function refetch() {
    const current = currentLegOf(getLegs());
    const taxi = [current, legAfter(getLegs(), current)].find(leg => goesBy(leg, TAXI_MODES));
    if (!taxi) return;
    if (taxi.staticInfo.isLoading) return setRefresh(journeyId, true);
    const { legOrder } = taxi.staticInfo;
    dispatch(journeyActions.setLegIsLoading({ id: journeyId, payload: { legOrder, journeyRefresh: true } }));
    await wait(SHOWN_AS_LOADING_MS);
    dispatch(journeyActions.clearLegIsLoading({ id: journeyId, payload: legOrder }));
  }
  usePush(() => void refetch());
  const catchUp = useEffectEvent(() => getNotificationsSince(RECENT_PUSH_MS).length > 0 && refetch());
  useEffect(() => void catchUp(), []);
}
