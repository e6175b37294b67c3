import { navigate } from '@/app/routes/navigate';
import type { MockFeature } from '../mock-feature';
import { button } from '../panel-controls';
import { seedLiveTickets } from '../tickets/seeded-tickets';
import { moveShuttle, swapShuttle } from './shuttle-ride';

/** Seats on shuttle buses. Their lines and trips are part of the city's public transport. */
export const shuttleMock: MockFeature = {
  panel: {
    subject: 'Transit',
    sections: {
      'Booked shuttle': [
        button('Far from the pickup', () => moveShuttle('far')),
        button('Near the pickup', () => moveShuttle('near')),
        button('At the pickup', () => moveShuttle('atPickup')),
        button('At the drop', () => moveShuttle('atDrop')),
        button('Another shuttle comes instead', swapShuttle),
      ],
    },
  },
  controls: { moveShuttle, swapShuttle },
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
