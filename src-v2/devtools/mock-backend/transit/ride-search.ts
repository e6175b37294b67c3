import type { JsonObject } from '@/api/codec/decoder';
import type { JourneyData } from '@/api/entities/transit/transit-options';
import type { MockTrip } from '../ride/mock-trip';
import { journeyDataOf } from './answers/journey-answers';
import { preferredJourneys } from './journeys/find-journeys';
import { taxiTripOf } from './journeys/itinerary';
import { legBySearch } from './journeys/stored-journeys';
import { wishIn } from './routes/journey-routes';
import { worldNow } from './world';

/** The journeys that stand among the estimates of a ride search that asks for them. */
export async function journeysForRideSearch(wanted: JsonObject): Promise<JourneyData[]> {
  const wish = wanted.doMultimodalSearch === true && wishIn(wanted);
  if (!wish) return [];
  const world = await worldNow();
  return (await preferredJourneys(world, wish)).map((journey, rank) =>
    journeyDataOf(world.network, journey, rank),
  );
}

/** The ride behind a `searchId` that a journey's taxi leg names. */
export function tripOfTaxiLeg(searchId = ''): MockTrip | undefined {
  const leg = legBySearch(searchId);
  return leg?.mode === 'Taxi' ? taxiTripOf(leg) : undefined;
}
