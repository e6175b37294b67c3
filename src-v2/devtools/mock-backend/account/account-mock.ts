/*
 * Gathers the account part of the mock backend into one feature: its routes for signing in,
 * onboarding and the profile, a developer panel, two stories and a control. The panel lists the
 * codes that don't sign in as plain text, so that text has to be kept in step with the codes in
 * the auth routes.
 */
import { selectToken } from '@/app/rider/auth-slice';
import { store } from '@/app/store/store';
import type { MockFeature } from '../mock-feature';
import { button, readout } from '../panel-controls';
import { getAuthRoutes } from './auth-routes';
import { revokeToken } from './mock-tokens';
import { getOnboardingRoutes } from './onboarding-routes';
import { getProfileRoutes, riderIsBlocked } from './profile-routes';

/** The backend refuses the rider's token from the next call on. */
function endSession() {
  const token = selectToken(store.getState());
  // Nobody signed in means no token to refuse. The app isn't told; it finds out when a later call
  // is turned down.
  if (token) revokeToken(token);
}

export const accountMock: MockFeature = {
  routes: [...getAuthRoutes(), ...getOnboardingRoutes(), ...getProfileRoutes()],
  panel: {
    subject: 'Account',
    sections: {
      'Codes that don’t sign in': [
        readout(() => [
          '0000 is wrong',
          '0001 has expired',
          '0002 has been used',
          '0003 is one try too many',
          '0004 belongs to a blocked rider',
        ]),
      ],
      Session: [button('Refuse the rider’s token', endSession), riderIsBlocked],
    },
  },
  stories: [
    { id: 'home', title: 'Signed in, at home', hint: 'Press a saved place to see its fares' },
    { id: 'first-start', title: 'A new rider signs in', isSignedOut: true },
  ],
  controls: { endSession },
};
