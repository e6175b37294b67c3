/*
 * Checks that unbalanced() names each disagreement between the mock backend's books and what the
 * app knows. Most tests start a fresh story, change one side without telling the other, and
 * compare the sentences that come out. An empty list means that both sides agree. The app is
 * brought up to date only by explicit calls such as learnRides, so leaving one out is often what
 * causes the imbalance. The later tests also read underWay(), which tells what counts as going on
 * at the moment.
 */
import { fieldsOf } from '@/api/codec/decoder';
import { selectActiveBookingIds } from '@/app/rider/user-selectors';
import { BottomSheetStage } from '@/app/session/session-enums';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { learnRides } from '@/ride/lifecycle/news/learn-rides';
import { reportToTeam } from '@/safety/sos/sos-commands';
import { requestSos } from '@/safety/sos/sos-engine';
import { selectSosId, sosActions } from '@/safety/sos/sos-slice';
import { startStory, turn } from '@/testing/fresh-app';
import { eventually, pass, settled } from '@/testing/time';
import { collectTickets } from '@/transit/booking/result/settle-order';
import { selectJourneyLegs } from '@/transit/journey/journey-selectors';
import { liveJourneyActions } from '@/transit/journey/live-journey-slice';
import { createLegOrder } from '@/transit/legs/leg-order';
import { journeyBought, journeyLookedAt, journeyOpened } from '@/transit/live/followed-journey';
import { KORAMANGALA, MG_ROAD } from './mock-backend/city/mock-places';
import { mockBaseQuery } from './mock-backend/mock-base-query';
import { heldPasses, passIdOf } from './mock-backend/passes/held-passes';
import {
  createMockOrder,
  mockOrders,
  onOrderPaid,
  orderIdOfLink,
  settleMockOrder,
} from './mock-backend/payments/mock-orders';
import { estimateIdsOf } from './mock-backend/ride/estimates';
import { mockBookings } from './mock-backend/ride/mock-bookings';
import { mockSearches } from './mock-backend/ride/mock-searches';
import { mockTrip } from './mock-backend/ride/mock-trip';
import { startMockRide } from './mock-backend/ride/ride-stories';
import { mockAlarms } from './mock-backend/safety/mock-alarms';
import { scenarioEngine } from './mock-backend/scenario-engine';
import { storedJourneys } from './mock-backend/transit/journeys/stored-journeys';
import { buyDemoJourney, type DemoJourney } from './mock-backend/transit/live/demo-journeys';
import { known } from './mock-backend/transit/network/network';
import { unbalanced, underWay } from './unbalanced';

/**
 * Posts straight to the mock backend, past the app, and returns the fields of the answer.
 */
async function ask(url: string, body: object) {
  const answer = await settled(Promise.resolve(mockBaseQuery({ method: 'POST', url, body })));
  return fieldsOf('data' in answer ? answer.data : undefined);
}

/**
 * The id of the ride that the backend holds as current. It has to be read anew after each
 * startMockRide.
 */
const currentId = () => mockBookings.current().state.bookingId ?? '';

/** No screen is mounted, so the app learns of nothing by itself. */
const openOrder = (seller = 'test', entityId?: string) =>
  orderIdOfLink(
    createMockOrder(
      10,
      onOrderPaid(seller, () => undefined),
      { entityId },
    ).payment_links.web,
  );

