/*
 * Plays a friend who shares a ride or a location with the rider, raises an SOS and is safe again.
 * Each deed first changes the stored bookings or alarms and then, except for the early end of a
 * ride, sends the push, so that whoever reacts to the push finds the new state. The routes read
 * the same stores. Whether the friend's followed ride is in progress decides what an SOS hangs on:
 * the ride, or the shared location.
 */
import { destinationPoint } from '@/maps/geometry/spherical-geometry';
import { mockClock } from '../mock-clock';
import { mockRider } from '../mock-rider';
import { createRoute, refused } from '../mock-routes';
import { sendPush } from '../pushes/send-push';
import { followedBookings } from '../ride/mock-bookings';
import { mockTrip } from '../ride/mock-trip';
import { scenarioEngine, stateIn } from '../scenario-engine';
import { type MockAlarm, mockAlarms } from './mock-alarms';

const FRIEND = { personId: 'mock-contact-001', name: 'Nila Menon', mobileNumber: '+919999922222' };
const ids = { bookingId: 'mock-friend-booking', rideId: 'mock-friend-ride', driverId: 'mock-driver-20417' };
const SHARING_ID = 'mock-sos-001';
const WALKING_METRES_PER_MS = 1.3 / 1000;

/**
 * A completed ride stays in the list but no longer counts here.
 */
const ride = () => followedBookings.get().list.find(({ state }) => state.currentPhase === 'RIDE_IN_PROGRESS');

function tell(type: string, title: string, entity: object = {}) {
  sendPush({ type, title, entityIds: FRIEND.personId, entity: { personId: FRIEND.personId, ...entity } });
}

/**
 * The fixed id makes a later call replace the earlier alarm. Keeping its `createdAt` lets the walk
 * go on when sharing turns into an SOS; a new time would put the friend back at the start.
 */
const shareLocation = (sosState: MockAlarm['sosState']) =>
  mockAlarms.add({
    id: SHARING_ID,
    personId: FRIEND.personId,
    sosState,
    createdAt: mockAlarms.find(SHARING_ID)?.createdAt ?? mockClock.iso(),
  });

/** Outside a ride the friend walks away from the rider's pickup. */
export function friendsPosition({ id, createdAt }: MockAlarm) {
  if (id !== SHARING_ID) return undefined;
  // Starts 300 metres away and grows by 1.3 metres a second: after ten minutes it is 300 + 780 =
  // 1080 metres.
  const metres = 300 + (mockClock.now() - Date.parse(createdAt)) * WALKING_METRES_PER_MS;
  return { ...destinationPoint(mockTrip.get().pickup, 40, metres), accuracy: 12 };
}

/**
 * Matches by person or by ride, so it catches the shared location as well as an SOS raised in the
 * ride. The rider's own alarms stay as they are.
 */
function resolveAlarms() {
  for (const { id, personId, rideId } of mockAlarms.list())
    if (personId === FRIEND.personId || rideId === ids.rideId) mockAlarms.change(id, { status: 'Resolved' });
}

function endRide() {
  const list = followedBookings.get().list.map(({ trip, state }) => ({
    trip,
    state: { ...stateIn('RIDE_COMPLETED', state), ...ids },
  }));
  followedBookings.set({ list });
  mockRider.update({ followsRide: false });
}

/** Somebody who has the rider as an emergency contact. */
export const friend = {
  sharesRide() {
    // The rider's own phase times are dropped so that they don't show up in the friend's ride, and
    // `ids` comes last to override the rider's ids.
    const before = { ...scenarioEngine.getState(), phaseTimes: {} };
    const state = { ...stateIn('RIDE_IN_PROGRESS', before), ...ids };
    followedBookings.set({ list: [{ trip: mockTrip.get(), state }] });
    mockRider.update({ followsRide: true });
    tell('SHARE_RIDE', 'Nila has shared a ride with you');
  },
  sharesLocation() {
    shareLocation('LiveTracking');
    tell('SHARE_RIDE', 'Nila has shared her location with you', { sosId: SHARING_ID });
  },
  raisesSos() {
    // No id is given here, so each SOS in a ride is a new alarm, and its push names no `sosId`.
    if (ride()) mockAlarms.add({ personId: FRIEND.personId, rideId: ids.rideId });
    else shareLocation('SosActive');
    tell('SOS_TRIGGERED', 'Nila needs help', ride() ? {} : { sosId: SHARING_ID });
  },
  isSafe() {
    resolveAlarms();
    tell('SOS_RESOLVED', 'Nila is safe', { sosId: SHARING_ID });
  },
  /** Their driver ends the ride, whatever has become of an SOS. */
  isLetOut: endRide,
  arrives() {
    resolveAlarms();
    endRide();
    tell('SOS_RESOLVED', 'Nila has arrived', { sosId: SHARING_ID, notificationKey: 'LIVE_TRACKING_STOPPED' });
  },
};

/**
 * Without a ride in progress the list of followed rides is empty.
 */
export const friendRoutes = [
  createRoute('GET', '/follow/ride', () => (ride() ? [{ ...FRIEND, bookingId: ids.bookingId }] : [])),
  createRoute('GET', '/sos/trackingDetails/:sosId', ({ params }) =>
    mockAlarms.find(params.sosId)
      ? { personName: FRIEND.name, mobileNumber: FRIEND.mobileNumber }
      : refused(404, 'SOS_NOT_FOUND', 'There is no such SOS'),
  ),
  createRoute('GET', '/followRide/:rideId/customerDetails', {
    bookingId: ids.bookingId,
    personId: FRIEND.personId,
    customerName: FRIEND.name,
    customerPhone: FRIEND.mobileNumber,
  }),
];
