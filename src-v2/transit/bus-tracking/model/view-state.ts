/*
 * Turns an answer, and the live buses and trips filtered from it, into one state of the tracking
 * view. An ordered table of rules decides: the first that applies wins, so each can take for
 * granted that those above it failed. A second function then tells from the state alone whether
 * the buses have to go, without another look at the lists.
 */
import type { RouteServiceabilityResp } from '@/api/entities/transit/route-serviceability';
import type { BusTrackingParams } from '../../buses/tracking-params';
import { legsWithRoutes } from './answer-routes';
import type { FilteredLiveVehicle, FilteredSchedule } from './records';

export type BusTrackingViewState =
  | 'route_live'
  | 'route_ScheduleOnCurrentRoute_LiveOnAlternate'
  | 'route_AllSchedule'
  | 'route_noLiveNoSchedule'
  | 'stop_live'
  | 'stop_fallback'
  | 'multimodal_bus_tracking_fallback'
  | 'multimodal_journey_redirect'
  | 'premium_bus_pre_book_tracking';

interface ViewFacts
  extends Pick<BusTrackingParams, 'searchType' | 'fromJourneyInfoScreen' | 'fromScreenType'> {
  serviceabilityData?: RouteServiceabilityResp;
  filteredLiveVehicles: readonly FilteredLiveVehicle[];
  filteredSchedules: readonly FilteredSchedule[];
  currentRouteCode?: string;
}

export function getBusTrackingViewState(facts: ViewFacts): BusTrackingViewState {
  const {
    searchType,
    serviceabilityData: answer,
    filteredLiveVehicles: live,
    filteredSchedules: trips,
  } = facts;
  const fallback = facts.fromJourneyInfoScreen
    ? 'multimodal_bus_tracking_fallback'
    : 'route_noLiveNoSchedule';
  const isFromSearch =
    facts.fromScreenType === 'singleModeSearch' || facts.fromScreenType === 'universalSearch';
  // Without a current route code no bus or trip counts as current.
  const isCurrent = ({ routeCode }: { routeCode: string }) => routeCode === facts.currentRouteCode;
  const coming = live.filter(bus => !bus.isMissed);

  // On a route search with one missed bus and no trips, `coming` has 0 entries and `live` has 1,
  // so only the last rule applies: route_live. Add a trip, and route_AllSchedule wins before it.
  const rules: [applies: unknown, state: BusTrackingViewState][] = [
    [isFromSearch && answer && answer.legs.length > 1, 'multimodal_journey_redirect'],
    [searchType === 'open', facts.fromJourneyInfoScreen ? fallback : 'stop_fallback'],
    [searchType === 'station', live.length + trips.length > 0 ? 'stop_live' : 'stop_fallback'],
    [answer && legsWithRoutes(answer).length !== 1, fallback],
    [coming.some(isCurrent), 'route_live'],
    [coming.length > 0 && trips.some(isCurrent), 'route_ScheduleOnCurrentRoute_LiveOnAlternate'],
    [coming.length === 0 && trips.length > 0, 'route_AllSchedule'],
    [coming.length < live.length, 'route_live'],
  ];
  return rules.find(([applies]) => applies)?.[1] ?? fallback;
}

/**
 * An open search ends in stop_fallback even when live buses were passed in, so these states don't
 * imply an empty list.
 */
const withoutBuses: readonly BusTrackingViewState[] = [
  'route_noLiveNoSchedule',
  'multimodal_bus_tracking_fallback',
  'stop_fallback',
  'multimodal_journey_redirect',
];

export const shouldClearBusesForUnavailableRoute = (state: BusTrackingViewState) =>
  withoutBuses.includes(state);
