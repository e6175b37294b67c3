import type { BusLegExtraInfo } from '@/api/entities/transit/journey-legs';
import type { AvailableRoute } from '@/api/entities/transit/transit-routes';
import type { FRFSStationAPI } from '@/api/entities/transit/transit-stops';
import { isPrebookedBusTier } from './premium/premium-routes';

export type BusTrackingMode = 'PreBooking' | 'PostBooking';
/** A route, the buses through a stop, or a place that is neither. */
export type SearchType = 'route' | 'station' | 'open';
/** Where a stop has no position, or 0, that of the route's stop counts. */
export type TrackedStop = Pick<FRFSStationAPI, 'code' | 'name' | 'lat' | 'lon' | 'parentStopCode'>;

export interface BusTrackingParams {
  /** "route" unless given. */
  searchType?: SearchType;
  routeCode?: string;
  vehicleType?: 'BUS';
  sourceStop?: TrackedStop;
  destinationStop?: TrackedStop;
  /** The bus to select first, or the booked one. */
  vehicleNumber?: string;
  /** As painted on a premium bus. */
  vehicleTagNumber?: string;
  trackingMode?: BusTrackingMode;
  journeyId?: string;
  legOrder?: number;
  /** The booked trip of a bus whose seats are booked ahead. */
  tripId?: string;
  tripStartTime?: string;
  fromScreenType?: 'singleModeSearch' | 'universalSearch' | 'quickTrip' | 'premiumBusSourceDestPicker';
  fromJourneyInfoScreen?: boolean;
  isNearbyBus?: boolean;
  /** Tracking fills the live tab, and is no screen of its own. */
  isInline?: boolean;
  /** Tells the journey screen which route the rider comes back with. */
  onBusRouteSwitch?(route: AvailableRoute, legOrder: number | undefined): unknown;
  onRequestPickerFocus?(field: 'SOURCE' | 'DESTINATION'): void;
}

interface LegFallbacks {
  sourceName?: string;
  sourceLat?: number;
  sourceLon?: number;
  destinationName?: string;
  destinationLat?: number;
  destinationLon?: number;
  vehicleNumber?: string;
}

const stopOf = (stop: FRFSStationAPI, name = '', lat?: number, lon?: number): TrackedStop => ({
  code: stop.code,
  name: stop.name ?? name,
  lat: stop.lat ?? lat,
  lon: stop.lon ?? lon,
  parentStopCode: stop.parentStopCode,
});

/** What opens "busTracking" for a booked bus leg. Nothing when the leg has no route. */
export function buildBusTrackingNavParams(
  bus: BusLegExtraInfo,
  journeyId: string,
  legOrder: number,
  fallback: LegFallbacks = {},
): BusTrackingParams | undefined {
  if (!bus.routeCode) return undefined;
  const isPrebooked = isPrebookedBusTier(bus.selectedServiceTier?.serviceTierType);
  return {
    searchType: 'route',
    trackingMode: 'PostBooking',
    vehicleType: 'BUS',
    routeCode: bus.routeCode,
    journeyId,
    legOrder,
    sourceStop: stopOf(bus.originStop, fallback.sourceName, fallback.sourceLat, fallback.sourceLon),
    destinationStop: stopOf(
      bus.destinationStop,
      fallback.destinationName,
      fallback.destinationLat,
      fallback.destinationLon,
    ),
    vehicleNumber: bus.fleetNo ?? fallback.vehicleNumber,
    tripStartTime: bus.tripStartTime?.[0],
    ...(isPrebooked && { vehicleTagNumber: bus.busTagNumber, tripId: bus.tripId }),
  };
}

/** The way by which the rider came, as an edition's `busTrackingV2Flows` names it. */
export function busTrackingFlowOf({ isInline, trackingMode, fromScreenType, searchType }: BusTrackingParams) {
  if (isInline) return 'inline';
  if (trackingMode === 'PostBooking') return 'postBooking';
  if (fromScreenType === 'premiumBusSourceDestPicker') return 'premium';
  return searchType === 'station' ? 'stop' : 'route';
}
