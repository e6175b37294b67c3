/*
 * Answers the requests that need no state: posts that are merely acknowledged, and reads that get
 * the same sample or empty answer each time. Both are plain tables that become routes at the end,
 * so a new endpoint of either sort needs just one more entry.
 */
import { rideOffers } from '@/api/samples/bookings';
import { activeTickets } from '@/api/samples/support-tickets';
import { ticketPlace, ticketPlaces } from '@/api/samples/ticket-places';
import { possibleStops, routesPassingStop, transitNetwork, tripSeats } from '@/api/samples/transit';
import { createRoute } from '../mock-routes';

/** What is only told to the backend. */
const acknowledged = [
  '/metrics/increment',
  '/policy/accept',
  '/profile/marketing/events',
  '/riderPreference',
  '/share/ride',
  '/storeTowerInfo',
  '/triggerFCM/message',
];

/** Answers that no ride changes. */
const standing: [path: string, answer: object][] = [
  ['/generate_204', {}],
  ['/policy/list', { groups: [] }],
  ['/riderPreference', { locationPickups: [] }],
  ['/driver/favorites', []],
  ['/follow/ride', []],
  ['/rewards/live', {}],
  ['/rewards', []],
  ['/offers/list', rideOffers],
  ['/offers/applied', []],
  ['/getAllActiveTickets', activeTickets],
  ['/getClosedTicketIds', { closedTicketIds: [] }],
  ['/publicTransport/data', transitNetwork],
  ['/multimodal/track/stop/:stopCode/routes', routesPassingStop],
  ['/frfs/trip/:tripId/route/:routeId/seats', tripSeats],
  ['/ticket/places', ticketPlaces],
  ['/ticket/place/:placeId', ticketPlace],
];

/**
 * The tables differ in method, which is why `/riderPreference` can stand in both. The search for
 * possible stops is a POST with a real answer, so it fits neither and has a line of its own.
 */
export const getMiscRoutes = () => [
  ...acknowledged.map(path => createRoute('POST', path, { result: 'Success' })),
  ...standing.map(([path, answer]) => createRoute('GET', path, answer)),
  createRoute('POST', '/frfs/stations/possibleStops', possibleStops),
];
