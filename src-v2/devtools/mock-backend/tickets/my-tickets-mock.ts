/*
 * Puts the mocked ticket features on the developer panel: the routes that cancel, seat and
 * reschedule tickets, the buttons that seed or change tickets, and the stories that start from a
 * prepared ticket. Tickets live in the mock's stored journeys and not in the app, so each button
 * changes that store first and then makes the app ask for its bookings again. The stories call the
 * same seeding functions directly and open the tickets tab. The panel's buttons and the exported
 * controls share one set of functions.
 */
import { api } from '@/app/http/api';
import { navigate } from '@/app/routes/navigate';
import { dispatch } from '@/app/store/store';
import type { MockFeature, Story } from '../mock-feature';
import { createRoute } from '../mock-routes';
import { button } from '../panel-controls';
import { cancellationRoutes, nextCancellation } from './cancellations';
import { rescheduleIsRefused, rescheduleRoutes } from './reschedules';
import { activateBusTickets, expireTickets, seedLiveTickets, seedPastTickets } from './seeded-tickets';
import { ticketSwitches } from './ticket-switches';
import { seatRoutes } from './trip-seats';

/** A yellow ticket, for the middle of the codes. */
const QR_LOGO =
  'data:image/png;base64,iVBORw0KGgoAAAANSUhEUgAAAEAAAABAEAIAAAB1mzrKAAACFUlEQVR42u2asS5EQRSG7bI2kWUbohGsQiKh0dIoNqIjkchGRIUCD4AaD0CDSkRuJCt0ItvSKDQkEoVCdKq1G8naEMVpNCvinjn/Hf7vAWbOmW/uzJmZG2vNtGe6uusIiDg6gP8OBYChADAUAIYCwFAAGAoAQwFgKAAMBYChADAUAIYCwFAAGAoAQwFgKAAMBYChADAN7prONWWnEidLxcmW5FPvTedw/So62d9wP/B48b6xnc6/VDqC18JRdUK3/ZiLR/nn67P9dLPZGBkgGmQajRwvxktXt+sPMx994VtWFvD3hr4WbYNjs8VS+HbU9gBZcJBDYotWvmoCZK1HDoktWvmqCfB3m8XmyzIUjJoA2ZSkQgjKheBNuVyLApKX5Ki1CTspQ79yWd2ZS235u0BJATqUWNgrL7to37kAwd/yVGum18JoD/BxUbKJ2UjA7vnpdGXFpi+/YjYSoHVwt8QmZiMB/Ws9B/E7m778itlIwPzo+GFy06Yvv2I2EpBLZXONnt0U2cTsXICcA1z34m/8yucAWTfl4/Vx1n+PFKZSHUXuPcDfo1YYwh/TeBkHRk2A3Jmg07FDK181AfJsjRwSW7TyVRPg4o+BKKOVr/Ie4PruMAro5ujwOpr/Bf0Eo/cAUguWoWAoAAwFgKEAMBQAhgLAUAAYCgBDAWAoAAwFgKEAMBQAhgLAUAAYCgBDAWAoAMwn5vLTTIHCGD8AAAAASUVORK5CYII=';

/**
 * The past tickets are awaited first, so the live ones are added to the stored journeys after
 * them.
 */
async function seedAllTickets() {
  await seedPastTickets();
  await seedLiveTickets();
}

/**
 * Waits for the change before it invalidates the tag; the other way round, the app could fetch the
 * list while the old tickets are still stored. A change that throws skips the refetch.
 */
const thenRefetch = (change: () => unknown) => async () => {
  await change();
  dispatch(api.util.invalidateTags(['RideBookingListV2Get']));
};

const controls = {
  seedTickets: thenRefetch(seedAllTickets),
  expireTickets: thenRefetch(expireTickets),
  activateBusTickets: thenRefetch(() => activateBusTickets()),
};

/**
 * The extra fields are spread last, so a story can add a hint or an edition and could also replace
 * the default way of opening.
 */
const holding = (id: string, title: string, prepare: () => unknown, more?: Partial<Story>): Story => ({
  id,
  title,
  prepare,
  open: () => navigate('ticketsTab_homeScreen'),
  ...more,
});

export const myTicketsMock: MockFeature = {
  routes: [
    ...cancellationRoutes,
    ...seatRoutes,
    ...rescheduleRoutes,
    createRoute('POST', '/multimodal/updateBusLocation', { result: 'Success' }),
  ],
  demoSettings: { editions: { default: { assets: { fallbackQrImageUri: QR_LOGO } } } },
  panel: {
    subject: 'Tickets',
    sections: {
      'My tickets': [
        button('Give me one ticket of each kind, and a dozen past ones', controls.seedTickets),
        button('Let all tickets expire', controls.expireTickets),
        button('Activate the bus tickets', controls.activateBusTickets),
        nextCancellation,
        rescheduleIsRefused,
        ticketSwitches.combinedCode,
      ],
    },
  },
  stories: [
    holding('my-tickets', 'Tickets of every kind', seedAllTickets, {
      hint: 'The other tickets are under the metro’s',
    }),
    holding('cancel-ticket', 'Cancel a metro ticket', () => seedLiveTickets(['metro']), {
      hint: 'How it ends is a switch under Tickets',
    }),
    holding('bus-ticket', 'A bus ticket that waits for its bus', () => seedLiveTickets(['bus']), {
      edition: 'ulvo',
      hint: 'A button under Tickets activates it',
    }),
    holding('combined-ticket', 'One code for metro and bus', () => {
      // The combined code needs both the switch and a journey with a metro and a bus leg, which is
      // what the 'journey' kind buys.
      ticketSwitches.combinedCode.set(true);
      return seedLiveTickets(['journey']);
    }),
    holding('premium-ticket', 'A seat on a premium bus', () => seedLiveTickets(['premium'])),
  ],
  controls,
};
