import { paidOnce, paying, pressingAny } from './ticket-ways';
import type { Rider, Way } from './way';

/** The number on its card. Shuttle P3 is nearly full. */
const TRIP = /^P[124]$/;

/** From two places to a paid seat on a shuttle. */
export const bookShuttleWay: Way = {
  name: 'booking a shuttle',
  story: 'shuttle',
  steps: [
    { name: 'places', seen: 'shuttle-destination' },
    {
      name: 'trips',
      async go(rider: Rider) {
        await rider.type('shuttle-destination', 'Bellandur');
        await pressingAny('place-result-0')(rider);
      },
      seen: 'shuttle-trips',
    },
    { name: 'a trip', go: pressingAny(TRIP), seen: 'shuttle-confirm' },
    ...paying.slice(1),
    { name: 'ticket', seen: 'shuttle-ticket-screen' },
  ],
  atEnd: paidOnce,
};
