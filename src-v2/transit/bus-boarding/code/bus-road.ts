import type { PublicTransportData, TransportRoute } from '@/api/entities/transit/public-transport-data';
import { getErrorCode, isNetworkError } from '@/app/http/api-error';
import { isPrebookedBusTier } from '../../buses/premium/premium-routes';

/** Where the rider goes on once the backend has been asked for a bus. */
export type BusRoad =
  | { to: 'stops' }
  /** Its seats are booked for one trip. */
  | { to: 'premiumBus'; route: TransportRoute }
  /** The route is only known from earlier trips, so the rider confirms it. */
  | { to: 'historicRoute'; route: TransportRoute }
  | { to: 'touristPass' }
  | { to: 'scheduledTrip' }
  /** The bus is known, but not its route. */
  | { to: 'routeSearch' }
  | { to: 'nowhere'; because: 'unknownBus' | 'offline' | 'failed' };

type Lookup = { data: PublicTransportData } | { error: unknown };

function roadOfFailure(error: unknown): BusRoad {
  if (isNetworkError(error)) return { to: 'nowhere', because: 'offline' };
  switch (getErrorCode(error)) {
    case 'FLEET_ROUTE_MAP_MISSING':
      return { to: 'routeSearch' };
    case 'INVALID_VEHICLE_NUMBER':
    case 'VEHICLE_DATA_MISSING':
      return { to: 'nowhere', because: 'unknownBus' };
    default:
      return { to: 'nowhere', because: 'failed' };
  }
}

export function roadOf(lookup: Lookup): BusRoad {
  if ('error' in lookup) return roadOfFailure(lookup.error);
  const { routes, scheduleBasedActiveTrip, isHistoric, eligiblePassIds = [] } = lookup.data;
  const prebooked = routes.filter(
    ({ vehicleType, serviceType }) => vehicleType === 'BUS' && isPrebookedBusTier(serviceType),
  );
  const [premium] = [...prebooked.filter(({ tripId }) => tripId), ...prebooked];
  if (premium)
    return scheduleBasedActiveTrip ? { to: 'scheduledTrip' } : { to: 'premiumBus', route: premium };
  const [route] = routes;
  if (isHistoric && route) return { to: 'historicRoute', route };
  return eligiblePassIds.length > 0 ? { to: 'touristPass' } : { to: 'stops' };
}
