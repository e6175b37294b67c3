import { selectToken } from '@/app/rider/auth-slice';
import { selectSearchId } from '@/app/rider/user-selectors';
import { navigationRef } from '@/app/routes/navigation-ref';
import { findScreen } from '@/app/routes/screen-registry';
import { type LatLong, latLongOf } from '@/app/session/places';
import { BottomSheetStage } from '@/app/session/session-enums';
import { selectIsPaymentPageOpen } from '@/app/session/session-selectors';
import { type AppState, store } from '@/app/store/store';
import { selectRidesUnderWay, stageOf } from '@/booking/rides';
import { selectAllBooking, selectBookingWithId } from '@/booking/store/booking-selectors';
import { isOwnRide } from '@/booking/who-rides';
import { definedTexts } from '@/i18n/define-texts';
import { defaultTranslation } from '@/i18n/english';
import { textOf } from '@/i18n/held-texts';
import { getTranslationString } from '@/i18n/translate';
import { distanceMetres } from '@/maps/geometry/spherical-geometry';
import { standInPosition } from '@/places/location/mock-position';
import { rideInTheWay, selectWish } from '@/ride/later/overlap/ride-in-the-way';
import { dialableNumberOf } from '@/safety/contacts/shares-now';
import { selectRecorder } from '@/safety/recording/safety-recorder';
import { selectContactToCall } from '@/safety/sos/sos-commands';
import { getSirenPlaying, selectIsSosRunning, selectSos } from '@/safety/sos/sos-slice';
import { resultTexts } from '@/transit/booking/result/result-texts';
import { callFaults } from './mock-backend/call-faults';
import { line } from './mock-backend/calls/mock-voice';
import { mockClock } from './mock-backend/mock-clock';
import { networkSwitch } from './mock-backend/network/network-switch';
import { type MockOrder, mockOrder, mockOrders } from './mock-backend/payments/mock-orders';
import { mockBookings, statusesOf } from './mock-backend/ride/mock-bookings';
import { type MockSearch, mockSearches } from './mock-backend/ride/mock-searches';
import type { MockBooking } from './mock-backend/ride/mock-trip';
import { dialled } from './mock-backend/safety/mock-phone';
import { tripOfTaxiLeg } from './mock-backend/transit/ride-search';
import { type Offer, offerTaken, unread } from './offers';

// Beside the books, which ask whether the app knows what the backend holds, stands what a rider is promised:
// that what they are told, hear and see is true. It is looked at after each thing that happens.

/** What the rider has before them, and what they did last. */
export interface Sight {
  words: string;
  /**
   * All that can be pressed, by test id and label. What lies behind a dialog
   * counts: closing that leads there.
   */
  buttons: readonly string[];
  /** The button that the rider has pressed since the last look. */
  pressed?: string;
  /** They have pressed nothing, and the screen had come to rest before. */
  isLeftAlone?: boolean;
}

/** A price stands on one of so many sights before its order: the order takes a moment to come. */
const SIGHTS_KEPT = 4;
/** Beyond any gate, corner or wavering position near the rider. */
const FAR_METRES = 1500;
/**
 * For so long after a ride its driver may be the one whom the rider needs help with,
 * and some time less for slow news.
 */
const JUST_LEFT_MS = 10 * 60_000;
/** For so long may be said what was heard last. */
const NEWS_MS = 60_000;
/** What only the backend can know: without an answer it is a guess, unless it had been said before. */
const FROM_BACKEND = [
  'NoDriverFound',
  'AllDriversAreBusy',
  'NoDriverInTime',
  'NoCloserDriver',
  'FaresNotLoadedDescription',
];
/** What is true only as long as positions get through. */
const OF_THE_MOMENT = ['HighlightNearby', 'SharingYourLiveLocation', 'KeepThisPageOpen'];
/** What tells riders that their ride wasn't booked, so that they go another way or book again. */
const NOT_BOOKED = ['CouldNotBookRide', 'ActiveBookingAlreadyPresent'];
const OF_ANOTHER_RIDE = ['YouHaveARideThen', 'YouHaveARideUntilThen', 'ARideAlreadyExists'];
/** An SOS counts down first, and keeps the ride that it began with. */
const COUNTDOWN_MS = 10_000;

