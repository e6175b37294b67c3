/*
 * Works out the status answer of a journey as one flat list, with an entry for each ride of a
 * transit leg and a single one for a street leg. Bookings come from the leg's info and tracking
 * from what is stored on the leg. Vehicles are worked out for the world's present time and
 * conditions, so two calls can differ though nothing was saved between them.
 */
import type { JourneyStatusResp, VehiclePosition } from '@/api/entities/transit/journey-status';
import { legInfoOf } from '../answers/leg-info';
import { isTransit, ridesOf } from '../journeys/legs';
import type { StoredJourney } from '../journeys/stored-journeys';
import type { Ride } from '../planner/rides';
import { vehiclesAt } from '../service/vehicles';
import type { World } from '../world';

/** The vehicles that report their position and have yet to reach the ride's last stop. */
const vehiclesOfRide = ({ now, conditions }: World, { route, to }: Ride): VehiclePosition[] =>
  vehiclesAt(route, now, conditions)
    .filter(({ source, comingStops: [next] }) => source === 'LIVE' && !!next && next.at <= to)
    .map(({ number, position, comingStops }) => ({
      vehicleId: number,
      position,
      upcomingStops: comingStops
        .filter(({ at }) => at <= to)
        .map(({ stop, at, arrivesAt, metresAway }) => ({
          stopCode: stop.code,
          stopName: stop.name,
          sequenceNumber: at + 1,
          travelDistance: metresAway,
          travelTime: Math.round((arrivesAt - now) / 1000),
        })),
    }));

export function journeyStatusOf(world: World, journey: StoredJourney): JourneyStatusResp {
  const legs = journey.legs.flatMap((leg, legOrder) => {
    const { bookingStatus, legExtraInfo: info } = legInfoOf(world.network, journey, legOrder);
    // The lone undefined gives a street leg its one entry, without vehicles. A walk followed by a
    // metro leg with one change yields three entries, with leg and line orders 0/1, 1/1 and 1/2.
    return (isTransit(leg) ? ridesOf(world.network, leg) : [undefined]).map((ride, i) => {
      // Lines count from 1, both in the answer and as keys of the stored tracking, while legs
      // count from 0.
      const tracked = leg.tracking?.[i + 1];
      // A taxi's tracking status is the one in its leg info, whatever the app has reported for it.
      return {
        bookingStatus,
        legOrder,
        subLegOrder: i + 1,
        mode: leg.mode,
        trackingStatus: info.tag === 'Taxi' ? info.contents.trackingStatus : tracked?.status,
        trackingStatusLastUpdatedAt: tracked && new Date(tracked.at).toISOString(),
        vehiclePositions: ride ? vehiclesOfRide(world, ride) : [],
      };
    });
  });
  return { journeyChangeLogCounter: 0, journeyStatus: journey.status, legs };
}
