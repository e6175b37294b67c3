/*
 * Checks that an order is compared rightly with the words on the screen on which "buy" was
 * pressed. Each case stores a journey of one leg, buys it for a party, and then asks `unread` what
 * the screen didn't say. An empty list means that the rider could read everything they bought. The
 * table changes one thing at a time against the same few screens, and the last test adds a bus
 * that runs early.
 */
import { startStory } from '@/testing/fresh-app';
import type { MockOrder } from './mock-backend/payments/mock-orders';
import { confirmPurchase } from './mock-backend/tickets/purchases';
import { seatIdOf } from './mock-backend/tickets/seat-plan';
import type { Passengers, TransitLeg } from './mock-backend/transit/journeys/legs';
import { storedJourneys } from './mock-backend/transit/journeys/stored-journeys';
import { busMeddling } from './mock-backend/transit/transit-switches';
import { offerTaken, unread } from './offers';

/**
 * At UTC+5:30 this is 7:44 PM, the time in `busWords`. The two must change together.
 */
const AT = Date.parse('2026-12-26T14:14:25Z');
const place = (title: string) => ({ title, lat: 0, lon: 0, lng: 0 });
/**
 * The cast lets the leg leave out fields that the comparison doesn't read.
 */
const train = {
  mode: 'Subway',
  tier: 'SECOND_CLASS',
  from: place('Cantonment'),
  to: place('Hebbal'),
  rides: [{ routeCode: 'S1-UP', from: 0, to: 1 }],
  startsAt: AT,
} as unknown as TransitLeg;
/**
 * The "02" before the button is the number of passengers. It is read as 2, which matches the adult
 * and the child in `two`.
 */
const trainWords = 'Cantonment\nHebbal\n17 min · Second Class\nS1\n02\nBuy ticket\n₹20';
const trainAndBusWords = `${trainWords}\n17 min · Ordinary · Also S1`;
const bus: TransitLeg = { ...train, mode: 'Bus', tier: 'PREMIUM' };
/**
 * "7A" and "8A" on lines of their own are seats in the plan; only "Seat 8A" tells which one was
 * chosen. That is why an order for 7A must be a fault although "7A" is on the screen.
 */
const busWords = 'Choose your seat\nCantonment\nHebbal\n26 Dec, 7:44 PM\n7A\n8A\nSeat 8A\nBuy ticket\n₹20';
const two: Passengers = { counts: { ADULT: 1, CHILD: 1 } };
const seated: Passengers = { counts: { ADULT: 1 }, seatIds: [seatIdOf('8A')], tripId: 'WB1645-114475' };

/**
 * Each row holds the name of the case, the words on the screen, the leg and the party that are
 * bought, and the faults expected. A later bus starts at 7:44 PM plus 30 minutes, hence "the trip
 * at 8:14 PM".
 */
const sold: [string, string, TransitLeg, Passengers, string[]][] = [
  ['what was chosen', trainWords, train, two, []],
  ['another stop', trainWords, { ...train, to: place('Yelahanka') }, two, ['Yelahanka']],
  ['the dearer class', trainWords, { ...train, tier: 'FIRST_CLASS' }, two, ['First Class']],
  ['a metro beside a train', trainWords, { ...train, mode: 'Metro', tier: 'METRO' }, two, []],
  ['a bus beside a train', trainAndBusWords, { ...train, mode: 'Bus', tier: 'ORDINARY' }, two, []],
  [
    'another way',
    trainWords,
    { ...train, rides: [{ routeCode: 'S3-DOWN', from: 0, to: 1 }] },
    two,
    ['the line S3'],
  ],
  ['one ticket for two', trainWords, train, { counts: { ADULT: 1 } }, ['a party of 1']],
  ['the chosen seat', busWords, bus, seated, []],
  ['the seat beside it', busWords, bus, { ...seated, seatIds: [seatIdOf('7A')] }, ['seat 7A']],
  ['a later bus', busWords, { ...bus, startsAt: AT + 30 * 60_000 }, seated, ['the trip at 8:14 PM']],
];

async function faultsOf(words: string, leg: TransitLeg, party: Passengers) {
  const [journey] = storedJourneys.add([{ legs: [leg], startsAt: AT, isPreferred: true }]);
  if (!journey) throw new Error('There is no journey');
  // The party is filed under 0, the place of the only leg in the journey, since the comparison
  // looks parties up by that place.
  confirmPurchase(journey, { 0: party }, () => undefined);
  const offer = offerTaken('journey-info-pay-button "Buy ticket ₹20"', words);
  // If the press weren't taken for a purchase, this would give undefined, which fails even the
  // cases that expect an empty list.
  return offer && unread({ seller: 'tickets', entityId: journey.id } as MockOrder, offer);
}

test.each(sold)('an order for %s is told from the offer', async (_, words, leg, party, faults) => {
  await startStory('home');
  expect(await faultsOf(words, leg, party)).toEqual(faults);
});

test('a bus that comes half an hour early, as it was offered, is the one that was chosen', async () => {
  await startStory('home');
  // By the timetable the bus leaves at 8:14 PM, and 30 minutes of lead bring it to the 7:44 PM on
  // the screen. The same leg without the lead is a fault in the table above.
  busMeddling.update({ leadSeconds: 30 * 60 });
  expect(await faultsOf(busWords, { ...bus, startsAt: AT + 30 * 60_000 }, seated)).toEqual([]);
});