function held(state: AppState) {
  const route = navigationRef.isReady() ? navigationRef.getCurrentRoute() : undefined;
  const { orderId = '' } = (route?.params ?? {}) as { orderId?: string };
  // Who has closed the bank's page without paying is led back to the fare, and who has paid on to the ticket.
  if (route?.name === 'paymentStatus' && ['new', 'paid'].includes(mockOrder(orderId)?.state ?? ''))
    return undefined;
  if (findScreen(route?.name ?? '')?.givesWayTo === 'nothing') return route?.name;
  return selectIsPaymentPageOpen(state) ? 'the payment page' : undefined;
}

interface RideSeen {
  bookingId: string;
  /** When the app last knew it to be on. */
  at: number;
  /** Since when the app has known that the rider sits in it. */
  insideSince?: number;
}
type RidesSeen = Readonly<Record<string, RideSeen>>;

/** The rides with a driver that the rider has or had a short while ago. */
function ridesSeen(state: AppState, before: RidesSeen = {}): RidesSeen {
  const now = mockClock.now();
  const recent = Object.entries(before).filter(([, { at }]) => now - at < JUST_LEFT_MS);
  const present = selectRidesUnderWay(state).flatMap((id): [string, RideSeen][] => {
    const { rideId, bookingDetails } = selectBookingWithId(state, id);
    if (!rideId) return [];
    const isInside = !!bookingDetails && stageOf(bookingDetails) === 'riding' && isOwnRide(state, id);
    const { insideSince = now } = before[rideId] ?? {};
    return [[rideId, { bookingId: id, at: now, insideSince: isInside ? insideSince : undefined }]];
  });
  return Object.fromEntries([...recent, ...present]);
}

/** All that the promises are about. */
interface Moment extends Sight {
  state: AppState;
  /** What the rider is to leave by themselves. */
  held: string | undefined;
  /** The latest words on the screen. */
  seen: readonly string[];
  orders: readonly MockOrder[];
  /** What the rider has last pressed "buy" for. */
  offer: Offer | undefined;
  /** Which order each success has named, by the screen that told it. */
  told: Readonly<Record<string, string>>;
  search: MockSearch | undefined;
  rides: RidesSeen;
  /** Since when no call gets through, and what the rider had read by then. */
  silence: { since: number; saidBefore: string } | undefined;
  /** The rider has said themselves whom their SOS is about. */
  hasChosenSubject: boolean;
  dialled: number;
  /** How many calls the app has made. */
  calls: number;
}

/** How things are now. The moment before is one of the same run of the app. */
export function lookAround(sight: Sight, before?: Moment): Moment {
  const state = store.getState();
  const route = navigationRef.isReady() ? navigationRef.getCurrentRoute() : undefined;
  const saysPaid =
    route?.name === 'paymentStatus' &&
    sight.words.includes(getTranslationString(resultTexts.FulfillmentSucceeded));
  const told = before?.told ?? {};
  return {
    ...sight,
    state,
    held: held(state),
    seen: [...(before?.seen ?? []), sight.words].slice(-SIGHTS_KEPT),
    orders: mockOrders(),
    offer: (before && offerTaken(sight.pressed, before.words)) ?? before?.offer,
    told: saysPaid && route ? { ...told, [route.key]: (route.params as { orderId: string }).orderId } : told,
    search: mockSearches.latest(),
    rides: ridesSeen(state, before?.rides),
    silence:
      networkSwitch.get() === 'broken'
        ? (before?.silence ?? { since: mockClock.now(), saidBefore: before?.seen.join('\n') ?? '' })
        : undefined,
    hasChosenSubject:
      !!sight.pressed?.startsWith('sos-change-subject') ||
      (!!before?.hasChosenSubject && selectSos(before.state).sosStage !== 'DeActivated'),
    dialled: dialled.get().list.length,
    calls: Object.values(callFaults.callCounts()).reduce((sum, count) => sum + count, 0),
  };
}

