import { wait } from '@/app/async/wait';
import { pushDataOf } from '@/devtools/mock-backend/pushes/send-push';
import { followedBookings } from '@/devtools/mock-backend/ride/mock-bookings';
import { driverOf } from '@/devtools/mock-backend/ride/mock-drivers';
import { mockTrip } from '@/devtools/mock-backend/ride/mock-trip';
import { mockAlarms } from '@/devtools/mock-backend/safety/mock-alarms';
import { scenarioEngine } from '@/devtools/mock-backend/scenario-engine';
import '@/app/push/push-intake';
import { emitMessage } from '@/platform/push/deliver';
import type { PushData } from '@/platform/push/push-facility';
import { followLink } from '@/shell/incoming-links/follow-link';
import { backend, connectBackend, noNetwork, refusal } from '../backend';
import { phonePushes } from '../fake-notifications';

/** So long she raises an SOS about the ride that she has left. */
const JUST_LEFT_MS = 15 * 60_000;
/** When the list of followed rides names a new one, and a booking its SOS. */
const LISTED_AFTER_MS = [0, 0, 0, 0, 10_000, Number.POSITIVE_INFINITY];
const SHOWN_AFTER_MS = [0, 0, 2000, 9000];

/** One of the contacts that the rider has in the story "safety". */
const contact = { personId: 'mock-contact-9999911111', name: 'Meera', mobileNumber: '+919999911111' };
const stranger = { personId: 'friend-nila', name: 'Nila', mobileNumber: '+919999922222' };
export const personOf = ({ isContact }: Friend) => (isContact ? contact : stranger);

export interface FriendsRide {
  id: string;
  /** No two go to the same place. */
  to: string;
  startedAt: number;
  endedAt?: number;
  /** From then on the list of followed rides names it, until it ends. */
  listedAt: number;
}

export interface Sos {
  id: string;
  /** Without one, she is on foot. */
  ride?: FriendsRide;
  isOpen: boolean;
  /** From then on the ride's booking shows it. */
  shownAt: number;
}

/** A message that goes out, and what it is about. */
export interface News {
  data: PushData;
  shared?: FriendsRide;
  sos?: Sos;
}

export type Line = keyof typeof LINES;
/** How long a call takes, and whether an answer comes. */
const LINES = {
  good: { ms: 300, answers: true },
  slow: { ms: 5000, answers: true },
  dead: { ms: 300, answers: false },
  hanging: { ms: 20_000, answers: false },
};
export const carries = (line: Line) => LINES[line].answers;

/** What is true of the friend, whatever the phone has heard. */
export interface Friend {
  /** Then the phone always has her name and number. */
  isContact: boolean;
  rides: FriendsRide[];
  alarms: Sos[];
  line: Line;
}

export const isOn = ({ endedAt }: FriendsRide) => endedAt === undefined;
export const isListed = (ride: FriendsRide) => isOn(ride) && Date.now() >= ride.listedAt;
export const openSos = ({ alarms }: Friend, ride?: FriendsRide) =>
  alarms.findLast(sos => sos.isOpen && (!ride || sos.ride === ride));
export const plateOf = ({ id }: FriendsRide) => driverOf(id, 'SEDAN', mockTrip.get().pickup).vehicleNumber;

const bookingIdOf = ({ id }: FriendsRide) => `booking-${id}`;

/** The mock backend holds what is true now. */
export function noteAtBackend(friend: Friend) {
  const { rides, alarms } = friend;
  const trip = mockTrip.get();
  const list = rides.map(ride => {
    const { id, to, startedAt, endedAt } = ride;
    const state = {
      ...scenarioEngine.getState(),
      bookingId: bookingIdOf(ride),
      rideId: id,
      driverId: `driver-${id}`,
      currentPhase: isOn(ride) ? ('RIDE_IN_PROGRESS' as const) : ('RIDE_COMPLETED' as const),
      phaseTimes: {
        BOOKING_REQUESTED: startedAt,
        RIDE_IN_PROGRESS: startedAt,
        ...(endedAt && { RIDE_COMPLETED: endedAt }),
      },
    };
    const drop = { ...trip.pickup, id: `place-${id}`, title: to, area: to, lat: trip.pickup.lat + 0.03 };
    return { trip: { ...trip, drop }, state };
  });
  followedBookings.set({ list });
  for (const { id, ride, isOpen, shownAt } of alarms) {
    const inMs = shownAt - Date.now();
    if (ride && inMs > 0) {
      setTimeout(() => noteAtBackend(friend), inMs);
      continue;
    }
    const { lat, lon } = trip.pickup;
    const status = isOpen ? 'Pending' : 'Resolved';
    const currentLocation = { lat, lon, accuracy: 12 };
    mockAlarms.add({ id, personId: personOf(friend).personId, rideId: ride?.id, status, currentLocation });
  }
}

