/*
 * Plugs ticket booking into the mock backend: its routes, demo settings, panel section, stories
 * and test controls. Each route imports the places and bookings on demand, hands them the request
 * and turns a null or undefined result into a 404. The panel and the controls work on the stored
 * records directly, which are imported up front and don't pull in the place and service lists.
 */
import { navigate } from '@/app/routes/navigate';
import { everyCity } from '@/config/remote-defaults/cities';
import type { TicketBookingReq } from '@/events/events-endpoints';
import { triggerHomeAction } from '@/home/actions/home-actions';
import type { MockFeature } from '../mock-feature';
import { createRoute, type MockRequest, refused } from '../mock-routes';
import { button } from '../panel-controls';
import { mockOrder } from '../payments/mock-orders';
import { confirmEventBookings, eventBookings, nextBooking } from './event-records';

/**
 * Only a type, so it loads nothing. A plain import of a value from `./world` would load the places
 * at start and defeat the import inside `route`.
 */
type World = typeof import('./world');

/** The places load when the first of their routes is asked. Nothing found answers 404. */
const route = (method: string, path: string, answer: (world: World, request: MockRequest) => unknown) =>
  createRoute(
    method,
    `/ticket/${path}`,
    async request =>
      answer(await import('./world'), request) ?? refused(404, 'NOT_FOUND', 'There is no such thing'),
  );

/** A tiny stand-in for the edition's logo, which lies on the asset host. */
const logo = `data:image/svg+xml,${encodeURIComponent(
  '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 30 30"><rect width="30" height="30" rx="8" fill="#FFC629"/><path d="M10 22V8h6a4 4 0 0 1 0 8h-6m6 0 5 6" fill="none" stroke="#14171F" stroke-width="3"/></svg>',
)}`;

const openCatalogue = () =>
  triggerHomeAction('navigateToScreen', { actionData: { navigator: 'root', screen: 'TicketingScreen' } });

/**
 * Bookings are paged by `offset` and `limit`: 2 and 2 give the third and fourth. A missing offset
 * counts as 0, and a missing or zero limit returns all the rest.
 */
export const eventsMock: MockFeature = {
  routes: [
    route('GET', 'places', world => world.allPlaces()),
    route('GET', 'place/:id', (world, { params: { id = '' } }) => {
      // An unknown id leaves `ticketPlace` undefined, which `route` answers with 404. The
      // availability and services routes return an empty list for such an id instead, and that is
      // a normal answer.
      const ticketPlace = world.findPlace(id);
      return ticketPlace && { ticketPlace, subPlaces: world.subPlacesOf(id) };
    }),
    route('GET', 'place/:id/availability', (world, { params: { id = '' } }) => world.closedDaysOf(id)),
    route('GET', 'places/:id/services', (world, { params: { id = '' }, query }) =>
      world.servicesOn(id, query.get('date') ?? '', query.get('subPlaceId')),
    ),
    route('POST', 'places/:id/book', (world, { params: { id = '' }, body }) =>
      world.book(id, body as unknown as TicketBookingReq),
    ),
    route('GET', 'bookings/v2', (world, { query }) =>
      world
        .listBookings()
        .slice(Number(query.get('offset')))
        .slice(0, Number(query.get('limit')) || undefined),
    ),
    route('GET', 'bookings/:id/details', (world, { params }) => {
      // Checked first because `detailsOf` needs a booking; undefined falls through to the 404.
      const booking = world.findBooking(params.id);
      return booking && world.detailsOf(booking);
    }),
    route('GET', 'bookings/:id/status', (world, { params }) => {
      const booking = world.findBooking(params.id);
      return booking && world.statusOf(booking);
    }),
  ],
  demoSettings: {
    editions: { rombuDuzar: { screenConfig: { eventScreenConfig: { transparentBgLogo: logo } } } },
    remoteValues: { qp_boating_placeId: everyCity({ boatingPlaceId: 'lake' }) },
  },
  panel: {
    subject: 'Events',
    sections: { Bookings: [nextBooking, button('Confirm pending bookings', confirmEventBookings)] },
  },
  stories: [
    { id: 'events', title: 'Tickets for places and events', open: openCatalogue },
    {
      id: 'events-duzar',
      title: 'The same in Rombu Duzar, with its logo',
      edition: 'rombuDuzar',
      open: openCatalogue,
    },
    { id: 'boating', title: 'Book a boat', open: () => triggerHomeAction('openBoating', {}) },
    {
      id: 'event-tickets',
      title: 'Used, expired and refunded tickets',
      // Needs no booking beforehand: `earlierBookings` supplies a used one, a paid one whose day
      // was 19 days ago and a refunded one.
      open: () => navigate('MyTicketScreen'),
    },
  ],
  controls: {
    confirmEventBookings,
    openEventTickets: () => navigate('MyTicketScreen'),
    /** The state of each booking's payment, oldest first. */
    eventPayments: () => Object.keys(eventBookings.get()).map(id => mockOrder(id)?.state),
  },
};
