import { navigationRef } from '@/app/routes/navigation-ref';
import type { ProfilePrefill } from '../onboarding-routes';

/**
 * Opens the profile form with what another account knows of the rider. It comes before the session is put in place:
 * after that, the form is all that is left of the way in.
 */
export function openProfileForm(known: ProfilePrefill) {
  if (navigationRef.isReady()) navigationRef.navigate('UpdateProfile', known);
}
