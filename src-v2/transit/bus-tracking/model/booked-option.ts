/*
 * Chooses the cards for a booked bus from up to three sources, tried in order. A rider's position
 * with a known nearest stop comes first, even when there are reported cards; then the reported
 * cards; and last a single card made from the trip's start time.
 */
import type { LatLong } from '@/app/session/places';
import { formatDistance } from '@/i18n/formats/distance';
import { pathLengthMetres } from '@/maps/geometry/route-position';
import type { BusTrackingParams } from '../../buses/tracking-params';
import type { BusStopOption, ResolvedStops, RouteStop } from './records';
import { positionOf, ridersStretch } from './rider-stops';
import { formatToIstTime } from './times';
import type { TripPhaseFlags } from './trip-phase';

interface BookedBus {
  params: BusTrackingParams;
  route: { routeCode: string; routeShortName: string };
  routeStops: readonly RouteStop[];
  stops: ResolvedStops;
  phase: TripPhaseFlags;
  rider?: LatLong;
  now: number;
}

/** To the next 50 m: the bus moves on while the rider reads. */
const distanceText = (metres: number) => formatDistance(Math.round(metres / 50) * 50);

/** The cards of a booked bus. Without its reports, the rider's position or the trip's start is used. */
export function bookedBusOptions(
  reported: BusStopOption[],
  { params, route, routeStops, stops, phase, rider, now }: BookedBus,
): BusStopOption[] {
  const { vehicleNumber, tripStartTime = '' } = params;
  const bus = {
    ...route,
    vehicleId: vehicleNumber ?? route.routeShortName,
    isSelected: true,
    isScheduled: false,
    isMissed: false,
  };
  const nearest = phase.userNearestStopIndex;
  const { destination } = ridersStretch(routeStops, stops);

  if (rider && nearest !== undefined && destination >= 0) {
    if (nearest > destination)
      return [{ ...bus, infoType: 'info', destinationTime: '', busArrivalStatus: 'passedDestination' }];
    // Measuring starts at the stop after the nearest one, but no later than the destination. With
    // nearest 3 and destination 4 it takes stop 4 alone; with both at 4 it still takes stop 4, so
    // the distance has an end.
    const ahead = routeStops
      .slice(Math.min(nearest + 1, destination), destination + 1)
      .flatMap(stop => positionOf(stop) ?? []);
    const distance = distanceText(pathLengthMetres([rider, ...ahead]));
    return [
      {
        ...bus,
        infoType: 'info',
        stopsCount: destination - nearest,
        timeOrInfo: distance,
        destinationTime: distance,
      },
    ];
  }
  // A missing or unreadable start time parses to NaN, which fails the comparison, so the reported
  // cards are returned. Writing it as "at or before now" would let NaN through.
  if (reported.length > 0 || !vehicleNumber || !(Date.parse(tripStartTime) > now)) return reported;
  const busFirstStopName = routeStops[0]?.stopName ?? stops.sourceName;
  return [
    {
      ...bus,
      infoType: 'time',
      destinationTime: '',
      busFirstStopName,
      originDepartureTime: formatToIstTime(tripStartTime),
    },
  ];
}
