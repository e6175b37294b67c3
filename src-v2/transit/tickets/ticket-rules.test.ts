/*
 * Checks how tickets are judged, kept on the device and shown. Sample legs are joined into
 * journeys and given to the real functions; where a rule depends on what the app knows, the test
 * first changes the store, the storage or the transport data. Statuses are asked for without a
 * time, so they follow serverNow(), and the dates below make sense only with a test clock on the
 * afternoon of 26 December, UTC.
 */
import type { JourneyInfoResp, LegInfo } from '@/api/entities/transit/journeys';
import { sessionActions } from '@/app/session/session-slice';
import { getStringItem, setStringItem } from '@/app/storage/storage';
import { dispatch } from '@/app/store/store';
import { booked, legBy, line, sampleJourney, stopNamed } from '@/devtools/journey-simulation/sample-legs';
import { holdCaptureBlock } from '@/platform/display/capture-block';
import { display } from '@/platform/display/display';
import { buildSetting } from '@/platform/settings/build-settings';
import { freshApp } from '@/testing/fresh-app';
import { settled } from '@/testing/time';
import { liveJourneyActions } from '../journey/live-journey-slice';
import { ticketExtrasOf } from '../legs/leg-extras';
import type { VehicleState } from '../legs/vehicle-state';
import { planLeg } from '../live/engine/legs/planned-leg';
import { refreshTransportData } from '../network/load-transport-data';
import { withPendingRefund } from '../ticket-screens/cancel/cancel-ticket';
import { withTimeSuffix } from '../ticket-screens/codes/use-qr-value';
import { mapTransitDetailToBusTicketData } from './data/card-props';
import { createSubUrbanData } from './data/suburban-data';
import { mapTransitTypesToTransitDetails } from './data/transit-details';
import { useTicketData } from './data/validity';
import { addJourneyToMMKV, getCachedJourneyInfoFromMMKV, keepOfflineTickets } from './offline-tickets';
import { getLegTicketStatus, getTicketStatus } from './ticket-status';

// Jest lifts these mocks above the imports, so the modules under test already load with them.
jest.mock('@/platform/display/display');
// A mock function rather than a fixed value, so that the test of screen capture can switch to
// production halfway through.
jest.mock('@/platform/settings/build-settings', () => ({ buildSetting: jest.fn(() => '') }));

/**
 * In India, five and a half hours ahead of UTC, LATER is already 1:30 on the 27th. The test of how
 * validity is worded relies on that.
 */
const [LATER, JUST_NOW, EARLIER] = ['2026-12-26T20:00:00Z', '2026-12-26T12:00:00Z', '2026-12-26T02:00:00Z'];
/**
 * What is given as more is spread last, so that a booking status in it, such as cancelled or used,
 * replaces the active one.
 */
const metro = (ticketValidity: string, order = 0, more?: Partial<LegInfo>) =>
  legBy(
    'Metro',
    order,
    { routeInfo: [], ticketValidity: [ticketValidity] },
    { bookingStatus: { tag: 'FRFSTicket', contents: 'ACTIVE' }, ...more },
  );
const cancelled = { bookingStatus: { tag: 'FRFSBooking', contents: 'CANCELLED' } } as const;
const active = booked('FRFSTicket ACTIVE');
const confirming = { bookingStatus: { tag: 'FRFSBooking', contents: 'CONFIRMING' } } as const;
const used = { bookingStatus: { tag: 'FRFSTicket', contents: 'USED' } } as const;
const journey = (journeyId: string, ...legs: LegInfo[]): JourneyInfoResp => ({
  ...sampleJourney,
  journeyId,
  journeyStatus: 'CONFIRMED',
  legs,
});
const offlineIds = () => getCachedJourneyInfoFromMMKV().map(({ journeyId }) => journeyId);

// Tests below expect exact lists of stored journeys, so nothing that an earlier test stored may be
// left.
beforeEach(freshApp);

const qr = { tickets: ['code'] };
const valid = { ticketValidity: [LATER] };
const over = { ticketValidity: [EARLIER] };
/**
 * Run out less than an hour before the test clock, so that the hour of grace in LATEST_MS can
 * still keep the ticket alive; over lies too far back for that.
 */