type Promised = (now: Moment, before: Moment) => string | false | undefined;

/**
 * What sounds or listens can be stopped. The bank's page covers the whole phone, and going back leads there.
 */
const canBeStopped: Promised = ({ state, buttons }) => {
  if (selectIsPaymentPageOpen(state)) return false;
  const isCalling = !!line.call && line.call.state !== 'disconnected';
  const goesOn: [string, boolean, RegExp][] = [
    ['siren', getSirenPlaying(state), /siren/i],
    ['recording', selectRecorder(state).status === 'recording', /record/i],
    ['call', isCalling, /call_hangup|at-hand-call/],
  ];
  const endless = goesOn.find(([, isOn, end]) => isOn && !buttons.some(name => end.test(name)));
  return endless && `nothing leads to the end of the ${endless[0]}`;
};

/**
 * What is shown stays until the rider leaves it. Only an SOS may come over it, the bank may end a
 * payment, and the backend the session.
 */
const stays: Promised = (now, before) => {
  const isSettled = now.orders.some(({ id, state }) =>
    before.orders.some(order => order.id === id && order.state !== state),
  );
  const mayLeave = selectSos(now.state).sosStage !== 'DeActivated' || isSettled || !selectToken(now.state);
  return (
    now.isLeftAlone &&
    before.held &&
    now.held !== before.held &&
    !mayLeave &&
    `${before.held} gave way by itself`
  );
};

/** A success is one: each time that the rider reads of it, something else was sold. */
const successIsOne: Promised = ({ told, orders }, before) => {
  const [news] = Object.keys(told).filter(key => !(key in before.told));
  const orderId = news && told[news];
  if (!orderId) return false;
  if (!orders.some(order => order.id === orderId && order.state === 'paid')) return `${orderId} wasn't paid`;
  return Object.values(before.told).includes(orderId) && `${orderId} was told as a success twice`;
};

/** What is ordered is what the rider has chosen, at the price that they have read. */
const isWhatWasChosen: Promised = ({ orders, seen, offer }, before) => {
  const ordered = orders.filter(
    ({ id, entityId }) => entityId && !before.orders.some(order => order.id === id),
  );
  const [wrong] = ordered.flatMap(order =>
    offer ? unread(order, offer).map(part => `${order.id} is for ${part}`) : [],
  );
  if (wrong) return `${wrong}, which wasn't chosen`;
  const words = [...before.seen, ...seen, ...(offer?.lines ?? [])]
    .join('\n')
    .replace(/(\d),(?=\d{3})/g, '$1');
  const prices = words.match(/\d+(\.\d+)?/g)?.map(Number) ?? [];
  const dear = ordered.find(({ amount }) => !prices.includes(Number(amount.toFixed(2))));
  return dear && `${dear.id} asks for ${dear.amount}, which stood nowhere`;
};

const isFar = (place: LatLong | undefined, from = standInPosition()) =>
  !!place && !!from && distanceMetres(place, from) > FAR_METRES;

/** Whether the pickup is where the phone found the rider, and they have neither chosen nor confirmed it. */
const isFoundPickup = ({ session }: AppState) => session.pickupFollowsRider && !session.sourceSetUsingPin;

