/*
 * Changes single legs of a journey and lists the alternatives for them. The two queries offer
 * other service tiers or similar legs, and the mutations then apply a choice of mode, route, taxi
 * estimate, tier, leg or stops. Switches answer with the whole journey, so a caller can replace
 * its copy, whereas changing stops has an answer of its own. Most leg addresses are built by one
 * helper, so that journey and leg stay in the path and only the choice is sent as the body.
 */
import { decodeJourneyInfoResp, type JourneyInfoResp } from '@/api/entities/transit/journeys';
import {
  type ChangeStopsResp,
  decodeChangeStopsResp,
  decodeLegServiceTierOptionsResp,
  decodeSimilarJourneyLegsResp,
  type LegServiceTierOptionsResp,
  type SimilarJourneyLegsResp,
} from '@/api/entities/transit/leg-options';
import type { ApiEnum } from '@/api/enums/api-enums';
import { url } from '@/app/http/address';
import { answer } from '@/app/http/answer';
import { api } from '@/app/http/api';
import type { LatLong } from '@/app/session/places';

export interface LegOfJourney {
  journeyId: string;
  legOrder: number;
}
/**
 * `Body` holds the choice alone. The journey and the leg beside it are used for the address and
 * aren't sent again.
 */
type LegChange<Body> = LegOfJourney & { body: Body };

/**
 * Holds `legOrder` itself because this call's address names only the journey.
 */
interface ModeSwitch {
  legOrder: number;
  newMode: ApiEnum<'MultimodalTravelMode'>;
  /** Where the rider is, for a leg that is under way. */
  startLocation?: LatLong;
}

/**
 * Extends `LegOfJourney` because its call has a fixed address, so the body must say which journey
 * and leg are meant.
 */
interface RouteSwitch extends LegOfJourney {
  quoteId: string;
  routeCode: string;
  routeLongName: string;
  routeShortName: string;
}

/** A stop that isn't named stays as it is. */
interface NewStops {
  /**
   * Both are optional, so one end of the leg can be moved without naming the other.
   */
  newSourceStopCode?: string;
  newDestinationStopCode?: string;
}

/**
 * For journey "j1", leg 2 and the call "changeStops" this gives
 * `/multimodal/j1/order/2/changeStops?`.
 */
const legUrl = ({ journeyId, legOrder }: LegOfJourney, call: string) =>
  url`/multimodal/${journeyId}/order/${legOrder}/${call}?`;

/**
 * Takes its arguments in two steps: the call's name when the endpoint is defined, the change each
 * time it is triggered. The returned function can thus serve directly as an endpoint's `query`.
 */
const postTo = (call: string) => (change: LegChange<object>) => ({
  url: legUrl(change, call),
  method: 'POST',
  body: change.body,
});

/**
 * One transformer serves all the switches, since it keeps nothing from one answer to the next.
 */
const changedJourney = answer(decodeJourneyInfoResp);

/** Reshaping a journey leg by leg. */
export const legApi = api.injectEndpoints({
  endpoints: build => ({
    multimodalJourneyIdSwitchPost: build.mutation<JourneyInfoResp, { journeyId: string; body: ModeSwitch }>({
      // `journeyId` is taken out for the address, and `body` already carries the leg's order.
      query: ({ journeyId, body }) => ({ url: url`/multimodal/${journeyId}/switch?`, method: 'POST', body }),
      transformResponse: changedJourney,
    }),

    multimodalSwitchRoutePost: build.mutation<JourneyInfoResp, { body: RouteSwitch }>({
      query: ({ body }) => ({ url: '/multimodal/switch/route?', method: 'POST', body }),
      transformResponse: changedJourney,
    }),

    /** The estimates of a taxi leg are the results of the ride search that the leg's `searchId` names. */
    multimodalJourneyIdOrderLegOrderSwitchTaxiPost: build.mutation<
      JourneyInfoResp,
      LegChange<{ estimateId: string }>
    >({
      query: postTo('switchTaxi'),
      transformResponse: changedJourney,
    }),

    multimodalJourneyIdOrderLegOrderSwitchFRFSTierPost: build.mutation<
      JourneyInfoResp,
      LegChange<{ quoteId: string }>
    >({
      query: postTo('switchFRFSTier'),
      transformResponse: changedJourney,
    }),

    multimodalJourneyIdOrderLegOrderSwitchJourneyLegPost: build.mutation<
      JourneyInfoResp,
      LegChange<{ journeyLegId: string }>
    >({
      query: postTo('switchJourneyLeg'),
      transformResponse: changedJourney,
    }),

    multimodalJourneyIdOrderLegOrderChangeStopsPost: build.mutation<ChangeStopsResp, LegChange<NewStops>>({
      query: postTo('changeStops'),
      transformResponse: answer(decodeChangeStopsResp),
    }),

    multimodalJourneyIdOrderLegOrderGetBusTierOptionsGet: build.query<
      LegServiceTierOptionsResp,
      LegOfJourney
    >({
      // Cached per journey and leg, and kept for 60 seconds after the last component that uses it
      // is gone. The mutations above don't invalidate it, so a caller that needs fresh options
      // after a switch has to refetch.
      query: leg => ({ url: legUrl(leg, 'getLegTierOptions'), method: 'GET' }),
      transformResponse: answer(decodeLegServiceTierOptionsResp),
      keepUnusedDataFor: 60,
    }),

    multimodalJourneyIdOrderLegOrderSimilarJourneyLegsGet: build.query<SimilarJourneyLegsResp, LegOfJourney>({
      // Sets no time of its own for unused answers, so the shared api's setting applies.
      query: leg => ({ url: legUrl(leg, 'similarJourneyLegs'), method: 'GET' }),
      transformResponse: answer(decodeSimilarJourneyLegsResp),
    }),
  }),
});

/** @public Each call also has its hook, for the next screen that needs one. */
export const {
  useMultimodalJourneyIdSwitchPostMutation,
  useMultimodalSwitchRoutePostMutation,
  useMultimodalJourneyIdOrderLegOrderSwitchTaxiPostMutation,
  useMultimodalJourneyIdOrderLegOrderSwitchFRFSTierPostMutation,
  useMultimodalJourneyIdOrderLegOrderSwitchJourneyLegPostMutation,
  useMultimodalJourneyIdOrderLegOrderChangeStopsPostMutation,
  useMultimodalJourneyIdOrderLegOrderGetBusTierOptionsGetQuery,
  useMultimodalJourneyIdOrderLegOrderSimilarJourneyLegsGetQuery,
} = legApi;
