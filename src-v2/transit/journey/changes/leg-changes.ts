/*
 * Turns each kind of leg change into a backend call with one common shape. An entry of
 * `legChanges` first takes what is to be chosen, such as a quote or a mode, and gives a
 * `LegChange` that later receives the journey id and leg order. Thus `tryChange` can run any of
 * them without knowing which it is. Each either resolves to the whole journey or rejects; a
 * refusal must never resolve.
 */
import type { BusLegExtraInfo } from '@/api/entities/transit/journey-legs';
import type { JourneyInfoResp } from '@/api/entities/transit/journeys';
import type { AvailableRoute } from '@/api/entities/transit/transit-routes';
import { dispatch } from '@/app/store/store';
import { journeySearchApi } from '../../endpoints/journey-search-endpoints';
import { type LegOfJourney, legApi } from '../../endpoints/leg-endpoints';
import { networkApi } from '../../endpoints/network-endpoints';

/** Asks the backend for one change of a leg, and gives the journey as it is then. */
export type LegChange = (leg: LegOfJourney) => Promise<JourneyInfoResp>;

/** A station that isn't named stays as it is. */
export interface NewStations {
  newSourceStopCode?: string;
  newDestinationStopCode?: string;
}

const calls = legApi.endpoints;
/**
 * With `track: false` RTK Query keeps no entry for a mutation in the store. The outcome is taken
 * from `unwrap`, which rejects when the call fails.
 */
const once = { track: false };

/**
 * Serves a change whose answer holds no journey, and `tryChange`, which looks here whether a
 * failed change has taken effect after all.
 */
export const reloadJourney = (journeyId: string) =>
  dispatch(
    journeySearchApi.endpoints.multimodalJourneyIdBookingInfoGet.initiate({ journeyId }, once),
  ).unwrap();

/** Every way in which a leg can be changed. */
export const legChanges = {
  mode:
    (newMode: 'Walk' | 'Taxi'): LegChange =>
    ({ journeyId, legOrder }) =>
      dispatch(
        calls.multimodalJourneyIdSwitchPost.initiate({ journeyId, body: { legOrder, newMode } }, once),
      ).unwrap(),
  taxi:
    (estimateId: string): LegChange =>
    leg =>
      dispatch(
        calls.multimodalJourneyIdOrderLegOrderSwitchTaxiPost.initiate({ ...leg, body: { estimateId } }, once),
      ).unwrap(),
  busRoute:
    ({ quoteId = '', routeCode, routeLongName, routeShortName }: AvailableRoute): LegChange =>
    leg => {
      const body = { ...leg, quoteId, routeCode, routeLongName, routeShortName };
      return dispatch(calls.multimodalSwitchRoutePost.initiate({ body }, once)).unwrap();
    },
  tier:
    (quoteId: string): LegChange =>
    leg =>
      dispatch(
        calls.multimodalJourneyIdOrderLegOrderSwitchFRFSTierPost.initiate(
          { ...leg, body: { quoteId } },
          once,
        ),
      ).unwrap(),
  /** Another kind of bus on the leg's own route. A tracked bus has no quote, and only that tells its kind. */
  busKind:
    (route: AvailableRoute, { originStop, destinationStop }: BusLegExtraInfo): LegChange =>
    async leg => {
      const stops = { startStopCode: originStop.code, endStopCode: destinationStop.code };
      // The leg adds its `journeyId` and `legOrder` to the question. `onlyLive` is false because
      // the entry with a quote may be one that isn't tracked.
      const body = { ...stops, onlyLive: false, ...leg };
      const { initiate } = networkApi.endpoints.multimodalRouteAvailabilityPost;
      const { availableRoutes } = await dispatch(initiate({ body }, once)).unwrap();
      // Both fields must match, since a route can be listed once for each tier; by code alone the
      // rider could get another kind of bus.
      const onSale = availableRoutes.find(
        each => each.routeCode === route.routeCode && each.serviceTierType === route.serviceTierType,
      );
      // Thrown before any switch is requested, so the leg is still as it was.
      if (!onSale?.quoteId) throw new Error(`No ticket for ${route.serviceTierType} on ${route.routeCode}`);
      return legChanges.busRoute(onSale)(leg);
    },
  via:
    (journeyLegId: string): LegChange =>
    leg =>
      dispatch(
        calls.multimodalJourneyIdOrderLegOrderSwitchJourneyLegPost.initiate(
          { ...leg, body: { journeyLegId } },
          once,
        ),
      ).unwrap(),
  stations:
    (body: NewStations): LegChange =>
    async leg => {
      const call = calls.multimodalJourneyIdOrderLegOrderChangeStopsPost.initiate({ ...leg, body }, once);
      // The answer tells only whether the stations were changed, so a "no" has to be made a
      // failure here. Otherwise the unchanged journey would be returned as if it were the result.
      if (!(await dispatch(call).unwrap()).stationsChanged) throw new Error('The stations were not changed');
      return reloadJourney(leg.journeyId);
    },
};
