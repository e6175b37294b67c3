import { screen, within } from '@testing-library/react-native/pure';
import { navigationRef } from '@/app/routes/navigation-ref';
import { store } from '@/app/store/store';
import { applyDemoSettings } from '@/devtools/demo-settings';
import { storedJourneys } from '@/devtools/mock-backend/transit/journeys/stored-journeys';
import { backend, noNetwork, refusal } from '@/testing/backend';
import { startStory, turn } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { eventually, pass, settled } from '@/testing/time';
import { toasts } from '@/testing/toasts';
import { busTrackingWay } from '@/testing/ways/bus-tracking-way';
import { take } from '@/testing/ways/way';

jest.setTimeout(60_000);

const CALL = 'POST /multimodal/routeServiceability';
const POLL_MS = 11_000;

async function open(story: string, before?: () => unknown) {
  await startStory(story);
  turn('freezeBuses');
  before?.();
  await renderApp();
}

const sees = async (sign: string | RegExp, withinMs = 2 * POLL_MS) =>
  expect([sign, await rider.sees(sign, withinMs)]).toEqual([sign, true]);
const idsOf = (prefix: RegExp) => screen.queryAllByTestId(prefix).map(card => card.props.testID as string);
const selectedOf = (prefix: RegExp) =>
  screen.queryAllByTestId(prefix).find(card => card.props['aria-pressed'])?.props.testID;
const selectedBus = () => selectedOf(/^bus-option-/);
const front = () => navigationRef.getCurrentRoute();
const knob = (name: string, ...to: unknown[]) => settled(Promise.resolve(turn(name, ...to)));

async function moveUntil(isThere: () => unknown, stops = 1) {
  for (let moves = 0; !isThere(); moves++) {
    if (moves > 30) throw new Error('The buses never got there');
    await knob('moveBusesOn', stops);
    await pass(POLL_MS);
  }
}

describe('a route', () => {
  test.each([
    ['first', []],
    ['second', ['route' as const]],
  ])('leads to the fare in the %s design', async (_, busTrackingV2Flows) => {
    await open('bus-route', () =>
      applyDemoSettings([{ appConfig: { flowMigration: { busTrackingV2Flows } } }]),
    );
    for (const step of busTrackingWay.steps) await take(step, rider);
    expect(Object.keys(store.getState().busTrackingSession.byInstance)).toHaveLength(
      busTrackingV2Flows.length,
    );

    await rider.press(/^Majestic$/);
    await eventually(() =>
      expect(front()?.params).toMatchObject({
        routeCode: '335E-DOWN',
        originStop: { name: 'Domlur' },
        destinationStop: { name: 'Majestic' },
      }),
    );
  });

  test('is asked for whole, at once again for the rider’s stop, and then every ten seconds', async () => {
    await open('bus-route');
    await sees('mini-bus-tracking');
    await sees('similar-buses', 2000);
    expect(backend.bodies(CALL).map(body => !!body.sourceStopCode)).toEqual([false, true]);
    await pass(3 * POLL_MS);
    expect(backend.sent(CALL)).toHaveLength(5);
  });

  test('a bus that passes bursts away, and the next is selected; a silent one is known by its timetable', async () => {
    await open('bus-route');
    await sees('similar-buses');
    const first = selectedBus();
    await moveUntil(() => selectedBus() !== first);
    await pass(3000);
    expect(idsOf(/^bus-option-/)).not.toContain(first);

    const second = selectedBus();
    await knob('silenceBus');
    await sees('bus-scheduled-note');
    expect(selectedBus()).toBe(second);
  });

  test.each([
    ['201G-DOWN', undefined, 'bus-scheduled-note'],
    ['335X-UP', 'Marathahalli', 'similar-buses'],
    ['no-such-route', undefined, 'buses-failed'],
  ])('%s from %s shows %s', async (route, from, sign) => {
    await open('transit');
    await knob('trackBuses', route, from);
    await sees(sign);
  });

  test('tells once that it calls at another stop', async () => {
    await open('transit');
    await knob('trackBuses', '335X-UP', 'Murugeshpalya Church', undefined, { fromScreenType: 'quickTrip' });
    await pass(3 * POLL_MS);
    expect(toasts()).toEqual(["This bus doesn't call at your stop. We picked the nearest one."]);
    expect(within(screen.getByTestId('bus-boarding-stop')).queryByText('Murugeshpalya Church')).toBeNull();
  });

  test('without buses offers another way', async () => {
    await open('bus-withdrawn');
    await rider.press('search-destination-unavailable');
    await rider.type('bus-station-search-input', 'Silk Board');
    await rider.press(/^Silk Board$/);
    await sees('bus-card-500C-UP');
  });
});

