/*
 * Drives the app against a mock backend to check what the rider is told, and what is sent, when a
 * booked trip changes: its destination, pickup, stops, ride type, journey leg or driver. A typical
 * test opens a story, brings an edit to its confirming press, and then reads toasts, the screen
 * and the recorded request bodies. mockTrip is the backend's side of the trip, so a test can
 * change it apart from the answer that the app receives. Scripted or held answers must be in place
 * before the press that sends the request.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { goBack, navigate } from '@/app/routes/navigate';
import { dispatch } from '@/app/store/store';
import { estimatesOf } from '@/devtools/mock-backend/ride/estimates';
import { mockTrip } from '@/devtools/mock-backend/ride/mock-trip';
import { setCurrentRegion } from '@/maps/map-slice';
import { fetchRecents } from '@/places/memory/legacy-lists';
import { backend, noNetwork, refusal } from '@/testing/backend';
import { putAway, takeUp } from '@/testing/fake-app-state';
import { startStory, turn } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { eventually, pass, settled } from '@/testing/time';
import { toasts } from '@/testing/toasts';
import { betterDriverActions } from '../../lifecycle/updates/better-driver-slice';
import { closeAnyRideSheet } from '../../shared/open-sheet';
import { reviseLegFare } from '../edit-destination/revised-fare';
import { failureTextOf } from './change-trip';

// This limit counts real time. The Fleet Engine test alone passes 65 + 140 + 14 = 219 seconds, so
// pass has to run faster than the clock.
jest.setTimeout(120_000);

const CONFIRM_DROP = 'POST /edit/result/:id/confirm';
const POSITION = 'POST /ride/:id/driver/location';

/**
 * The story has to start before the render, so that the app finds the ride when it loads. Waiting
 * for the pickup here makes a failed start show up at once and not in a later press.
 */
async function openRide(story = 'driver-on-the-way') {
  await startStory(story);
  turn('setDriving', false);
  await renderApp();
  expect(await rider.sees('trip-pickup', 20_000)).toBe(true);
}

/**
 * Begins on the ride screen and ends with the press on a search result. The anchored pattern
 * matches neither the typed "whitef" nor a longer name that merely contains Whitefield.
 */
async function chooseWhitefield() {
  await rider.press('trip_details_edit_drop');
  await rider.type('place-choice-input', 'whitef');
  await rider.press(/^Whitefield$/);
}

/**
 * Both presses share one act, so React doesn't render between them. A button that is only disabled
 * by the next render would still send twice.
 */
const pressTwice = (button: Parameters<typeof fireEvent.press>[0]) =>
  act(() => {
    fireEvent.press(button);
    fireEvent.press(button);
  });

const toastComes = (toast: string) => eventually(() => expect(toasts()).toContain(toast), 30_000);