const justOver = { ticketValidity: ['2026-12-26T14:05:00Z'] };
const riding = { ...line(1, 'Majestic', 'RV Road'), trackingStatus: 'Ongoing' };
/**
 * Once the last line is finished, nobody is on the way any more, and timeOnTheWay gives no grace
 * at all.
 */
const arrived = { ...riding, trackingStatus: 'Finished' };
/**
 * Without a creation time these hours give no end, and a ticket without an end doesn't expire
 * while its journey goes on.
 */
const rail = { routeInfo: [], ticketValidityHours: [3] };
/**
 * Ends at 14:09 for setting out. A rider on the train gets the leg's duration and another hour on
 * top.
 */
const hourAgo = { ticketValidityHours: [1], ticketsCreatedAt: ['2026-12-26T13:09:00Z'] };

/**
 * Mode, booking status, what the leg tells of its tickets, the journey's status;
 * and what that is to the rider.
 */
test.each<[LegInfo['travelMode'], string, object, JourneyInfoResp['journeyStatus'], string]>([
  ['Metro', 'FRFSTicket ACTIVE', { ...qr, ...valid }, 'CONFIRMED', 'live'],
  ['Metro', 'FRFSTicket ACTIVE', qr, 'CONFIRMED', 'live'],
  ['Metro', 'FRFSTicket ACTIVE', { ...qr, ticketValidity: ['soon'] }, 'INPROGRESS', 'live'],
  ['Metro', 'FRFSTicket ACTIVE', { ...qr, ...over }, 'CONFIRMED', 'expired'],
  ['Metro', 'FRFSTicket ACTIVE', qr, 'COMPLETED', 'expired'],
  ['Metro', 'FRFSTicket ACTIVE', valid, 'COMPLETED', 'live'],
  ['Metro', 'FRFSTicket EXPIRED', qr, 'CONFIRMED', 'expired'],
  ['Metro', 'FRFSTicket USED', valid, 'CONFIRMED', 'used'],
  ['Metro', 'FRFSTicket USED', { ...valid, routeInfo: [riding] }, 'INPROGRESS', 'live'],
  [
    'Metro',
    'FRFSTicket USED',
    { ...valid, routeInfo: [{ ...riding, trackingStatus: 'Finished' }] },
    'INPROGRESS',
    'used',
  ],
  ['Bus', 'FRFSTicket USED', { ...qr, ...valid }, 'INPROGRESS', 'live'],
  // Its time has run out between the gates.
  ['Metro', 'FRFSTicket ACTIVE', { ...justOver, routeInfo: [riding] }, 'INPROGRESS', 'live'],
  ['Metro', 'FRFSTicket EXPIRED', { ...justOver, routeInfo: [riding] }, 'INPROGRESS', 'live'],
  ['Metro', 'FRFSTicket INPROGRESS', justOver, 'CONFIRMED', 'live'],
  ['Metro', 'FRFSTicket ACTIVE', { ...justOver, routeInfo: [arrived] }, 'INPROGRESS', 'expired'],
  ['Metro', 'FRFSTicket ACTIVE', justOver, 'INPROGRESS', 'expired'],
  ['Metro', 'FRFSTicket ACTIVE', { ...over, routeInfo: [riding] }, 'INPROGRESS', 'expired'],
  // A seat on a bus that is late.
  ['Bus', 'FRFSTicket ACTIVE', { ...qr, ...justOver, tripStartTime: [EARLIER] }, 'CONFIRMED', 'live'],
  ['Bus', 'FRFSTicket ACTIVE', { ...qr, ...over, tripStartTime: [EARLIER] }, 'CONFIRMED', 'expired'],
  ['Metro', 'FRFSTicket USED', {}, 'CONFIRMED', 'used'],
  ['Metro', 'FRFSTicket USED', valid, 'COMPLETED', 'used'],
  ['Metro', 'FRFSTicket CANCELLED', valid, 'CONFIRMED', 'cancelled'],
  ['Metro', 'FRFSTicket ACTIVE', valid, 'CANCELLED', 'cancelled'],
  ['Metro', 'FRFSTicket ACTIVE', valid, 'FAILED', 'failed'],
  ['Metro', 'FRFSBooking FAILED', {}, 'CONFIRMED', 'failed'],
  ['Metro', 'FRFSBooking CONFIRMING', {}, 'CONFIRMED', 'issuing'],
  ['Metro', 'FRFSBooking CONFIRMED', {}, 'CONFIRMED', 'issuing'],
  ['Metro', 'FRFSBooking APPROVED', {}, 'INITIATED', 'unbought'],
  ['Bus', 'FRFSBooking PAYMENT_PENDING', {}, 'CONFIRMED', 'unbought'],
  ['Bus', 'FRFSBooking CONFIRMED', {}, 'EXPIRED', 'expired'],
  ['Bus', 'FRFSBooking CONFIRMED', { ...qr, ...valid }, 'CONFIRMED', 'live'],
  ['Bus', 'FRFSBooking CANCEL_INITIATED', { ...qr, ...valid }, 'CONFIRMED', 'live'],
  ['Bus', 'FRFSBooking CANCEL_INITIATED', {}, 'CONFIRMED', 'cancelled'],
  ['Bus', 'FRFSTicket ACTIVE', { ...qr, ...valid, tripStartTime: [LATER] }, 'CONFIRMED', 'upcoming'],
  ['Bus', 'FRFSTicket ACTIVE', { ...qr, ...valid, tripStartTime: [EARLIER] }, 'CONFIRMED', 'live'],
  ['Bus', 'Initial BOOKING_PENDING', {}, 'INPROGRESS', 'unbought'],
  ['Subway', 'FRFSTicket ACTIVE', { ...rail, ticketsCreatedAt: [EARLIER] }, 'CONFIRMED', 'expired'],
  ['Subway', 'FRFSTicket ACTIVE', { ...rail, ticketsCreatedAt: [JUST_NOW] }, 'CONFIRMED', 'live'],
  ['Subway', 'FRFSBooking CONFIRMED', { ...rail, ticketsCreatedAt: [JUST_NOW] }, 'CONFIRMED', 'live'],
  ['Subway', 'FRFSTicket ACTIVE', rail, 'CONFIRMED', 'live'],
  // Its hour for setting out has passed, but the rider may be on the train.
  ['Subway', 'FRFSTicket ACTIVE', { ...rail, ...hourAgo }, 'INPROGRESS', 'live'],
  ['Subway', 'FRFSTicket EXPIRED', { ...rail, ...hourAgo }, 'INPROGRESS', 'live'],
  ['Subway', 'FRFSTicket ACTIVE', { ...rail, ...hourAgo, routeInfo: [arrived] }, 'INPROGRESS', 'expired'],
  ['Subway', 'FRFSTicket EXPIRED', { ...rail, ticketsCreatedAt: [EARLIER] }, 'INPROGRESS', 'expired'],
])('a ticket by %s, %s with %j in a journey %s is %s', (mode, booking, told, journeyStatus, status) => {
  const leg = legBy(mode, 0, told, { bookingStatus: booked(booking) });
  // The rows hold only with a clock from 14:09 to just before 15:05 UTC: the finished train ride
  // has to be over (13:09 plus one hour), and the late bus still waited for (14:05 plus one hour).
  expect(getLegTicketStatus(leg, journeyStatus)).toBe(status);
});

