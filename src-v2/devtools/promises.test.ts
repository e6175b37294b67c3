import { changeRider } from '@/app/rider/change-rider';
import { navigationRef } from '@/app/routes/navigation-ref';
import { registerScreens } from '@/app/routes/screen-registry';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch } from '@/app/store/store';
import { tellFailure } from '@/design/toast/tell-failure';
import { holdTexts } from '@/i18n/held-texts';
import '@/ride/later/overlap/WhenFree';
import { learnRides } from '@/ride/lifecycle/news/learn-rides';
import { refreshBooking } from '@/ride/trip/changes/change-trip';
import { startSiren } from '@/safety/sos/siren';
import { requestSos } from '@/safety/sos/sos-engine';
import { sosActions } from '@/safety/sos/sos-slice';
import { startStory, turn } from '@/testing/fresh-app';
import { settled } from '@/testing/time';
import { alternatesOf } from './mock-backend/choose-ride/walks';
import { WHITEFIELD } from './mock-backend/city/mock-places';
import { mockClock } from './mock-backend/mock-clock';
import { addPeriod } from './mock-backend/passes/held-passes';
import { createMockOrder, onOrderPaid, settleMockOrder } from './mock-backend/payments/mock-orders';
import { mockBookings } from './mock-backend/ride/mock-bookings';
import { mockSearches } from './mock-backend/ride/mock-searches';
import { mockTrip } from './mock-backend/ride/mock-trip';
import { startMockRide } from './mock-backend/ride/ride-stories';
import { scenarioEngine } from './mock-backend/scenario-engine';
import type { MockPhase } from './mock-backend/scenarios';
import { brokenPromises, lookAround, type Sight, untruth } from './promises';

const sight: Sight = { words: 'Payment successful · ₹30', buttons: ['tab-HomeTab "Home"', 'buy "Buy"'] };

const order = (amount: number) =>
  createMockOrder(
    amount,
    onOrderPaid('test', () => undefined),
    { entityId: 'ticket' },
  ).order_id;

const openScreen = (name: string, params: object = {}, key = name) =>
  jest.spyOn(navigationRef, 'getCurrentRoute').mockReturnValue({ name, params, key } as never);

const tellSuccess = (orderId: string, key = orderId) => openScreen('paymentStatus', { orderId }, key);

const raiseSos = () => requestSos({ rideId: undefined, isRideEnded: false, passenger: 'rider' });

const priceWalks = (searchId: string) => settled(alternatesOf(searchId, mockTrip.get(), 'happyPath'));

const nothing = () => {};

const startRide = async (phase: MockPhase) => {
  startMockRide(phase);
  await settled(learnRides());
};

const sitInRide = () => startRide('RIDE_IN_PROGRESS');

const leaveRide = async () => {
  const { bookingId } = scenarioEngine.getState();
  scenarioEngine.setState('RIDE_COMPLETED');
  await settled(refreshBooking(bookingId ?? ''));
};

const raiseSosForLatest = () =>
  requestSos({
    rideId: scenarioEngine.getState().rideId ?? undefined,
    isRideEnded: false,
    passenger: 'rider',
  });

async function bookAhead(searchId: string) {
  changeRider.setSearchId(searchId);
  const startTime = mockClock.iso(2 * 3_600_000);
  dispatch(sessionActions.setPickupTime(startTime));
  mockBookings.bookForLater({ ...mockTrip.get(), startTime }, { searchId });
  await settled(learnRides());
}

function askDrivers() {
  startMockRide('BOOKING_REQUESTED');
  changeRider.setSearchId(scenarioEngine.getState().searchId);
}

