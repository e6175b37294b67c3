import { useEffect, useEffectEvent, useState } from 'react';
import type { MultimodalSearchResp } from '@/api/entities/transit/journey-search';
import type { JourneyInfoResp } from '@/api/entities/transit/journeys';
import type { JourneyData } from '@/api/entities/transit/transit-options';
import { latestRun } from '@/app/async/latest-only';
import { isUnanswered } from '@/app/http/api-error';
import { logger } from '@/app/log/logger';
import type { JourneyDetailsParams } from '@/app/routes/go-to-journey-details';
import { useIsInFront } from '@/app/routes/use-is-in-front';
import { gotoStage } from '@/app/session/goto-stage';
import { BottomSheetStage } from '@/app/session/session-enums';
import { sessionActions } from '@/app/session/session-slice';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch, store } from '@/app/store/store';
import { selectJourneys, selectSelectedJourney } from '@/ride/search/record/search-selectors';
import { searchActions } from '@/ride/search/record/search-slice';
import { journeySearchApi } from '../../endpoints/journey-search-endpoints';
import {
  endsByNow,
  initiateJourneySearch,
  journeyEndsOf,
  storeJourneySearch,
} from '../../journey/journey-search';
import { fallBackToRide } from '../../journey/leave-journey';

type Search = { state: 'searching' | 'failed' | 'empty' } | { state: 'found'; id: string; isOwn: boolean };

/**
 * 'refused' means that the search has expired, so that the journey
 * never loads. After 'failed' it may load at the next try.
 */
type Info = JourneyInfoResp | 'failed' | 'refused';

function searchAtStart({ searchId: id }: JourneyDetailsParams): Search {
  const isKnown = !!id && !!selectSelectedJourney(store.getState(), id);
  return isKnown ? { state: 'found', id, isOwn: false } : { state: 'searching' };
}

/** A search's option, brought up to date with a change of its journey. */
function optionAfter(option: JourneyData, info: JourneyInfoResp): JourneyData {
  const modeAt = (order: number) => info.legs.find(leg => leg.order === order)?.travelMode;
  return {
    ...option,
    modes: info.legs.map(leg => leg.travelMode),
    journeyLegs: option.journeyLegs.map(leg => ({
      ...leg,
      journeyMode: modeAt(leg.journeyLegOrder) ?? leg.journeyMode,
    })),
    duration: info.estimatedDuration ?? option.duration,
    endTime: info.endTime ?? option.endTime,
    totalMinFare: info.estimatedMinFare.amount,
    totalMaxFare: info.estimatedMaxFare.amount,
  };
}

const inLegOrder = (info: JourneyInfoResp) => ({
  ...info,
  legs: [...info.legs].sort((a, b) => a.order - b.order),
});

/** Searches for journeys, and loads the legs of the one that the rider looks at. */
export function useJourneyPlan(params: JourneyDetailsParams) {
  const [ends, setEnds] = useState(() => journeyEndsOf(params));
  const [search, setSearch] = useState(() => searchAtStart(params));
  const [warning, setWarning] = useState<{ kind: MultimodalSearchResp['multimodalWarning'] }>();
  const [infos, setInfos] = useState<Record<string, Info | undefined>>({});
  const [error, setError] = useState<unknown>();
  const [beginSearch] = useState(latestRun);

  const searchId = search.state === 'found' ? search.id : undefined;
  const options = useAppSelector(state => (searchId ? selectJourneys(state, searchId) : undefined));
  const option = useAppSelector(state => (searchId ? selectSelectedJourney(state, searchId) : null));
  const journeyId = option?.journeyId;
  const info = journeyId ? infos[journeyId] : undefined;

  const keepInfo = (id: string, known: Info | undefined) =>
    setInfos(all => ({ ...all, [id]: typeof known === 'object' ? inLegOrder(known) : known }));

  const takeAnswer = (found: MultimodalSearchResp) => {
    if (found.journeys.length === 0) return setSearch({ state: 'empty' });
    storeJourneySearch(found, params);
    if (found.firstJourneyInfo) keepInfo(found.firstJourneyInfo.journeyId, found.firstJourneyInfo);
    setSearch({ state: 'found', id: found.searchId, isOwn: true });
    if (found.showMultimodalWarning) setWarning({ kind: found.multimodalWarning });
  };

  const takeFailure = (error: unknown) => {
    logger.error('Search API failed: ', error);
    dispatch(sessionActions.setSearchFailed(true));
    setError(error);
    setSearch({ state: 'failed' });
  };

  const searchAgain = () => {
    const isLatest = beginSearch();
    setSearch({ state: 'searching' });
    // Takes the home sheet out of its search, so that a restart doesn't lead back into it.
    gotoStage(BottomSheetStage.Home, 'journey_search');
    const now = endsByNow(ends);
    setEnds(now);
    initiateJourneySearch(params, now, journeyId).then(
      found => isLatest() && takeAnswer(found),
      error => isLatest() && takeFailure(error),
    );
  };

  const begin = useEffectEvent(() => {
    if (search.state === 'searching') searchAgain();
  });
  useEffect(() => {
    begin();
    return () => void beginSearch();
  }, [beginSearch]);

  // Who has opened something else meanwhile, such as an SOS, is led on once they are back.
  const isInFront = useIsInFront();
  const leave = useEffectEvent(() => fallBackToRide(ends));
  useEffect(() => {
    if (search.state === 'empty' && isInFront) leave();
  }, [search.state, isInFront]);

  const initiate = useEffectEvent(async (id: string) => {
    const call = journeySearchApi.endpoints.multimodalJourneyIdInitiatePost.initiate(
      { journeyId: id },
      { track: false },
    );
    const { data, error } = await dispatch(call);
    if (error) setError(error);
    keepInfo(id, data ?? (isUnanswered(error) ? 'failed' : 'refused'));
  });
  const missingId = info ? undefined : journeyId;
  useEffect(() => {
    if (missingId) void initiate(missingId);
  }, [missingId]);

  return {
    ends,
    options,
    journeyId,
    journey: typeof info === 'object' ? info : undefined,
    hasFailed: search.state === 'failed' || typeof info === 'string',
    /** Why the last search or journey didn't load. */
    error,
    /** True if the journeys come from a ride search, whose screen is still open behind this one. */
    isOfRideSearch: search.state === 'found' && !search.isOwn,
    warning,
    searchAgain,
    retry: () => (journeyId && info !== 'refused' ? keepInfo(journeyId, undefined) : searchAgain()),
    select: (payload: JourneyData) =>
      void dispatch(searchActions.setSelectedJourney({ id: searchId, payload })),
    /** Shows that the journey couldn't be loaded, with a button to try again. */
    giveUp(id: string, reason: unknown) {
      setError(reason);
      keepInfo(id, 'failed');
    },
    /** Stores a newer version of a journey from the backend. */
    storeJourney(changed: JourneyInfoResp) {
      keepInfo(changed.journeyId, changed);
      const before = options?.find(each => each.journeyId === changed.journeyId);
      if (!before) return;
      dispatch(
        searchActions.setJourneyUpdates({ id: searchId, payload: optionAfter(before, inLegOrder(changed)) }),
      );
    },
  };
}

export type JourneyPlan = ReturnType<typeof useJourneyPlan>;
