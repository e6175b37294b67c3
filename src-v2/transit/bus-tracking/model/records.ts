import type {
  BusStopETA,
  LiveVehicleInfo,
  ScheduledVehicleInfo,
} from '@/api/entities/transit/route-serviceability';
import type { LatLngV2 } from '@/app/session/places';
import type { BusArrivalStatus } from '../../buses/strip/strip-note';

export interface RouteStop {
  routeCode: string;
  stopCode: string;
  sequenceNum: number;
  stopName: string;
  lat?: number;
  lon?: number;
}

interface OfRoute {
  routeCode: string;
  routeShortName: string;
  /** Where the rider boards and leaves this route. */
  effectiveSourceStopCode?: string;
  effectiveDestinationStopCode?: string;
}

export interface FilteredLiveVehicle extends OfRoute {
  vehicle: LiveVehicleInfo;
  /** A ghost: the bus is well past the rider's stop. */
  isMissed?: boolean;
}

export interface FilteredSchedule extends OfRoute {
  schedule: ScheduledVehicleInfo;
}

export type ViewStateItem =
  { type: 'live'; item: FilteredLiveVehicle } | { type: 'schedule'; item: FilteredSchedule };

/** A bus, ready for lists and the map. */
export interface LiveVehicle
  extends Pick<
    LiveVehicleInfo,
    'bearing' | 'serviceTierType' | 'serviceTierName' | 'vehicleTagNumber' | 'serviceSubTypes'
  > {
  id: string;
  routeCode: string;
  routeShortName: string;
  coordinate: LatLngV2;
  /** Until it reaches the rider's stop; -1 when it doesn't list that stop. */
  etaSeconds: number;
  nextStopName: string;
  /** Empty when unknown. */
  estimatedArrivalTime: string;
  allStopsEta: readonly BusStopETA[];
  isMissed: boolean;
}

/** One bus that a sheet offers, live or from the timetable. */
export interface BusStopOption {
  vehicleId?: string;
  routeCode: string;
  routeShortName: string;
  isSelected: boolean;
  isScheduled: boolean;
  isMissed: boolean;
  /** Stops between the bus and the rider's stop. */
  stopsCount?: number;
  minsToReachStop?: number;
  timeOrInfo?: string;
  infoType: 'time' | 'info';
  scheduledTime?: string;
  /** When it reaches the stop that the rider waits for, or the empty text. */
  destinationTime: string;
  busArrivalStatus?: BusArrivalStatus;
  serviceTier?: LiveVehicleInfo['serviceTierType'];
  serviceTierFullName?: string;
  /** The trip's last stop. */
  towards?: string;
  busFirstStopName?: string;
  originDepartureTime?: string;
}

export interface ResolvedStops {
  sourceCode?: string;
  sourceName?: string;
  destinationCode?: string;
  destinationName?: string;
}
