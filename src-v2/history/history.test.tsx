/*
 * Checks the ride history, its details, invoices and the help home against a simulated backend and
 * the app's own store. Tests about one ride first load it with `refreshData`, which puts it where
 * `selectPastBooking` finds it, and then render or change a copy. An answer set with
 * `backend.answer` holds until the same call without an answer brings the usual one back. Stories
 * and switches arrange larger situations, and time is moved on with `pass` and `eventually`.
 */
import { NavigationContext } from '@react-navigation/native';
import { act, screen } from '@testing-library/react-native';
import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import type { BookingAPIEntityV2 } from '@/app/endpoints/booking-list-v2';
import { changeRider } from '@/app/rider/change-rider';
import { selectActiveBookingIds } from '@/app/rider/user-selectors';
import * as routes from '@/app/routes/navigate';
import type { ScreenProps } from '@/app/routes/screen-params';
import { BottomSheetStage } from '@/app/session/session-enums';
import { sessionActions } from '@/app/session/session-slice';
import { store } from '@/app/store/store';
import { booked, legBy, sampleJourney } from '@/devtools/journey-simulation/sample-legs';
import { selectDues } from '@/payments/dues/dues-slice';
import { getPlaceArea } from '@/places/addresses/location-transforms';
import { historyActions, selectPastBooking } from '@/ride/after/history-slice';
import { refreshData } from '@/ride/after/use-past-trip';
import { searchActions } from '@/ride/search/record/search-slice';
import { backend, noNetwork, refusal } from '@/testing/backend';
import { signedInRider, startStory, turn } from '@/testing/fresh-app';
import { renderHookInApp, renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { eventually, pass, settled } from '@/testing/time';
import { toasts } from '@/testing/toasts';
import { BookingDetails } from './details/BookingDetails';
import { BookingDetailsFlow } from './details/BookingDetailsFlow';
import { disputeCancellationFee } from './details/details-actions';
import {
  type BookingDetailCardProps,
  getPropsFromBookingDetails,
  getPropsFromJourneyDetails,
  getUniqueId,
  RideHistoryStatus,
} from './entries/history-entry';
import { meetsAgeAndStatusCriteria } from './entries/issue-rides';
import { NO_FILTER } from './filter/ride-filter';
import { HelpAndSupportFlow } from './help/HelpAndSupportFlow';
import { ExportInvoiceModal } from './invoice/ExportInvoiceModal';
import { HistoryRow } from './list/HistoryRow';
import { MyRidesFlow } from './list/MyRidesFlow';
import { useRefreshOnReturn } from './list/use-refresh-on-return';
import { useRideBookingData } from './list/use-ride-booking-data';
import { DueSum } from './receipt/DueSum';

/**
 * The same key sets an answer and looks up the requests that were sent.
 */
const LIST = 'GET /rideBooking/listV2';
const WAIVE = 'POST /rideBooking/:id/cancellationChargesWaiveOff';
/**
 * Two simulated bookings: a completed ride that can still be rated, and a cancelled one with a
 * cancellation fee charged.
 */
const [UNRATED, WITH_FEE] = ['mock-booking-old-1', 'mock-booking-old-2'];

beforeEach(() => signedInRider());
afterEach(() => pass(100));

/**
 * Runs the hook of the list without its screen and returns once the first page has settled,
 * whether it came or failed. `purpose` stands for the screen's params; empty, it lists rides
 * without an issue in mind.
 */
async function openList(purpose: ScreenProps<'myRidesScreen'> = {}) {
  const { result } = renderHookInApp(() => useRideBookingData(NO_FILTER, purpose));
  const loaded = () => eventually(() => expect(result.current.paging.isLoading).toBe(false));
  await loaded();
  // Asks twice before the hook can render again, as a quick scroll might. Only one request may
  // come of it, which the offsets in the first test prove.
  async function loadMore() {
    act(() => {
      result.current.paging.loadMore();
      result.current.paging.loadMore();
    });
    await loaded();
  }
  return { list: result, loadMore };
}

test('a page that fails keeps what is shown and is asked for again; in the end every ride is listed once', async () => {
  const { list, loadMore } = await openList();
  const shown = list.current.entries.length;
  // Only the second page is refused: the first is already loaded, so its entries have to survive
  // the failure.
  backend.answer(LIST, refusal(400));
  await loadMore();
  expect([list.current.entries.length, list.current.paging.hasFailed]).toEqual([shown, true]);

  backend.answer(LIST);
  while (list.current.paging.hasMore) await loadMore();
  // The first page is asked for without an offset. '10' stands twice because that page was refused
  // and asked for again; had the double call in `loadMore` got through, the later offsets would be
  // doubled too.
  expect(backend.sent(LIST).map(({ query }) => query.bookingOffset)).toEqual([
    undefined,
    '10',
    '10',
    '20',
    '30',
    '40',
  ]);
  const { entries } = list.current;
  expect(new Set(entries.map(getUniqueId)).size).toBe(42);
  // When a closer driver takes over, the finished ride carries the booking it replaced, so the
  // rider sees one trip with a note.
  const swapped = entries.filter(entry => entry.closerDriverAssigned);
  expect(swapped).toMatchObject([
    { rideStatus: RideHistoryStatus.Completed, replacedBooking: { id: 'mock-booking-old-6' } },
  ]);
});

test('rides that can’t be read are no empty list', async () => {
  jest.spyOn(console, 'warn').mockImplementation();
  // An entry with nothing but an id lacks what a ride needs. The list has to report a failure
  // then, because an empty list would tell the rider that there are no rides.
  backend.answer(LIST, { list: [{ tag: 'Ride', contents: { id: 'of a newer backend' } }] });
  const { list } = await openList();
  expect(list.current.paging.hasFailed).toBe(true);
});

test('for an issue, only the rides are listed that it can be about, and no older page is asked for', async () => {
  // The age is in seconds: 5 * 86,400 = 432,000, which is five days. Of the rides within it, the
  // status leaves only the cancelled one.
  const issueCategory = {
    issueCategoryId: 'lost',
    label: 'LOST_AND_FOUND',
    category: 'Lost item',
    maxAllowedRideAge: 5 * 86_400,
    allowedRideStatuses: ['CANCELLED'],
  };
  const { list } = await openList({ isHelpAndSupportScreen: true, issueCategory });
  expect(list.current.entries.map(getUniqueId)).toEqual([WITH_FEE]);
  // The unfiltered list goes on to offset 40, so it is the issue that ends the paging here, not a
  // lack of rides.
  expect(list.current.paging.hasMore).toBe(false);
});

// The first two cases leave the fee charged. In the third the backend grants the waiver and only
// the answer is garbled, so an unreadable answer mustn't be taken for a refusal. `failNext` names
// the parameter `:bookingId`, hence the replacement.
test.each([
  ['is refused', () => turn('setSwitch', 'refusesNextAfterRide', true), 'CHARGED'],
  ['doesn’t get through', () => backend.answer(WAIVE, noNetwork), 'CHARGED'],
  [
    'is granted, but its answer is lost',
    () => turn('failNext', WAIVE.replace(':id', ':bookingId'), 'garbled'),
    'WAIVED',
  ],
])('a dispute that %s', async (_, arrange, status) => {
  // Loaded before `arrange`, so that the failure set up there meets the dispute and not this
  // request.
  await settled(refreshData(WITH_FEE));
  await arrange();
  await settled(disputeCancellationFee(WITH_FEE));
  expect(selectPastBooking(store.getState(), WITH_FEE)?.rideList[0]?.cancellationFeeStatus).toBe(status);
  expect(toasts()).toEqual([expect.stringMatching(status === 'WAIVED' ? /WaivedOffSucc/ : /UnableToWaive/)]);
});

test('the fee of a cancelled cash ride is said once to come with the next ride, and not in cash', async () => {
  const booking = (await settled(refreshData(WITH_FEE))) as BookingAPIEntity;
  // The simulated ride is turned into one paid in cash: the card has to go as well as the
  // instrument be replaced.
  const inCash = { ...booking, cardInfo: undefined, paymentInstrument: { instrumentType: 'Cash' } as const };
  renderInApp(<BookingDetails booking={inCash} />);
  expect(screen.getAllByText('Payment method')).toHaveLength(1);
  expect(screen.getByText('With your next ride')).toBeTruthy();
});

test('once a fee is waived, the fares that hold it are looked up again', async () => {
  await settled(refreshData(WITH_FEE));
  // Reduced to the part that matters, a fare that includes the cancellation charge; the cast
  // stands in for all other fields.
  const fares = [{ id: 'estimate-1', fareBreakup: [{ title: 'CANCELLATION_CHARGES' }] }] as never;
  // Puts the rider in front of a choice of fares. The fares have to be stored under the id of the
  // current search, and the sheet has to be at `ChooseRide`, to make this the situation in which
  // old prices would be seen.
  act(() => {
    changeRider.setSearchId('search-1');
    store.dispatch(searchActions.setPricingItems({ id: 'search-1', payload: fares }));
    store.dispatch(sessionActions.setBottomSheetStage({ stage: BottomSheetStage.ChooseRide }));
  });
  await settled(disputeCancellationFee(WITH_FEE));
  expect(store.getState().session.retrySearch).toBe(true);
});

test('an unpaid ride can be paid from its details, or says why not now', async () => {
  await startStory('payment-fails');
  renderInApp(<DueSum due={185} currency="INR" />);
  const DUES = 'GET /payment/getDueAmount';
  // The first press can't learn the sum that is due, so it must end in a message. With the answer
  // back, the same button has to work again and bring up the prompt.
  backend.answer(DUES, noNetwork);
  await rider.press('pay-due-ride');
  await eventually(() => expect(toasts()).toEqual(['UnableToConnectCheckInternetTryAgain']));
  backend.answer(DUES);
  await rider.press('pay-due-ride');
  await eventually(() => expect(selectDues(store.getState()).isPromptWanted).toBe(true));
});

test('a ride that was booked on another phone opens from the list as the one under way', async () => {
  await startStory('riding');
  const { list } = await openList();
  const listed = list.current.entries.find(entry => entry.rideStatus === RideHistoryStatus.Active);
  // The empty id only satisfies the type: if no active ride were listed, the press below would
  // find no such card and the test would fail.
  const id = listed?.bookingDetail?.id ?? '';
  renderInApp(<HistoryRow id={id} />);
  await rider.press(`ride-card-${id}`);
  await eventually(() => expect(selectActiveBookingIds(store.getState())).toEqual([id]));
});

test('a rental is listed as one, with the place where it was to end, if one was chosen', async () => {
  const ride = (await settled(refreshData(UNRATED))) as BookingAPIEntity;
  const contents = { stopLocation: { ...ride.fromLocation, title: 'Broadway' } };
  // Both ends of the choice: a stop named Broadway, then none. The booking keeps its id, so each
  // round overwrites the one before in the store, and the row is unmounted to keep its texts out
  // of the next search.
  for (const [chosen, end] of [
    [contents, /^Broadway$/],
    [{}, /^No fixed destination$/],
  ] as const) {
    const rental = { ...ride, bookingDetails: { fareProductType: 'RENTAL', contents: chosen } };
    store.dispatch(historyActions.setBookingData(rental as BookingAPIEntity));
    const { unmount } = renderInApp(<HistoryRow id={ride.id} />);
    expect([await rider.sees(/^Rental$/), await rider.sees(end)]).toEqual([true, true]);
    unmount();
  }
});

test('a round trip is told to have ended where it began', async () => {
  const ride = (await settled(refreshData(UNRATED))) as BookingAPIEntity;
  // A time at which the way back began is what makes this a round trip; the rest of the ride stays
  // the same.
  const rideList = ride.rideList.map(each => ({ ...each, returnStartedAt: each.rideEndTime }));
  const { unmount } = renderInApp(<BookingDetails booking={ride} />);
  const timesNamed = () => screen.getAllByText(getPlaceArea(ride.fromLocation ?? {})).length;
  // The plain ride sets the baseline: its start is named once. In the round trip the same area is
  // also the end, which makes two.
  expect(timesNamed()).toBe(1);
  unmount();
  renderInApp(<BookingDetails booking={{ ...ride, rideList }} />);
  expect(timesNamed()).toBe(2);
});

test('who asks for help with a past ride chooses what it is about, and lost things lead to the driver', async () => {
  // Navigation is replaced, so no screen opens and only the calls are recorded.
  const navigate = jest.spyOn(routes, 'navigate').mockReturnValue();
  renderInApp(<BookingDetails booking={(await settled(refreshData(UNRATED))) as BookingAPIEntity} />);
  await rider.press('ride-help');
  await rider.press(/^I lost something$/);
  await pass(1000);
  expect(navigate.mock.lastCall).toMatchObject([
    'reportIssueChatScreen',
    { category: { issueCategoryId: 'lost' } },
  ]);
  // The details stay open while the channel changes, and time passes before the next press. With
  // the bot, a single press leads to the chat and no topic is chosen first, hence the undefined
  // category.
  turn('setSwitch', 'helpChannel', 'bot');
  await pass(130_000);
  await rider.press('ride-help');
  await pass(1000);
  expect(navigate.mock.lastCall).toMatchObject(['reportIssueChatScreen', { category: undefined }]);
  navigate.mockRestore();
});

test('during a ride, help says that its card leads to help, and leads to all other rides', async () => {
  const navigate = jest.spyOn(routes, 'navigate').mockReturnValue();
  await startStory('riding');
  renderInApp(<HelpAndSupportFlow />);
  expect(await rider.sees(/^Get help with this ride$/, 5000)).toBe(true);
  // In help, the card of a ride under way must not promise tracking, since a press on it asks for
  // help.
  expect(await rider.sees(/^Track your ride$/)).toBe(false);
  await rider.press(/^Another ride$/);
  // Compares the whole call: without params the list shows all rides instead of those for an
  // issue.
  expect(navigate.mock.lastCall).toEqual(['myRidesScreen']);
  navigate.mockRestore();
});

// Booked 72 hours ago in both cases, so counting from the booking would rule out both. Counted
// from the ride, 2 hours lie within the day and 30 don't. The last check turns away even the
// recent ride, by its fourth argument alone.
test('a ride for later can be reported for a day after it took place, however early it was booked', () => {
  const [now, hour] = [Date.now(), 3_600_000];
  const ride = (hoursAgo: number) =>
    ({
      tag: 'Ride',
      contents: {
        createdAt: new Date(now - 72 * hour).toISOString(),
        isScheduled: true,
        rideScheduledTime: new Date(now - hoursAgo * hour).toISOString(),
        rideList: [{ id: 'ride-1', status: 'COMPLETED' }],
      },
    }) as unknown as BookingAPIEntityV2;
  expect([2, 30].map(hoursAgo => meetsAgeAndStatusCriteria(ride(hoursAgo)))).toEqual([true, false]);
  expect(meetsAgeAndStatusCriteria(ride(2), undefined, undefined, false)).toBe(false);
});

test('details opened by id take a rating, which shows once the backend has it', async () => {
  renderInApp(<BookingDetailsFlow bookingId={UNRATED} />);
  await rider.press('rating-star-4');
  await rider.press(/^Polite driver$/);
  // Refuses only the next request, so the first try fails and the second gets through without the
  // rider choosing stars and praise again.
  await rider.turn('setSwitch', 'refusesNextAfterRide', true);
  await rider.press('send-rating');
  await eventually(() => expect(toasts()).toHaveLength(1));
  expect(screen.queryByTestId('ride-rated')).toBeNull();

  await rider.press('send-rating');
  expect(await rider.sees('ride-rated', 5000)).toBe(true);
  // The last body is that of the second try. The chosen praise isn't part of it; it travels in the
  // request checked next.
  expect(backend.bodies('POST /feedback/rateRide').at(-1)).toEqual({
    rideId: 'mock-ride-472100',
    rating: 4,
    feedbackDetails: '',
    shouldFavDriver: false,
  });
  expect(backend.bodies('POST /feedback/submit')).toMatchObject([
    { feedback: [{ answer: ['Polite driver'] }] },
  ]);
  // Rating a past ride must not put it among the bookings that the store keeps under `booking`.
  expect(store.getState().booking[UNRATED]).toBeUndefined();
});

/**
 * Gives the hook a component to live in below the navigation context; there is nothing to draw.
 */
function RefreshingList({ entries }: { entries: BookingDetailCardProps[] }) {
  useRefreshOnReturn(entries);
  return null;
}

test('back at the list, a ride that was under way is fetched again, and no finished one', async () => {
  const ended = (await settled(refreshData(UNRATED))) as BookingAPIEntity;
  // The same ride twice: once made to look under way, once finished under another id. The store
  // gets the outdated one, while the backend still holds it as completed, so a fetch shows as a
  // change of status.
  const underWay = { ...ended, status: 'TRIP_ASSIGNED' } as const;
  const entries = [underWay, { ...ended, id: 'finished' }].map(getPropsFromBookingDetails);
  store.dispatch(historyActions.setBookingData(underWay));
  // Forgets the request of `refreshData` above, so that the count at the end covers only what the
  // return to the list causes.
  backend.forgetSent();

  let isFocused = false;
  const listeners = new Set<() => void>();
  const navigation = {
    isFocused: () => isFocused,
    addListener: (_: string, listener: () => void) => void listeners.add(listener),
  };
  renderInApp(
    <NavigationContext value={navigation as never}>
      <RefreshingList entries={entries} />
    </NavigationContext>,
  );
  await pass(1000);
  // Without focus nothing may be fetched, not even on mounting.
  expect(selectPastBooking(store.getState(), UNRATED)?.status).toBe('TRIP_ASSIGNED');

  isFocused = true;
  act(() => {
    // Goes through a copy, because a set also visits what is added during the loop, and a listener
    // might subscribe again.
    for (const notify of [...listeners]) notify();
  });
  await eventually(() => expect(selectPastBooking(store.getState(), UNRATED)?.status).toBe('COMPLETED'));
  // One request for two entries: the finished ride was left alone.
  expect(backend.sent('POST /rideBooking/:id')).toHaveLength(1);
});

test('a journey is listed with what all its tickets cost, and one of them can be reported', async () => {
  await startStory('my-rides');
  const { list } = await openList();
  const journey = list.current.entries.map(entry => entry.journeyInfoResp).find(each => !!each);
  // Stops with a clear message if the story lists no journey, and tells TypeScript that there is
  // one from here on.
  if (!journey) throw new Error('No journey is listed');
  // Each leg gets the same total fare. With only the last leg passed on, the price has to be that
  // total, 31.2, as a plain number without the currency.
  const forTwo = journey.legs.map(leg => ({ ...leg, totalFare: { amount: 31.2, currency: 'EUR' as const } }));
  expect(getPropsFromJourneyDetails({ ...journey, legs: forTwo.slice(-1) }).price).toBe('31.2');
  renderInApp(<BookingDetailsFlow journeyId={journey.journeyId} />);
  expect(await rider.sees('ride-issue-category', 5000)).toBe(true);
});

test('the invoice of a business ride goes to the verified work address, unless the rider wants it at home', async () => {
  const profile = {
    email: 'asha@home.example',
    businessEmail: 'asha@work.example',
    businessProfileVerified: true,
  };
  act(() => changeRider.setProfile(profile as never));
  const onEmail = jest.fn(async () => undefined);
  // Goes through the dialog once and unmounts it, so that the next round finds only its own
  // buttons.
  const send = async (isBusiness: boolean, option: string) => {
    renderInApp(
      <ExportInvoiceModal
        isBusiness={isBusiness}
        onEmail={onEmail}
        visible
        titleKey="Cancel"
        onClose={() => undefined}
      />,
    );
    await rider.press(option);
    await rider.press('export-confirm');
    screen.unmount();
  };
  await send(true, 'export-email');
  await send(true, 'export-private-email');
  await send(false, 'export-email');
  // The same option leads to the work address for a business ride and to the private one
  // otherwise; the private option overrides the first.
  expect(onEmail.mock.calls.flat()).toEqual(['asha@work.example', 'asha@home.example', 'asha@home.example']);
});

test('who travels on tickets reads that an export lacks them', async () => {
  await startStory('my-rides');
  renderInApp(<MyRidesFlow />);
  await rider.press('my-rides-export');
  expect(await rider.sees(/Tickets and passes aren’t included/, 5000)).toBe(true);
});

// The ticket is active and holds for another hour in both cases, so only the status of the journey
// can make the difference between active and completed.
test('a journey that has ended isn’t active any more, though its ticket still holds and its rating is due', () => {
  const ticketValidity = [new Date(Date.now() + 3_600_000).toISOString()];
  const legs = [
    legBy('Metro', 0, { routeInfo: [], ticketValidity }, { bookingStatus: booked('FRFSTicket ACTIVE') }),
  ];
  const statusOf = (journeyStatus: 'INPROGRESS' | 'FEEDBACK_PENDING') =>
    getPropsFromJourneyDetails({ ...sampleJourney, legs, journeyStatus }).rideStatus;
  expect([statusOf('INPROGRESS'), statusOf('FEEDBACK_PENDING')]).toEqual([
    RideHistoryStatus.Active,
    RideHistoryStatus.Completed,
  ]);
});

// Both journeys have a planned minimum of 20 and no known fare. A leg still at 'Initial
// BOOKING_PENDING' adds no cost and gives '0'; a used ticket did cost something, so the planned 20
// is shown.
test('a journey on a pass has cost nothing, and one with tickets of which no fare is known yet what was planned', () => {
  const priceOf = (status: string) => {
    const legs = [legBy('Bus', 0, {}, { bookingStatus: booked(status) })];
    const estimatedMinFare = { amount: 20, currency: 'INR' as const };
    return getPropsFromJourneyDetails({
      ...sampleJourney,
      legs,
      estimatedMinFare,
      journeyStatus: 'COMPLETED',
    }).price;
  };
  expect(['Initial BOOKING_PENDING', 'FRFSTicket USED'].map(priceOf)).toEqual(['0', '20']);
});
