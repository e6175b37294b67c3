/*
 * Runs the whole category flow against the test backend and checks which service requests it
 * sends. Both tests start on 2026-12-26 and move on to another day, one through the date picker
 * and one by letting time pass.
 */
import { cleanupAsync } from '@testing-library/react-native';
import type { TicketPlace } from '@/api/entities/transit/ticket-places';
import { backend } from '@/testing/backend';
import { signedInRider } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { pass } from '@/testing/time';
import { ChooseCategoriesFlow } from './ChooseCategoriesFlow';

afterEach(cleanupAsync);

test('on another day the rider is offered only what their jetty has', async () => {
  await signedInRider();
  const lake = { id: 'lake', name: 'Lake', status: 'Active', placeType: 'Boating' } as TicketPlace;
  renderInApp(<ChooseCategoriesFlow place={lake} subPlaceId="island-jetty" />);
  expect(await rider.sees('service-boats', 5000)).toBe(true);
  await rider.press('date-picker-button');
  await rider.press('btn-next');
  // Anchored, so that a longer text which merely contains 15 doesn't match.
  await rider.press(/^15$/);
  await rider.press('apply_selected_dates');
  expect(await rider.sees('time-slot-boats-7', 5000)).toBe(true);
  // The full list is compared: paging to the next month sends no request of its own, and the jetty
  // goes along with both days.
  expect(backend.sent('GET /ticket/places/lake/services').map(({ query }) => query)).toEqual([
    { date: '2026-12-26', subPlaceId: 'island-jetty' },
    { date: '2027-01-15', subPlaceId: 'island-jetty' },
  ]);
});

test('a choice that was left open overnight goes on with the new day', async () => {
  await signedInRider();
  const lake = { id: 'lake', name: 'Lake', status: 'Active', placeType: 'Boating' } as TicketPlace;
  renderInApp(<ChooseCategoriesFlow place={lake} />);
  expect(await rider.sees('service-boats', 5000)).toBe(true);
  // Twelve hours carry the clock past midnight, so the last request must ask for the 27th.
  await pass(12 * 60 * 60_000);
  expect(backend.sent('GET /ticket/places/lake/services').at(-1)?.query).toEqual({ date: '2026-12-27' });
});