/** A ride begins where the rider is, or at the pickup that they chose. */
const beginsWithRider: Promised = ({ state, search }, before) => {
  const pickup = state.session.searchedSource;
  // A journey's taxi sets out where the journey's plan says.
  const isOfJourney = !!tripOfTaxiLeg(search?.searchId);
  const isNewRide = search?.searchId !== before.search?.searchId && !isOfJourney;
  // Once the ride is booked, the session knows nothing of its pickup any more.
  const isUnchosen = isFoundPickup(before.state) && isFoundPickup(state);
  // After a lost driver, fares are searched for the same trip.
  const isRepeated = before.state.session.bottomSheetStage === BottomSheetStage.SearchErrorStates;
  if (isNewRide && isUnchosen && !isRepeated && isFar(search?.trip.pickup))
    return `a ride is searched from ${search?.trip.pickup.title}, where the rider isn't any more`;
  const { bottomSheetStage, searchedSource } = before.state.session;
  const isNew = pickup?.lat !== searchedSource?.lat || pickup?.lng !== searchedSource?.lng;
  const favourite = typeof pickup?.tag === 'object' ? pickup.tag.name : undefined;
  const isNamed = [pickup?.title, favourite].some(name => name && before.words.includes(name));
  // Home learns where the rider is once it is seen again, and there is a connection.
  const isHomeSeen = navigationRef.getCurrentRoute()?.name === 'homeTab_homeScreen';
  return (
    isNew &&
    !isOfJourney &&
    isHomeSeen &&
    networkSwitch.get() === 'okay' &&
    [bottomSheetStage, state.session.bottomSheetStage].every(stage => stage === BottomSheetStage.Home) &&
    !isNamed &&
    isFar(latLongOf(pickup)) &&
    `the pickup is ${pickup?.title}, which the rider hasn't chosen`
  );
};

/** The phone may hear of a ride's end long after it, when it was away. */
function endedLongAgo(state: AppState, rideId: string) {
  const rides = Object.values(selectAllBooking(state)).flatMap(
    ({ bookingDetails }) => bookingDetails?.rideList ?? [],
  );
  const end = rides.find(({ id }) => id === rideId)?.rideEndTime;
  return !!end && mockClock.now() - Date.parse(end) > JUST_LEFT_MS;
}

/**
 * An SOS names the ride that the rider sits in, or else one that they have or had,
 * and calls whom they have chosen.
 */
const sosTellsAll: Promised = ({ state, ...now }, before) => {
  if (!selectIsSosRunning(state) || selectIsSosRunning(before.state)) return false;
  const { rideId, isCallDue, isOnScreen, passenger } = selectSos(state);
  const rides = now.hasChosenSubject ? [] : Object.keys(before.rides);
  // A ride that was booked for somebody far away is none of theirs.
  const on = selectRidesUnderWay(before.state);
  const own = rides.filter(id => {
    const bookingId = before.rides[id]?.bookingId ?? '';
    if (endedLongAgo(state, id)) return false;
    return (on.length === 0 || on.includes(bookingId)) && isOwnRide(state, bookingId);
  });
  if (!rideId && own.length > 0) return `the SOS names no ride, and the rider had ${own.join()}`;
  const named = before.rides[rideId ?? ''];
  const inside = rides.filter(id => {
    const { insideSince, at = 0 } = before.rides[id] ?? {};
    // Who has left a ride, and had another one for longer, needs help with that one.
    const hasNext = !!named && named.at > at;
    return (
      insideSince !== undefined && at - insideSince > COUNTDOWN_MS && !hasNext && !endedLongAgo(state, id)
    );
  });
  // Who calls for help on the screen of somebody else's ride wants it for them.
  const isForOther = isOnScreen && passenger === 'other';
  // Who has just changed to another ride sits in that one.
  if (rideId && !isForOther && inside.length > 0 && named?.insideSince === undefined)
    return `the SOS names ${rideId}, and the rider sat in ${inside.join()}`;
  const contact = selectContactToCall(state);
  return (
    contact &&
    !isCallDue &&
    now.dialled === before.dialled &&
    `nobody called ${dialableNumberOf(contact)} for the SOS`
  );
};

const TRY_AGAIN = /try again|retry/i;

/**
 * Whether the words ask for another try, in the rider's language. The backend's own messages are in English.
 */