/** What was before, what happens then, what the rider has before them, and what is said of it. */
type Begin = (() => unknown) | (() => unknown)[];
const faults: [string, Begin, () => unknown, Partial<Sight>, RegExp][] = [
  ['a siren without a button', nothing, startSiren, {}, /^nothing leads to the end of the siren/],
  [
    'a ticket’s code that something covers',
    () => openScreen('ticketsTab_homeScreen'),
    () => openScreen('reviewAndFeedback'),
    { isLeftAlone: true },
    /^ticketsTab_homeScreen gave way/,
  ],
  [
    'a payment page that closes by itself',
    () => dispatch(sessionActions.setPaymentSdkActive(true)),
    () => dispatch(sessionActions.setPaymentSdkActive(false)),
    { isLeftAlone: true },
    /^the payment page gave way/,
  ],
  ['a success that nobody has paid', nothing, () => tellSuccess(order(30)), {}, /^ORD-48201 wasn't paid/],
  [
    'an earlier success that is told for a new purchase',
    () => {
      const id = order(30);
      settleMockOrder(id, 'paid');
      tellSuccess(id);
    },
    () => tellSuccess('ORD-48201', 'another screen'),
    {},
    /^ORD-48201 was told as a success twice/,
  ],
  ['an order for another price', nothing, () => order(70), {}, /^ORD-48201 asks for 70/],
  [
    'a pass that isn’t the chosen one',
    nothing,
    () => createMockOrder(30, { seller: 'passes' }, { entityId: addPeriod('GOLD', 0, {}).id }),
    { pressed: 'pass-confirm-and-pay "Pay ₹30"' },
    /^ORD-48201 is for Gold Pass, which wasn't chosen/,
  ],
  [
    'a past trip that brings its own pickup along',
    nothing,
    () =>
      dispatch(
        sessionActions.setSearchedSource({
          title: 'Whitefield',
          lat: WHITEFIELD.lat,
          lng: WHITEFIELD.lon,
        }),
      ),
    {},
    /^the pickup is Whitefield, which/,
  ],
  [
    'a search from where the rider was an hour ago',
    nothing,
    () => {
      turn('leaveForElsewhere');
      mockSearches.add(mockTrip.get());
    },
    {},
    /^a ride is searched from .*, where the rider isn't/,
  ],
  [
    'such a search that has found what a walk would save',
    nothing,
    () => {
      turn('leaveForElsewhere');
      return priceWalks(mockSearches.add(mockTrip.get()).searchId);
    },
    {},
    /^a ride is searched from .*, where the rider isn't/,
  ],
  [
    'an SOS that forgets the ride just left',
    sitInRide,
    raiseSos,
    {},
    /^the SOS names no ride, and the rider had mock-ride-/,
  ],
  [
    'an SOS that names the next ride while the rider sits in another one',
    sitInRide,
    () => requestSos({ rideId: 'next-ride', isRideEnded: false, passenger: 'rider' }),
    {},
    /^the SOS names next-ride, and the rider sat in mock-ride-/,
  ],
  [
    'an SOS that names the cab that comes next while the rider sits in another one',
    [sitInRide, () => startRide('DRIVER_ASSIGNED')],
    raiseSosForLatest,
    {},
    /^the SOS names mock-ride-.*, and the rider sat in mock-ride-/,
  ],
  [
    'an SOS that names another ride than the one just left',
    [sitInRide, leaveRide],
    () => requestSos({ rideId: 'earlier-ride', isRideEnded: true, passenger: 'rider' }),
    {},
    /^the SOS names earlier-ride, and the rider sat in mock-ride-/,
  ],
  [
    'a chosen contact whom the SOS doesn’t call',
    () => {
      const contact = { name: 'Ravi', mobileNumber: '9845012345', mobileCountryCode: '+91' };
      dispatch(sosActions.setDefaultContact(contact as never));
      dispatch(sosActions.setAutoCallDefaultContact(true));
    },
    raiseSos,
    {},
    /^nobody called /,
  ],
  [
    'a message without a way on',
    nothing,
    nothing,
    { words: 'It didn’t load. Try again.', buttons: ['tab-HomeTab "Home"', 'back "Back"'] },
    /^there is nothing to try again with/,
  ],
  [
    'a message without a way on, in another language',
    () => holdTexts('HINDI', { CheckConnection: 'कनेक्शन जाँचें और फिर से कोशिश करें।' }),
    nothing,
    { words: 'कनेक्शन जाँचें और फिर से कोशिश करें।', buttons: [] },
    /^there is nothing to try again with/,
  ],
  [
    'drivers who were busy when the line dropped',
    () => turn('setSwitch', 'network', 'broken'),
    () => turn('advanceClock', 61_000),
    { words: 'No driver has accepted yet' },
    /^"No driver has accepted yet" is said without news/,
  ],
  [
    'another ride that is the very one that was booked',
    () => bookAhead('asked for'),
    nothing,
    { words: 'You have another ride then. Choose a later time for this one.' },
    /is called another ride$/,
  ],
  [
    'drivers who are asked while nobody is said to come',
    askDrivers,
    nothing,
    { words: 'No driver has accepted yet' },
    /^"No driver has accepted yet" is said of/,
  ],
  ['a dead button', nothing, nothing, { pressed: 'retry "Try again"' }, /^retry "Try again" does nothing/],
];

registerScreens([{ name: 'ticketsTab_homeScreen', givesWayTo: 'nothing' } as never]);
afterEach(() => {
  jest.restoreAllMocks();
  holdTexts('ENGLISH', {});
});

/** Some time passes after each thing that was before. */
async function brokenBy(begin: Begin, happen: () => unknown, seen: Partial<Sight> = {}) {
  await startStory('home');
  jest.spyOn(navigationRef, 'isReady').mockReturnValue(true);
  openScreen('homeTab_homeScreen');
  let before = lookAround(sight);
  for (const step of [begin].flat()) {
    await step();
    const then = lookAround(sight, before);
    turn('advanceClock', 15_000);
    before = lookAround(sight, then);
  }
  await happen();
  return brokenPromises(lookAround({ ...sight, ...seen }, before), before);
}

test.each(faults)('a promise tells of %s', async (_, begin, happen, seen, said) => {
  expect(await brokenBy(begin, happen, seen)).toEqual([expect.stringMatching(said)]);
});

test('what a walk would save is no new search, though the rider has left since they searched', async () => {
  const search = () => mockSearches.add(mockTrip.get(), 'earlier');
  const leave = () => {
    turn('leaveForElsewhere');
    return priceWalks('earlier');
  };
  expect(await brokenBy(search, leave)).toEqual([]);
});

test('who has left a ride and waits for the next one may have an SOS that names the next', async () => {
  const next = () => startRide('DRIVER_ASSIGNED');
  expect(await brokenBy([sitInRide, leaveRide, next], raiseSosForLatest)).toEqual([]);
});

test.each([
  ['that ride', askDrivers, /^"Your ride wasn’t booked.* is said of/],
  ['another ride', () => startMockRide('BOOKING_REQUESTED'), undefined],
])(
  'a toast that calls a ride not booked is untrue at once while drivers are asked for %s',
  async (_, ask, said) => {
    await startStory('home');
    ask();
    const before = lookAround(sight);
    tellFailure('CouldNotBookRide');
    const found = untruth(lookAround(sight, before), before);
    expect(found).toEqual(said && expect.stringMatching(said));
  },
);
