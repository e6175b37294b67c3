import { rideOffers } from '@/api/samples/bookings';
import type { MockFeature } from './mock-feature';
import { createRoute } from './mock-routes';

/** What is only told to the backend. */
const acknowledged = ['/metrics/increment', '/profile/marketing/events', '/storeTowerInfo'];

/** Stand-ins. A feature that brings the real route deletes its line here: a route registered twice is an error. */
const standing: [path: string, answer: object][] = [
  ['/rewards', []],
  ['/offers/list', rideOffers],
  ['/offers/applied', []],
];

export const getMiscRoutes = () => [
  ...acknowledged.map(path => createRoute('POST', path, { result: 'Success' })),
  ...standing.map(([path, answer]) => createRoute('GET', path, answer)),
];

export const miscMock: MockFeature = { routes: getMiscRoutes() };
