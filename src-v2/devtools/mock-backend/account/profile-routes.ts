/*
 * Serves the rider's profile from the shared mock rider and saves changes back into it. Whether
 * the rider is blocked comes from a panel switch, read afresh at each request.
 */
import { fieldsOf } from '@/api/codec/decoder';
import { disabilities } from '@/api/samples/account';
import { mockRider } from '../mock-rider';
import { createRoute } from '../mock-routes';
import { mockSwitch } from '../panel-controls';

const saved = { result: 'Success' };

export const riderIsBlocked = mockSwitch('riderIsBlocked', 'The rider is blocked', {
  hint: 'The app learns it at its next start',
});

export const getProfileRoutes = () => [
  createRoute('GET', '/profile', () => ({ ...mockRider.get(), isBlocked: riderIsBlocked.get() })),
  createRoute('POST', '/profile', ({ body }) => {
    // Taken out of the changes because just its tag is stored. Both checks below look for the key,
    // not its value, so hasDisability: false also rewrites the disability, and any businessEmail
    // makes the profile unverified again.
    const { disability, ...changes } = body;
    mockRider.update({
      ...changes,
      ...('hasDisability' in body && { disability: fieldsOf(disability).tag }),
      ...('businessEmail' in body && { businessProfileVerified: false }),
    });
    return saved;
  }),
  createRoute('GET', '/disability/list', disabilities),
];
