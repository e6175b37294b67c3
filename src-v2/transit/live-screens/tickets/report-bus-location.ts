import { useEffect } from 'react';
import { type APISuccess, decodeAPISuccess } from '@/api/entities/api-success';
import type { JourneyInfoResp } from '@/api/entities/transit/journeys';
import { params } from '@/app/http/address';
import { answer } from '@/app/http/answer';
import { api } from '@/app/http/api';
import { ageOfFix } from '@/app/session/fix-age';
import type { LatLong } from '@/app/session/places';
import { riderPoint, selectCurrentLocationCoords } from '@/app/session/session-selectors';
import { getArrayItem, setArrayItem } from '@/app/storage/storage';
import { useAppSelector } from '@/app/store/hooks';
import { store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { nearestPositionOnRoute } from '@/maps/geometry/route-position';
import { isPremiumBusJourney } from '../../buses/premium/premium-routes';
import { busExtrasOf } from '../../legs/leg-extras';
import { stopsOfRoute } from '../../network/route-stops';
import { getTransportData } from '../../network/transport-data-store';
import { getTicketStatus } from '../../tickets/ticket-status';

interface BusLocationReport {
  busOTP?: string;
  body: { lat: number; long: number; timestamp: string };
}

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

/** More activated tickets than these are never good at once. */
const MOST_KEPT = 20;

/** Farther from its route than this, the rider isn't on the bus any more. */
const ON_ROUTE_METRES = 300;

/** Where the phone was longer ago, as before it was taken out on the bus, the bus is no more. */
const OLDEST_MS = 2 * 60_000;

function isNearRoute(here: LatLong, routeCode: string | undefined) {
  const data = getTransportData();
  const route = data?.routes.find(({ code }) => code === routeCode);
  const nearest = data && route && nearestPositionOnRoute(stopsOfRoute(data, route), here);
  return !!nearest && nearest.distance <= ON_ROUTE_METRES;
}

/**
 * A rider who activates a ticket is on the bus, so the phone tells the backend
 * where that bus is: once for each activation, however often the ticket is shown.
 */
export function useBusLocationReport(journey: JourneyInfoResp | undefined) {
  const [report] = useMultimodalUpdateBusLocationPostMutation();
  const isLocated = useAppSelector(state => ageOfFix(selectCurrentLocationCoords(state) ?? {}) < OLDEST_MS);
  const isOnBus = !!journey && getTicketStatus(journey) === 'live' && !isPremiumBusJourney(journey);
  const bus = isOnBus ? journey.legs.map(busExtrasOf).find(each => each?.fleetNo) : undefined;
  const { fleetNo: busOTP, routeCode } = bus ?? {};
  const activation = `${journey?.journeyId} ${busOTP}`;

  useEffect(() => {
    const here = riderPoint(store.getState());
    const reported = getArrayItem('REPORTED_BUSES') ?? [];
    if (!busOTP || !isLocated || !here || reported.includes(activation)) return;
    if (!isNearRoute(here, routeCode)) return;
    setArrayItem('REPORTED_BUSES', [activation, ...reported].slice(0, MOST_KEPT));
    void report({
      busOTP,
      body: { lat: here.lat, long: here.lon, timestamp: new Date(serverNow()).toISOString() },
    });
  }, [busOTP, routeCode, activation, isLocated, report]);
}