// The first status in the order of TICKET_STATUSES wins: live before issuing, issuing before
// expired, expired before cancelled. An unbought leg isn't in that list, so it can't outweigh a
// ticket. The completed journey stays live because its second ticket still has time left.
test.each([
  ['live', journey('', metro(EARLIER), metro(LATER, 1))],
  ['expired', journey('', metro(EARLIER), metro(LATER, 1, cancelled))],
  ['cancelled', journey('', metro(LATER, 0, cancelled))],
  ['live', { ...journey('', metro(LATER, 0, used), metro(LATER, 1)), journeyStatus: 'COMPLETED' as const }],
  ['issuing', journey('', metro(EARLIER), legBy('Metro', 1, {}, confirming))],
  ['live', journey('', legBy('Bus', 0, {}), metro(LATER, 1))],
])('a journey’s tickets %#: %s', (status, bought) => expect(getTicketStatus(bought)).toBe(status));

test('who went in while there was no network has their code until they are out', () => {
  const ride = legBy('Metro', 0, { ...justOver, routeInfo: [line(1, 'A', 'B')] }, { bookingStatus: active });
  // The ride itself stays the same throughout. Only the store changes, so a new status can come
  // only from what getTicketStatus looks up there by the journey's id.
  const move = (vehicleState: VehicleState) => {
    dispatch(liveJourneyActions.legMoved({ id: 'tunnel', payload: { legOrder: '0-1', vehicleState } }));
    return getTicketStatus(journey('tunnel', ride));
  };
  // The calls run from left to right, each moving the same leg on. The ticket ran out at 14:05, so
  // it is expired until boarding adds the ride's duration and an hour.
  expect([move('VEHICLEISARRIVING'), move('RIDESTARTED'), move('ARRIVEDATSTATIONPLATFORM')]).toEqual([
    'expired',
    'live',
    'live',
  ]);
  // Arrival takes the added time away again, although neither the ticket nor the booking status
  // has changed.
  expect(move('RIDEREACHEDDESTINATION')).toBe('expired');
});

