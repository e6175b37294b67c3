import type { JourneyBookingStatus } from '@/api/entities/transit/journeys';
import type { LatLong } from '@/app/session/places';
import { getNextLegOrder, getPreviousLegOrder, type LegOrder } from '../legs/leg-order';
import type { TrackedLeg, TrackedLegEnd, TrackedStop } from '../legs/tracked-legs';
import type { VehicleState } from '../legs/vehicle-state';
import { isOnRails, MODES, PUBLIC_TYPES, type TransitMode } from '../modes/modes';
import type { TimetableTime } from '../network/departure-times';

// Distances are in metres, travel times in seconds, ETAs in minutes, and clock times
// in milliseconds since the epoch.

/** So long after their planned arrival, nobody is on the way any more. */
export const LONG_OVER_MS = 3 * 3_600_000;

/** One location fix. */
export interface RiderLocation extends LatLong {
  accuracy: number;
  timestamp: number;
}

export type UserState = 'WALK' | 'WAITING' | 'INVEHICLE' | 'EXITSTATION';

export interface Zone {
  coordinates: LatLong[];
}

export interface RouteStop extends TrackedStop {
  sequenceNum: number;
  /** Despite the name, how long the ride from this stop to the following one takes. */
  timeFromPrev: number;
  parsedGeoJson?: Zone;
}

export interface TimedPoint extends LatLong {
  stopInfo?: RouteStop;
  timeFromStart?: number;
}

export interface LegEnd extends TrackedLegEnd {
  latLong: LatLong;
}

export interface PlannedLeg extends TrackedLeg {
  origin: LegEnd;
  destination: LegEnd;
  preDestination?: RouteStop;
  /** All stops of the route, and its whole line. */
  stops: RouteStop[];
  routeWaypoints: LatLong[];
  /** The stops and the line from boarding to alighting. */
  onRouteStops: RouteStop[];
  /** Of `onRouteStops`, only the first and the last are known. */
  lacksStops?: boolean;
  filteredRouteWaypoints: TimedPoint[];
  timetable?: TimetableTime[];
  /** When the plan has the rider begin the leg. */
  startsAt?: number;
  /** When the planned train leaves, on the first line of its leg. */
  departsAt?: number;
  isPremiumBus: boolean;
  bookedStopETA?: string[];
  /** A change of the leg is on its way to the backend. */
  isLoading: boolean;

  // Of a taxi leg.
  searchId?: string;
  selectedQuoteId?: string;
  bookingId?: string;
  otp?: string;
  /** Drivers may have been asked: no answer has told yet whether it is booked. */
  mayBeBooked?: boolean;
}

export interface LiveVehicle {
  id: string;
  loc?: LatLong;
  /** Its coming stops. `eta` is in seconds. */
  stopsInformation: { stopCode: string; sequenceNumber: number; eta: number }[];
}

export interface ConfirmedBoardingData {
  /** When the train left the leg's origin. The spelling is that of stored records. */
  confimationTimestamp: number;
  lastCrossedStopCode?: string;
  /** True if good fixes told the time; false after a check-in, or for a guess. */
  detectedWithSuperReliableLocation: boolean;
}

export interface AwaitedVehicle {
  vehicleId: string;
  arrivesAt: number;
}

export interface RealTimeInfo {
  liveVehicleData: LiveVehicle[];
  originStopETAInMinutes?: number;
  destinationStopETAInMinutes?: number;
  /** Stops until the vehicle reaches a waiting rider, or until a riding one gets off. */
  remainingStops?: number;
  currentStop?: RouteStop;
  currentLiveVehicle?: LiveVehicle;
  upcomingVehicleArrivals?: number[];
  /** The vehicle that the rider was last told to take. */
  awaitedVehicle?: AwaitedVehicle;
  possibleCheckInStations?: RouteStop[];
  confirmedBoardingData?: ConfirmedBoardingData;
  busFleetNumber?: string;
}

