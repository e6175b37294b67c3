/*
 * Fetches the route behind a bus leg and stores its stop names in the journey slice under the
 * journey's id. If the leg is missing, isn't a bus or has no usable route, it stores nothing and
 * whatever was stored before stays.
 */
import type { JourneyInfoResp } from '@/api/entities/transit/journeys';
import { dispatch } from '@/app/store/store';
import { getFrfsRoute } from '../../network/leg-route';
import { mapCityToFrfsCityType } from '../../network/transit-city';
import { journeyActions } from '../journey-slice';

/** Keeps the stops of a newly chosen bus route with the journey, for its ticket. */
export async function storeBusRouteDetails(journey: JourneyInfoResp, legOrder: number, busNumber: string) {
  const leg = journey.legs.find(({ order }) => order === legOrder);
  const city = mapCityToFrfsCityType(journey.merchantOperatingCityName || 'Bhubaneshwar');
  const stops = (leg?.travelMode === 'Bus' && (await getFrfsRoute(leg, city))?.stops) || [];
  const [start, end] = [stops[0]?.name, stops.at(-1)?.name];
  if (stops.length < 2 || !start || !end) return;
  // The ends are stored apart: stops A, B, C, D give start A, end D, stops B and C, and
  // `totalStops` 2.
  const between = stops.slice(1, -1).map(({ name = '' }) => ({ name }));
  const payload = { start, end, stops: between, busNumber, acType: 'Non AC', totalStops: between.length };
  dispatch(journeyActions.setRouteDetails({ id: journey.journeyId, payload }));
}
