/*
 * Plays a rider who enters a bus's code in BusOtpFlow, and checks which screen is opened, what is
 * said and what reaches the mock backend. Navigation is replaced by recorders, so a screen that
 * would open shows up as a recorded call. After two tables for the parsing of codes, three blocks
 * render the flow with different props: to board a bus, to show a pass and to activate a ticket.
 * The story has to be started, and any tickets or passes prepared, before the flow is rendered.
 */
import * as NetInfo from '@react-native-community/netinfo';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { busCodes } from '@/devtools/mock-backend/bus-boarding/bus-codes';
import { boughtJourneys } from '@/devtools/mock-backend/tickets/purchases';
import { seedLiveTickets } from '@/devtools/mock-backend/tickets/seeded-tickets';
import { legInfoOf } from '@/devtools/mock-backend/transit/answers/leg-info';
import { known } from '@/devtools/mock-backend/transit/network/network';
import { loadNetwork } from '@/devtools/mock-backend/transit/world';
import { networkInfo } from '@/platform/network/network-info';
import { backend, noNetwork, refusal } from '@/testing/backend';
import { startStory, turn } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { pass, settled } from '@/testing/time';
import { toasts } from '@/testing/toasts';
import { reloadJourney } from '../../journey/changes/leg-changes';
import { BusOtpFlow } from './BusOtpFlow';
import { selectBoardingView } from './boarding-view';
import { extractFValue, isWholeCode, toBusCode } from './entry/bus-code';

jest.mock('@/platform/camera/CameraPreview', () => jest.requireActual('@/testing/fake-camera').camera);
jest.mock(
  '@/platform/permissions/media-permissions',
  () => jest.requireActual('@/testing/fake-camera').permissions,
);
/**
 * Jest lifts the mock factories above the imports and lets them use outside variables only if
 * their names begin with "mock".
 */
const mockBack = jest.fn();
const mockNavigate = jest.fn();
jest.mock('@/app/routes/navigate', () => ({
  ...jest.requireActual('@/app/routes/navigate'),
  // The arrow function looks mockBack up when it is called. Named directly, it would be read while
  // the factory runs, which can be before the constant has its value.
  goBack: () => mockBack(),
  navigate: (...target: unknown[]) => mockNavigate(...target),
  // Recorded together with navigate, so the tests don't depend on which of the two opens a screen.
  popTo: (...target: unknown[]) => mockNavigate(...target),
}));

const LOOKUP = 'GET /publicTransport/vehicleData/:type/:number';
const VERIFY = 'POST /multimodal/pass/:id/verify';
const BOARD = 'POST /multimodal/:journeyId/order/:legOrder/subleg/:subLegOrder/setOnboardedVehicleDetails';

const opened = () => mockNavigate.mock.calls;
/**
 * The sign stands on both sides of the comparison so that a failure names what was missing.
 */
const sees = async (sign: string, withinMs = 8000) =>
  expect([sign, await rider.sees(sign, withinMs)]).toEqual([sign, true]);

/**
 * Presses the keypad's keys one by one, then the button, and gives the answer two seconds to
 * arrive. A test that needs the call still pending has to delay it for longer than that.
 */
async function enter(code: string) {
  for (const character of code) await rider.press(`keyboard-number-${character}-disable-event`);
  await rider.press('activate-ticket-button');
  await pass(2000);
}

beforeEach(async () => {
  mockNavigate.mockClear();
  mockBack.mockClear();
  await startStory('transit');
  // Places the rider before a flow is rendered. The ordinary bus's test expects a boarding stop
  // that nobody has picked.
  dispatch(sessionActions.setBusOtpLastClickLocation({ latitude: 12.9754, longitude: 77.6066 }));
});

// Behind a letter, surplus digits go at the end: i12345678 gives I1234. Without one they go at the
// front: 12345 gives 2345. A second letter is dropped, and so is one that isn't in ISJKL.
test.each([
  ['I1234', 'I1234'],
  ['i12345678', 'I1234'],
  ['12345', '2345'],
  ['IJ123', 'I123'],
  ['A1234', '1234'],
])('typed or pasted, "%s" counts as "%s"', (typed, code) => {
  expect(toBusCode(typed, 'ISJKL')).toBe(code);
});

// Reading and judging are separate steps: extractFValue returns whatever f holds, even L1413/../x,
// and isWholeCode then turns that down. Without an f there is no value, and the empty text isn't a
// whole code either.
test.each([
  ['https://board.example/bus?f=L1413', 'L1413', true],
  ['https://board.example/bus?f=L1413/../x', 'L1413/../x', false],
  ['https://board.example/bus', undefined, false],
  ['L1413', undefined, false],
])('of a QR code with "%s", only a bus’s code is taken', (scanned, value, isCode) => {
  expect(extractFValue(scanned)).toBe(value);
  expect(isWholeCode(value ?? '', 'ISJKL')).toBe(isCode);
});

