/*
 * Checks that a ticket's sheet can still be closed and opened through the shared ref after the
 * sheet of another ticket has mounted. Each journey has a sheet of its own, but they share
 * refsContext.ticketUIRef.
 */
import { act, cleanupAsync, screen } from '@testing-library/react-native';
import { View } from 'react-native';
import { refsContext } from '@/design/sheet/shared-refs/refs-context';
import { seedLiveTickets } from '@/devtools/mock-backend/tickets/seeded-tickets';
import { startStory } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { eventually, settled } from '@/testing/time';
import { collectTickets } from '../booking/result/settle-order';
import { TicketSheet } from './TicketSheet';

jest.setTimeout(60_000);
afterEach(cleanupAsync);

/**
 * Keyed by journey, so a rerender with one more id keeps the first sheet mounted and adds the
 * second.
 */
const sheetsOf = (...journeyIds: string[]) => (
  <View>
    {journeyIds.map(id => (
      <TicketSheet key={id} journeyId={id} />
    ))}
  </View>
);
const OF_TRAIN = 'show-railway-ticket';

test('the ticket that was asked for shows, and can be closed, though the sheet of another one has come since', async () => {
  await startStory('home');
  const [train = '', metro = ''] = await settled(seedLiveTickets(['train', 'metro']));
  for (const id of [train, metro]) await settled(collectTickets(id));
  const { rerender } = renderInApp(sheetsOf(train));
  const present = () => act(() => refsContext.ticketUIRef.current?.present(train));
  present();
  expect(await rider.sees(OF_TRAIN)).toBe(true);

  // The metro's sheet mounts last. A ref that simply led to the newest sheet would no longer reach
  // the train's.
  rerender(sheetsOf(train, metro));
  await rider.press('close-button');
  await eventually(() => expect(screen.queryByTestId('ticket')).toBeNull());

  present();
  expect(await rider.sees(OF_TRAIN)).toBe(true);
});
