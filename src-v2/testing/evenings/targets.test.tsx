import { act, cleanupAsync } from '@testing-library/react-native/pure';
import { Text } from 'react-native';
import { refsContext } from '@/design/sheet/shared-refs/refs-context';
import { seedLiveTickets } from '@/devtools/mock-backend/tickets/seeded-tickets';
import { collectTickets } from '@/transit/booking/result/settle-order';
import { TicketSheet } from '@/transit/ticket-screens/TicketSheet';
import { startStory } from '../fresh-app';
import { renderInApp } from '../render';
import { rider } from '../rider';
import { eventually, settled } from '../time';
import { targetAt, wordsOnScreen } from './targets';

afterEach(cleanupAsync);

test('an open ticket keeps the rider from the offer behind it, and its class is none of the offer’s', async () => {
  await startStory('home');
  const [train = ''] = await settled(seedLiveTickets(['train']));
  await settled(collectTickets(train));
  renderInApp(
    <>
      <Text testID="buy" onPress={() => {}}>
        Buy the seat
      </Text>
      <TicketSheet journeyId={train} />
    </>,
  );
  const seen = () => [!!targetAt('buy'), ...(wordsOnScreen().match(/Buy the seat|Second Class/g) ?? [])];
  expect(seen()).toEqual([true, 'Buy the seat']);

  act(() => refsContext.ticketUIRef.current?.present(train));
  expect(await rider.sees('show-railway-ticket')).toBe(true);
  expect(seen()).toEqual([false, 'Second Class']);

  await rider.press('close-button');
  await eventually(() => expect(seen()).toEqual([true, 'Buy the seat']));
});
