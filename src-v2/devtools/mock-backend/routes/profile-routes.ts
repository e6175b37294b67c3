/*
 * Serves the mock rider as the profile and passes posted fields on to it.
 */
import { mockRider } from '../mock-rider';
import { createRoute } from '../mock-routes';

export const getProfileRoutes = () => [
  createRoute('GET', '/profile', () => mockRider.get()),
  createRoute('POST', '/profile', ({ body }) => {
    mockRider.update(body);
    return { result: 'Success' };
  }),
];
