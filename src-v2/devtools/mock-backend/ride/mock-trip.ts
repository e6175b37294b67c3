import type { JourneyData } from '@/api/entities/transit/transit-options';
import type { LatLong } from '@/app/session/places';
import { cityPlace } from '@/maps/city/city-place';
import { KORAMANGALA, MG_ROAD, type MockPlace } from '../city/mock-places';
import { roadThrough } from '../city/roads';
import { cityPartsOf } from '../city/served-cities';
import type { ScenarioState } from '../scenario-engine';
import { storedRecord } from '../stored-record';

/** A place of the trip, with the parts of its address as the rider's search sent them. */
export interface TripPlace extends LatLong {
  id: string;
  [part: string]: unknown;
}

/** Each kind of trip with its category, as the backend tells it. */
export const tripCategories = {
  ONE_WAY: { tag: 'OneWay', contents: 'OneWayOnDemandDynamicOffer' },
  RENTAL: { tag: 'Rental', contents: 'OnDemandStaticOffer' },
  INTER_CITY: { tag: 'InterCity', contents: 'OneWayOnDemandStaticOffer' },
  AMBULANCE: { tag: 'Ambulance', contents: 'OneWayOnDemandStaticOffer' },
};

/** A fixed fare for the first cab in a queue, which the rider starts with a code. */
export const QUEUE_CATEGORY = { tag: 'OneWay', contents: 'OneWayRideOtp' };

export type TripKind = keyof typeof tripCategories;

export interface StopVisit {
  arrivedAt: number;
  leftAt?: number;
}

export interface MockRefund {
  amount: number;
  status: string;
}

/** Amounts are in the ride's own currency. */
export interface Settlement {
  toll?: number;
  offer?: number;
  cancellationFee?: number;
  isFeeWaived?: boolean;
  refunds?: MockRefund[];
  deposit?: { amount: number; status: string; refunds?: MockRefund[] };
  /** Every tip that was charged, so that a second one shows. */
  tips?: number[];
  /** What the rider adds for the driver's health insurance. */
  contribution?: number;
}

/** What the rider asked for. */
export interface MockTrip {
  kind: TripKind;
  pickup: TripPlace;
  stops: TripPlace[];
  /** Missing for a rental without a destination. */
  drop?: TripPlace;
  startTime?: string;
  isRoundTrip?: boolean;
  /** When a round trip is back. */
  returnTime?: string;
  /** When its way back has begun. */
  returnStartedAt?: string;
  /** What a rental includes: seconds, and metres. */
  rental?: { duration: number; distance: number };
  /** The ways by public transport that the search found as well. */
  journeys?: JourneyData[];
  /** The tiers for which drivers are asked; the first is the one that the rider pressed. */
  tierTypes: string[];
  /** A tip that the rider put on top to be found sooner. */
  tip: number;
  paymentInstrument?: unknown;
  /** The saved card that was chosen, or that has paid since. */
  cardId?: string;
  /** At how many ends the rider walks to or from a point around the corner, which makes the ride cheaper. */
  walkedEnds?: 1 | 2;
  isPetRide?: boolean;
  isBusiness?: boolean;
  selectedOfferId?: string;
  /** The rider takes a cab from the queue, so no driver is asked. */
  isQueued?: boolean;
  /** The rider chooses among the drivers' offers. */
  isChoosing?: boolean;
  /** The chosen offer, with what its driver asks beyond the usual fare. */
  offer?: { id: string; extra: number };
  /** A fare was confirmed as it stood, so the booking is there at once. */
  isConfirmed?: boolean;
  /** The first driver gave the ride back. */
  hasHadDriver?: boolean;
  /** Why the booking ended, once it was cancelled. */
  cancellationReason?: unknown;
  /** Rupees that cancelling this ride has cost. They are charged with the next one. */
  owedFee?: number;
  /** Rupees of the fare that are owed for the ride before. */
  cancellationCharges?: number;
  /** The rider's stars, once given. */
  rating?: number;
  /** What became of the money. */
  settlement?: Settlement;
  /** What is special about the ride beyond its kind and places. */
  form?: 'zone' | 'upgraded' | 'insured' | 'fleetEngine' | 'chargesWaiting';
  /** How often the rider has moved each end. */
  edits?: { pickup?: number; drop?: number };
  /** Where and when the driver turned towards a changed place, and the stops visited before. */
  turn?: { point: LatLong; at: number; visits: StopVisit[] };
}

export interface MockBooking {
  trip: MockTrip;
  state: ScenarioState;
  /** It waits for its time, beside the current ride. */
  isForLater?: boolean;
  /** Its driver gave it back. Silently, the booking looks as if that driver were still coming. */
  replaced?: 'openly' | 'silently';
  /** The booking of the better driver who took over. Such a booking counts as replaced, too. */
  supersededBy?: string;
}

export function tripPlace(id: string, place: MockPlace): TripPlace {
  const { name, area, areaCode, lat, lon, placeId } = place;
  return { id, lat, lon, areaCode, placeId, title: name, area: area || name, ...cityPartsOf(place) };
}

/** The trip of the current ride; other searches and bookings hold their own. */
export const mockTrip = storedRecord<MockTrip>('trip', {
  kind: 'ONE_WAY',
  /** Where the phone stands. */
  get pickup() {
    const { lat, lon } = cityPlace.get();
    return { ...tripPlace('mock-from-loc-001', MG_ROAD), lat, lon };
  },
  stops: [],
  get drop() {
    return tripPlace('mock-to-loc-001', KORAMANGALA);
  },
  tierTypes: ['SEDAN'],
  tip: 0,
});

/** The way of the ride along the roads: from the pickup through all stops. */
export function tripRoad({ pickup, stops, drop } = mockTrip.get()): Promise<LatLong[]> {
  const points = [pickup, ...stops, ...(drop ? [drop] : [])];
  return roadThrough(points.length > 1 ? points : [...points, ...points]);
}
