import { navigationRef } from '@/app/routes/navigation-ref';
import type { ProfilePrefill } from '../onboarding-routes';

/**
 * Opens the profile form with what another account knows of the rider. Call this before the session is
 * stored, because that closes all other screens of onboarding.
 */
export function openProfileForm(known: ProfilePrefill) {
  if (navigationRef.isReady()) navigationRef.navigate('UpdateProfile', known);
}