describe('a new destination', () => {
  test('changes only on the rider’s press, and two quick presses send once', async () => {
    await openRide();
    await chooseWhitefield();
    expect(await rider.sees('revised-fare', 10_000)).toBe(true);
    // The fare is on display by now, yet the backend must still hold the old drop: choosing a
    // place alone changes nothing.
    expect(mockTrip.get().drop?.title).toBe('Koramangala');
    pressTwice(screen.getByTestId('edit_destination_confirm'));
    await toastComes('DestinationUpdated');
    expect(backend.bodies(CONFIRM_DROP)).toHaveLength(1);
    expect(fetchRecents()?.[0]).toMatchObject({ title: 'Whitefield' });
  });

  test('counts as made when the answer was lost but the booking shows it', async () => {
    await openRide();
    await chooseWhitefield();
    await rider.sees('revised-fare', 10_000);
    // The backend has the new drop although the confirming call fails, so only a look at the
    // booking can tell the app that the change was made.
    mockTrip.update({ drop: { id: 'new', title: 'Whitefield', lat: 12.9698, lon: 77.75 } });
    backend.answer(CONFIRM_DROP, noNetwork);
    await rider.press('edit_destination_confirm');
    await toastComes('DestinationUpdated');
  });

  test('that the backend makes at once is told as made, and only then', async () => {
    await openRide();
    // The answer stays the same in both rounds; only the trip differs. While the booking holds the
    // old drop, "Success" ends in an error toast, and once it holds Whitefield the same answer
    // counts as made.
    backend.answer('POST /rideBooking/:id/edit/location', { result: 'Success' });
    await chooseWhitefield();
    await toastComes('Something went wrong. Please try again.');
    mockTrip.update({ drop: { id: 'new', title: 'Whitefield', lat: 12.9698, lon: 77.75 } });
    // The list is still open after the failed round, so the edit button isn't pressed again.
    await rider.type('place-choice-input', 'whitef');
    await rider.press(/^Whitefield$/);
    await toastComes('DestinationUpdated');
    expect(await rider.sees('place-choice-input')).toBe(false);
  });

  test.each([
    ['refusesNextChange', 'Your driver can’t take this change'],
    ['revisedFareNeverComes', 'No connection. Check your internet and try again.'],
  ])('leads back to the list with %s', async (name, toast) => {
    await openRide();
    // Has to be set before the place is chosen, because the choice itself starts the requests that
    // the switch affects.
    turn('setSwitch', name, true);
    await chooseWhitefield();
    await toastComes(toast);
    expect(await rider.sees('place-choice-input')).toBe(true);
  });

  test('is not offered again once its attempts are used up', async () => {
    await openRide();
    mockTrip.update({ edits: { drop: 2 } });
    await chooseWhitefield();
    await toastComes('Youhavereachedthemaximumnumberofattemptstochangethedroplocation');
    await pass(1000);
    await rider.press('trip_details_edit_drop');
    // Absence needs a wait as well: a screen that opened late would otherwise slip past the check.
    expect(await rider.sees('edit-destination', 1000)).toBe(false);
  });
});

/**
 * Opens the pickup editor and moves its map, but leaves the confirming press to the caller, which
 * may first hold the answer.
 */
async function movePickup() {
  await rider.press('trip_details_edit_pickup');
  await rider.sees('edit_pickup_confirm', 10_000);
  // The map comes to rest at the booked pickup first.
  await pass(1000);
  const { lat, lon } = mockTrip.get().pickup;
  // 0.0005 degrees of latitude are about 55 metres. isGesture marks the move as the rider's own,
  // unlike the map's coming to rest.
  const settled = { region: { latitude: lat + 0.0005, longitude: lon + 0.0005 }, isGesture: true };
  await act(async () => void dispatch(setCurrentRegion({ id: 'MapEditPickup', payload: settled })));
  await pass(3000);
}

async function chooseSuv() {
  await rider.press('service-tier-btn');
  await rider.press('estimate_SUV');
}

/**
 * Stops short of pressing the result, because that press already sends the stop.
 */
async function searchStop() {
  await rider.press('add-or-edit-stop');
  await rider.type('place-choice-input', 'whitef');
}

// Each row gives the call to count, the story, the steps up to the button, and the button itself.
// A string is a test id, a pattern is visible text.
test.each([
  ['POST /rideBooking/:id/edit/location', 'driver-on-the-way', movePickup, 'edit_pickup_confirm'],
  ['POST /booking/:id/changeServiceTier/confirm', 'driver-on-the-way', chooseSuv, 'confirm-tier'],
  ['POST /rideBooking/:id/betterDriverSearch', 'driver-on-the-way', () => pass(0), 'better-driver-search'],
  ['POST /rideBooking/:id/addStop', 'ride-rental', searchStop, /^Whitefield$/],
])('two quick presses send %s once', async (call, story, prepare, button) => {
  await openRide(story);
  await prepare();
  await rider.sees(button, 10_000);
  pressTwice(typeof button === 'string' ? screen.getByTestId(button) : screen.getByText(button));
  // Leaves time for a second request to go out; counting at once could miss it.
  await pass(3000);
  expect(backend.bodies(call)).toHaveLength(1);
});

test('a stop of which nobody knows whether it was added isn’t said to have failed', async () => {
  await openRide('ride-rental');
  await searchStop();
  backend.answer('POST /rideBooking/:id/addStop', noNetwork);
  await rider.press(/^Whitefield$/);
  await pass(60_000);
  // Compares the whole list, so a failure toast at any point of the minute would break the test.
  expect(toasts()).toEqual(['CheckingWhetherItWentThrough', 'NotKnownWhetherItWentThrough']);
});