test('the offline list starts afresh over a value that is no list, and drops what has ended elsewhere', () => {
  // Valid JSON, but not an array: parsing alone would not reveal that it can't be used as a list.
  setStringItem('cached_journeys', '{"broken":true}');
  addJourneyToMMKV(journey('a', metro(LATER)));
  addJourneyToMMKV(journey('b', metro(LATER)));
  // The stored form spells this key in capitals, while a leg in the app has it as tag.
  expect(getStringItem('cached_journeys')).toContain('"TAG":"Metro"');
  // The first is known but now cancelled, so it goes. The second isn't mentioned, which is no
  // reason to drop it, and the third is new and valid, so it is added.
  keepOfflineTickets([journey('a', metro(LATER, 0, cancelled)), journey('c', metro(LATER))]);
  expect(offlineIds()).toEqual(['b', 'c']);
});

test('a seat that was bought days ahead stays on the device until its trip is over', () => {
  // Each seat has the same day of purchase and no ticketValidity, so the time of the trip alone
  // can make the difference.
  const bookedOn = (day: string, tripStartTime: string) => {
    const seat = legBy(
      'Bus',
      0,
      { ...qr, tripStartTime: [tripStartTime] },
      { bookingStatus: booked('FRFSTicket ACTIVE') },
    );
    return { ...journey(`for ${tripStartTime}`, seat), createdAt: day };
  };
  for (const trip of [LATER, EARLIER, '2026-12-24T12:00:00Z'])
    addJourneyToMMKV(bookedOn('2026-12-20T12:00:00Z', trip));
  // The trip of 02:00 that day is kept although it has left hours ago; the one from two days
  // before is gone.
  expect(offlineIds()).toEqual([`for ${LATER}`, `for ${EARLIER}`]);
});

test('the time in a code is in seconds, hexadecimal', () => {
  // 1,700,000,000 seconds are 6553f100 in hexadecimal. The 999 milliseconds are cut off: rounding
  // up would end in 101.
  expect(withTimeSuffix('T', 1_700_000_000_999)).toBe('T#{6553f100||0.0|0.0|}');
});

test('validity is the earliest readable one, and the metro number comes out of the combined code', () => {
  // The number is what stands between the mark and the next comma, here 77.
  const unified = JSON.stringify({ cmrl: [{ ticketData: ['x<FSP>77,rest', 'other'] }] });
  // Called outside a component, which works only as long as useTicketData uses no React hooks
  // itself. The unreadable "soon" must be passed over, not win or spoil the comparison.
  expect(useTicketData([metro(LATER), metro('soon'), metro(EARLIER)], unified)).toEqual({
    effectiveTicketLiveHours: EARLIER,
    metroTicketId: '77',
  });
  // A combined code without a metro part gives no number, rather than an error.
  expect(useTicketData([], '{}').metroTicketId).toBeUndefined();
});

test.each([
  ['today names the time', '2026-12-26T17:00:00Z', '10:30 PM'],
  ['after midnight names the day, too', LATER, '27 Dec, 1:30 AM'],
])('a ticket that runs out %s', (_, ticketValidity, validity) => {
  // By Indian clocks 17:00 UTC is 10:30 PM on the same day, while 20:00 UTC falls on the next,
  // where the time alone would mislead.
  const [detail] = mapTransitTypesToTransitDetails([{ title: 'Metro', legInfo: metro(ticketValidity) }], []);
  expect(detail).toMatchObject({ validity });
});

