/*
 * Walks through the whole app to check that a reschedule which is started and then given up leaves
 * the rider's own search alone. A search is made first and its two ends are noted; then a booked
 * ticket is opened on top, its move is begun, and two steps back must bring the same ends up
 * again.
 */
import { cleanupAsync, screen } from '@testing-library/react-native';
import { act } from 'react';
import { goBack, navigate } from '@/app/routes/navigate';
import { seedLiveTickets } from '@/devtools/mock-backend/tickets/seeded-tickets';
import { freshApp, turn } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { eventually, pass, settled } from '@/testing/time';
import { pressingAny } from '@/testing/ways/ticket-ways';
import { reloadJourney } from '../../planning/changes/leg-changes';

afterEach(cleanupAsync);

const ends = () =>
  ['source', 'destination'].map(
    end => screen.getByTestId(`shuttle-route-header-${end}`).props.accessibilityLabel,
  );

test('who looks at other trips for a booked seat, and keeps it, finds their search as it was', async () => {
  freshApp();
  await renderApp();
  await settled(Promise.resolve(turn('openStory', 'shuttle')));
  expect(await rider.sees('shuttle-destination', 30_000)).toBe(true);
  await pass(5000);
  await rider.type('shuttle-destination', 'HSR Layout');
  await pressingAny('place-result-0')(rider);
  expect(await rider.sees('shuttle-trips', 30_000)).toBe(true);
  const searched = ends();

  const [journeyId = ''] = await settled(seedLiveTickets(['shuttle']));
  const journey = await settled(reloadJourney(journeyId));
  await act(async () => navigate('shuttleTicket', { journey }));
  expect(await rider.sees('shuttle-ticket-manage', 30_000)).toBe(true);
  await rider.press('shuttle-ticket-manage');
  await rider.press('manage-booking-move');
  // The search went to HSR Layout, so this waits for a stop of the booking before turning back;
  // going back earlier could pass without the move having shown its trips.
  await eventually(() => expect(screen.getByText(/Bellandur/)).toBeOnTheScreen(), 30_000);
  // One step back leaves the trips, the next leaves the ticket.
  for (const _ of ['trips', 'ticket']) {
    await act(async () => goBack());
    await pass(2000);
  }
  expect(ends()).toEqual(searched);
});