function asksToTryAgain(words: string) {
  const keys = [...definedTexts(), ...Object.entries(defaultTranslation)].flatMap(([key, text]) =>
    TRY_AGAIN.test(text) ? key : [],
  );
  return (
    TRY_AGAIN.test(words) ||
    keys.some(key =>
      textOf(key)
        .split(/\{\d+\}/)
        .every(part => words.includes(part)),
    )
  );
}

/**
 * "Try again" does something once the network is back, and where it is asked for there is something to press.
 */
const isNoDeadEnd: Promised = ({ pressed, words, buttons, calls }, before) => {
  const wayOn = buttons.filter(name => !/^tab-|\bback\b|close/i.test(name));
  if (wayOn.length === 0 && asksToTryAgain(words)) return 'there is nothing to try again with';
  const isSame = words === before.words && calls === before.calls;
  return (
    isSame && networkSwitch.get() === 'okay' && asksToTryAgain(pressed ?? '') && `${pressed} does nothing`
  );
};

/** Without an answer, what was heard last is no longer told as the present truth. */
const isNoOldNews: Promised = ({ silence, words }) => {
  if (!silence || mockClock.now() - silence.since <= NEWS_MS) return false;
  const isSaid = (key: string) => words.includes(textOf(key));
  const guess =
    FROM_BACKEND.find(key => isSaid(key) && !silence.saidBefore.includes(textOf(key))) ??
    OF_THE_MOMENT.find(isSaid);
  return guess && `"${textOf(guess)}" is said without news`;
};

/**
 * What the backend does about the ride that the app is about: it asks drivers, has
 * one who comes, or has booked it.
 */
function requested({ state }: Moment, before: Moment): MockBooking | undefined {
  const searchIds = [selectSearchId(state), selectSearchId(before.state)];
  return [mockBookings.current(), ...mockBookings.others()].find(
    booking =>
      ['WAITING_FOR_DRIVER', 'ACTIVE_BOOKINGS'].includes(statusesOf(booking).flow) &&
      searchIds.some(id => !!id && id === booking.state.searchId),
  );
}

/** "Another ride" isn't the very one that the rider has just asked for or paid. */
const otherRideIsAnother: Promised = (now, before) => {
  const met = OF_ANOTHER_RIDE.some(key => now.words.includes(textOf(key)))
    ? rideInTheWay(now.state, selectWish(now.state))?.ride.id
    : undefined;
  return !!met && met === requested(now, before)?.state.bookingId && `${met} is called another ride`;
};

/** Who is told that no driver comes doesn't wait for one, and takes another cab. */
const nobodyComes: Promised = (now, before) =>
  now.words.includes(textOf('NoDriverFound')) &&
  requested(now, before) &&
  `"${textOf('NoDriverFound')}" is said of ${requested(now, before)?.state.bookingId}`;

const promises = [
  otherRideIsAnother,
  nobodyComes,
  canBeStopped,
  stays,
  successIsOne,
  isWhatWasChosen,
  beginsWithRider,
  sosTellsAll,
  isNoDeadEnd,
  isNoOldNews,
];

/**
 * The promises that don't hold. Right after a press that may be, until the app has done what follows from it.
 */
export const brokenPromises = (now: Moment, before: Moment): string[] =>
  promises.flatMap(holds => holds(now, before) || []);

/**
 * What a toast says may be gone at the next look, and has been believed: it has to be true from the start.
 */
export function untruth(now: Moment, before: Moment): string | undefined {
  const { toastProps } = now.state.session;
  const { visible, messageTextKey } = toastProps;
  const isNew = visible && toastProps !== before.state.session.toastProps;
  const ride = isNew && NOT_BOOKED.includes(messageTextKey ?? '') ? requested(now, before) : undefined;
  return ride && `"${textOf(messageTextKey ?? '')}" is said of ${ride.state.bookingId}`;
}
