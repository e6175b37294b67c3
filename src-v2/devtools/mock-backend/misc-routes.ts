import type { MockFeature } from './mock-feature';
import { createRoute } from './mock-routes';

/** What is only told to the backend. */
const acknowledged = ['/metrics/increment', '/profile/marketing/events', '/storeTowerInfo'];

const getMiscRoutes = () => acknowledged.map(path => createRoute('POST', path, { result: 'Success' }));

export const miscMock: MockFeature = { routes: getMiscRoutes() };
