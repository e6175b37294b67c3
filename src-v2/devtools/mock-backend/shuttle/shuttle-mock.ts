/*
 * Adds shuttle controls to the panel and two stories about booking and holding a seat. The buttons
 * and the controls entry share the same functions. Moving and swapping a booked shuttle is left to
 * shuttle-ride, while filling up a trip works on the screen that is open now.
 */
import { navigate } from '@/app/routes/navigate';
import { navigationRef } from '@/app/routes/navigation-ref';
import type { ScreenProps } from '@/app/routes/screen-params';
import type { MockFeature } from '../mock-feature';
import { button } from '../panel-controls';
import { seedLiveTickets } from '../tickets/seeded-tickets';
import { freeSeats, takeSeats } from '../tickets/trip-seats';
import { moveShuttle, swapShuttle } from './shuttle-ride';

/** Others book all seats of the trip on which the rider has the last look. */
function fillChosenTrip() {
  // The cast checks nothing: the current screen may be another one. Its params then normally hold
  // no dayTrips, the list falls back to empty and no seats are taken.
  const params = navigationRef.getCurrentRoute()?.params as
    | Partial<ScreenProps<'shuttleConfirm'>>
    | undefined;
  const { dayTrips = [], selectedId } = params ?? {};
  // The selected arrival decides the trip. If none matches selectedId, the first trip of the day
  // is used, and an empty list leaves tripId undefined.
  const { tripId } = dayTrips.find(({ arrival }) => arrival.id === selectedId) ?? dayTrips[0] ?? {};
  // Asks for exactly as many seats as are free: with 7 free it takes 7.
  if (tripId) takeSeats(tripId, freeSeats(tripId));
}

/** Seats on shuttle buses. Their lines and trips are part of the city's public transport. */
export const shuttleMock: MockFeature = {
  panel: {
    subject: 'Transit',
    sections: {
      'Shuttles to book': [button('The chosen trip fills up', fillChosenTrip)],
      'Booked shuttle': [
        button('Far from the pickup', () => moveShuttle('far')),
        button('Near the pickup', () => moveShuttle('near')),
        button('At the pickup', () => moveShuttle('atPickup')),
        button('At the drop', () => moveShuttle('atDrop')),
        button('Another shuttle comes instead', swapShuttle),
      ],
    },
  },
  controls: { moveShuttle, swapShuttle, fillChosenTrip },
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
      // The ticket is seeded here so that the tickets tab has a shuttle to show.
      prepare: () => seedLiveTickets(['shuttle']),
      open: () => navigate('ticketsTab_homeScreen'),
    },
  ],
};
