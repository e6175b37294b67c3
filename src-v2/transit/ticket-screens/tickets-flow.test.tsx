/*
 * Runs the ticket screens against a mock backend, with time that the tests move on themselves. A
 * test typically starts a story, seeds tickets and renders the tab, a single screen or a hook;
 * then it changes what the backend answers, lets time pass, and looks at the screen, the stored
 * journeys or the calls that were made. The Redux store, the stored journeys, the backend's
 * answers and the server clock are shared, so the order of seeding, rendering and switching
 * matters. The cleanup after each test unmounts what was rendered and sets the server clock back.
 */
import { act, cleanupAsync, screen, within } from '@testing-library/react-native';
import type { JourneyInfoResp } from '@/api/entities/transit/journeys';
import { metroJourney } from '@/api/samples/journeys';
import { fetchBookingListPage } from '@/app/endpoints/booking-list-v2';
import { api } from '@/app/http/api';
import { navigationRef } from '@/app/routes/navigation-ref';
import { clearAllUserData } from '@/app/session/clear-all-user-data';
import { sessionActions } from '@/app/session/session-slice';
import { getStringItem } from '@/app/storage/storage';
import { dispatch, store } from '@/app/store/store';
import { recordServerClock } from '@/app/time/server-clock';
import { selectAppConfig } from '@/config/selectors';
import { booked, legBy, line, sampleJourney, stopNamed } from '@/devtools/journey-simulation/sample-legs';
import { tapPush } from '@/devtools/mock-backend/pushes/send-push';
import { seedLiveTickets, seedPastTickets } from '@/devtools/mock-backend/tickets/seeded-tickets';
import { busMeddling } from '@/devtools/mock-backend/transit/transit-switches';
import { orderOpened, orderReached } from '@/payments/orders/orders-slice';
import { display } from '@/platform/display/display';
import { utsService } from '@/platform/railway/uts-service';
import { backend, noNetwork, refusal } from '@/testing/backend';
import { freshApp, startStory, turn } from '@/testing/fresh-app';
import { renderApp, renderHookInApp, renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { eventually, pass, settled } from '@/testing/time';
import { toasts } from '@/testing/toasts';
import type { Sign } from '@/testing/ways/way';
import { selectJourneyLegs } from '../journey/journey-selectors';
import { busExtrasOf } from '../legs/leg-extras';
import { LiveTicketFlow } from '../live-screens/tickets/LiveTicketFlow';
import { refreshTransportData } from '../network/load-transport-data';
import { addJourneyToMMKV, getCachedJourneyInfoFromMMKV } from '../tickets/offline-tickets';
import { departureOf } from '../tickets/order-of-use';
import { refreshTicket } from '../tickets/spread-journey';
import { fetchTickets, requestFrom, useTicketData } from '../tickets/use-ticket-data';
import { afterMetroCancellation } from './cancel/cancel-ticket';
import { useTicketCancellation } from './cancel/use-ticket-cancellation';
import { TicketHistoryFlow } from './list/TicketHistoryFlow';
import { ShowTicketScreen } from './ShowTicketScreen';
import { InlineTicket } from './TicketUI';

jest.mock('@/platform/display/display');
// Draws a bare View that carries the code's text as a prop, which is what codes() reads. React is
// required inside the factory because Jest hoists jest.mock above the imports.
jest.mock('@/design/qr/QrCode', () => ({
  QrCode: ({ value }: { value: string }) => require('react').createElement('View', { testID: 'qr', value }),
}));
jest.setTimeout(180_000);

const LIST = 'GET /rideBooking/listV2';
const STATUS = 'GET /multimodal/:id/order/:leg/cancel/status';

/**
 * The sign is compared along with the result, so that a failure names the sign that was missing.
 */
const sees = async (sign: Sign, withinMs = 20_000) =>
  expect([sign, await rider.sees(sign, withinMs)]).toEqual([sign, true]);
/**
 * The texts of the codes in the order they are drawn. Without a code this is an empty array and no
 * error, so tests can also assert that there is none.
 */
const codes = () => screen.queryAllByTestId('qr').map(({ props }) => props.value);
/**
 * Read from the device's storage, not from the screen: the tickets that the rider would still have
 * without a network.
 */
const offlineIds = () => getCachedJourneyInfoFromMMKV().map(({ journeyId }) => journeyId);
const route = () => navigationRef.getCurrentRoute()?.name;

/** The tickets tab alone, which is quicker than the whole app. */
async function openTab(story: string, prepare?: () => unknown) {
  // The order matters: prepare runs once the story stands and before the first render, so the
  // tab's first load already finds the seeded tickets and switches. It may return a value or a
  // promise. As the helper waits for a ticket to show, it doesn't suit a test that expects none.
  await startStory(story);
  await settled(Promise.resolve(prepare?.()));
  renderInApp(<LiveTicketFlow />);
  await sees('ticket');
}

const MG_ROAD = { latitude: 12.9754, longitude: 77.6066 };

async function standAt(coords: typeof MG_ROAD, minutesAgo = 0) {
  // This looked-up place is 0.1754 degrees of latitude, or almost 20 km, south of MG_ROAD. A
  // report that carried it instead of the phone's own coordinates would fail the comparison in the
  // bus tests.
  dispatch(sessionActions.setCurrentLocation({ lat: 12.8, lng: 77.6 } as never));
  // The rider has gone on since their place was looked up.
  const timestamp = Date.now() - minutesAgo * 60_000;
  dispatch(sessionActions.setCurrentLocationCoords({ coords, timestamp }));
  await refreshTransportData();
}

beforeEach(() => {
  // Forgets the calls that earlier tests made but keeps the mocks in place, so that counts such as
  // that of resetBrightness start at zero.
  jest.clearAllMocks();
  for (const level of ['warn', 'error'] as const) jest.spyOn(console, level).mockImplementation(() => {});
});
afterEach(async () => {
  await cleanupAsync();
  // One test moves the server clock 13 hours ahead. Without this, the tickets of the next test
  // would be judged by that time.
  recordServerClock(new Date().toUTCString());
});

test.each([
  ['a bus whose journey isn’t followed leads to that bus', false, 'busTracking'],
  ['the journey that is followed leads to the live tab', true, 'liveTab_homeScreen'],
])('the news of %s', async (_, isFollowed, screenName) => {
  await startStory('home');
  const [journeyId = ''] = await settled(seedLiveTickets(['bus', 'metro']));
  await renderApp();
  await pass(5000);
  // The push is the same in both rows. Whether the session follows this journey is all that
  // differs, and it decides which screen opens.
  if (isFollowed) act(() => void dispatch(sessionActions.setLiveJourneyId(journeyId)));
  // Makes sure that the app isn't on the expected screen already, so that the change of route can
  // be put down to the push.
  expect(route()).toBe('homeTab_homeScreen');
  tapPush({ type: 'BUS_APPROACHING', title: 'Your bus is near', entityIds: journeyId });
  await eventually(() => expect(route()).toBe(screenName), 20_000);
  if (!isFollowed) expect(navigationRef.getCurrentRoute()?.params).toMatchObject({ journeyId });
});

test.each([
  ['doesn’t run', 'P-1', true],
  ['runs', '', false],
])('a booked bus that %s', async (_, withdrawnLine, isMissing) => {
  await openTab('home', () => seedLiveTickets(['premium']));
  await sees('premium-bus-arrival');
  const [journey] = getCachedJourneyInfoFromMMKV();
  busMeddling.update({ withdrawnLine });
  // Waits until 11 minutes after the departure: for a bus due in 30 minutes, that is 41 minutes.
  // The fallbacks satisfy the types; a journey without a departure would give a negative wait.
  await pass((departureOf(journey ?? sampleJourney) ?? 0) - Date.now() + 11 * 60_000);
  expect(await rider.sees('premium-bus-missing')).toBe(isMissing);
});

test('a booked bus that has left the stop isn’t looked for once it has ended its trip', async () => {
  await openTab('home', () => seedLiveTickets(['premium']));
  await sees('premium-bus-arrival');
  const [journey] = getCachedJourneyInfoFromMMKV();
  await pass((departureOf(journey ?? sampleJourney) ?? 0) - Date.now() + 2 * 60_000);
  await sees(/^The bus has left your stop$/);
  // Withdrawn only after the bus was seen to leave. From then on the trip is no longer reported,
  // and useExpectedArrival keeps its leftOnTrip from before, which is why the text below stays.
  busMeddling.update({ withdrawnLine: 'P-1' });
  // Together with the 2 minutes above, this is 12 minutes after the departure, past the 11 at
  // which the test above finds a withdrawn bus missing.
  await pass(10 * 60_000);
  await sees(/^The bus has left your stop$/);
  expect(await rider.sees('premium-bus-missing')).toBe(false);
});

test('without a connection, nobody says that a booked bus has left the stop', async () => {
  await openTab('home', () => seedLiveTickets(['premium']));
  await sees(/^Bus arrives in$/);
  const [journey] = getCachedJourneyInfoFromMMKV();
  // Measured before any time passes, as the later wait is reckoned from here.
  const dueIn = (departureOf(journey ?? sampleJourney) ?? 0) - Date.now();
  backend.answer('POST /multimodal/routeServiceability', noNetwork);
  // Long enough for two polls at 5 seconds each. A network error sets arrivesAt to null, so the
  // countdown has to go.
  await pass(10_000);
  expect(await rider.sees(/^Bus arrives in$/)).toBe(false);
  // With the 10 seconds already waited, this ends 120 seconds after the departure. That is the
  // moment at which, with a connection, the test above reads that the bus has left.
  await pass(dueIn + 110_000);
  await sees(/^At your stop$/);
  // Without an answer given, the mock backend goes back to its own, so the next poll gets through.
  backend.answer('POST /multimodal/routeServiceability');
  await sees(/^The bus has left your stop$/);
});

test('a booked bus that doesn’t tell when it is at its stops isn’t said to have left one', async () => {
  await openTab('home', () => seedLiveTickets(['premium']));
  await sees(/^Bus arrives in$/);
  // JSON.stringify leaves out a key whose replacer returns undefined, so every answer arrives
  // without its eta fields. For a bus that doesn't tell its stops, useExpectedArrival takes a wait
  // of -1 as unknown and not as having left.
  backend.reword(json =>
    JSON.parse(JSON.stringify(json, (key, value) => (key === 'eta' ? undefined : value))),
  );
  await sees(/^At your stop$/);
});

describe('cancelling', () => {
  test('another ticket can’t take the place of the one that is being cancelled', async () => {
    freshApp();
    backend.answer('*', { result: 'Success' });
    backend.answer(STATUS, { bookingStatus: 'CONFIRMED', isCancellable: true, refundAmount: 9 });
    const [metro, bus] = [legBy('Metro', 0, { routeInfo: [] }), legBy('Bus', 1, {})];
    const { result } = renderHookInApp(() => useTicketCancellation('journey-1'));
    for (const press of [
      () => result.current.check(metro),
      () => result.current.confirm(),
      () => result.current.close(),
      () => result.current.check(bus),
    ]) {
      // Each press looks up result.current when it runs. Callbacks picked out beforehand would
      // belong to the first render and know nothing of the steps since.
      act(press);
      await pass(1000);
    }
    // Order 0 is the metro leg. Closing and checking the bus came while its cancellation was under
    // way, and neither may replace it.
    expect([result.current.leg?.order, result.current.step]).toEqual([0, 'cancelling']);
  });

  test('a cancellation whose answer is lost is followed to its end, though it shows only later', async () => {
    await startStory('home');
    const CANCEL = 'POST /multimodal/:id/order/:leg/cancel';
    backend.answer('POST /multimodal/:id/order/:leg/softCancel', { result: 'Success' });
    // Answers are handed out in turn: the first cancel call is lost on the way, and a later one
    // would succeed.
    backend.answer(CANCEL, noNetwork, { result: 'Success' });
    const status = { isCancellable: true, refundAmount: 9 };
    const before = { ...status, bookingStatus: 'CONFIRMED' };
    // Three status calls still say CONFIRMED and the fourth says CANCELLED, so the hook has to go
    // on asking after the lost answer instead of trusting the first status it gets.
    backend.answer(STATUS, before, before, before, { ...status, bookingStatus: 'CANCELLED' });
    const { result } = renderHookInApp(() => useTicketCancellation('journey-1'));
    act(() => result.current.check(legBy('Bus', 1, {})));
    await eventually(() => expect(result.current.step).toBe('showingCharges'));
    // The void keeps act synchronous. If the promise were returned, act would wait for the whole
    // cancellation before the test could let time pass.
    act(() => void result.current.confirm());
    await pass(15_000);
    expect(result.current.problem).toBeFalsy();
    expect(result.current.step).toBe('cancelled');
  });

  test('a ticket whose cancellation went through late isn’t called valid at the next try', async () => {
    await openTab('cancel-ticket', () => turn('setSwitch', 'ticketCancellation', 'cancelTimesOut'));
    await cancel();
    await sees(/isn’t confirmed yet/, 36_000);
    // From here on the cancellation has gone through: a new attempt is refused, while the status
    // tells why. The retry has to go by the status and not by the refusal.
    backend.answer('POST /multimodal/:id/order/:leg/softCancel', refusal());
    backend.answer(STATUS, { bookingStatus: 'CANCELLED', refundAmount: 9 });
    await rider.press('retry-cancel-ticket');
    await eventually(() => expect(screen.queryByTestId('cancel-ticket-error')).toBeNull());
    await eventually(() => expect(screen.queryByTestId('cancel-ticket-checking')).toBeNull());
    // This proves something only once the old error and the running check are both gone. Any
    // earlier, the text could be absent simply because the retry hadn't finished.
    expect(screen.queryByText(/still valid/)).toBeNull();
  });

  test.each(['metro', 'bus'] as const)(
    'a %s ticket whose operator is slow to cancel it is good only until they have, whatever the rider does meanwhile',
    async kind => {
      await openTab('home', () => seedLiveTickets([kind]));
      // Switched after the tab is open, so the ticket is an ordinary valid one until the rider
      // cancels it.
      turn('setSwitch', 'ticketCancellation', 'cancelTimesOut');
      await cancel();
      await sees(/isn’t confirmed yet/, 36_000);
      await rider.press('keep-ticket');
      await pass(60_000);
      // An operator that hasn't decided yet hasn't cancelled, so the ticket must still be on the
      // device a minute after the rider closed the sheet.
      expect(offlineIds()).toHaveLength(1);
      turn('setSwitch', 'ticketCancellation', 'cancels');
      await pass(15_000);
      // Storage and message are checked together: the ticket goes, and the last thing the rider
      // was told is that it is cancelled.
      expect([offlineIds(), toasts().at(-1)]).toEqual([[], 'TicketIsCancelledNow']);
      // Counted once the outcome is known. A poll left running would raise the number in the
      // minute that follows.
      const polls = backend.calls(STATUS).length;
      await pass(60_000);
      expect(backend.calls(STATUS)).toHaveLength(polls);
    },
  );

  test('a metro ticket that is cancelled late has no code any more on a screen of its own either', async () => {
    await startStory('home');
    await settled(seedLiveTickets(['metro']));
    // Fills the storage without rendering the tab, so that the screen below is the only one
    // mounted.
    await settled(fetchTickets());
    const [journey] = getCachedJourneyInfoFromMMKV();
    renderInApp(<ShowTicketScreen journey={journey as never} fromCancelledJourney={false} />);
    turn('setSwitch', 'ticketCancellation', 'cancelTimesOut');
    await cancel();
    await sees(/isn’t confirmed yet/, 36_000);
    await rider.press('keep-ticket');
    // While the operator is undecided, both codes must still open the gate.
    expect(codes()).toHaveLength(2);
    turn('setSwitch', 'ticketCancellation', 'cancels');
    // The journey handed to the screen stays the same object throughout, so its codes can go only
    // if the screen also takes in news from elsewhere.
    await eventually(() => expect(codes()).toEqual([]), 15_000);
  });

  test('a ticket that the backend withholds while its operator decides is back once they refuse, and its rider hears of it', async () => {
    await openTab('home', () => seedLiveTickets(['metro']));
    turn('setSwitch', 'ticketCancellation', 'cancelTimesOut');
    await cancel();
    const withheld = { tag: 'FRFSBooking', contents: 'CANCEL_INITIATED' };
    backend.reword(json =>
      JSON.parse(JSON.stringify(json), (key, value) => {
        // The tickets carry their status as an object with a tag, whereas the cancel status is a
        // plain string. Testing for the tag rewrites the first and leaves the second, on which the
        // polling depends.
        if (key === 'bookingStatus' && value.tag) return withheld;
        return key === 'tickets' ? [] : value;
      }),
    );
    await sees(/isn’t confirmed yet/, 36_000);
    await rider.press('keep-ticket');
    await pass(60_000);
    // With its codes withheld, the ticket isn't kept on the device. This is the state from which
    // it has to come back.
    expect(offlineIds()).toEqual([]);
    // Ends the rewording, so the backend delivers the ticket with its codes again. The refusal
    // must bring a fresh copy of it to the device, as the stored one is gone.
    backend.reword(undefined);
    turn('setSwitch', 'ticketCancellation', 'refused');
    await eventually(() =>
      expect(store.getState().session.toastProps.message).toMatch(/Cancellation could not be completed/),
    );
    await eventually(() => expect(offlineIds()).toEqual(['mock-journey-1']));
  });

  test('who looks after a restart at a cancellation that is still under way hears of it, too', async () => {
    await openTab('cancel-ticket');
    // A refused attempt with the status CANCEL_INITIATED is what the app meets when the
    // cancellation was begun before it started. This run of the app has confirmed nothing itself.
    backend.answer('POST /multimodal/:id/order/:leg/softCancel', refusal());
    backend.answer(STATUS, { bookingStatus: 'CANCEL_INITIATED' });
    await rider.press('cancel-ticket');
    await sees(/We’ll tell you as soon as it is/);
    await rider.press('keep-ticket');
    backend.answer(STATUS, { bookingStatus: 'CANCELLED', refundAmount: 9 });
    await pass(12_000);
    // The whole list is compared, so the rider must be told, and told once.
    expect(toasts()).toEqual(['TicketIsCancelledNow']);
  });

  // Goes as far as the confirmation and leaves the outcome to the caller. As a function
  // declaration it is hoisted, so the tests above can use it, too.
  async function cancel() {
    await rider.press('cancel-ticket');
    await sees('cancel-ticket-charges');
    await rider.press('confirm-cancel-ticket');
  }

  test('a metro ticket is cancelled once, leaves the device, and shows its refund while others stay live', async () => {
    freshApp();
    // The whole app and not just the tab, because the test ends on a screen that the cancellation
    // navigates to.
    await renderApp();
    await settled(Promise.resolve(turn('openStory', 'my-tickets')));
    await sees('cancel-ticket');
    expect(offlineIds()).toHaveLength(5);
    await cancel();
    // It is for two, and neither can keep theirs.
    await sees(/Cancel all 2 tickets/);
    // The second confirmation: the press in cancel() led to the question about both tickets, and
    // this one agrees to it.
    await rider.press('confirm-cancel-ticket');
    await sees(/Refund of ₹63 is on its way/);
    await eventually(() => expect(route()).toBe('showTicketScreen'));
    // Two presses on the confirm button, one cancel call: the first press must not have sent
    // anything.
    expect(backend.calls('POST /multimodal/:id/order/:leg/cancel')).toHaveLength(1);
    expect(offlineIds()).toHaveLength(4);
  });

  test('the rider stays on a cancelled bus ticket, which has no code any more, until they leave the tab', async () => {
    await openTab('home', () => seedLiveTickets(['metro', 'bus']));
    // Cancels the ticket in front, which is the bus although the metro was seeded first, as the
    // title below shows.
    await cancel();
    await sees('booking-payment-status');
    await pass(5000);
    expect(screen.getByTestId('ticket-title')).toHaveTextContent('Bus Ticket');
    expect(codes()).toEqual([]);
    expect(offlineIds()).toEqual(['mock-journey-1']);

    // Unmounting and rendering again stands for leaving the tab and coming back. Only then does
    // the metro ticket take the front, and the cancelled one becomes a card.
    await cleanupAsync();
    renderInApp(<LiveTicketFlow />);
    await sees('ticket-card-mock-journey-2');
    expect(screen.getByTestId('ticket-title')).toHaveTextContent('Velka Metro');
  });

  test('a journey keeps the code of its other leg', async () => {
    await openTab('home', () => seedLiveTickets(['journey']));
    await cancel();
    await sees('booking-payment-status');
    // The bus leg was cancelled, so the one code left is that of leg 0. The journey stays on the
    // device as long as one of its legs can be used.
    expect(codes()).toEqual([expect.stringContaining('leg-0/M')]);
    expect(offlineIds()).toEqual(['mock-journey-1']);
  });

  test.each(['online', 'offline'])(
    'a journey under way goes on by bus after its metro ticket is cancelled, then %s',
    async network => {
      await openTab('home', () => seedLiveTickets(['journey']));
      const leg = { journeyId: 'mock-journey-1', legOrder: 0 };
      // The offline run depends on this: once the network is cut, the stored copy is where the
      // journey can come from.
      await eventually(() => expect(offlineIds()).toEqual([leg.journeyId]));
      act(() => void dispatch(sessionActions.setLiveJourneyId(leg.journeyId)));
      // Cut after the tickets have loaded, so that the clean-up which follows the cancellation is
      // what has to do without the backend.
      if (network === 'offline') backend.answer('*', noNetwork);
      await settled(afterMetroCancellation(leg, 9, () => true));
      // Cancelling one leg must not end the following of the journey, and its legs must stay in
      // the store, since the rider still has the bus to take.
      expect(store.getState().session.liveJourneyId).toBe(leg.journeyId);
      expect(selectJourneyLegs(store.getState(), leg.journeyId)).not.toEqual([]);
      expect(offlineIds()).toEqual([leg.journeyId]);
    },
  );

  test.each<[outcome: string, isConfirmed: boolean, shown: Sign]>([
    ['notCancellable', false, 'ticket-not-cancellable'],
    ['checkTimesOut', false, /couldn’t check the charges/],
    ['refused', true, /Cancellation could not be completed/],
  ])('%s is told, ends the polling, and leaves the ticket live', async (outcome, isConfirmed, shown) => {
    await openTab('cancel-ticket', () => turn('setSwitch', 'ticketCancellation', outcome));
    // The first two outcomes end at the check, before any charges are shown. There cancel() would
    // wait in vain for the charges, so just the first button is pressed.
    await (isConfirmed ? cancel() : rider.press('cancel-ticket'));
    await sees(shown, 36_000);
    const polls = backend.calls(STATUS).length;
    await pass(6000);
    expect(backend.calls(STATUS)).toHaveLength(polls);
    expect(offlineIds()).toHaveLength(1);
  });
});

describe('the tab', () => {
  test.each([
    ['bus', 'ticket-title'],
    ['journey', 'ticket-title'],
    ['shuttle', 'shuttle-ticket-screen'],
  ] as const)('where shuttles are sold, too, a %s has its own ticket', async (kind, sign) => {
    await startStory('home');
    // Set before the first render, as the edition decides which kind of ticket the tab draws.
    act(() => void dispatch(sessionActions.setAppName('rombuDuzar')));
    await settled(seedLiveTickets([kind]));
    renderInApp(<LiveTicketFlow />);
    await sees(sign);
  });

  test('without a network the stored code is in the first render, and log-out takes it away', async () => {
    await openTab('cancel-ticket');
    await eventually(() => expect(offlineIds()).toHaveLength(1));
    await cleanupAsync();
    // Empties the query cache. With the network cut as well, the codes can come from nowhere but
    // the device's storage.
    dispatch(api.util.resetApiState());
    backend.answer('*', noNetwork);
    renderInApp(<LiveTicketFlow />);
    // Deliberately not awaited: it looks at what the very first render has drawn, before any
    // request could have been answered.
    expect(codes()).toHaveLength(2);
    await pass(15_000);
    // The failed requests of these 15 seconds must not take the stored codes away.
    expect(codes()).toHaveLength(2);
    act(() => void dispatch(clearAllUserData()));
    expect(getStringItem('cached_journeys')).toBeUndefined();
  });

  test('who has paid and opens the app without a line reads that the payment is being checked', async () => {
    await startStory('home');
    dispatch(orderOpened({ orderId: 'ORD-1', source: 'frfsPayment' }));
    // The app knows of this payment from its own store alone, because every call fails from the
    // next line on.
    dispatch(orderReached('ORD-1', 'withBank'));
    backend.answer('*', noNetwork);
    renderInApp(<LiveTicketFlow />);
    await sees('state-failed');
    await sees(/still checking a payment/);
  });

  test.each([
    ['the tab', () => <LiveTicketFlow />],
    [
      'a screen of its own',
      (paid: object) => <ShowTicketScreen journey={paid as never} fromCancelledJourney={false} />,
    ],
  ])(
    'a ticket that is paid for but not issued yet is no expired one, and its code comes by itself on %s',
    async (_, on) => {
      await startStory('home');
      const journeyWith = (contents: object, bookingStatus: object) => ({
        ...metroJourney,
        journeyStatus: 'CONFIRMED',
        legs: metroJourney.legs.slice(1, 2).map(leg => ({
          ...leg,
          bookingStatus,
          legExtraInfo: { tag: 'Metro', contents: { routeInfo: [], ...contents } },
        })),
      });
      const paid = journeyWith({}, { tag: 'FRFSBooking', contents: 'CONFIRMING' });
      const ticket = {
        tickets: ['the code'],
        ticketValidity: [new Date(Date.now() + 3_600_000).toISOString()],
      };
      const issued = journeyWith(ticket, { tag: 'FRFSTicket', contents: 'ACTIVE' });
      // The list keeps giving the journey without its code, so the code that shows up later must
      // come from the booking info.
      backend.answer(LIST, { list: [{ tag: 'MultiModalRide', contents: paid }] });
      backend.answer('GET /multimodal/:id/booking/info', paid, issued);
      renderInApp(on(paid));
      await sees('ticket-issuing');
      expect(codes()).toEqual([]);
      await eventually(() => expect(codes()).toEqual([expect.stringContaining('the code')]));
      await pass(12_000);
      // One call that still said CONFIRMING and one that brought the code. The 12 seconds before
      // show that the polling ends there.
      expect(backend.calls('GET /multimodal/:id/booking/info')).toHaveLength(2);
    },
  );

  test('a code that came after the list was loaded stays on the device when older tickets are loaded', async () => {
    await startStory('home');
    const [, leg] = metroJourney.legs;
    const journeyWith = (journeyId: string, bookingStatus: object, contents: object = {}) => ({
      ...metroJourney,
      journeyId,
      createdAt: new Date().toISOString(),
      journeyStatus: 'CONFIRMED',
      legs: [
        { ...leg, bookingStatus, legExtraInfo: { tag: 'Metro', contents: { routeInfo: [], ...contents } } },
      ],
    });
    const paid = journeyWith('new', { tag: 'FRFSBooking', contents: 'CONFIRMING' });
    const issued = journeyWith(
      'new',
      { tag: 'FRFSTicket', contents: 'ACTIVE' },
      { tickets: ['the code'], ticketValidity: [new Date(Date.now() + 3_600_000).toISOString()] },
    );
    const old = ['1', '2', '3', '4'].map(id => journeyWith(id, { tag: 'FRFSBooking', contents: 'FAILED' }));
    const page = (journeys: readonly object[]) => ({
      list: journeys.map(contents => ({ tag: 'MultiModalRide', contents })),
    });
    // The first request has no offset and gets five journeys, the unissued one among them. A
    // request with an offset gets one old journey, whose id was on the first page, too.
    backend.answer(LIST, ({ query }) => page(query.journeyOffset ? old.slice(0, 1) : [paid, ...old]));
    backend.answer('GET /multimodal/:id/booking/info', paid, issued);
    renderInApp(<LiveTicketFlow />);
    await eventually(() => expect(codes()).toEqual([expect.stringContaining('the code')]));
    const onDevice = () => JSON.stringify(getCachedJourneyInfoFromMMKV());
    // Checked before and after older tickets are loaded. The list still holds the copy without a
    // code, and writing that over the stored one would lose the code.
    expect(onDevice()).toContain('the code');
    await rider.press('older-tickets');
    await pass(3000);
    expect(onDevice()).toContain('the code');
  });

  test('a metro ticket on its way isn’t called missing because the bus before it is ridden on a pass', async () => {
    await startStory('home');
    const [originStop, destinationStop] = [stopNamed('Home'), stopNamed('Metro')];
    const legs = [
      legBy('Bus', 0, { originStop, destinationStop }, { hasApplicablePasses: true }),
      legBy('Metro', 1, { routeInfo: [] }, { bookingStatus: booked('FRFSBooking CONFIRMING') }),
    ];
    renderInApp(<InlineTicket journey={{ ...sampleJourney, journeyStatus: 'CONFIRMED', legs }} />);
    await sees('blurred-qr');
    // Looks for the note inside the blurred code, whose testID tells the reason that is shown. The
    // bus leg has a note of its own, so a search of the whole screen could find the wrong one.
    expect(within(screen.getByTestId('blurred-qr')).getByTestId(/^ticket-/).props.testID).toBe(
      'ticket-issuing',
    );
    // "No ticket" would have them buy one.
    within(screen.getByTestId('ticket-leg-0')).getByTestId('ticket-onPass');
  });

  test('help lists only the tickets that are young enough for its category', async () => {
    await startStory('home');
    await settled(seedPastTickets().then(() => seedLiveTickets(['metro'])));
    // The limit is in seconds: 60 * 3600 is 60 hours, so a ride of 50 hours ago is listed and one
    // of 75 hours ago isn't.
    const issueCategory = { label: 'METRO', category: 'Metro', maxAllowedRideAge: 60 * 3600 };
    renderInApp(<TicketHistoryFlow isHelpAndSupportScreen issueCategory={issueCategory} />);
    await sees(/Select a ticket/);
    await sees('ticket-card-mock-journey-13');
    // The past ones are 50, 75 and more hours old.
    expect(screen.getAllByTestId(/^ticket-card-/).map(({ props }) => props.testID)).toEqual([
      'ticket-card-mock-journey-13',
      'ticket-card-mock-journey-1',
    ]);
  });

  test('a ticket among the older ones names the bus that has taken over its trip', async () => {
    await startStory('home');
    const [journeyId = ''] = await settled(seedLiveTickets(['premium']));
    await pass(20_000);
    // Five newer tickets push the premium one among the older ones, which loadMore has to fetch.
    await settled(seedLiveTickets(['bus', 'metro', 'train', 'bus', 'metro']));
    const { result } = renderHookInApp(useTicketData);
    await pass(3000);
    act(() => void result.current.paging.loadMore());
    await pass(3000);
    const busNow = () => {
      const ticket = result.current.liveTickets.find(({ id }) => id === journeyId);
      return busExtrasOf(ticket?.journey.legs[0])?.fleetNo;
    };
    const before = busNow();
    await settled(Promise.resolve(turn('swapShuttle')));
    await settled(refreshTicket(journeyId));
    await pass(1000);
    // Both must be strings. If one were undefined, the comparison below would pass without the
    // ticket ever having named a bus.
    expect([before, busNow()]).toEqual([expect.any(String), expect.any(String)]);
    expect(busNow()).not.toBe(before);
  });

  test('a failed page is asked for again, and every ticket is listed once', async () => {
    await openTab('my-tickets');
    backend.answer(LIST, refusal(400));
    await rider.press('older-tickets');
    await sees(/Older tickets didn’t load/);
    backend.answer(LIST);
    // Page 2 is asked for again after its failure, then pages 3 and 4. The count of 16 fails if a
    // page is missing or a ticket is listed twice.
    for (let page = 2; page <= 4; page++) {
      await rider.press('older-tickets');
      await pass(2000);
    }
    const cards = () => screen.getAllByTestId(/^ticket-card-/).length;
    expect(cards()).toBe(16);
    backend.delay(LIST, 500);
    act(() => void dispatch(api.util.invalidateTags(['RideBookingListV2Get'])));
    // With answers delayed by 500 ms, 700 ms falls when a first round is in and a page requested
    // after it isn't. The list must be whole then as well as after everything has loaded.
    for (const ms of [700, 5000]) {
      await pass(ms);
      expect(cards()).toBe(16);
    }
  });

  test.each(['bangalore', 'default'])(
    'the code is renewed, and goes when the ticket runs out (%s)',
    async city => {
      await openTab('cancel-ticket');
      // Without the permission for the position, the app never learns the rider's city.
      act(() => void dispatch(sessionActions.setOperatingCity(city)));
      const [first] = codes();
      await pass(31_000);
      expect(codes()[0]).not.toBe(first);
      // Moves the server's time 13 hours on and leaves the phone's as it is, so the ticket has to
      // expire by the server's clock.
      recordServerClock(new Date(Date.now() + 13 * 3_600_000).toUTCString());
      await pass(2000);
      await sees('ticket-expired');
      expect(codes()).toEqual([]);
    },
  );

  test.each([
    ['pallenRombu', 'metro', 1],
    ['pallenRombu', 'journey', 0],
    ['ulvo', 'metro', 0],
  ] as const)(
    'arrows lead from code to code in %s, on the ticket for a %s: %d',
    async (edition, kind, arrows) => {
      await openTab('home', () => seedLiveTickets([kind]));
      // Set with the tab already mounted, so the arrows have to follow the change of edition.
      act(() => void dispatch(sessionActions.setAppName(edition)));
      await sees('code-caption');
      expect(screen.queryAllByTestId('carousel-right-arrow')).toHaveLength(arrows);
    },
  );

  test('the code of the ride that the rider is on comes first, and each names its line', async () => {
    await startStory('home');
    const ends = { originStop: stopNamed('Home'), destinationStop: stopNamed('Metro') };
    const issued = { bookingStatus: booked('FRFSTicket ACTIVE') };
    // The two journeys differ in the tracking status of the bus and in nothing else, so the change
    // of caption can be put down to it.
    const journeyAt = (trackingStatus: string) => ({
      ...sampleJourney,
      journeyStatus: 'INPROGRESS' as const,
      legs: [
        legBy('Bus', 0, { ...ends, routeName: 'v-335e', tickets: ['bus code'], trackingStatus }, issued),
        legBy(
          'Metro',
          1,
          { routeInfo: [line(1, 'A', 'B', { lineColor: 'Purple' })], tickets: ['metro code'] },
          issued,
        ),
      ],
    });
    const caption = () => screen.getByTestId('code-caption');
    const { rerender } = renderInApp(<InlineTicket journey={journeyAt('Ongoing')} />);
    await sees('code-caption');
    expect(caption()).toHaveTextContent('Bus V-335E · QR code 1 of 2');
    rerender(<InlineTicket journey={journeyAt('Finished')} />);
    // The metro keeps its place as the second of two codes. What changes with the end of the bus
    // ride is which one is in front.
    expect(caption()).toHaveTextContent('Purple Line · QR code 2 of 2');

    await cleanupAsync();
    // Until it is activated, the bus ticket has no code.
    const { flowConfig } = selectAppConfig(store.getState());
    // Changes the config object that the store itself holds, hence the restore at the end: later
    // tests would otherwise find bus tickets without codes.
    const activation = jest.replaceProperty(flowConfig, 'busTicketActivationFlow', true);
    renderInApp(<InlineTicket journey={journeyAt('Ongoing')} />);
    await eventually(() => expect(codes()).toEqual([expect.stringContaining('metro code')]));
    // Anchored at both ends, because a single code must not be counted: its caption is the line's
    // name and no more.
    expect(caption()).toHaveTextContent(/^Purple Line$/);
    activation.restore();
  });

  test('whoever still stands inside the gates has their code for an hour after the first one is out', async () => {
    await openTab('cancel-ticket');
    await eventually(() => expect(codes()).toHaveLength(2));
    // Replaces the text in every answer, so all tickets read as used from the next load on. The
    // invalidation below brings that load about.
    backend.reword(json =>
      JSON.parse(JSON.stringify(json).replaceAll('"contents":"ACTIVE"', '"contents":"USED"')),
    );
    act(() => void dispatch(api.util.invalidateTags(['RideBookingListV2Get'])));
    await eventually(() => expect(offlineIds()).toEqual([]));
    // The used ticket has left the device by now, so it is fetched straight from the list to be
    // handed to the screen.
    const [used] = (await settled(fetchBookingListPage(requestFrom(0)))).list;
    if (used?.tag !== 'MultiModalRide') throw new Error('There is no ticket');
    await cleanupAsync();
    renderInApp(<ShowTicketScreen journey={used.contents} fromCancelledJourney={false} />);
    await sees('ticket-used');
    expect(codes()).toHaveLength(2);
    // Just over the hour. The codes go, but the screen goes on saying that the ticket is used.
    await pass(61 * 60_000);
    expect(codes()).toEqual([]);
    await sees('ticket-used');
  });

  test('whoever still stands inside the gates keeps their code also where the ticket goes on by bus', async () => {
    await startStory('home');
    // Valid for 3 hours, well beyond the 61 minutes that the test runs, so the ticket's own
    // validity can't be what removes the codes.
    const ticketValidity = [new Date(Date.now() + 3 * 3_600_000).toISOString()];
    const journeyWith = (status: string): JourneyInfoResp => ({
      ...sampleJourney,
      journeyStatus: 'INPROGRESS',
      legs: [
        legBy(
          'Metro',
          0,
          {
            routeInfo: [line(1, 'A', 'B')],
            tickets: ['for one', 'for the other'],
            ticketValidity,
            categories: [{ categoryName: 'ADULT', categorySelectedQuantity: 2 }],
          },
          { bookingStatus: booked(`FRFSTicket ${status}`) },
        ),
        legBy(
          'Bus',
          1,
          {
            originStop: stopNamed('B'),
            destinationStop: stopNamed('C'),
            tickets: ['on the bus'],
            ticketValidity,
          },
          { bookingStatus: booked('FRFSTicket ACTIVE') },
        ),
      ],
    });
    // The device has the ticket as still active while the screen is given the used one, so the
    // first use is news to this phone.
    addJourneyToMMKV(journeyWith('ACTIVE'));
    renderInApp(<InlineTicket journey={journeyWith('USED')} />);
    // Two codes of the metro and one of the bus.
    await eventually(() => expect(codes()).toHaveLength(3));
    act(() => addJourneyToMMKV(journeyWith('USED')));
    await pass(59 * 60_000);
    // After 59 minutes all three are there. Two minutes later, at 61, the metro's two are gone and
    // the bus keeps its own.
    expect(codes()).toHaveLength(3);
    await pass(2 * 60_000);
    expect(codes()).toEqual([expect.stringContaining('on the bus')]);
  });

  test.each([
    ['one code', ['for all three'], true],
    ['a code for each', ['first', 'second', 'third'], false],
  ])(
    'three who go on by bus after a metro ride, with %s, hear that it opens the gate once: %j',
    async (_, tickets, isTold) => {
      await startStory('home');
      dispatch(sessionActions.setAppName('ulvo'));
      const issued = { bookingStatus: booked('FRFSTicket ACTIVE') };
      // Three riders in both rows. With one ticket text they share a code, with three each has
      // their own, and only the first case calls for the note.
      const categories = [{ categoryName: 'ADULT', categorySelectedQuantity: 3 }];
      const legs = [
        legBy('Metro', 0, { routeInfo: [line(1, 'A', 'B')], tickets, categories }, issued),
        legBy('Bus', 1, { originStop: stopNamed('B'), tickets: ['on the bus'], categories }, issued),
      ];
      renderInApp(<InlineTicket journey={{ ...sampleJourney, journeyStatus: 'INPROGRESS', legs }} />);
      await sees('ticket-leg-1');
      expect(await rider.sees(/opens the gate once/)).toBe(isTold);
    },
  );

  test('the brightness is handed back when the ticket goes while its code is in full screen', async () => {
    await openTab('cancel-ticket');
    expect(display.setBrightness).not.toHaveBeenCalled();
    await rider.press('qr-carousel-pressable-0');
    expect(display.setBrightness).toHaveBeenCalledWith(1);
    // Unmounts with the full screen still open, without the close that would normally hand the
    // brightness back.
    await cleanupAsync();
    expect(display.resetBrightness).toHaveBeenCalledTimes(1);
  });

  test('the code that the rider holds to the gate stays when another ticket’s time has come, until they leave', async () => {
    await openTab('home', () => seedLiveTickets(['metro']));
    const title = () => screen.getByTestId('ticket-title');
    await settled(seedLiveTickets(['premium']));
    dispatch(api.util.invalidateTags(['RideBookingListV2Get']));
    await eventually(() => expect(offlineIds()).toHaveLength(2));
    expect(title()).toHaveTextContent('Velka Metro');
    await rider.press('qr-carousel-pressable-0');
    // A journey without a departure counts as 0, so this picks the latest departure there is.
    const departure = Math.max(...getCachedJourneyInfoFromMMKV().map(each => departureOf(each) ?? 0));
    // One minute past that departure, when a freshly opened tab would put the other ticket in
    // front, as the end of the test shows.
    await pass(departure - Date.now() + 60_000);
    // The phone is locked and unlocked before the gate.
    for (const appState of ['background', 'active'] as const)
      act(() => void dispatch(sessionActions.setAppState(appState)));
    await pass(1000);
    await sees('full-screen-code');
    expect(title()).toHaveTextContent('Velka Metro');
    // Leaving the tab ends the hold on the first ticket, and the next visit chooses anew.
    await cleanupAsync();
    renderInApp(<LiveTicketFlow />);
    await sees('ticket');
    expect(title()).not.toHaveTextContent('Velka Metro');
  });

  test.each(['metro', 'journey'] as const)(
    'whoever has a code for all tickets of a %s alone is shown that one',
    async kind => {
      await openTab('home', () => seedLiveTickets([kind]));
      const [journey = sampleJourney] = getCachedJourneyInfoFromMMKV();
      await cleanupAsync();
      // Takes the codes from every leg, so that the unified one is the only code the journey has
      // left.
      const legs = journey.legs.map(leg => ({
        ...leg,
        legExtraInfo: { ...leg.legExtraInfo, contents: { ...leg.legExtraInfo.contents, tickets: undefined } },
      }));
      const combined = { ...journey, legs, unifiedQRV2: 'all tickets' } as JourneyInfoResp;
      renderInApp(<ShowTicketScreen journey={combined} fromCancelledJourney={false} />);
      await eventually(() => expect(codes()).toEqual([expect.stringContaining('all tickets')]));
    },
  );

  test.each([
    ['once, however often it is looked at', MG_ROAD, 0, 1],
    ['not where its route isn’t', { latitude: 12.9, longitude: 77.6 }, 0, 0],
    ['not where the phone was before the ride', MG_ROAD, 10, 0],
  ])('an activated bus ticket reports its bus %s', async (_, coords, minutesAgo, times) => {
    await openTab('bus-ticket', () => standAt(coords, minutesAgo));
    // Before the activation there is no code, and this makes sure that the ticket isn't activated
    // from the start.
    expect(codes()).toEqual([]);
    await settled(Promise.resolve(turn('activateBusTickets')));
    await sees('activated-ticket');
    await pass(20_000);
    // A second look at the same activated ticket. It must not send another report.
    await cleanupAsync();
    renderInApp(<LiveTicketFlow />);
    await sees('activated-ticket');
    await pass(2000);
    // For zero times the array is empty, and toMatchObject also compares the length of arrays, so
    // a report too many fails in every row.
    expect(backend.sent('POST /multimodal/updateBusLocation')).toMatchObject(
      Array(times).fill({
        query: { busOTP: 'L1413' },
        body: { lat: coords.latitude, long: coords.longitude },
      }),
    );
  });

  test('of two activated bus tickets each reports its bus once, however often the rider changes between them', async () => {
    await openTab('bus-ticket', async () => {
      // Added to the bus ticket that the story brings, which makes the two between which the rider
      // changes.
      await seedLiveTickets(['bus']);
      await standAt(MG_ROAD);
    });
    await settled(Promise.resolve(turn('activateBusTickets')));
    await sees('activated-ticket');
    for (let look = 0; look < 3; look++) {
      await rider.press(/^335E$/);
      await pass(2000);
    }
    // Three changes and two bus tickets: one report for each, and none for coming back.
    expect(backend.sent('POST /multimodal/updateBusLocation')).toHaveLength(2);
  });

  test('on a train that left in time, the ticket can be shown after its last start, and counts nothing down', async () => {
    await openTab('home', () => seedLiveTickets(['train']));
    await sees('ticket-timer');
    // 3.2 hours, given in milliseconds.
    turn('advanceClock', 3.2 * 3_600_000);
    await eventually(() => expect(screen.queryByTestId('ticket-timer')).toBeNull());
    await sees('show-railway-ticket');
  });

  test('a railway SDK that has lost its token gets a new one and shows the ticket', async () => {
    await openTab('home', () => seedLiveTickets(['train']));
    turn('setSwitch', 'railwayTokenMissing', true);
    // The spy only counts and still calls the real method, so the answers are those of the service
    // itself.
    const shown = jest.spyOn(utsService, 'showTicket');
    await rider.press('show-railway-ticket');
    await eventually(() => expect(shown).toHaveBeenCalledTimes(2));
    // Index 1 is the second call, the one made with the new token. One request for SDK data shows
    // that the renewal took place once.
    expect(await settled(Promise.resolve(shown.mock.results[1]?.value))).toMatchObject({ status: 'success' });
    expect(backend.calls('POST /cris/getSDKData')).toHaveLength(1);
  });

  test('a premium ticket follows its bus for as long as it is shown', async () => {
    await openTab('premium-ticket');
    const polls = () => backend.calls('POST /multimodal/routeServiceability').length;
    await pass(12_000);
    // Polling every 5 seconds gives calls at 0, 5 and 10 seconds, so three within 12.
    expect(polls()).toBe(3);
    await cleanupAsync();
    await pass(12_000);
    // Unchanged after another 12 seconds: unmounting the ticket has to stop the polling.
    expect(polls()).toBe(3);
  });
});
