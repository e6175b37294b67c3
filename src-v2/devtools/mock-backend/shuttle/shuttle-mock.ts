import { navigate } from '@/app/routes/navigate';
import type { MockFeature } from '../mock-feature';
import { seedLiveTickets } from '../tickets/seeded-tickets';

/** Seats on shuttle buses. Their lines and trips are part of the city's public transport. */
export const shuttleMock: MockFeature = {
  stories: [
    {
      id: 'shuttle',
      title: 'Book a seat on a shuttle',
      hint: 'Go to Bellandur or HSR Layout',
      edition: 'rombuDuzar',
      open: () => navigate('shuttleDestinationSearch'),
    },
    {
      id: 'shuttle-ticket',
      title: 'A seat on a shuttle that leaves within half an hour',
      edition: 'rombuDuzar',
      prepare: () => seedLiveTickets(['shuttle']),
      open: () => navigate('ticketsTab_homeScreen'),
    },
  ],
};
