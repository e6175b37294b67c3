import { pushDataOf } from '@/devtools/mock-backend/pushes/send-push';
import { followedBookings } from '@/devtools/mock-backend/ride/mock-bookings';
import { driverOf } from '@/devtools/mock-backend/ride/mock-drivers';
import { mockTrip } from '@/devtools/mock-backend/ride/mock-trip';
import { mockAlarms } from '@/devtools/mock-backend/safety/mock-alarms';
import { scenarioEngine } from '@/devtools/mock-backend/scenario-engine';
import type { PushData } from '@/platform/push/push-facility';
import { followLink } from '@/shell/incoming-links/follow-link';
import { backend, connectBackend, refusal } from '../backend';
import { phonePushes } from '../fake-notifications';

/** One of the contacts that the rider has in the story "safety". */
export const FRIEND = { personId: 'mock-contact-9999911111', name: 'Meera', mobileNumber: '+919999911111' };

export interface Sos {
  id: string;
  ride?: FriendsRide;
  isOpen: boolean;
}

export interface FriendsRide {
  id: string;
  /** Where it goes. No two go to the same place. */
  to: string;
  startedAt: number;
  isOn: boolean;
  /** From then on the list of followed rides names it. */
  listedAt: number;
}

/** What is true of the friend, whatever the phone has heard. */
export interface Friend {
  rides: FriendsRide[];
  alarms: Sos[];
  answersTakeMs: number;
}

export const openSos = ({ alarms }: Friend, ride?: FriendsRide) =>
  alarms.findLast(sos => sos.isOpen && (!ride || sos.ride === ride));
export const isListed = ({ isOn, listedAt }: FriendsRide) => isOn && Date.now() >= listedAt;
export const plateOf = ({ id }: FriendsRide) => driverOf(id, 'SEDAN', mockTrip.get().pickup).vehicleNumber;

const bookingIdOf = ({ id }: FriendsRide) => `booking-${id}`;

/** The mock backend holds what is true now. */
export function noteAtBackend({ rides, alarms }: Friend) {
  const list = rides.map(ride => {
    const { id: rideId, to, startedAt, isOn } = ride;
    const trip = mockTrip.get();
    const state = {
      ...scenarioEngine.getState(),
      bookingId: bookingIdOf(ride),
      rideId,
      driverId: `driver-${rideId}`,
      currentPhase: isOn ? ('RIDE_IN_PROGRESS' as const) : ('RIDE_COMPLETED' as const),
      phaseTimes: { RIDE_IN_PROGRESS: startedAt },
    };
    const drop = { ...trip.pickup, id: `place-${rideId}`, title: to, area: to, lat: trip.pickup.lat + 0.03 };
    return { trip: { ...trip, drop }, state };
  });
  followedBookings.set({ list });
  for (const { id, ride, isOpen } of alarms) {
    const { lat, lon } = mockTrip.get().pickup;
    const status = isOpen ? 'Pending' : 'Resolved';
    const currentLocation = { lat, lon, accuracy: 12 };
    mockAlarms.add({ id, personId: FRIEND.personId, rideId: ride?.id, status, currentLocation });
  }
}

export const delayAnswers = ({ answersTakeMs }: Friend) => backend.delay('*', answersTakeMs);

/** Lets the backend answer for her in a new run of the app. */
export function answerFor(friend: Friend) {
  connectBackend();
  delayAnswers(friend);
  noteAtBackend(friend);
  backend.answer('GET /follow/ride', () =>
    friend.rides.filter(isListed).map(ride => ({ ...FRIEND, bookingId: bookingIdOf(ride) })),
  );
  backend.answer('GET /sos/trackingDetails/:sosId/', {
    personName: FRIEND.name,
    mobileNumber: FRIEND.mobileNumber,
  });
  backend.answer('GET /followRide/:rideId/customerDetails', ({ call }) => {
    const ride = friend.rides.find(({ id }) => id === call.split('/')[2]);
    if (!ride) return refusal(404, 'RIDE_NOT_FOUND');
    const { name: customerName, mobileNumber: customerPhone } = FRIEND;
    // Not each link tells who has sent it.
    const personId = /[02468]$/.test(ride.id) ? FRIEND.personId : undefined;
    return { bookingId: bookingIdOf(ride), personId, customerName, customerPhone };
  });
}

const message = (type: string, title: string, entity: object = {}) =>
  pushDataOf({ type, title, entityIds: FRIEND.personId, entity: { personId: FRIEND.personId, ...entity } });

export const messages = {
  shares: () => message('SHARE_RIDE', 'Meera has shared a ride with you'),
  calls: ({ id, ride }: Sos) => message('SOS_TRIGGERED', 'Meera calls for help', ride ? {} : { sosId: id }),
  /** It names nobody, so the only friend on the list is meant. */
  callsUnnamed: () => pushDataOf({ type: 'SOS_TRIGGERED', title: 'Meera calls for help' }),
  safe: (sos?: Sos) => message('SOS_RESOLVED', 'Meera is safe', { sosId: sos?.id }),
  arrived: (sos?: Sos) =>
    message('SOS_RESOLVED', 'Meera has arrived', {
      sosId: sos?.id,
      notificationKey: 'LIVE_TRACKING_STOPPED',
    }),
};

export const phone = {
  hear: (data: PushData) => phonePushes.receive(data),
  tap: (data: PushData) => phonePushes.tap(data),
  startBy(data: PushData) {
    phonePushes.launchingTap = data;
  },
  openLink: ({ id }: FriendsRide) => void followLink(`https://www.rombu.example/u?vp=shareRide&rideId=${id}`),
};

/** What the app has asked about her since the last time. */
export function takeAsked() {
  const asked = backend.calls().filter(call => / .(follow|sos|rideBooking.booking-)/.test(call));
  backend.forgetSent();
  return asked;
}
