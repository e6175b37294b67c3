/*
 * Puts lists of sample tickets through inOrderOfUse at given times on 30 December and checks which
 * ticket comes first. The builders make one-leg journeys with 50 minutes on the way, so a ride's
 * end, and with it the hour of grace after it, can be worked out from its start.
 */
import { booked, legBy, line, sampleJourney } from '@/devtools/journey-simulation/sample-legs';
import { inOrderOfUse } from './order-of-use';

const at = (day: number, clock: string) => `2026-12-${day}T${clock}:00+05:30`;
const issued = { bookingStatus: booked('FRFSTicket ACTIVE') };

const ticket = (journeyId: string, createdAt: string, leg: ReturnType<typeof legBy>) => ({
  ...sampleJourney,
  journeyId,
  createdAt,
  journeyStatus: 'CONFIRMED' as const,
  // From the purchase to the arrival, which may be days.
  estimatedDuration: 3 * 24 * 3600,
  legs: [{ ...leg, estimatedDuration: 50 * 60 }],
});
/**
 * All seats are bought on the 27th, so their order can come only from the bus's departure.
 */
const shuttle = (name: string, day: number, clock: string) =>
  ticket(name, at(27, '20:00'), legBy('Bus', 0, { bookedStopETA: [at(day, clock)] }, issued));
const metro = (name: string, day: number, clock: string) =>
  ticket(name, at(day, clock), legBy('Metro', 0, { routeInfo: [] }, issued));
const way = (from: string, to: string, clock: string) =>
  ticket(`${from} to ${to}`, at(30, clock), legBy('Metro', 0, { routeInfo: [line(1, from, to)] }, issued));
/**
 * A booking that is still confirming counts as issuing, not as valid, so it sorts behind every
 * usable ticket, however near its time.
 */
const paid = (name: string, day: number, clock: string) =>
  ticket(
    name,
    at(day, clock),
    legBy('Metro', 0, { routeInfo: [] }, { bookingStatus: booked('FRFSBooking CONFIRMING') }),
  );

/**
 * The way back is bought within the 50 minutes of the way there, so it counts as starting at
 * 09:50: arrival at 08:50 plus an hour.
 */
const thereAndBack = [way('home', 'college', '08:00'), way('college', 'home', '08:01')];
const week = [
  shuttle('Thu there', 31, '08:29'),
  shuttle('Wed back', 30, '18:10'),
  shuttle('Wed there', 30, '07:28'),
];

// At 07:28 both the metro (06:50 to 07:40) and the shuttle are at distance 0, and the later start
// wins. At 09:05 the way there ended 15 minutes ago, while the way back is 45 minutes off.
test.each([
  ['shortly before the morning’s shuttle', week, '07:10', 'Wed there'],
  ['while a late one is waited for', week, '08:40', 'Wed there'],
  ['in the afternoon', week, '13:00', 'Wed back'],
  ['at night', week, '22:00', 'Thu there'],
  ['on the metro to the shuttle', [...week, metro('metro', 30, '06:50')], '07:20', 'metro'],
  ['when it is there', [...week, metro('metro', 30, '06:50')], '07:28', 'Wed there'],
  ['when the metro was ridden long ago', [...week, metro('metro', 30, '09:00')], '18:00', 'Wed back'],
  ['at the gate, with the way back bought along', thereAndBack, '08:03', 'home to college'],
  ['at the gate where that ride ends', thereAndBack, '09:05', 'home to college'],
  ['on the way back', thereAndBack, '17:00', 'college to home'],
  ['on the way back, bought there', [way('A', 'B', '08:00'), way('B', 'A', '09:10')], '09:12', 'B to A'],
  ['after a wrong one was bought', [way('A', 'B', '08:00'), way('A', 'C', '08:01')], '08:03', 'A to C'],
  ['while the newest has no code yet', [...week, paid('issuing', 30, '13:00')], '13:00', 'Wed back'],
])('the ticket that can be used next comes first: %s', (_, tickets, clock, first) => {
  expect(inOrderOfUse(tickets, Date.parse(at(30, clock)))[0]?.journeyId).toBe(first);
});
