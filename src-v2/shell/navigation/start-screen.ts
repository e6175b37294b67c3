import { selectToken } from '@/app/rider/auth-slice';
import { selectMobileNumber, selectUserProfile } from '@/app/rider/user-selectors';
import type { AppState } from '@/app/store/store';
import { isNewcomer, isProfileIncomplete } from '@/auth/session/profile-complete';
import { selectAppConfig } from '@/config/selectors';

/**
 * Onboarding shows until the rider is signed in and has a name and a number by which drivers can call them. A
 * number, or a name that was left empty, is asked for right after the sign-in only: later, the form might
 * stand between a rider and their ride.
 */
export function selectNeedsOnboarding(state: AppState): boolean {
  if (!selectToken(state)) return true;
  if (selectAppConfig(state).flowConfig.skipProfileOnboarding) return false;
  const profile = selectUserProfile(state);
  if (!profile || isNewcomer(profile)) return true;
  const maskedMobileNumber = profile.maskedMobileNumber || selectMobileNumber(state) || undefined;
  return state.session.isOnboardingSession && isProfileIncomplete({ ...profile, maskedMobileNumber });
}
