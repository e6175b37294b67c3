/*
 * Answers three POST calls with one fixed success result, whatever they send, and offers those
 * routes as a mock feature.
 */
import type { MockFeature } from './mock-feature';
import { createRoute } from './mock-routes';

/** Calls that only tell the backend something. */
const acknowledged = ['/metrics/increment', '/profile/marketing/events', '/storeTowerInfo'];

const getMiscRoutes = () => acknowledged.map(path => createRoute('POST', path, { result: 'Success' }));

export const miscMock: MockFeature = { routes: getMiscRoutes() };
