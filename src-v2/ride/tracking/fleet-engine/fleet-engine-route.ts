import type { RouteInfo } from '@/api/entities/rides/ride-search';
import type { FleetEngineRoute } from './fleet-engine-slice';

const speeds: Partial<Record<number, 'TrafficSlow' | 'TrafficJam'>> = { 2: 'TrafficSlow', 3: 'TrafficJam' };

/** Fleet Engine's road in the form of the backend's. Its traffic travels with it, and so never colours another road. */
export const routeInfoOfFleetEngine = ({ points, traffic }: FleetEngineRoute): RouteInfo => ({
  points: points.map(({ lat, lng }) => ({ lat, lon: lng })),
  snappedWaypoints: [],
  trafficSegments: traffic.map(({ speedType, ...span }) => ({
    ...span,
    speed: speeds[speedType] ?? 'TrafficNormal',
  })),
});