/** Each breaks the balance in its own way, and names what the books then say. */
const breaks: [string, () => unknown, RegExp][] = [
  ['a ride that the app doesn’t know', () => startMockRide('DRIVER_ASSIGNED'), /doesn't know the ride/],
  [
    'a second ride on top of the first',
    async () => {
      startMockRide('DRIVER_ARRIVED');
      // Lets the app learn of the first ride, so that the one sentence expected can only be about
      // the second.
      await settled(learnRides());
      startMockRide('RIDE_IN_PROGRESS');
    },
    /doesn't know the ride/,
  ],
  [
    'a ride that is over and still shows',
    async () => {
      startMockRide('RIDE_IN_PROGRESS');
      await settled(learnRides());
      // Makes sure that the app does show the ride. Without this, the case could not tell a ride
      // left over from one never learnt.
      expect(selectActiveBookingIds(store.getState())).toEqual([currentId()]);
      // Ends the ride in the backend only. With no learnRides after it, the app still holds the
      // ride as active.
      scenarioEngine.setState('DRIVER_CANCELLED');
    },
    /is over, and the app shows it/,
  ],
  [
    'a search that the rider doesn’t see',
    () => startMockRide('BOOKING_REQUESTED'),
    /^drivers are asked, but/,
  ],
  [
    'drivers who were asked for one ride and not called off before the next',
    async () => {
      // Two searches from different origins each ask drivers, and nothing calls off the first
      // round before the second.
      for (const gps of [MG_ROAD, KORAMANGALA]) {
        const { searchId } = await ask('/rideSearch', {
          fareProductType: 'ONE_WAY',
          contents: { origin: { gps } },
        });
        const [estimateId] = estimateIdsOf(mockSearches.find(searchId).estimateId, ['SEDAN']);
        await ask(`/estimate/${estimateId}/select2`, {});
      }
    },
    /^drivers were asked, and those asked before/,
  ],
  [
    'a wait for a driver whom nobody looks for',
    () => dispatch(sessionActions.setBottomSheetStage({ stage: BottomSheetStage.LookingForRides })),
    /^no driver is asked, but/,
  ],
  ['an SOS that isn’t shown', () => mockAlarms.add({}), /^the open SOS .* isn't shown/],
  ['an SOS that nobody has', () => dispatch(sosActions.setSosId('gone')), /gone, which isn't open/],
  [
    'an SOS of which no contact was told',
    () => dispatch(sosActions.setSosId(mockAlarms.add({ leftOut: ['9999911111'] }).id)),
    /^nobody told 9999911111/,
  ],
  [
    'an SOS in another ride than the rider’s',
    async () => {
      startMockRide('RIDE_IN_PROGRESS');
      await settled(learnRides());
      turn('advanceClock', 60_000);
      requestSos({ rideId: 'another', isRideEnded: false, passenger: 'rider' });
      // The request takes a while to be answered. The books may be compared only once the app
      // holds the SOS id.
      await eventually(() => expect(selectSosId(store.getState())).toBeTruthy());
    },
    /^the SOS names another, and the rider had mock-ride-/,
  ],
  ['a session that has ended', () => turn('endSession'), /^the session has ended, and the rider is still/],
  [
    'an order with the bank',
    () => settleMockOrder(openOrder(), 'pending'),
    /^the bank has .*nobody follows it/,
  ],
  [
    'one wish paid with two orders',
    () => {
      // Both orders are opened before either is paid. They share the seller "deposit" and the
      // entity "ride", which makes them one wish, and the message names that pair instead of an
      // order.
      for (const id of [openOrder('deposit', 'ride'), openOrder('deposit', 'ride')])
        settleMockOrder(id, 'paid');
    },
    /^deposit ride was paid more than once/,
  ],
  [
    'one order paid twice',
    () => {
      // This order has no entity, so the message names it by its own id.
      const id = openOrder();
      for (const state of ['paid', 'paid'] as const) settleMockOrder(id, state);
    },
    /^ORD-\d+ was paid more than once/,
  ],
  [
    'a journey under way',
    () => {
      const [journey] = storedJourneys.add([{ legs: [], startsAt: 0, isPreferred: true }]);
      // Only the stored journey changes. The app isn't told that it has begun.
      if (journey) storedJourneys.save({ ...journey, status: 'INPROGRESS' });
    },
    /^the journey .* is under way, the app has/,
  ],
];

// The list has to be empty before the break and hold exactly one sentence after it, so a break
// that upsets a second balance fails as well.
test.each(breaks)('the books tell of %s', async (_, breakBalance, said) => {
  await startStory('home');
  expect(unbalanced()).toEqual([]);
  await breakBalance();
  expect(unbalanced()).toEqual([expect.stringMatching(said)]);
});

// Three journeys take part: the auto is begun and given up, the bus is ridden to its end, and the
// train is bought for later. The app follows the train at both checks, but only the second comes
// after the bus ride, and only then is the auto no longer reported.
test('a journey that the rider gave up for another is under way until they have gone all of that one', async () => {
  await startStory('home');
  const buy = async (kind: DemoJourney) => {
    const id = await settled(buyDemoJourney(kind));
    await settled(collectTickets(id));
    return id;
  };
  // Goes further than buy: the journey is also opened and looked at. The train below is only
  // bought.
  const setOut = async (kind: DemoJourney) => {
    const id = await buy(kind);
    await pass(1000);
    journeyOpened(id);
    journeyLookedAt(id);
    return id;
  };
  const givenUp = await setOut('auto');
  // Marks the auto as begun in the backend, and nothing below ends it there.
  storedJourneys.save({ ...known(storedJourneys.get(givenUp)), status: 'INPROGRESS' });
  const gone = await setOut('bus');
  const next = await buy('train');
  // Puts the train in place by hand, before any other journey has been travelled.
  dispatch(sessionActions.setLiveJourneyId(next));
  expect(unbalanced()).toEqual([`the journey ${givenUp} is under way, the app has ${next}`]);

  dispatch(sessionActions.setLiveJourneyId(gone));
  // Every leg of the bus journey has to arrive, since one left open would mean that the journey
  // isn't over.
  for (const leg of selectJourneyLegs(store.getState(), gone)) {
    const ridden = { vehicleState: 'RIDEREACHEDDESTINATION', boardedAt: serverNow() } as const;
    const payload = { legOrder: createLegOrder(leg), ...ridden };
    dispatch(liveJourneyActions.legMoved({ id: gone, payload }));
  }
  // With the bus journey done, the purchase itself makes the train the live journey, as the next
  // line checks.
  journeyBought(next);
  expect(store.getState().session.liveJourneyId).toBe(next);
  expect(unbalanced()).toEqual([]);
});

test('a recording that was sent to the safety team is no alarm', async () => {
  await startStory('home');
  reportToTeam('SafetyFlow', undefined);
  // The report does reach the list of alarms. This has to be seen first, or the checks below would
  // pass merely because nothing had been sent yet.
  await eventually(() => expect(mockAlarms.list()).toHaveLength(1));
  await eventually(() => expect(unbalanced()).toEqual([]));
  expect(underWay().sos).toBeFalsy();
});

test('the books tell of a pass that was paid and hasn’t reached the phone', async () => {
  await startStory('my-pass');
  // Within this test the name hides the imported function pass.
  const [pass] = heldPasses.all();
  // The order carries the id of the pass's first period, which links the payment to that pass. The
  // app is never told of it.
  settleMockOrder(openOrder('passes', pass?.periods[0]?.id), 'paid');
  const missing = `${passIdOf(pass?.code ?? '')} was bought and isn't on the device`;
  expect(mockOrders()).toHaveLength(1);
  expect(unbalanced()).toEqual([missing]);
});

test('drivers are asked for a ride from the moment that its deposit is paid', async () => {
  await startStory('home');
  const depositIs = (status: string) => ({ settlement: { deposit: { amount: 200, status } } });
  // The ride is confirmed but its deposit is still to be paid, so no drivers may be asked yet.
  startMockRide('BOOKING_REQUESTED', { kind: 'RENTAL', isConfirmed: true, ...depositIs('PAYABLE') });
  // Asks for the booking five times, to show that polling alone doesn't start the search for
  // drivers.
  for (let polls = 0; polls < 5; polls++)
    await settled(Promise.resolve(mockBaseQuery(`/rideBooking/v2/${currentId()}`)));
  expect([unbalanced(), underWay().isAsking]).toEqual([[], false]);
  mockBookings.changeTrip(currentId(), depositIs('COVERED'));
  // No poll comes between the payment and this check, so the change of status alone has to count.
  // The app hasn't been told, hence the complaint that comes with it.
  expect([unbalanced(), underWay().isAsking]).toEqual([
    [expect.stringMatching(/^drivers are asked, but/)],
    true,
  ]);
});

test('a ride is under way from its start, also where that is ahead of its time', async () => {
  await startStory('home');
  // One hour from now, in milliseconds.
  const startTime = new Date(Date.now() + 3_600_000).toISOString();
  startMockRide('DRIVER_ASSIGNED', { startTime });
  expect(underWay().rides).toEqual([]);
  // The start time is the same as above, so only the state makes this ride count.
  startMockRide('RIDE_IN_PROGRESS', { startTime });
  expect(underWay().rides).toHaveLength(1);
});

test('a ride from another phone is for now, whatever time this one has searched for', async () => {
  await startStory('home');
  // The later time belongs to this phone's own search. The ride is started without a startTime, so
  // it has to count at once.
  mockTrip.update({ startTime: new Date(Date.now() + 3_600_000).toISOString() });
  startMockRide('DRIVER_ASSIGNED');
  expect(underWay().rides).toHaveLength(1);
});
