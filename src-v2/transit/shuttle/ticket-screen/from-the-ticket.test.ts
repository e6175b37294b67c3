/*
 * Follows riders from the ticket to other screens and back: to other trips, to the entry of a bus
 * code and through a cancellation. Each test starts a fresh app on the mock backend and opens a
 * story in it. Where tickets are seeded, the journey is reloaded by its id first, because the
 * ticket's screen takes a whole journey and not an id.
 */
import { cleanupAsync, screen } from '@testing-library/react-native';
import { act } from 'react';
import { goBack, navigate } from '@/app/routes/navigate';
import { navigationRef } from '@/app/routes/navigation-ref';
import { seedLiveTickets } from '@/devtools/mock-backend/tickets/seeded-tickets';
import { backend } from '@/testing/backend';
import { freshApp, turn } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { eventually, pass, settled } from '@/testing/time';
import { typeBusCode } from '@/testing/ways/boarding-way';
import { pressingAny } from '@/testing/ways/ticket-ways';
import { reloadJourney } from '../../journey/changes/leg-changes';

afterEach(cleanupAsync);

/**
 * Reads the labels of both ends of the route, source first. It throws where the route header isn't
 * on the screen, so it may only be called while the trips are shown.
 */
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
  // Has to be read before the ticket opens, since moving the booking shows trips for another
  // route.
  const searched = ends();

  const [journeyId = ''] = await settled(seedLiveTickets(['shuttle']));
  const journey = await settled(reloadJourney(journeyId));
  await act(async () => navigate('shuttleTicket', { journey }));
  expect(await rider.sees('shuttle-ticket-manage', 30_000)).toBe(true);
  await rider.press('shuttle-ticket-manage');
  await rider.press('manage-booking-move');
  // The rider typed HSR Layout, so this name tells that the trips of the booked seat have loaded.
  // Going back earlier would prove little about the search.
  await eventually(() => expect(screen.getByText(/Bellandur/)).toBeOnTheScreen(), 30_000);
  // The names only label the two steps: the first leaves the trips, the second the ticket, and the
  // rider's own search is on top again.
  for (const _ of ['trips', 'ticket']) {
    await act(async () => goBack());
    await pass(2000);
  }
  expect(ends()).toEqual(searched);
});

test('who boards a shuttle before the backend has assigned one types its code, and is back at the ticket', async () => {
  freshApp();
  await renderApp();
  // Read anew for every value that is passed through below, so flipping it changes later answers
  // without another call to reword.
  let isAssigned = false;
  // A replacer that returns undefined drops the key at any depth, so fleetNo is absent from the
  // answers instead of being empty.
  backend.reword(json =>
    JSON.parse(JSON.stringify(json, (key, value) => (key === 'fleetNo' && !isAssigned ? undefined : value))),
  );
  await settled(Promise.resolve(turn('openStory', 'shuttle-ticket')));
  await rider.press('shuttle-ticket-check-in');
  await eventually(() => expect(navigationRef.getCurrentRoute()?.name).toBe('busOtpFlow'));
  // Set before the code is typed, so that the answers from then on name the shuttle.
  isAssigned = true;
  await typeBusCode(rider, 'L5961');
  await rider.press('activate-ticket-button');
  expect(await rider.sees('shuttle-ticket-checked-in', 20_000)).toBe(true);
  // Compares the whole list, so a second call would fail the test just as a wrong code would.
  expect(backend.bodies('POST /multimodal/:id/order/:leg/subleg/:sub/setOnboardedVehicleDetails')).toEqual([
    { vehicleNumber: 'L5961' },
  ]);
});

test('a cancelled seat is shown as cancelled, also when five tickets were bought since', async () => {
  freshApp();
  await renderApp();
  await settled(Promise.resolve(turn('openStory', 'shuttle')));
  const [journeyId = ''] = await settled(seedLiveTickets(['shuttle']));
  // Lets time go by, so that the five tickets that follow are clearly newer than the shuttle's.
  await pass(20_000);
  await settled(seedLiveTickets(['premium', 'journey', 'train', 'bus', 'metro']));
  const journey = await settled(reloadJourney(journeyId));
  await act(async () => navigate('shuttleTicket', { journey }));
  expect(await rider.sees('shuttle-ticket-manage', 30_000)).toBe(true);
  await rider.press('shuttle-ticket-manage');
  await rider.press('manage-booking-cancel');
  expect(await rider.sees('cancel-ticket-charges', 10_000)).toBe(true);
  await rider.press('confirm-cancel-ticket');
  // The refund takes the place of the manage button: refundOf now finds a text, and there are no
  // changes left to offer.
  expect(await rider.sees('shuttle-ticket-refund', 40_000)).toBe(true);
  expect(screen.queryByTestId('shuttle-ticket-manage')).toBeNull();
});