/** Lets the backend answer for her, as the line allows. */
export function answerFor(friend: Friend) {
  const { rides, line } = friend;
  const person = personOf(friend);
  connectBackend();
  noteAtBackend(friend);
  backend.answer('GET /follow/ride', () =>
    rides.filter(isListed).map(ride => ({ ...person, bookingId: bookingIdOf(ride) })),
  );
  backend.answer('GET /sos/trackingDetails/:sosId/', {
    personName: person.name,
    mobileNumber: person.mobileNumber,
  });
  backend.answer('GET /followRide/:rideId/customerDetails', ({ call }) => {
    const ride = rides.find(({ id }) => id === call.split('/')[2]);
    if (!ride) return refusal(404, 'RIDE_NOT_FOUND');
    const { name: customerName, mobileNumber: customerPhone } = person;
    // Not each link tells who has sent it.
    const personId = /[02468]$/.test(ride.id) ? person.personId : undefined;
    return { bookingId: bookingIdOf(ride), personId, customerName, customerPhone };
  });
  const { ms, answers } = LINES[line];
  if (answers) backend.delay('*', ms);
  else backend.answer('*', () => wait(ms).then(noNetwork));
}

interface Day {
  /** Chooses by chance. */
  choose<T>(about: string, list: readonly T[]): T;
  tell(words: string): void;
  /** The phone knows that she shares a ride. */
  isKnown: boolean;
}

/** Something happens to her. Gives the message that goes out. */
export function liveOn(friend: Friend, { choose, tell, isKnown }: Day): News | undefined {
  const { rides, alarms } = friend;
  const { personId, name } = personOf(friend);
  const ridesOn = rides.filter(isOn);
  const now = Date.now();
  const message = (type: string, words: string, entity: object = {}) =>
    pushDataOf({ type, title: `${name} ${words}`, entityIds: personId, entity: { personId, ...entity } });

  function leave(): undefined {
    const ride = ridesOn.at(-1);
    if (!ride) return;
    tell(`she leaves the cab to ${ride.to}${openSos(friend, ride) ? ', and her SOS stays open' : ''}`);
    ride.endedAt = now;
  }

  function share() {
    const number = rides.length + 1;
    const listedAfterMs = choose('listed', LISTED_AFTER_MS);
    const listedAt = now + listedAfterMs;
    const shared = { id: `friend-${number}`, to: `Gate-${number}`, startedAt: now, listedAt };
    rides.push(shared);
    const isNamed = Number.isFinite(listedAfterMs) ? `names after ${listedAfterMs / 1000} s` : 'never names';
    tell(`she shares a ride to ${shared.to}, which the list ${isNamed}`);
    return { data: message('SHARE_RIDE', 'has shared a ride with you'), shared };
  }

  function takeAnother() {
    leave();
    return share();
  }

  function call() {
    const last = [...rides].sort((a, b) => (a.endedAt ?? 0) - (b.endedAt ?? 0)).at(-1);
    const justLeft = now - (last?.endedAt ?? 0) < JUST_LEFT_MS ? last : undefined;
    const ride = ridesOn.at(-1) ?? choose('foot', [justLeft, justLeft, justLeft, justLeft, undefined]);
    // The message never names the ride. Without her name, too, the only friend on the list is meant.
    const isUnnamed = !!ride && isKnown && choose('unnamed', [true, false, false, false]);
    const before = alarms.find(one => one.isOpen && one.ride === ride);
    const shownAfterMs = before ? 0 : choose('shown', SHOWN_AFTER_MS);
    const sos = before ?? { id: `sos-${alarms.length + 1}`, ride, isOpen: true, shownAt: now + shownAfterMs };
    if (!before) alarms.push(sos);
    const where = ride ? `${isOn(ride) ? 'in' : 'about'} the ride to ${ride.to}` : 'on foot';
    const late = shownAfterMs ? `, told after ${shownAfterMs / 1000} s` : '';
    tell(`she calls for help ${before ? 'again ' : ''}${where}${late}`);
    if (isUnnamed) tell('  the message names nobody');
    const data = isUnnamed
      ? pushDataOf({ type: 'SOS_TRIGGERED', title: 'A friend calls for help' })
      : message('SOS_TRIGGERED', 'calls for help', ride ? {} : { sosId: sos.id });
    return { data, sos };
  }

  function beSafe(words: string, entity: object = {}) {
    tell(`she ${words}`);
    for (const sos of alarms) sos.isOpen = false;
    return { data: message('SOS_RESOLVED', words, { sosId: alarms.at(-1)?.id, ...entity }) };
  }
  const recover = () => beSafe('is safe');
  function arrive() {
    for (const ride of ridesOn) ride.endedAt = now;
    return beSafe('has arrived', { notificationKey: 'LIVE_TRACKING_STOPPED' });
  }

  const next = ridesOn.length > 1 ? takeAnother : share;
  const isInRide = ridesOn.length > 0;
  // That message tells nothing of an SOS in a ride.
  const arrivals = alarms.some(sos => sos.isOpen && sos.ride) ? [] : [arrive];
  const may = isInRide ? [call, call, leave, takeAnother, next, ...arrivals] : [share, share, share, call];
  // She may call again about the cab that she has left.
  const calls = [call, call, call, ...arrivals];
  if (openSos(friend)) may.push(recover, recover, ...(isInRide ? [leave, leave] : calls));
  const news = choose('event', may)();
  noteAtBackend(friend);
  return news;
}

export const phone = {
  /** While the app is closed, the phone runs its code for a message alone. */
  wakeFor(data: PushData, at: number) {
    const now = Date.now();
    jest.setSystemTime(at);
    emitMessage(data);
    jest.setSystemTime(now);
  },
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
