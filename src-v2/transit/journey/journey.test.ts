/*
 * Follows journeys through the store, the cancelling of a ticket, and the sums and texts that are
 * made from their legs. The store tests dispatch real actions and read the result back through
 * selectors, all on the one shared store, which is why its journeys are cleared before each of
 * them. The other tests call plain functions with small sample legs. Several inputs are out of
 * order, incomplete or zero, since that is where the handling of legs is easiest to break.
 */
import type { JourneyLeg } from '@/api/entities/transit/transit-options';
import { journeyProgress } from '@/app/analytics/telemetry/booking/journey-progress';
import { dispatch, persistor, store } from '@/app/store/store';
import { booked, legBy, line, sampleJourney } from '@/devtools/journey-simulation/sample-legs';
import { keyValueStore } from '@/platform/storage/key-value-store';
import { createLegOrder } from '../legs/leg-order';
import { type CancellationEvent, type CancellationState, cancellationFlowReducer } from './cancellation-flow';
import { getWalkingDistanceText } from './journey-distances';
import { calculateTotalPriceFromJourney } from './journey-prices';
import { blankJourney, convertJourneyToJourneyInfoResp } from './journey-record';
import { selectJourneyLegs, selectJourneysUnderWay, selectJourneyWithId } from './journey-selectors';
import { journeyActions } from './journey-slice';
import { mkDataForjourneySummary, mkDataTranscitLegRatingProp } from './journey-summary';
import { buildRescheduleOffered } from './reschedule';

const inr = (amount: number) => ({ amount, currency: 'INR' as const });
const place = { address: { area: 'Ulsoor' } };
const ends = { origin: place, destination: place };

