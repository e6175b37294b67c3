/*
 * Plays a shuttle ticket in the whole app and cuts the network just as the booking changes, then
 * brings it back. The first test replaces the shuttle, the second moves the seat to another trip.
 * Both check what the ticket shows while calls fail and that it catches up afterwards.
 */
import { act, cleanupAsync, screen } from '@testing-library/react-native/pure';
import { dispatch } from '@/app/store/store';
import { backend, noNetwork } from '@/testing/backend';
import { startStory } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { eventually, pass } from '@/testing/time';
import { journeyActions } from '../../journey/journey-slice';
import { getCachedJourneyInfoFromMMKV } from '../../tickets/offline-tickets';

// The pure entry of the testing library doesn't clean up by itself, so without this the first
// test's app would still be mounted in the second.
afterEach(cleanupAsync);

test('who waits for a shuttle that another one replaces reads its number, also when the call for it got lost', async () => {
  for (const level of ['warn', 'error'] as const) jest.spyOn(console, level).mockImplementation();
  await startStory('shuttle-ticket');
  await renderApp();
  // Finds texts such as P123 and throws while there are none. The last check can therefore not
  // pass on a ticket that shows no number at all.
  const numbers = () => screen.getAllByText(/^P\d+$/).map(({ children }) => children.join());
  const [before] = await eventually(numbers, 30_000);
  await pass(5000);
  // The network goes before the swap, so that no call can bring the new number early. The old
  // number still standing three seconds later shows that the update was missed.
  backend.answer('*', noNetwork);
  await rider.turn('swapShuttle');
  await pass(3000);
  expect(numbers()).toContain(before);
  backend.answer('*');
  await eventually(() => expect(numbers()).not.toContain(before), 12_000);
});

test('a seat that has moved without a line names neither the old time nor the old shuttle', async () => {
  for (const level of ['warn', 'error'] as const) jest.spyOn(console, level).mockImplementation();
  await startStory('shuttle-ticket');
  await renderApp();
  const fact = (name: string) => screen.getByTestId(`ticket-fact-${name}`);
  // Waits for a time such as 9:05AM, so that there is an old value which could wrongly stay.
  await eventually(() => expect(fact('pickup')).toHaveTextContent(/\d[AP]M$/), 30_000);
  // The moved seat is dispatched under this journey's id, so the test waits until the ticket is
  // stored.
  const [journey] = await eventually(() => {
    expect(getCachedJourneyInfoFromMMKV()).toHaveLength(1);
    return getCachedJourneyInfoFromMMKV();
  });
  backend.answer('*', noNetwork);
  // Names only the new trip and gives neither a time nor a shuttle, so any digit in these two
  // facts would come from the old trip.
  const payload = { legOrder: 0, tripId: 'another' };
  act(() => void dispatch(journeyActions.setMovedTo({ id: journey?.journeyId, payload })));
  await eventually(() => expect(screen.getByTestId('new-trip-to-come')).toBeTruthy());
  expect(fact('pickup')).not.toHaveTextContent(/\d/);
  expect(fact('shuttle')).not.toHaveTextContent(/\d/);
  backend.answer('*');
  await eventually(() => expect(fact('pickup')).toHaveTextContent(/\d[AP]M$/), 12_000);
  expect(screen.queryByTestId('new-trip-to-come')).toBeNull();
});
