/*
 * Sends the phone's position for the bus on which a ticket was activated. The bus number is
 * derived from the journey, and the effect runs again only when that number or the presence of a
 * location changes.
 */
import { useEffect } from 'react';
import { type APISuccess, decodeAPISuccess } from '@/api/entities/api-success';
import type { JourneyInfoResp } from '@/api/entities/transit/journeys';
import { params } from '@/app/http/address';
import { answer } from '@/app/http/answer';
import { api } from '@/app/http/api';
import { riderPoint, selectCurrentLocation } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { isPremiumBusJourney } from '../../booking/premium/premium-routes';
import { busExtrasOf } from '../data/leg-extras';
import { getTicketStatus } from '../ticket-status';

interface BusLocationReport {
  busOTP?: string;
  body: { lat: number; long: number; timestamp: string };
}

/**
 * The hook's name is generated from the endpoint's, so the two have to be renamed together.
 */
const { useMultimodalUpdateBusLocationPostMutation } = api.injectEndpoints({
  endpoints: build => ({
    multimodalUpdateBusLocationPost: build.mutation<APISuccess, BusLocationReport>({
      query: ({ busOTP, body }) => ({
        url: `/multimodal/updateBusLocation?${params({ busOTP })}`,
        method: 'POST',
        body,
      }),
      transformResponse: answer(decodeAPISuccess),
    }),
  }),
});

/** A rider with an activated ticket is on the bus, so the phone tells the backend once where that bus is. */
export function useBusLocationReport(journey: JourneyInfoResp | undefined) {
  const [report] = useMultimodalUpdateBusLocationPostMutation();
  // Reduced to a boolean, so that a rider on the move doesn't cause a new report with each
  // position.
  const isLocated = useAppSelector(state => !!selectCurrentLocation(state));
  const isOnBus = !!journey && getTicketStatus(journey) === 'live' && !isPremiumBusJourney(journey);
  // The first leg with a fleet number decides. Without one, the effect sends nothing.
  const busOTP = isOnBus ? journey.legs.map(leg => busExtrasOf(leg)?.fleetNo).find(Boolean) : undefined;

  useEffect(() => {
    // Read from the store at the moment of sending, which keeps the coordinates out of the
    // dependencies.
    const here = riderPoint(store.getState());
    if (!busOTP || !isLocated || !here) return;
    void report({
      busOTP,
      body: { lat: here.lat, long: here.lon, timestamp: new Date(serverNow()).toISOString() },
    });
  }, [busOTP, isLocated, report]);
}
