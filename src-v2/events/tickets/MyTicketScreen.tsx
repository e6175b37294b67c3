/*
 * Lists the rider's bookings page by page, with the current tickets ahead of the rest. Until the
 * backend has answered, the tickets kept on the device fill the list, so that it is useful without
 * a network. Each page that comes also clears ended tickets from the device. The outer component
 * gives the screen the day as its key, so a new day throws away the pages and the kept copy
 * together.
 */
import { useState } from 'react';
import { usePages } from '@/app/async/use-pages';
import { goBack } from '@/app/routes/navigate';
import { useEachSecond } from '@/app/time/use-each-second';
import { PagedList } from '@/design/lists/PagedList';
import { Screen } from '@/design/screen/Screen';
import { StateView } from '@/design/screen/StateView';
import { useLazyTicketBookingsV2GetQuery } from '../events-endpoints';
import { eventsTexts as texts } from '../events-texts';
import { firstGoodVisitDay } from '../time/visit-time';
import { dropEndedTickets, keptTickets } from './kept-tickets';
import { RenderTicketCard } from './RenderTicketCard';
import { groupTickets, type TicketListItem, transformTicketData } from './ticket-list';

/**
 * Limit, step and end mark in one. A page of 20 bookings leads to offset 20, while one of 13 ends
 * the list. With exactly 20 bookings in all, a second, empty page is what ends it.
 */
const PAGE_SIZE = 20;

const keyOf = ({ id }: TicketListItem) => id;

/** Begins anew with each day, so that yesterday's ticket isn't in front at today's gate. */
export function MyTicketScreenFlow() {
  const day = useEachSecond(firstGoodVisitDay);
  return <MyTicketScreen key={day} mpDispatch={() => goBack()} />;
}

/** The rider's tickets for places and events: current ones unfolded, then the others. */
function MyTicketScreen({ mpDispatch }: { mpDispatch(action: { type: 'PRESSED_BACK' }): void }) {
  const [getBookings] = useLazyTicketBookingsV2GetQuery();
  const { items, paging, refresh } = usePages({
    name: 'event tickets',
    first: 0,
    keyOf,
    async fetchPage(offset: number) {
      const bookings = await getBookings({ limit: PAGE_SIZE, offset }).unwrap();
      dropEndedTickets(bookings);
      return {
        items: transformTicketData(bookings),
        next: bookings.length < PAGE_SIZE ? undefined : offset + PAGE_SIZE,
      };
    },
  });
  // Read once on mounting, so that the storage isn't read and decoded on each render.
  const [kept] = useState(() => transformTicketData(keptTickets()));
  // No items alone doesn't mean an answer. Only when no further page is to come does an empty list
  // count, and then it replaces the kept tickets and shows the empty state.
  const isAnswered = items.length > 0 || !paging.hasMore;
  // Rows find their heading by comparing themselves with the first object of each group, so list
  // and headings must come from this same grouping.
  const { current, history } = groupTickets(isAnswered ? items : kept);

  return (
    <Screen
      titleKey={texts.MyTickets}
      background="page"
      scrolls={false}
      isPadded={false}
      onBack={() => mpDispatch({ type: 'PRESSED_BACK' })}
    >
      <PagedList
        testID="event-tickets"
        items={[...current, ...history]}
        keyOf={keyOf}
        paging={paging}
        empty={
          <StateView
            testID="state-empty"
            icon="ticket"
            titleKey={texts.NoEventTickets}
            descriptionKey={texts.NoEventTicketsHelp}
          />
        }
        // Keyed, since a row holds its booking's details and the list reuses its rows.
        renderItem={({ item }) => (
          <RenderTicketCard
            key={item.id}
            item={item}
            liveTicket={current[0]}
            pastTicket={history[0]}
            onOutdated={refresh}
          />
        )}
      />
    </Screen>
  );
}
