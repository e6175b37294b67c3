import { DeviceEventEmitter } from 'react-native';
import { quietly } from '@/app/async/quietly';
import { pathLengthMetres } from '@/maps/geometry/route-position';
import {
  type ConsumerSdk,
  type FleetEngineEvents,
  replaceConsumerSdk,
} from '@/platform/fleet-engine/consumer-sdk';
import { mockClock } from '../mock-clock';
import { createRoute } from '../mock-routes';
import { driverPositionNow } from '../ride/drive';
import { mockBookings } from '../ride/mock-bookings';
import { mockTrip } from '../ride/mock-trip';
import { METRES_PER_SECOND } from '../ride/route-info';
import { fleetEngineIsSilent } from './trip-switches';

const EVERY_MS = 1000;
const TOKEN_SECONDS = 120;
/**
 * Shares of the path still ahead, so the jam shifts as the car moves. With 10 points left it runs
 * from index 3 (10 × 0.3) to index 5 (4.5 rounded up).
 */
const JAM = { from: 0.3, to: 0.45, speedType: 3 };

let feed: ReturnType<typeof setInterval> | undefined;
let tokenEndsAt = 0;

const emit = <Name extends keyof FleetEngineEvents>(name: Name, event: FleetEngineEvents[Name]) =>
  DeviceEventEmitter.emit(name, event);

async function tellOfRide(rideId: string) {
  // The token's end is set and checked by the real clock, so moving the mock clock doesn't make it
  // run out. The timer goes on while nothing is sent, and the events resume by themselves once the
  // switch is off or a new token has come.
  if (fleetEngineIsSilent.get() || Date.now() > tokenEndsAt) return;
  const { point, ahead, bearing, isApproaching } = await driverPositionNow(mockBookings.ofRide(rideId));
  const [updateTimeMs, metres] = [mockClock.now(), pathLengthMetres(ahead)];
  const [startIndex, endIndex] = [Math.floor(ahead.length * JAM.from), Math.ceil(ahead.length * JAM.to)];
  emit('FleetEngineRoute', {
    points: ahead.map(({ lat, lon }) => ({ lat, lng: lon })),
    traffic: [{ startIndex, endIndex, speedType: JAM.speedType }],
    remainingDistanceMeters: metres,
    updateTimeMs,
  });
  emit('FleetEngineVehicle', {
    lat: point.lat,
    lng: point.lon,
    bearing,
    speedKmph: METRES_PER_SECOND * 3.6,
    updateTimeMs,
  });
  emit('FleetEngineEta', {
    etaSeconds: metres / METRES_PER_SECOND,
    stage: isApproaching ? 'pickup' : 'dropoff',
  });
}

const standIn: ConsumerSdk = {
  async subscribeToTrip({ tripId, token }) {
    // Without this the old timer's handle would be overwritten, and its trip would go on sending
    // events with no way to stop it.
    standIn.unsubscribeFromTrip();
    standIn.updateAuthToken(token);
    feed = setInterval(() => void quietly('Fleet Engine told nothing:', () => tellOfRide(tripId)), EVERY_MS);
  },
  // Clearing a timer that was never set or is already cleared does nothing, so this can be called
  // at any time.
  unsubscribeFromTrip: () => clearInterval(feed),
  updateAuthToken(token) {
    // Relies on the form that the route below gives out: a name, a colon, then the end in
    // milliseconds.
    tokenEndsAt = Number(token.split(':')[1]);
  },
};

/** The host has the SDK only while the ride is one that Fleet Engine feeds. */
export const installFleetEngine = () =>
  replaceConsumerSdk(() => (mockTrip.get().form === 'fleetEngine' ? standIn : undefined));

export const fleetEngineRoute = createRoute('GET', '/fleetEngine/consumerToken', ({ query }) => ({
  expiresInSeconds: TOKEN_SECONDS,
  providerId: 'mock-provider',
  tripId: query.get('rideId'),
  token: `mock-fleet-token:${Date.now() + TOKEN_SECONDS * 1000}`,
}));