describe('a bus is boarded', () => {
  // Runs after the outer beforeEach, so the flow mounts when the story and the rider's place are
  // set.
  beforeEach(() => void renderInApp(<BusOtpFlow />));

  test('an ordinary one leads to its stops, from the rider’s', async () => {
    const { code } = busCodes.ordinary;
    await enter(code);
    // The whole list of calls is compared, so opening the screen twice would fail as well.
    expect(opened()).toEqual([['busOTPViaTicketBookingFlow', { otp: code }]]);
    const { sourceStation, detectedRoute, destinationStopsList } = selectBoardingView(store.getState(), code);
    expect([sourceStation?.name, detectedRoute?.shortName]).toEqual(['MG Road Metro', '335E']);
    expect(destinationStopsList.length).toBeGreaterThan(10);
  });

  test('a premium one leads to its own stops and trip', async () => {
    const { code } = busCodes.premium;
    await enter(code);
    const [screen, params] = known(opened()[0]);
    expect(screen).toBe('premiumBusSourceDestPicker');
    // roadOf prefers a prebooked route that has a tripId, and the picker must be handed that trip
    // along with the route.
    expect(params).toMatchObject({
      selectedRouteCode: 'P-1-UP',
      vehicleNumber: code,
      busData: { tripId: expect.stringContaining('WB') },
    });
  });

  test.each([
    ['historic', 'historic-bus-route', 'get-ticket-button'],
    ['tourist', 'tourist-bus', 'tourist-bus-single'],
  ] as const)('a %s one asks first', async (road, asked, goesOn) => {
    const { code } = busCodes[road];
    await enter(code);
    await sees(asked);
    // Nothing may open before the rider has answered; the third column is the button that goes on.
    expect(opened()).toEqual([]);
    await rider.press(goesOn);
    expect(opened()).toEqual([['busOTPViaTicketBookingFlow', { otp: code }]]);
  });

  test('one without a route is found by its number', async () => {
    await enter(busCodes.withoutRoute.code);
    await sees('bus-otp-has-issues');
    await rider.type('bus-otp-search-field', '500D');
    await rider.press('search-result-0');
    // The chosen route travels along with the bus's code, because the lookup couldn't supply one.
    expect(opened()).toMatchObject([
      [
        'busOTPViaTicketBookingFlow',
        { otp: busCodes.withoutRoute.code, routeCode: expect.stringMatching(/^500D-/) },
      ],
    ]);
  });

  test.each([
    ['on a scheduled trip', busCodes.scheduled.code, undefined, /scheduled trip/],
    ['that doesn’t exist', busCodes.unknown.code, undefined, /No bus has this code/],
    ['without a network', busCodes.ordinary.code, noNetwork, /No connection/],
    ['while the backend is in trouble', busCodes.ordinary.code, refusal(500), /didn’t work/],
  ])('one %s is told, and another try works', async (_, code, answer, message) => {
    // Rows without an answer rely on what the mock backend itself says to that code.
    if (answer) backend.answer(LOOKUP, answer);
    await enter(code);
    expect([await rider.sees(message), opened()]).toEqual([true, []]);
    // Called without an answer, this takes the replacement away, so that the second try can
    // succeed.
    backend.answer(LOOKUP);
    // The field isn't emptied first: a letter typed after a whole code begins a new one.
    await enter(busCodes.ordinary.code);
    expect(opened()).toHaveLength(1);
  });

  test('a code that the rider corrects meanwhile leads nowhere', async () => {
    // Longer than the two seconds that enter waits, so the backspace comes while the lookup is
    // pending. The historic bus is used because its late answer would show up as a question.
    backend.delay(LOOKUP, 5000);
    await enter(busCodes.historic.code);
    await rider.press('keyboard-backspace-disable-event');
    await pass(5000);
    expect([await rider.sees('historic-bus-route'), opened()]).toEqual([false, []]);
  });

  test('two quick presses look it up once', async () => {
    // Held before the code is entered, so the lookup is still unanswered at the second press.
    const held = backend.hold(LOOKUP);
    await enter(busCodes.ordinary.code);
    await rider.press('activate-ticket-button');
    expect(held).toBeDefined();
    expect(backend.calls(LOOKUP)).toHaveLength(1);
  });
});

