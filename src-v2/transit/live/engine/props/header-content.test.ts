/*
 * Checks the texts shown before boarding in two cases: a walk after a skipped cab, and a wait that
 * lasts past the day's last departure. Each test starts a fresh app and builds small legs by hand.
 */
import { freshApp } from '@/testing/fresh-app';
import type { LiveJourneyLeg } from '../../../journey/live-leg';
import { getBusPreboardingHeaderContent, getRideSkippedPreboardingHeaderContent } from './header-content';

/** By the clock in India, by which departures are told. */
const at = (hour: number, minute: number) => Date.UTC(2026, 11, 29, hour - 5, minute - 30);

/**
 * Holds just the fields these headers read, hence the cast. Each hour becomes a departure at half
 * past.
 */
const legOf = (legOrder: string, transitMode: string, hours: readonly number[] = []) => {
  const timetable = hours.map(hour => ({ id: `${hour}`, time: at(hour, 30) }));
  const staticInfo = { legOrder, timetable, destination: { stationName: 'Majestic' } };
  return {
    transitMode,
    vehicleState: 'NOLIVEDATA',
    staticInfo,
    realTimeInfo: {},
  } as unknown as LiveJourneyLeg;
};

test('after a skipped cab, no walk “arrives”: the rider reads when they are there', () => {
  freshApp();
  const cab = { ...legOf('0', 'TAXI'), realTimeInfo: { destinationStopETAInMinutes: 9 } } as LiveJourneyLeg;
  expect(getRideSkippedPreboardingHeaderContent(cab, [cab, legOf('1', 'WALK')]).info).toMatch(/ 9 min/);
});

test('after the day’s last departure, nobody reads that a bus or metro comes in a few minutes', () => {
  freshApp();
  jest.setSystemTime(at(23, 45));
  const cab = legOf('0', 'TAXI');
  const afterCab = (next: LiveJourneyLeg) => getRideSkippedPreboardingHeaderContent(cab, [cab, next]).info;
  // From 23:45 to 5:30 is 345 minutes, above the 60 from which a wait is told by the clock.
  expect(getBusPreboardingHeaderContent(legOf('0', 'BUS', [5, 23])).info).toMatch(/ at 5:30 AM$/);
  expect(afterCab(legOf('1', 'METRO', [5, 23]))).toBe('The next one leaves at 5:30 AM');
  // Without a timetable no minutes are known, so the text says "a few".
  expect(afterCab(legOf('1', 'METRO'))).toMatch(/in a few min$/);
});
