import type { LatLong, LocationObject } from '@/app/session/places';
import { serverNow } from '@/app/time/each-second';
import { mkSearchLocation, type SearchLocation } from './search-location';

/** Where and how the rider wants to go. */
export interface Trip {
  source: LocationObject | null;
  /** The last one is the destination. */
  stops: readonly LocationObject[];
  /** ISO times. */
  pickupTime?: string | null;
  dropTime?: string | null;
  isInterCity: boolean;
  /** False for an hourly rental. */
  isFareProductOneway: boolean;
  isAmbulance?: boolean;
  /** Seconds. */
  rentalDuration?: number;
  /** Metres. */
  rentalDistance?: number;
  doMultimodalSearch?: boolean;
}

/** A line, stop or vehicle of public transport that the rider has in mind. */
interface PublicTransportSearch {
  originStopCode?: string;
  destinationStopCode?: string;
  firstMileRemoved?: boolean;
  recentLocationId?: string;
  routeCode?: string;
  routeCodeEditedManually?: boolean;
  startTime?: string;
  vehicleCategory?: string;
  vehicleNumber?: string;
  currentLocation?: LatLong;
  busLocationData?: readonly unknown[];
  userPreferredServiceTier?: string;
}

export interface SearchOptions {
  publicTransport?: PublicTransportSearch;
  shouldCacheRoute?: boolean;
  enableScheduledRides?: boolean;
  enableSilentReallocation?: boolean;
}

export interface RideSearchPayload {
  fareProductType: 'ONE_WAY' | 'RENTAL' | 'INTER_CITY' | 'AMBULANCE' | 'PTSearch';
  contents: Record<string, unknown>;
}

/** By the server's clock: on a phone that is hours ahead, a ride for later would become one for now. */
const nowText = () => new Date(serverNow()).toISOString();

/** The backend wants an identifier here and does nothing with it. */
const SESSION_TOKEN = '7e2c41d6-58b9-4f0a-9c37-1d84a6f3b205';

/** The body of a ride search; nothing when a place that it needs is missing. */
export function getRideSearchPayload(trip: Trip & SearchOptions): RideSearchPayload | undefined {
  const origin = trip.source && mkSearchLocation(trip.source);
  if (!origin) return undefined;
  const { pickupTime, dropTime, doMultimodalSearch, isAmbulance } = trip;
  const last = trip.stops.at(-1);
  const destination = last && mkSearchLocation(last);
  const stops = trip.stops.slice(0, -1).flatMap(stop => mkSearchLocation(stop) ?? []);
  const allStops: SearchLocation[] = destination ? [...stops, destination] : stops;

  if (trip.publicTransport) {
    if (!destination) return undefined;
    const contents = { origin, destination, platformType: 'MULTIMODAL', ...trip.publicTransport };
    return { fareProductType: 'PTSearch', contents };
  }

  const shared = {
    origin,
    isSourceManuallyMoved: false,
    isSpecialLocation: false,
    isReallocationEnabled: true,
    isSilentReallocationEnabled: trip.enableSilentReallocation,
    quotesUnifiedFlow: true,
    doMultimodalSearch,
  };

  if (!trip.isFareProductOneway) {
    const contents = {
      ...shared,
      stops: allStops,
      startTime: pickupTime || nowText(),
      estimatedRentalDuration: trip.rentalDuration ?? 0,
      estimatedRentalDistance: trip.rentalDistance ?? 0,
    };
    return { fareProductType: 'RENTAL', contents };
  }
  if (!destination) return undefined;

  const toDestination = { ...shared, isDestinationManuallyMoved: false };
  if (isAmbulance) {
    const contents = { ...toDestination, destination, stops, sessionToken: SESSION_TOKEN };
    return { fareProductType: 'AMBULANCE', contents };
  }
  if (trip.isInterCity && pickupTime) {
    const contents = {
      ...toDestination,
      stops: allStops,
      startTime: pickupTime,
      returnTime: dropTime || undefined,
      roundTrip: !!dropTime,
    };
    return { fareProductType: 'INTER_CITY', contents };
  }
  const isForLater = trip.enableScheduledRides && !doMultimodalSearch && !!pickupTime;
  const contents = {
    ...toDestination,
    destination,
    stops,
    startTime: isForLater && pickupTime > nowText() ? pickupTime : undefined,
    sessionToken: SESSION_TOKEN,
    shouldCacheRoute: trip.shouldCacheRoute,
  };
  return { fareProductType: 'ONE_WAY', contents };
}

/** When a trip is to start: a time that has passed becomes now, and a trip out of town always has one. */
export function pickupTimeOf({ pickupTime, isInterCity }: Trip): string | undefined {
  const now = nowText();
  if (!pickupTime) return isInterCity ? now : undefined;
  return pickupTime < now ? now : pickupTime;
}