test('a rider with a pet is offered vehicles that take it, at the fare that is then booked', async () => {
  await startStory('driver-on-the-way');
  // Must come before the render, which is why openRide isn't used here.
  mockTrip.update({ isPetRide: true });
  await renderApp();
  await rider.press('service-tier-btn');
  expect(await rider.sees('estimate_SUV', 10_000)).toBe(true);
  expect(screen.queryByTestId('estimate_AUTO_RICKSHAW')).toBeNull();
  // Takes the first amount of a range: "₹210–240" gives "₹210". The pattern stops at a comma, so
  // "₹1,250" would give only "₹1".
  const [lowest = ''] = /₹\d+/.exec(String(screen.getByTestId('fare_SUV').props.children)) ?? [];
  expect(lowest).not.toBe('');
  await rider.press('estimate_SUV');
  await rider.press('confirm-tier');
  await eventually(() => expect(screen.getByTestId('booked-fare')).toHaveTextContent(lowest), 30_000);
});

test('a ride type that this version doesn’t know can’t be chosen', async () => {
  await openRide();
  // A function is used so that the answer is built from the trip as it stands at the time of the
  // request.
  backend.answer('GET /booking/:id/changeServiceTier/quotes', async () => {
    const trip = mockTrip.get();
    const known = await estimatesOf(trip, { name: 'happyPath', estimateId: 'mock-estimate' });
    // Only the first estimate gets a strange type. The others stay as they are, which shows that
    // one unknown type doesn't block the rest.
    const estimates = known.map((each, i) => (i === 0 ? { ...each, serviceTierType: 'HOVERCRAFT' } : each));
    const ends = { fromLocation: trip.pickup, stops: trip.stops, toLocation: trip.drop };
    return { estimates, quotes: [], paymentMethods: [], allJourneysLoaded: true, ...ends };
  });
  await rider.press('service-tier-btn');
  expect(await rider.sees('estimate_UNKNOWN_SERVICE_TYPE', 10_000)).toBe(true);
  expect(screen.getByTestId('estimate_UNKNOWN_SERVICE_TYPE')).toBeDisabled();
  expect(screen.getByTestId('estimate_SUV')).toBeEnabled();
});

test('a pickup whose edits are used up says so, and takes no other try', async () => {
  await openRide();
  mockTrip.update({ edits: { pickup: 2 } });
  // The editor still opens and the map still moves; the refusal comes only with the confirming
  // press, and then stays on the screen.
  await movePickup();
  await rider.press('edit_pickup_confirm');
  expect(await rider.sees('change-failure', 10_000)).toBe(true);
  expect(screen.getByTestId('edit_pickup_confirm')).toBeDisabled();
});

test.each([
  ['the rider has gone back', async () => act(() => goBack())],
  ['the driver has arrived', () => rider.turn('setPhase', 'DRIVER_ARRIVED')],
])('that the pickup stays where it was is told also when %s meanwhile', async (_, leave) => {
  await openRide();
  await movePickup();
  // Holds the request unanswered, so that the rider can leave between sending and refusal.
  const edits = backend.hold('POST /rideBooking/:id/edit/location');
  await rider.press('edit_pickup_confirm');
  await eventually(() => expect(edits).toHaveLength(1));
  await leave();
  // The screen must be gone before the answer is given, since a failure on a screen still shown
  // needs no toast.
  await eventually(() => expect(screen.queryByTestId('edit_pickup_confirm')).toBeNull());
  edits[0]?.answer(refusal(400, 'INVALID_REQUEST', 'Your driver is there already'));
  await toastComes('Your driver is there already');
});

test('a ride type that is refused after its sheet was closed is told, too', async () => {
  await openRide();
  await chooseSuv();
  const changes = backend.hold('POST /booking/:id/changeServiceTier/confirm');
  await rider.press('confirm-tier');
  await eventually(() => expect(changes).toHaveLength(1));
  act(() => closeAnyRideSheet());
  // Waits for the sheet to be unmounted; answering earlier would test the open sheet instead.
  await eventually(() => expect(screen.queryByTestId('confirm-tier')).toBeNull());
  changes[0]?.answer(refusal(400, 'INVALID_REQUEST', 'No SUV is free'));
  await toastComes('No SUV is free');
});