describe('a pass is shown on a bus', () => {
  const purchasedPassId = 'mock-pass-GOLD';
  // Reads the cached list of passes, where the bus is noted on a pass and taken off again after a
  // refusal.
  const lastBus = async () => {
    const { getCachedPurchasedPasses } = jest.requireActual('../../passes/pass-cache');
    return getCachedPurchasedPasses()?.data[0]?.lastVerifiedVehicleNumber;
  };
  beforeEach(async () => {
    await startStory('my-pass');
    const { passApi } = jest.requireActual('../../passes/pass-endpoints');
    const { savePurchasedPassesToCache } = jest.requireActual('../../passes/pass-cache');
    const list = await settled(
      dispatch(passApi.endpoints.multimodalPassListGet.initiate({})) as unknown as Promise<{ data: never }>,
    );
    // The cache has to be filled before the flow is used: with no pass in it, lastBus would be
    // undefined even after a success.
    savePurchasedPassesToCache(list.data);
    renderInApp(<BusOtpFlow activePassId={purchasedPassId} locationData={{ lat: 12.9, lon: 77.6 }} />);
  });

  test('and the backend hears of it', async () => {
    await enter('L1413');
    // The position comes from the locationData prop, not from the place that the outer beforeEach
    // puts into the session.
    expect(backend.bodies(VERIFY)).toEqual([
      { vehicleNumber: 'L1413', currentLat: 12.9, currentLon: 77.6, autoActivated: false },
    ]);
    expect([await lastBus(), mockBack.mock.calls.length]).toEqual(['L1413', 1]);
  });

  test('a refusal is told in the backend’s words, also on mobile data', async () => {
    const details = { cellularGeneration: '5g', isConnectionExpensive: true };
    jest.mocked(NetInfo.fetch).mockResolvedValue({ type: 'cellular', isConnected: true, details } as never);
    // Makes networkInfo take over the mobile connection that NetInfo now reports; the refusal must
    // still count as an answer, not as a lost network.
    await networkInfo.refresh();
    turn('setSwitch', 'passVerificationIsRefused', true);
    await enter('L1413');
    await sees('pass-verification-failed');
    expect(await rider.sees(/This pass is not valid here/)).toBe(true);
    expect([await lastBus(), mockBack.mock.calls.length]).toEqual([undefined, 0]);
  });

  test('without a network it counts at once, until the backend refuses it', async () => {
    backend.answer(VERIFY, noNetwork);
    await enter('L1413');
    expect([await lastBus(), mockBack.mock.calls.length]).toEqual(['L1413', 1]);
    // The pass has been accepted for the time being. The refusal is set before time passes, so a
    // later attempt meets it, takes the bus off the pass and adds the second toast.
    backend.answer(VERIFY, refusal(400, 'PASS_VERIFICATION_FAILED', 'It is for ordinary buses.'));
    await pass(30_000);
    expect(await lastBus()).toBeUndefined();
    expect(toasts()).toEqual([
      'PassIsVerified',
      'Your pass wasn’t accepted on bus L1413. It is for ordinary buses.',
    ]);
  });
});

describe('a booked ticket is activated', () => {
  // Books a bus and opens the flow on its first leg. legChange replaces whole top-level fields of
  // the leg, so a changed legExtraInfo must bring its own tag and contents.
  async function openWith(legChange: object = {}) {
    await settled(seedLiveTickets(['bus']));
    const journey = known(boughtJourneys().at(-1));
    const legInfo = { ...legInfoOf(await settled(loadNetwork()), journey, 0), ...legChange };
    renderInApp(<BusOtpFlow state="Activate" params={{ legInfo, journeyId: journey.id, legOrder: 0 }} />);
  }

  test('on the bus with the entered code', async () => {
    await openWith();
    await enter('L1413');
    await sees('ticket-activated-notice');
    // The notice stays for a moment before the flow goes back, which it must do exactly once.
    await pass(3000);
    expect(mockBack).toHaveBeenCalledTimes(1);
    expect(boughtJourneys().at(-1)?.legs[0]).toMatchObject({ tickets: { fleetNo: 'L1413' } });
  });

  test('or the backend says why not', async () => {
    await openWith();
    turn('setSwitch', 'boardingIsRefused', true);
    await enter('L1413');
    expect(toasts()).toEqual(['This ticket is not valid on this bus']);
    expect(mockBack).not.toHaveBeenCalled();
  });

  test('a shuttle’s also on the one that has taken over the trip', async () => {
    await settled(seedLiveTickets(['shuttle']));
    const journey = known(boughtJourneys().at(-1));
    const legInfo = legInfoOf(await settled(loadNetwork()), journey, 0);
    const number = legInfo.legExtraInfo.tag === 'Bus' ? legInfo.legExtraInfo.contents.fleetNo : '';
    // legInfo was taken before the swap, so the flow is opened with the old bus's number while the
    // backend already runs the new one.
    await settled(Promise.resolve(turn('swapShuttle')));
    const now = await settled(reloadJourney(journey.id));
    const [leg] = now.legs;
    const taken = leg?.legExtraInfo.tag === 'Bus' ? leg.legExtraInfo.contents.fleetNo : '';
    // Without a real change of bus, the rest would pass without testing the takeover.
    expect(taken).not.toBe(number);
    renderInApp(<BusOtpFlow state="Activate" params={{ legInfo, journeyId: journey.id, legOrder: 0 }} />);
    await enter(taken ?? '');
    await sees('ticket-activated-notice');
  });

  test('a shuttle’s only on the booked bus', async () => {
    const contents = { selectedServiceTier: { serviceTierType: 'SHUTTLE' }, fleetNo: 'L5961' };
    await openWith({ legExtraInfo: { tag: 'Bus', contents } });
    await enter('L1413');
    // L5961 is booked and L1413 entered. The empty list of calls shows that this is turned down on
    // the phone, without asking the backend.
    expect([toasts(), backend.calls(BOARD)]).toEqual([['WrongOTPEnterBookedBusNumber'], []]);
  });
});