describe('a failed call', () => {
  const timeOut = () => new Promise<never>(() => {});
  const faults = {
    'no network': noNetwork,
    'time-out': timeOut,
    '500': refusal(500),
    garbled: { legs: 'none' },
  };

  test.each(Object.entries(faults))('%s at first leaves the buses to the next call', async (_, fault) => {
    await open('bus-route', () => backend.answer(CALL, fault));
    await sees('buses-loading');
    await pass(1000);
    backend.answer(CALL);
    await sees('similar-buses', 60_000);
  });

  test.each([
    ['no network', true],
    ['garbled', true],
    ['500', false],
  ] as const)('%s later: buses stay %s, and are back with the next answer', async (name, stay) => {
    await open('bus-route');
    await sees('similar-buses');
    const before = selectedBus();
    backend.answer(CALL, faults[name]);
    await pass(POLL_MS);
    expect(selectedBus()).toBe(stay ? before : undefined);
    backend.answer(CALL);
    await pass(POLL_MS);
    expect(selectedBus()).toBe(before);
  });

  test('a slow answer for the route before a switch is dropped', async () => {
    await open('bus-route');
    await sees('similar-route-V-335E');
    backend.delay(CALL, 4000);
    await pass(POLL_MS);
    await rider.press('similar-route-V-335E');
    await sees('similar-route-335E');
    expect(within(screen.getByTestId('bus-route-name')).getByText('V-335E')).toBeTruthy();
  });
});

describe('a stop', () => {
  async function goTo(name: string) {
    await rider.press('bus-destination');
    await rider.type('bus-station-search-input', name);
    await rider.press(new RegExp(`^${name}$`));
  }

  test('lists every route through it, and a destination narrows the list', async () => {
    await open('bus-stop');
    await sees('bus-card-335E-DOWN');
    expect(backend.sent(CALL)[0]?.query).toEqual({ allPassingRoutes: 'true' });
    await goTo('Whitefield');
    await rider.press('bus-card-335E-UP');
    expect(idsOf(/^bus-card-/)).not.toContain('bus-card-335E-DOWN');
    await pass(2000);
    await rider.press('book-ticket-button');
    await eventually(() =>
      expect(front()?.params).toMatchObject({
        routeCode: '335E-UP',
        destinationStop: { name: 'Whitefield' },
      }),
    );
  });

  test('a destination that needs two buses opens a journey', async () => {
    await open('bus-stop');
    await goTo('Hebbal');
    await sees('journey-details');
    expect(front()?.params).toMatchObject({
      originStop: { name: 'Domlur' },
      destinationStop: { name: 'Hebbal' },
    });
  });
});

test('a premium slot stays selected when an earlier trip drops out', async () => {
  await open('bus-premium');
  await rider.press('premium-day-Tomorrow');
  const slot = () => selectedOf(/^premium-slot-/);
  const before = slot();
  const { scheduledFallbackText } =
    Object.values(store.getState().busTrackingSession.byInstance)[0]?.snapshot?.ui ?? {};
  expect(scheduledFallbackText).toMatch(/tomorrow/);
  await moveUntil(() => slot() !== before, 4);
  // The same bus under another id.
  expect(slot().replace(/-\d+$/, '')).toBe(before.replace(/-\d+$/, ''));
});

describe('a booked bus', () => {
  const journey = () => storedJourneys.all().at(-1);
  const shows = (testId: string) => () => screen.queryByTestId(testId);

  test('goes from its previous trip, past a rider who missed it, to a trip that ends by itself', async () => {
    await open('bus-booked');
    await sees('bus-previous-trip');
    await moveUntil(shows('mini-bus-tracking'));
    await moveUntil(shows('bus-missed'));
    await rider.press('bus-missed-on-board');
    await sees(/^Get off at$/);
    await moveUntil(shows('bus-end-trip-card'));
    await knob('moveBusesOn');
    await pass(45_000);
    expect(journey()?.status).not.toBe('COMPLETED');
    await pass(30_000);
    expect(front()?.name).toBe('homeTab_homeScreen');
    expect(journey()?.status).toMatch(/COMPLETED|FEEDBACK_PENDING/);
  });

  test('stays on the screen when ending the trip fails', async () => {
    await open('bus-booked');
    await sees('bus-previous-trip');
    await moveUntil(shows('bus-missed'), 2);
    await rider.press('bus-missed-on-board');
    backend.answer('POST /multimodal/:id/complete', refusal(500));
    await rider.press('end-trip-early-button');
    await pass(3000);
    expect(front()?.name).toBe('busTracking');
    backend.answer('POST /multimodal/:id/complete');
    await rider.press('end-trip-early-button');
    await eventually(() => expect(front()?.name).toBe('homeTab_homeScreen'));
  });
});