/** One leg of a journey under way, or one line of a metro or suburban leg. */
export interface LiveJourneyLeg {
  staticInfo: PlannedLeg;
  realTimeInfo: RealTimeInfo;
  transitMode: TransitMode;
  displayTransitType: TransitMode;
  userState: UserState;
  vehicleState: VehicleState;
  /** The vehicles that the rider lets go, with the time at which each was expected. */
  skippedVehicles?: readonly AwaitedVehicle[];
  /** The rider was seen at the leg's first stop. */
  wasAtOrigin?: boolean;
  /** When the vehicle reached the rider's stop. */
  arrivedAt?: number;
  riderLocation: RiderLocation;
  riderLocationHistory: readonly RiderLocation[];
  insideSpecialZone: boolean;
  distanceValue: number;
  /** Set while the rider is nowhere near the leg. */
  farawayTarget?: 'origin' | 'destination';
  bookingStatus: JourneyBookingStatus;
  isFirstLeg: boolean;
  isLastLeg: boolean;
  currentLeg: LegOrder;
  previousTravelMode?: string;
  previousTravelModeStatusConfirmed: boolean;
  vehicleIdentifier?: string;
  platformInfo?: string;
  hasApplicablePasses: boolean;
  durationInMinutes: number;
  taxiBookingId?: string;
  vehicleIconUrl?: string;
}

export type Legs = readonly LiveJourneyLeg[];
type MaybeLeg = LiveJourneyLeg | undefined;

export const TAXI_MODES = ['TAXI', 'AUTO', 'BIKE'] as const;
export const PUBLIC_MODES = PUBLIC_TYPES.map(type => MODES[type].vehicleType);
export const RAIL_MODES = PUBLIC_MODES.filter(vehicleType => isOnRails({ vehicleType }));

export const APPROACHING = ['VEHICLEISARRIVING', 'VEHICLEALMOSTARRIVED', 'VEHICLEARRIVED'] as const;
export const MISSED = ['VEHICLEWILLBEMISSED', 'VEHICLEWASMISSED'] as const;
export const RIDING = ['RIDESTARTED', 'RIDECLOSETODESTINATION'] as const;
/**
 * The states of a ride that has reached its last stop. In a station, the rider may
 * still have to show their ticket.
 */
export const AT_END: readonly VehicleState[] = ['ARRIVEDATSTATIONPLATFORM', 'RIDEREACHEDDESTINATION'];
/** The states of a taxi leg that has no driver and isn't looking for one. */
export const UNBOOKED: readonly VehicleState[] = ['VEHICLEBOOKINGPENDING', 'RIDESKIPPED', 'NODRIVERFOUND'];

/** The states of a taxi leg whose driver is on the way, or is being looked for. */
export const EXPECTED: readonly VehicleState[] = ['SEARCHINGFORVEHICLE', ...APPROACHING];

export const isIn = (leg: MaybeLeg, states: readonly VehicleState[]) =>
  !!leg && states.includes(leg.vehicleState);
export const goesBy = (leg: MaybeLeg, modes: readonly TransitMode[]) =>
  !!leg && modes.includes(leg.transitMode);
/** Whether the rider can watch the leg's bus on its way to them. */
export const isBusSeen = (leg: MaybeLeg) =>
  leg?.transitMode === 'BUS' && !isIn(leg, ['NOLIVEDATA', ...MISSED]);
export const isFinished = (leg: MaybeLeg) => leg?.vehicleState === 'RIDEREACHEDDESTINATION';
export const isDriverExpected = (leg: MaybeLeg) => goesBy(leg, TAXI_MODES) && isIn(leg, EXPECTED);

/** A change of line without leaving the paid area. */
export const isConnected = (leg: LiveJourneyLeg, next: MaybeLeg) =>
  goesBy(leg, RAIL_MODES) && leg.transitMode === next?.transitMode;

export const findLeg = (legs: Legs, order: LegOrder | undefined) =>
  legs.find(leg => leg.staticInfo.legOrder === order);
export const currentLegOf = (legs: Legs) => findLeg(legs, legs[0]?.currentLeg);
export const legAfter = (legs: Legs, leg: MaybeLeg) => leg && getNextLegOrder(legs, leg.staticInfo.legOrder);
export const legBefore = (legs: Legs, leg: MaybeLeg) =>
  leg && getPreviousLegOrder(legs, leg.staticInfo.legOrder);

export const withRealTime = (leg: LiveJourneyLeg, figures: Partial<RealTimeInfo>): LiveJourneyLeg => ({
  ...leg,
  realTimeInfo: { ...leg.realTimeInfo, ...figures },
});
