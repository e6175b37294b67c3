/*
 * Checks which phase a journey is in as time passes, depending on what its rider, the gates and
 * the backend have shown of it. Each case is a small timeline: one record says what happens at
 * which minute, the other which phase is expected at which minute. The test walks through both in
 * order of time, setting the clock, letting things happen and then asking `phaseOf`. All cases use
 * one stored journey, 'it', whose plan starts at minute 0 and lasts half an hour.
 */
import { dispatch, store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { booked, legBy, line, sampleJourney } from '@/devtools/journey-simulation/sample-legs';
import { freshApp } from '@/testing/fresh-app';
import { journeyActions } from '../journey/journey-slice';
import { type LegProgress, liveJourneyActions } from '../journey/live-journey-slice';
import { journeyLookedAt } from './followed-journey';
import { type JourneyPhase, phaseOf } from './journey-end';

const MINUTE_MS = 60_000;

/**
 * Counted from the moment of the call. As the legs are made when `plan` runs at minute 0,
 * `until(600)` ends at minute 600 of the timeline.
 */
const until = (minutes: number) => ({
  tickets: ['code'],
  ticketValidity: [new Date(serverNow() + minutes * MINUTE_MS).toISOString()],
});

const metro = (status = 'ACTIVE') =>
  legBy(
    'Metro',
    0,
    { routeInfo: [line(1, 'A', 'B')], ...until(600) },
    { bookingStatus: booked(`FRFSTicket ${status}`) },
  );
/**
 * Its ticket ends after three hours, long before the one for the metro, so a journey with both has
 * tickets that run out at different times.
 */
const bus = () => legBy('Bus', 1, until(180), { bookingStatus: booked('FRFSTicket ACTIVE') });
const walk = (order = 1) => legBy('Walk', order, {}, { estimatedDuration: 600 });
const taxi = () => legBy('Taxi', 1, {}, { bookingStatus: booked('TaxiBooking CONFIRMED') });

/** Half an hour in all, planned for now. */
function plan(legs = [metro(), walk()], journeyStatus: 'CONFIRMED' | 'INPROGRESS' = 'CONFIRMED') {
  const startTime = new Date(serverNow()).toISOString();
  const payload = {
    ...sampleJourney,
    journeyId: 'it',
    startTime,
    createdAt: startTime,
    estimatedDuration: 1800,
    journeyStatus,
    legs,
  };
  dispatch(journeyActions.setJourneyResp({ id: 'it', payload }));
}

const look = () => journeyLookedAt('it');
const move = (legOrder: string, progress: LegProgress) =>
  dispatch(liveJourneyActions.legMoved({ id: 'it', payload: { legOrder, ...progress } }));
/**
 * Returns a function, so that the table can hold the event and `serverNow()` is read only when its
 * minute has come. Called directly, it would stamp the time at which the table was built.
 */
const board = (legOrder: string) => () =>
  move(legOrder, { vehicleState: 'RIDESTARTED', boardedAt: serverNow() });
const reach =
  (legOrder: string, vehicleState: LegProgress['vehicleState'] = 'RIDEREACHEDDESTINATION') =>
  () =>
    move(legOrder, { vehicleState, endedAt: serverNow() });
/**
 * `reach` returns the event, hence the second call. Both legs, the metro ride '0-1' and the walk
 * '1', end at the same minute.
 */
const arrive = () => ['0-1', '1'].forEach(order => void reach(order)());

beforeEach(freshApp);

type ByMinute<T> = Record<number, T>;

// Expected minutes mostly stand just before and after a change, so a shifted limit fails the case.
// In the first row the plan ends at minute 30, 'on' gives way to 'due' between 59 and 61, and
// 'past' to 'over' between 599 and 601, where the ticket runs out.
test.each<[string, ByMinute<() => unknown>, ByMinute<JourneyPhase>]>([
  [
    'nobody has looked at, with a ticket for ten hours',
    { 0: () => plan() },
    { 59: 'on', 61: 'due', 209: 'due', 211: 'past', 599: 'past', 601: 'over' },
  ],
  [
    'the backend has under way',
    { 0: () => plan(undefined, 'INPROGRESS') },
    { 599: 'past', 779: 'past', 781: 'over' },
  ],
  ['has no ticket', { 0: () => plan([walk(0)]) }, { 61: 'due', 209: 'due', 211: 'over' }],
  ['only the gates have seen', { 0: () => plan([metro('USED'), walk()]) }, { 59: 'on', 61: 'over' }],
  [
    'the gates have seen, but not the way out',
    { 0: () => plan([metro('INPROGRESS'), walk()]) },
    { 61: 'due', 211: 'past' },
  ],
  ['has only its last walk left', { 0: plan, 1: look, 30: reach('0-1') }, { 69: 'due', 71: 'over' }],
  ['is all travelled', { 0: plan, 1: look, 35: arrive }, { 36: 'arrived', 64: 'arrived', 66: 'over' }],
  [
    'a second phone sees from where it ends',
    { 0: plan, 1: look, 2: arrive },
    { 3: 'arrived', 60: 'arrived', 62: 'over' },
  ],
  [
    'has its rider in the last station',
    { 0: plan, 1: look, 30: reach('0-1', 'ARRIVEDATSTATIONPLATFORM') },
    { 72: 'due', 210: 'due', 212: 'over' },
  ],
  [
    'is looked at in the morning and travelled in the evening',
    { 0: plan, 1: look, 540: board('0-1'), 560: reach('0-1') },
    { 300: 'past', 541: 'due', 599: 'due', 601: 'over' },
  ],
  [
    'is seen again only at the gate in the evening, with a good ticket',
    { 0: plan, 1: look, 540: reach('0-1', 'ARRIVEDATSTATIONPLATFORM') },
    { 541: 'past', 579: 'past', 581: 'over' },
  ],
  ['comes out of the pocket after half a day', { 0: plan, 1: look, 720: arrive }, { 721: 'over' }],
  ['was never begun, and is looked at the next morning', { 0: plan, 900: look }, { 901: 'over' }],
  [
    'comes out of the pocket elsewhere, and is begun anew by the first position',
    {
      // The ride at minute 390 is on leg '2', while the bus, leg '1', was never seen to move. The
      // last sign before it was the end of the metro ride at minute 25, and the journey counts as
      // over although the metro ticket is good until 600.
      0: () => plan([metro(), bus(), walk(2)]),
      1: look,
      5: board('0-1'),
      25: reach('0-1'),
      390: board('2'),
    },
    { 100: 'due', 391: 'over' },
  ],
  [
    'comes out of the pocket on the next bus of that line',
    { 0: () => plan([metro(), bus(), walk(2)]), 1: look, 25: reach('0-1'), 390: board('1') },
    { 391: 'over' },
  ],
  [
    'waits for a driver',
    { 0: () => plan([metro(), taxi()], 'INPROGRESS'), 1: look, 25: reach('0-1') },
    { 209: 'due', 212: 'past', 390: 'past', 392: 'over' },
  ],
])('a journey that %s', (_, happenings, phases) => {
  const start = Date.now();
  const seen: ByMinute<JourneyPhase> = {};
  // The keys of a record that are whole numbers come in their order.
  for (const minute of Object.keys({ ...happenings, ...phases }).map(Number)) {
    // Minutes count from one fixed start and not from the previous step, so they don't add up: 30
    // after 1 means minute 30.
    jest.setSystemTime(start + minute * MINUTE_MS);
    // Happens before the phase is read, so an event would already count for a phase expected at
    // its own minute.
    happenings[minute]?.();
    // Minutes that only have an event are left out, or `seen` would hold keys that `phases` lacks
    // and the comparison would fail.
    if (phases[minute]) seen[minute] = phaseOf(store.getState(), 'it');
  }
  expect(seen).toEqual(phases);
});
