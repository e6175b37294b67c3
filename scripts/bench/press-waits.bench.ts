// Jest runs this for `npm run bench`: the whole app in faked time, in which each call takes a second. Whoever
// presses waits for the calls that follow one another, so each press says how long it may take.
import { freshRun } from '@/testing/evenings/app-run';
import { typeBusCode } from '@/testing/ways/boarding-way';
import type { Rider, Sign } from '@/testing/ways/way';

jest.mock('expo-file-system', () => require('@/testing/fake-files').expoFiles);
jest.mock('react-native-webview', () => ({ WebView: 'WebView' }));
jest.mock('@/platform/camera/CameraPreview', () => require('@/testing/fake-camera').camera);
jest.mock('@/platform/permissions/media-permissions', () => require('@/testing/fake-camera').permissions);
jest.mock('@/platform/photos/photo-picker', () => require('@/testing/fake-camera').photos);
jest.mock('@/platform/files/base64-file', () => require('@/testing/fake-camera').base64File);
jest.mock('@/platform/files/form-part', () => require('@/testing/fake-camera').formPart);

const CALL_MS = 1000;
/** So long one call keeps the rider waiting, with the frames and steps of faked time. */
const WAIT_FOR_CALL_MS = 1200;
/** Meanwhile the app may ask for what comes next. */
const READING_MS = 4000;
const LOOK_EVERY_MS = 100;
const LONGEST_MS = 30_000;

interface Press {
  press: Sign;
  /** What the press was for. A button counts once it can be pressed. */
  until: Sign;
  /**
   * Calls in a row; a pause of half a second counts as half a call. Not given for what only lies on the way.
   */
  atMost?: number;
  before?(rider: Rider): Promise<unknown>;
}

const WHERE_TO = 'home_where_are_you_going';
const PAY = 'payment_page_pay';
const toFound: Press[] = [
  { press: WHERE_TO, until: 'stop-input-0' },
  {
    before: rider => rider.type('stop-input-0', 'whitef'),
    press: /^Whitefield$/,
    until: 'confirm-pickup',
    atMost: 2,
  },
];
const paid: Press[] = [
  { press: PAY, until: 'stand-in-paid' },
  { press: 'stand-in-paid', until: 'payment-status-FulfillmentSucceeded', atMost: 1 },
];
const buyingFor = (atMost: number): Press[] => [
  { press: 'journey-info-pay-button', until: PAY, atMost },
  ...paid,
];

const ways: [what: string, story: string, presses: Press[]][] = [
  [
    'from a saved place',
    'home',
    [
      { press: WHERE_TO, until: 'stop-input-0' },
      { press: 'saved-place-Home', until: 'confirm-pickup', atMost: 2 },
    ],
  ],
  [
    'to fares that are asked for',
    'home',
    [...toFound, { press: 'confirm-pickup', until: /^Slide to book \w/, atMost: 2 }],
  ],
  [
    'to fares that come with the search',
    'home',
    [
      ...toFound,
      {
        before: rider => rider.turn('setSwitch', 'firstFaresCome', true),
        press: 'confirm-pickup',
        until: /^Slide to book \w/,
        atMost: 1,
      },
    ],
  ],
  ['to a metro ticket', 'buy-metro', buyingFor(4.5)],
  ['to a bus ticket', 'buy-bus', buyingFor(4.5)],
  // The railway gives its permission first.
  ['to the train tickets of a journey', 'buy-journey', buyingFor(5.5)],
  [
    'to a ticket on the bus',
    'bus-code',
    [
      { before: rider => typeBusCode(rider, 'L1413'), press: 'activate-ticket-button', until: 'pick-stops' },
      { press: 'destination-station-item-0-0-4', until: 'ticket-total' },
      ...buyingFor(4.5),
    ],
  ],
  [
    'to a seat on a shuttle',
    'shuttle',
    [
      {
        before: rider => rider.type('shuttle-destination', 'Bellandur'),
        press: 'place-result-0',
        until: 'shuttle-trips',
      },
      { press: /^P[124]$/, until: 'shuttle-confirm' },
      ...buyingFor(4.5),
    ],
  ],
  [
    'to a pass',
    'buy-pass',
    [
      { press: 'pass-buy-now', until: 'pass-confirm-validity' },
      { press: 'pass-confirm-validity', until: 'pass-capture-photo' },
      { press: 'pass-capture-photo', until: 'pass-confirm-and-pay' },
      { press: 'pass-confirm-and-pay', until: PAY, atMost: 2 },
      ...paid,
    ],
  ],
];

async function walk(story: string, presses: readonly Press[]) {
  const app = await freshRun();
  const { backend } = await import('@/testing/backend');
  const library = await import('@testing-library/react-native/pure');
  const isReady = async (sign: Sign) => {
    if (!(await app.rider.sees(sign))) return false;
    const { screen } = library;
    const found = typeof sign === 'string' ? screen.queryAllByTestId(sign) : screen.queryAllByText(sign);
    return !found.at(-1)?.props.accessibilityState?.disabled;
  };
  const tooLong: string[] = [];
  await app.renderApp();
  await app.settled(Promise.resolve(app.turn('openStory', story)));
  backend.delay('*', CALL_MS);
  for (const { before, press, until, atMost = Number.POSITIVE_INFINITY } of presses) {
    await before?.(app.rider);
    await app.rider.sees(press, LONGEST_MS);
    await app.pass(READING_MS);
    backend.forgetSent();
    const from = Date.now();
    const calls: string[] = [];
    await app.rider.press(press);
    while (!(await isReady(until)) && Date.now() - from < LONGEST_MS) {
      const after = ((Date.now() - from) / 1000).toFixed(1);
      for (const call of backend.calls().slice(calls.length)) calls.push(`after ${after} s ${call}`);
      await app.pass(LOOK_EVERY_MS);
    }
    const waited = Math.floor((2 * (Date.now() - from)) / WAIT_FOR_CALL_MS) / 2;
    if (waited > atMost)
      tooLong.push(
        `From ${press} to ${until} take ${waited} calls in a row, at most ${atMost}:\n  ${calls.join('\n  ')}`,
      );
  }
  await app.cleanupAsync();
  return tooLong;
}

test.each(ways)('%s', async (_, story, presses) => {
  const tooLong = await walk(story, presses);
  if (tooLong.length > 0) throw new Error(tooLong.join('\n'));
});