test('a journey’s leg opens with the fare to its preset end, and is extended on the rider’s press', async () => {
  const [GET_FARE, EXTEND] = ['POST /multimodal/extend/:id/leg/getfare', 'POST /multimodal/extend/:id/leg'];
  await openRide();
  const totalFare = { estimatedMinFare: 120, estimatedMaxFare: 140 };
  backend.answer(GET_FARE, {
    distance: { value: 4200, unit: 'Meter' },
    totalFare,
    bookingUpdateRequestId: 'update',
  });
  backend.answer(EXTEND, { result: 'Success' });
  const multimodalExtendLegProps = {
    journeyId: 'journey',
    startLocation: { tag: 'StartLegOrder', value: {} },
    destinationLat: 12.9698,
    destinationLon: 77.75,
    getFare: true,
  } as const;
  act(() => navigate('editDestination', { multimodalExtendLegProps, skipEditLocation: true }));
  expect(await rider.sees(/^₹120.+140$/, 10_000)).toBe(true);
  // Opening the screen asks for the fare only. No extension may be sent before the press.
  expect(backend.bodies(EXTEND)).toEqual([]);
  await rider.press('edit_destination_confirm');
  await toastComes('DestinationUpdated');
  // The end comes from the preset coordinates and the request id from the fare's answer. The
  // start's empty value is sent as null contents.
  expect(backend.bodies(EXTEND)).toMatchObject([
    {
      startLocation: { tag: 'StartLegOrder', contents: null },
      endLocation: { gps: { lat: 12.9698, lon: 77.75 } },
      bookingUpdateRequestId: 'update',
    },
  ]);
});

test('without an answer to a longer leg the rider reads that nobody can tell yet', async () => {
  const point = { address: {}, gps: { lat: 12.9698, lon: 77.75 } };
  await startStory('driver-on-the-way');
  const startLocation = { tag: 'StartLegOrder', value: {} } as const;
  const leg = { journeyId: 'journey', startLocation, destinationLat: 12.9698, destinationLon: 77.75 };
  backend.answer('POST /multimodal/extend/:id/leg/getfare', { distance: { value: 4200, unit: 'Meter' } });
  backend.answer('POST /multimodal/extend/:id/leg', noNetwork);
  // Works on the functions directly, without rendering the app.
  const { confirm } = await settled(reviseLegFare(leg, point));
  const result = await settled(confirm());
  // If the change counted as done, false would reach toMatch, which accepts only strings, and the
  // test would fail.
  expect(!result.isDone && failureTextOf(result.error)).toMatch(/can’t tell yet/);
});

test('the rider keeps the driver when no better one is found', async () => {
  await openRide();
  turn('setSwitch', 'noBetterDriver', true);
  await rider.press('better-driver-search');
  expect(await rider.sees(/^No closer driver was found$/, 35_000)).toBe(true);
});

test('that a closer driver took over is still told when the rider comes back to the app', async () => {
  await openRide();
  putAway();
  act(() => void dispatch(betterDriverActions.swapped()));
  // Six seconds away are longer than the five after which the banner is gone below, so time in the
  // background must not use it up.
  await pass(6000);
  takeUp();
  expect(screen.queryByTestId('better-driver-swap-banner')).toBeTruthy();
  await pass(5000);
  expect(screen.queryByTestId('better-driver-swap-banner')).toBeNull();
});

test('Fleet Engine spares the poll beyond its first token, and the poll takes over when it falls silent', async () => {
  await openRide('ride-fleet-engine');
  // By then it is known that the rider sits in the car.
  await pass(65_000);
  const polls = backend.bodies(POSITION).length;
  await pass(140_000);
  // The count must be exactly unchanged after 140 seconds: a single poll would fail the test.
  expect(backend.bodies(POSITION)).toHaveLength(polls);
  turn('setSwitch', 'fleetEngineIsSilent', true);
  await pass(14_000);
  expect(backend.bodies(POSITION).length).toBeGreaterThan(polls);
});
