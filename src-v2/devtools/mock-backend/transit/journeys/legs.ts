import type { JourneyBookingStatus } from '@/api/entities/transit/journeys';
import type { ApiEnum } from '@/api/enums/api-enums';
import type { LatLong } from '@/app/session/places';
import { hasAutos } from '../../city/served-cities';
import { known, type Network, type Stop } from '../network/network';
import type { TierType } from '../network/service-tiers';
import { alightingStop, boardingStop, type Ride } from '../planner/rides';
import type { StreetMode } from '../planner/street-travel';
import type { PassengerCategory } from '../service/fares';

export interface Place extends LatLong {
  title: string;
  /** Set where the place is a stop. */
  stopCode?: string;
}

/** A leg as it is stored. Its measures are filled in when the journey is scheduled. */
interface AnyLeg {
  from: Place;
  to: Place;
  startsAt: number;
  endsAt: number;
  metres: number;
  /** Rupees for one adult. A taxi may ask for up to `highestFare`. */
  fare: number;
  highestFare: number;
  /** Absent until the leg is booked. */
  bookingStatus?: JourneyBookingStatus;
  /** What the app has told of the leg, by the order of its line. */
  tracking?: Record<number, { status: ApiEnum<'TrackingStatus'>; at: number }>;
}

export interface StreetLeg extends AnyLeg {
  mode: StreetMode;
  /** The tier of taxi. A walk keeps it, in case the rider switches the leg to a taxi again. */
  taxiTier: string;
  isSkipped?: boolean;
  /** How often its ride was searched for anew. */
  searches?: number;
  /** Where the rider was when they changed the leg, if they were on it. */
  startsFrom?: Place;
  /** A booking that was called off before the leg was taken up again. */
  forgottenBookingId?: string | null;
}

interface StoredRide {
  routeCode: string;
  from: number;
  to: number;
  /** The trip that the rider is to take. */
  trip?: { number: number; startsAt: number };
}

export const TRANSIT_MODES = { BUS: 'Bus', METRO: 'Metro', SUBWAY: 'Subway' } as const;

/** Who travels on a leg's tickets. */
export interface Passengers {
  counts: Partial<Record<PassengerCategory, number>>;
  seatIds?: string[];
  tripId?: string;
}

/** What one ticket covers: a bus ride, or rides by train with changes inside stations. */
export interface TransitLeg extends AnyLeg {
  mode: 'Bus' | 'Metro' | 'Subway';
  tier: TierType;
  rides: StoredRide[];
  /** Rupees by which each fare has gone up since it was first quoted. */
  fareRise?: number;
  /** Absent until the leg is paid. */
  tickets?: Passengers & {
    boughtAt: number;
    validTill: number;
    /** When it gets its code, if that is later. */
    issuedAt?: number;
    fleetNo?: string;
    refund?: MockRefund;
    /** How often it can still be moved to another trip. */
    reschedulesLeft?: number;
  };
}

/** What comes back for a cancelled leg. */
export interface MockRefund {
  amount: number;
  status: ApiEnum<'RefundStatus'>;
  at: number;
}

export type Leg = StreetLeg | TransitLeg;

export const isTransit = (leg: Leg): leg is TransitLeg => 'rides' in leg;

const UNMEASURED = { startsAt: 0, endsAt: 0, metres: 0, fare: 0, highestFare: 0 };

const placeOfStop = ({ code, name, lat, lon }: Stop): Place => ({
  lat,
  lon,
  title: name,
  stopCode: code,
});

export const streetLeg = (mode: StreetMode, from: Place, to: Place): StreetLeg => ({
  ...UNMEASURED,
  mode,
  from,
  to,
  taxiTier: hasAutos(from) ? 'AUTO_RICKSHAW' : 'HATCHBACK',
});

/** `trainClass` counts for suburban trains only. */
export function transitLeg(rides: readonly Ride[], trainClass?: TierType): TransitLeg {
  const first = known(rides[0]);
  const mode = TRANSIT_MODES[first.route.vehicleType];
  return {
    ...UNMEASURED,
    mode,
    tier: (mode === 'Subway' && trainClass) || first.route.tier,
    from: placeOfStop(boardingStop(first)),
    to: placeOfStop(alightingStop(known(rides.at(-1)))),
    rides: rides.map(({ route, from, to }) => ({ routeCode: route.code, from, to })),
  };
}

export const ridesOf = (network: Network, { rides }: TransitLeg): Ride[] =>
  rides.map(({ routeCode, from, to }) => ({ route: known(network.route(routeCode)), from, to }));
