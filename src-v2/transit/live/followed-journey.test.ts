/*
 * Checks which journey the session follows after journeys are bought, opened, named, left or left
 * lying for hours. Most cases store made-up journeys, make 'old' the followed one, let something
 * happen to 'new', and read the followed id back from the app's store. The functions under test
 * share that store and judge by what it holds at the moment of the call, so the order of the steps
 * decides the result. Later tests also move the clock and read `isOnJourney`, which is worked out
 * anew only when something is dispatched.
 */
import { dispatch, store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { booked, legBy, line, sampleJourney, stopNamed } from '@/devtools/journey-simulation/sample-legs';
import { freshApp } from '@/testing/fresh-app';
import { settled } from '@/testing/time';
import { journeyActions } from '../journey/journey-slice';
import { liveJourneyActions } from '../journey/live-journey-slice';
import { moveLeg } from './engine/journey-actions';
import {
  isForLater,
  journeyBought,
  journeyLeft,
  journeyLookedAt,
  journeyOpened,
  journeysNamed,
} from './followed-journey';
import { takeWayOut } from './way-out';

const MINUTE_MS = 60_000;
const followed = () => store.getState().session.liveJourneyId;

/** A metro ride and a walk of ten minutes, half an hour in all. */
function keep(journeyId: string, startsIn = 0, status: 'CONFIRMED' | 'INPROGRESS' = 'CONFIRMED') {
  // Counted in minutes from now, so -300 is a start five hours ago. A start more than 60 minutes
  // ahead is what `isForLater` asks for.
  const startTime = new Date(serverNow() + startsIn * MINUTE_MS).toISOString();
  // Valid for ten hours from now, whatever the start. Even the journey of `longAgo` therefore
  // still has a good ticket, and gives way all the same.
  const ticketValidity = [new Date(serverNow() + 600 * MINUTE_MS).toISOString()];
  const legs = [
    legBy(
      'Metro',
      0,
      { routeInfo: [line(1, 'A', 'B')], tickets: ['code'], ticketValidity },
      { bookingStatus: booked('FRFSTicket ACTIVE') },
    ),
    legBy('Walk', 1, {}, { estimatedDuration: 600 }),
  ];
  const payload = {
    ...sampleJourney,
    journeyId,
    startTime,
    createdAt: startTime,
    estimatedDuration: 1800,
    journeyStatus: status,
    legs,
  };
  dispatch(journeyActions.setJourneyResp({ id: journeyId, payload }));
}

/**
 * Writes the end of a leg straight into the live state, without the tracking engine. `endedAt` is
 * read at the call, so it follows the mocked clock.
 */
const reach = (id: string, legOrder: string, endedAt = serverNow()) =>
  dispatch(
    liveJourneyActions.legMoved({
      id,
      payload: { legOrder, vehicleState: 'RIDEREACHEDDESTINATION', endedAt },
    }),
  );
const arrive = (id: string) => ['0-1', '1'].forEach(order => void reach(id, order));

/**
 * Joins several steps into one function, so that nothing runs while the table is being built, but
 * only when its case calls it.
 */
const inTurn =
  (...steps: (() => unknown)[]) =>
  () => {
    for (const step of steps) step();
  };

beforeEach(freshApp);

/** The journey followed before each event: not begun, on the way, and behind the rider. */
const before = {
  none: () => {},
  // With nothing followed yet, `journeyBought` follows 'old' at once and notes the present time as
  // `boughtAt`. The cases of a late payment depend on that time: a payment made a minute earlier
  // loses against it.
  bought() {
    keep('old');
    journeyBought('old');
  },
  // Looking at the steps moves the stage to 'begun', which works because 'old' starts now and so
  // isn't for later. From then on a purchase no longer takes its place.
  onTheWay() {
    before.bought();
    journeyLookedAt('old');
  },
  arrived() {
    before.onTheWay();
    arrive('old');
  },
  longAgo() {
    keep('old', -300);
    journeyBought('old');
  },
  // Only the id is followed, and no journey is stored under it. `journeyBought` then can't compare
  // the two starts and leaves the followed one alone.
  notLoaded: () => journeyOpened('old'),
};

// Each row gives the state before, a name for the event, the event, and the id followed
// afterwards. For example, 'new' starting in 300 minutes is later than 'old', which starts now, so
// 'old' stays. If 'old' is the one in 300 minutes, it is for later, and 'new' wins although it was
// paid a minute before.
test.each<[keyof typeof before, string, () => unknown, string | null]>([
  ['none', 'bought', () => journeyBought('new'), 'new'],
  ['bought', 'bought', () => journeyBought('new'), 'new'],
  [
    'bought',
    'bought for later',
    inTurn(
      () => keep('new', 300),
      () => journeyBought('new'),
    ),
    'old',
  ],
  ['bought', 'paid before it and confirmed late', () => journeyBought('new', serverNow() - MINUTE_MS), 'old'],
  [
    'none',
    'bought for later, beside one that is paid before it and confirmed late',
    inTurn(
      () => keep('old', 300),
      () => journeyBought('old'),
      () => journeyBought('new', serverNow() - MINUTE_MS),
    ),
    'new',
  ],
  ['onTheWay', 'bought', () => journeyBought('new'), 'old'],
  ['notLoaded', 'bought', () => journeyBought('new'), 'old'],
  ['arrived', 'bought', () => journeyBought('new'), 'new'],
  ['longAgo', 'bought', () => journeyBought('new'), 'new'],
  ['onTheWay', 'opened', () => journeyOpened('new'), 'new'],
  ['none', 'named', () => journeysNamed(['x', 'new']), 'new'],
  ['bought', 'named', () => journeysNamed(['new']), 'new'],
  ['onTheWay', 'named beside it', () => journeysNamed(['old', 'new']), 'old'],
  ['onTheWay', 'named alone', () => journeysNamed(['new']), 'new'],
  [
    'onTheWay',
    'named though left before',
    inTurn(
      () => journeyLookedAt('new'),
      () => journeysNamed(['new']),
    ),
    'old',
  ],
  ['arrived', 'named beside it', () => journeysNamed(['new', 'old']), 'new'],
  [
    'none',
    'named though replaced',
    inTurn(
      () => journeyLeft('new', 'replaced'),
      () => journeysNamed(['new']),
    ),
    null,
  ],
  ['onTheWay', 'left without another', () => journeyLeft('old', 'over'), null],
  [
    'onTheWay',
    'under way when that is left',
    inTurn(
      () => keep('new', 0, 'INPROGRESS'),
      () => journeyLeft('old', 'over'),
    ),
    'new',
  ],
])('with one that is: %s, another is %s', (earlier, _, happens, expected) => {
  before[earlier]();
  // Stored before the event, so that a row may store 'new' again with another start or status.
  // `notLoaded` goes without it, and neither journey is known there.
  if (earlier !== 'notLoaded') keep('new');
  happens();
  expect(followed()).toBe(expected);
});

describe('tickets for another way, bought while the first one is followed', () => {
  // Only the latitude of the destination differs between the ways. From 13 to 13.001 is about 110
  // metres, which counts as the same place, while 13.1 is about 11 kilometres off.
  const busTo = (lat: number) => {
    const destinationStop = { ...stopNamed('End'), lat };
    return [legBy('Bus', 0, { originStop: stopNamed('Start'), destinationStop })];
  };
  const setOut = () => {
    const payload = { ...sampleJourney, journeyId: 'old', legs: busTo(13) };
    dispatch(journeyActions.setJourneyResp({ id: 'old', payload }));
    journeyOpened('old');
    journeyLookedAt('old');
  };

  test.each([
    ['to the same place take its place', async () => {}, 13.001, 'new'],
    ['to another place don’t', async () => {}, 13.1, 'old'],
    [
      'don’t once the rider is on the bus',
      () => moveLeg('old', '0', { vehicleState: 'RIDESTARTED' }),
      13.001,
      'old',
    ],
  ])('%s', async (_, ride, lat, expected) => {
    // The ride comes after setting out and has to settle before the other way is taken, as
    // boarding is what keeps 'old' followed in the third case.
    setOut();
    await settled(ride());
    takeWayOut('new', busTo(lat));
    expect(followed()).toBe(expected);
  });
});

// 'old' is behind the rider, so it isn't returned, and being the followed one it doesn't count as
// just learned either. Nothing else is named, so the session keeps its id.
test('an arrived journey that the backend still names stays, and isn’t opened', () => {
  before.arrived();
  expect([journeysNamed(['old']), followed()]).toEqual([undefined, 'old']);
});

test('nothing leads back to a journey that should have ended hours ago', () => {
  before.onTheWay();
  expect(store.getState().session.isOnJourney).toBe(true);
  jest.setSystemTime(Date.now() + 300 * MINUTE_MS);
  // Moving the clock alone doesn't reach the store's subscriber. Storing any journey dispatches,
  // and only then is `isOnJourney` worked out again.
  keep('new');
  expect(store.getState().session.isOnJourney).toBe(false);
});

test('a journey for tomorrow is tracked only once the rider opens it', () => {
  keep('later', 300);
  journeyBought('later');
  journeyLookedAt('later');
  expect([isForLater(store.getState(), 'later'), store.getState().session.isOnJourney]).toEqual([
    true,
    false,
  ]);
  // The first look returned early, as the journey was for later. Opening it changes its stage from
  // 'bought', so the second look can begin it.
  journeyOpened('later');
  journeyLookedAt('later');
  expect(store.getState().session.isOnJourney).toBe(true);
});

test('who looks at a journey in the morning and travels in the evening is on it then', async () => {
  before.onTheWay();
  jest.setSystemTime(Date.now() + 540 * MINUTE_MS);
  await settled(moveLeg('old', '0-1', { vehicleState: 'RIDESTARTED' }));
  expect(store.getState().session.isOnJourney).toBe(true);
});
