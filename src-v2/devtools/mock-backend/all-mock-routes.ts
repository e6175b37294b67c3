import type { MockRoute } from './mock-routes';
import { getAuthRoutes } from './routes/auth-routes';
import { getContentRoutes } from './routes/content-routes';
import { getFlowStatusRoutes } from './routes/flow-status-routes';
import { getProfileRoutes } from './routes/profile-routes';

export const getAllMockRoutes = (): MockRoute[] => [
  ...getAuthRoutes(),
  ...getProfileRoutes(),
  ...getFlowStatusRoutes(),
  ...getContentRoutes(),
];