describe('the kept journeys', () => {
  const id = sampleJourney.journeyId;
  // Reads the state anew on each call, so it can be used before and after a dispatch.
  const kept = () => selectJourneyWithId(store.getState(), id);
  beforeEach(() => dispatch(journeyActions.clearAllJourneyState()));

  test('a journey comes back as it went in, with its lines joined and its unit', () => {
    // The metro leg has two lines. The store keeps one leg for each line, so order 1 turns up
    // twice, and turning the record back into an answer has to join them again.
    const legs = [
      legBy('Walk', 0, ends),
      legBy('Metro', 1, { routeInfo: [line(1, 'A', 'B'), line(2, 'B', 'C')] }),
    ];
    const estimatedDistance = { value: 5400, unit: 'Meter' as const };
    // The legs go in backwards, so the order read below comes from their numbers and not from the
    // answer.
    const payload = { ...sampleJourney, estimatedDistance, legs: legs.toReversed() };
    dispatch(journeyActions.setJourneyResp({ id, payload }));
    expect(selectJourneyLegs(store.getState(), id).map(leg => leg.order)).toEqual([0, 1, 1]);
    // The blank journey only satisfies the types: if no record was kept, its lack of legs makes
    // the match fail.
    expect(convertJourneyToJourneyInfoResp(kept() ?? blankJourney())).toMatchObject({
      legs,
      estimatedDistance,
    });
  });

  test('lines that came without numbers are followed one after the other', () => {
    // Both lines would be number 1; setting `subOrder` to undefined takes that number away, and
    // the position in the list, counted from one, has to stand in for it.
    const unnumbered = (from: string, to: string) => ({ ...line(1, from, to), subOrder: undefined });
    const legs = [legBy('Metro', 1, { routeInfo: [unnumbered('A', 'B'), unnumbered('B', 'C')] })];
    dispatch(journeyActions.setJourneyResp({ id, payload: { ...sampleJourney, legs } }));
    expect(selectJourneyLegs(store.getState(), id).map(createLegOrder)).toEqual(['1-1', '1-2']);
  });

  test('what was learned on the way outlasts a new answer', () => {
    // No line is named here, so the distance is kept under the first line of leg 0, as `{ 0: { 1:
    // 80 } }`.
    dispatch(journeyActions.setLegDistances({ id, payload: [{ legOrder: 0, distance: 80 }] }));
    dispatch(journeyActions.setSubAutoJourneyFeedBack({ id, payload: { legOrder: 2, rating: 1 } }));
    // A second rating of the same leg replaces the first. The list below must match in length too,
    // so an added entry would fail.
    dispatch(journeyActions.setSubAutoJourneyFeedBack({ id, payload: { legOrder: 2, rating: 5 } }));
    dispatch(journeyActions.dispatchCancellationEvent({ id, payload: { type: 'INIT' } }));
    // The answer comes last and brings none of these three, so it has to leave them as they are.
    dispatch(journeyActions.setJourneyResp({ id, payload: sampleJourney }));
    expect(kept()).toMatchObject({
      distances: { 0: { 1: 80 } },
      journeyFeedBack: { rateTravelMode: [{ legOrder: 2, rating: 5 }] },
      cancellationFlow: { state: { type: 'initial' } },
    });
  });

  test('a change of a leg that a restart has cut off doesn’t hold the leg up', async () => {
    dispatch(journeyActions.setJourneyResp({ id, payload: sampleJourney }));
    dispatch(journeyActions.setLegIsLoading({ id, payload: { legOrder: '0' } }));
    // Writes out what is still waiting to be saved; otherwise the restarted store might find no
    // journey.
    persistor.flush();
    // Emptying the module registry makes the next import build a new store, as a restart does. The
    // storage would be new as well, so the instance that was written to is handed over by the
    // mock. `doMock` is used because, unlike `jest.mock`, it isn't moved to the top of the file.
    jest.resetModules();
    jest.doMock('@/platform/storage/key-value-store', () => ({ keyValueStore }));
    const restarted = await import('@/app/store/store');
    await import('./journey-slice');
    const journey = restarted.store.getState().journey[id];
    // The journey itself survives, while the mark of the loading leg is dropped: the request
    // behind it ended with the old process, and nothing would ever clear it.
    expect([journey?.journeyId, journey?.legLoadingStatus]).toEqual([id, {}]);
  });

  test('half a route makes no record, the route of the first leg does', () => {
    // There are stops but no way points, so nothing is stored, not even an empty record.
    dispatch(journeyActions.setMetroAndBusStations({ id, payload: { legOrder: 0, stops: [] } }));
    expect(kept()).toBeUndefined();
    dispatch(
      journeyActions.setMetroAndBusStations({ id, payload: { legOrder: 0, stops: [], wayPoints: [] } }),
    );
    // Leg order 0 is falsy, so a check for truth instead of presence would lose the first leg's
    // route.
    expect(kept()?.metroAndBusStation).toEqual({ 0: { 1: { stops: [], wayPoints: [] } } });
  });

  test('the newest journey under way comes first', () => {
    // They are stored in another order than the one expected. The journey that is over has the
    // latest date but is left out, and the one without a date comes last.
    for (const [journeyId, createdAt, journeyStatus] of [
      ['undated', '', 'INPROGRESS'],
      ['newest', '2026-03-02T00:00:00Z', 'INPROGRESS'],
      ['older', '2026-03-01T00:00:00Z', 'INPROGRESS'],
      ['over', '2026-03-03T00:00:00Z', 'COMPLETED'],
    ] as const) {
      const payload = { ...sampleJourney, journeyId, createdAt, journeyStatus };
      dispatch(journeyActions.setJourneyResp({ id: journeyId, payload }));
    }
    expect(selectJourneysUnderWay(store.getState()).map(({ journeyId }) => journeyId)).toEqual([
      'newest',
      'older',
      'undated',
    ]);
    // While a journey is under way, its rides aren't reported as bookings of their own.
    expect(journeyProgress.isUnderWay(store.getState())).toBe(true);
  });
});

describe('cancelling a ticket', () => {
  const data = { bookingStatus: 'CONFIRMED' as const, refundAmount: 25 };
  // The events up to the question what cancelling would cost; `confirmed` goes on to the
  // cancelling itself. Each case adds its own ending to one of them.
  const asked: CancellationEvent[] = [{ type: 'INIT' }, { type: 'SOFT_CANCEL' }];
  const confirmed: CancellationEvent[] = [
    ...asked,
    { type: 'CHECK_SUCCESS', data },
    { type: 'START_CANCEL' },
  ];

  // An event that doesn't fit the state leaves it as it was, such as a check before `INIT` or a
  // reset during the check. A refused cancellation returns to the charges with their data, so it
  // can be tried again, whereas a timeout ends in an error that remembers the step it broke off.
  // After success the refund is the 20 that was reported last, while `data` still holds the 25
  // offered before.
  test.each<[CancellationEvent[], CancellationState]>([
    [[{ type: 'START_CHECK' }], { type: 'notInitialized' }],
    [[...asked, { type: 'RESET' }], { type: 'checking' }],
    [
      [...asked, { type: 'CHECK_SUCCESS', data: { ...data, isCancellable: false } }],
      { type: 'notCancellable' },
    ],
    [[...asked, { type: 'CHECK_TIMEOUT', error: 'late' }, { type: 'DISMISS_ERROR' }], { type: 'initial' }],
    [[...confirmed, { type: 'CANCEL_FAILED', error: 'no' }], { type: 'showingCharges', data }],
    [
      [...confirmed, { type: 'CANCEL_TIMEOUT', error: 'late' }],
      { type: 'error', message: 'late', previousState: 'cancelling' },
    ],
    [
      [...confirmed, { type: 'CANCEL_SUCCESS', refundAmount: 20 }],
      { type: 'cancelled', refundAmount: 20, data },
    ],
  ])('case %#', (events, end) => {
    expect(events.reduce(cancellationFlowReducer, { type: 'notInitialized' })).toEqual(end);
  });
});