test('a ticket names each change of lines', () => {
  // Three lines make two changes: the first goes into switchStation, the rest into laterChanges,
  // and the destination is where the last line ends.
  const routeInfo = [line(1, 'Majestic', 'RV Road'), line(2, 'RV Road', 'HSR'), line(3, 'HSR', 'Whitefield')];
  const legInfo = legBy('Metro', 0, { routeInfo }, { startTime: EARLIER });
  const [card] = mapTransitTypesToTransitDetails([{ title: 'Metro', legInfo }], []).map(
    detail => mapTransitDetailToBusTicketData(detail).transitInfoCardProps,
  );
  expect(card).toMatchObject({
    switchStation: 'RV Road',
    laterChanges: [{ switchStation: 'HSR' }],
    destination: 'Whitefield',
  });
});

test.each([
  ['ORDINARY', ['335E']],
  ['NON_AC', ['335E']],
  ['SPECIAL', ['335E', '335X']],
  ['AC', ['V-335E', '335E', '335X']],
  [undefined, []],
])('a ticket and the journey name only other lines on which a fare for %s holds', async (tier, lines) => {
  // Which kind of bus a line is comes from the transport data, so it has to be loaded before the
  // legs are mapped.
  await settled(refreshTransportData());
  const legInfo = legBy('Bus', 0, {
    originStop: stopNamed('Majestic'),
    destinationStop: stopNamed('HSR'),
    selectedServiceTier: tier && { serviceTierType: tier },
    // An air-conditioned one, an ordinary one, an express, and one that the app has not heard of.
    alternateShortNames: ['V-335E', '335E', '335X', '9999'],
  });
  const [card] = mapTransitTypesToTransitDetails([{ title: 'Bus', legInfo }], []).map(
    detail => mapTransitDetailToBusTicketData(detail).transitInfoCardProps,
  );
  // Arrays must match in full, so a line too many fails as well. The unknown 9999 appears for no
  // tier, and without a tier no line is named.
  expect(card).toMatchObject({ availableBuses: lines });
  // The journey's plan works out its lines on a path of its own and must agree with the ticket.
  expect(planLeg(legInfo, {}).alternateRoutesNames).toEqual(lines);
});

test('a promised refund goes only to the cancelled metro leg', () => {
  // The 1 picks the second leg. With an amount of 0 no refund is noted at all, so the rider isn't
  // promised one of nothing.
  const refunds = (amount: number) =>
    withPendingRefund(journey('', metro(LATER), metro(LATER, 1)), 1, amount).legs.map(
      leg => ticketExtrasOf(leg)?.refund?.amount,
    );
  expect(refunds(18)).toEqual([undefined, 18]);
  expect(refunds(0)).toEqual([undefined, undefined]);
});

test('screen capture stays blocked until the last code has gone, in production only', () => {
  const blocked = jest.mocked(display.setCaptureBlocked).mockResolvedValue();
  // Taken and released at once, outside production: neither step may reach the device.
  holdCaptureBlock()();
  expect(blocked).not.toHaveBeenCalled();
  jest.mocked(buildSetting).mockReturnValue('production');
  // Two codes are on screen together. The second hold sends no further call, and releasing the
  // first must not lift the block while the other remains.
  const [first, second] = [holdCaptureBlock(), holdCaptureBlock()];
  first();
  expect(blocked.mock.calls).toEqual([[true]]);
  second();
  expect(blocked.mock.calls).toEqual([[true], [false]]);
});

test.each([
  ['bangalore', '06:39 PM'],
  ['amsterdam', '02:09 PM'],
])('a train ticket says when it was booked by the clocks of %s', (city, time) => {
  // 13:09 UTC is 18:39 in India and, in winter, 14:09 in Amsterdam, so the city's time zone has to
  // be used, not the device's.
  dispatch(sessionActions.setOperatingCity(city));
  const train = legBy('Subway', 0, {
    routeInfo: [line(1, 'A', 'B')],
    ticketsCreatedAt: ['2026-12-29T13:09:00Z'],
    ticketValidityHours: [3],
  });
  expect(createSubUrbanData([train])?.time).toBe(time);
  // The city is set back, so that it doesn't shift the times in what runs next.
  dispatch(sessionActions.setOperatingCity('default'));
});
