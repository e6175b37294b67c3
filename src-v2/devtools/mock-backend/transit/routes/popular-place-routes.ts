/*
 * Suggests destinations from two sources: known places around the rider, and the ends of completed
 * journeys in the shared store.
 */
import type { MultiModalLocation, PlacesResponse } from '@/api/entities/transit/popular-places';
import { distanceMetres } from '@/maps/geometry/spherical-geometry';
import { addressOf, MG_ROAD, placesNear } from '../../city/mock-places';
import { createRoute, type MockRequest } from '../../mock-routes';
import { pointIn } from '../../point-in';
import { storedJourneys } from '../journeys/stored-journeys';
import { LONGEST_WALK_METRES } from '../planner/street-travel';

const SHOWN_PLACES = 8;

/** The city's best known places that lie beyond a walk, and where the rider's journeys went. */
async function places({ body }: MockRequest): Promise<PlacesResponse> {
  const here = pointIn(body.userLocation) ?? MG_ROAD;
  // The limit is twice the longest walk, so with 900 metres a place must be more than 1800 metres
  // away in a straight line.
  const popular = (await placesNear(here)).filter(
    place => distanceMetres(place, here) > 2 * LONGEST_WALK_METRES,
  );
  const recent = new Map<string, MultiModalLocation>();
  // Runs from the end of the store backwards, so where several journeys share a destination, the
  // one stored last supplies the entry.
  for (const { id, status, legs } of storedJourneys.all().toReversed()) {
    const end = legs.at(-1)?.to;
    // The title identifies a destination, so two ends with the same title count as one even if
    // their points differ.
    if (status !== 'COMPLETED' || !end || recent.has(end.title)) continue;
    recent.set(end.title, {
      address: end.title,
      lat: end.lat,
      lon: end.lon,
      mode: 'MULTIMODAL',
      name: end.title,
      recentLocationId: id,
    });
  }
  return {
    popularLocations: popular.slice(0, SHOWN_PLACES).map(place => ({
      address: addressOf(place),
      lat: place.lat,
      lon: place.lon,
      name: place.name,
      type_: place.types[0],
    })),
    recentLocations: [...recent.values()].slice(0, SHOWN_PLACES),
  };
}

export const popularPlaceRoutes = [createRoute('POST', '/places', places)];