test('a journey costs what its booked legs cost', () => {
  const bookingStatus = booked('TaxiBooking CONFIRMED');
  const journeyModes = [
    legBy('Taxi', 0, ends, { bookingStatus, estimatedMinFare: inr(54.9), estimatedMaxFare: inr(60.1) }),
    legBy('Metro', 1, { routeInfo: [] }, { bookingStatus, totalFare: inr(0), estimatedMinFare: inr(30) }),
    legBy('Bus', 2, { selectedServiceTier: { fare: inr(10.2) } }, { bookingStatus }),
    legBy('Taxi', 3, ends, { totalFare: inr(99) }),
  ];
  // 60.1 for the taxi, for which the higher estimate counts, 0 for the metro and 10.2 for the bus.
  // The metro's zero is a fare and isn't replaced by its estimate of 30. The last taxi isn't
  // booked, so its 99 is left out.
  expect(calculateTotalPriceFromJourney({ journeyModes })).toBe('70.3');

  const { journeySummary, errorMessage } = mkDataForjourneySummary(journeyModes);
  // The summary cuts the taxi's 60.1 to whole units.
  expect(journeySummary.map(item => item.totalCost)).toEqual([60, 0, 0, 0]);
  // Leg 3 has no note, although it costs nothing here: the notes look at `totalFare` alone, not at
  // the booking.
  expect(errorMessage.split('; ')).toEqual([
    'Leg 0 (Taxi): totalFare empty, using estimatedMaxFare',
    'Leg 1 (Metro): totalFare empty, using estimatedMinFare',
    'Leg 2 (Bus): totalFare empty, all fare fields null',
  ]);
  // Leg 4 is a second metro and is dropped, since each public mode is asked about once, by its
  // first leg. Autos come first and are numbered among themselves, so leg 3 is number 2.
  expect(mkDataTranscitLegRatingProp([...journeySummary, { transitMode: 'metro', legOrder: 4 }])).toEqual([
    { transitMode: 'auto', legOrder: 0, count: 1 },
    { transitMode: 'auto', legOrder: 3, count: 2 },
    { transitMode: 'metro', legOrder: 1 },
    { transitMode: 'bus', legOrder: 2 },
  ]);
});

// Metres are rounded up, from 200.4 to 201. Mixed units add up to kilometres, 0.3 + 0.9, and a
// short walk given in kilometres stays in them.
test.each([
  [[], 'No walking'],
  [['120.4 Meter', '80 Meter'], '201 m total walking distance'],
  [['300 Meter', '0.9 Kilometer'], '1.2 km total walking distance'],
  [['0.04 Kilometer'], '0.04 km total walking distance'],
])('walks of %j read "%s"', (walks, text) => {
  const legs = walks
    .map(walk => walk.split(' '))
    .map(
      ([value, unit]) => ({ journeyMode: 'Walk', distance: { value: Number(value), unit } }) as JourneyLeg,
    );
  expect(getWalkingDistanceText(legs)).toBe(text);
});

test('seats go to the passengers as far as they reach', () => {
  const passengers = [
    { category: 'ADULT', count: 2 },
    { category: 'CHILD', count: 1 },
  ] as const;
  // Passengers are served in order. The one seat goes to the first adult, and the child, who gets
  // none, is missing from the list instead of having an empty entry.
  expect(buildRescheduleOffered(passengers, ['s1'])).toEqual([{ category: 'ADULT', seatIds: ['s1'] }]);
  // The adults take s1 and s2 and the child s3; the fourth seat is left over.
  expect(buildRescheduleOffered(passengers, ['s1', 's2', 's3', 's4'])?.[1]?.seatIds).toEqual(['s3']);
  expect(buildRescheduleOffered(passengers, [])).toBeUndefined();
});
