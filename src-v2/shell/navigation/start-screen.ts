import { selectToken } from '@/app/rider/auth-slice';
import { selectUserProfile } from '@/app/rider/user-selectors';
import type { AppState } from '@/app/store/store';
import { selectAppConfig } from '@/config/selectors';

/** Onboarding shows until the rider is signed in and has a name by which drivers can call them. */
export function selectNeedsOnboarding(state: AppState): boolean {
  if (!selectToken(state)) return true;
  const firstName = selectUserProfile(state)?.firstName ?? 'User';
  return firstName === 'User' && !selectAppConfig(state).flowConfig.skipProfileOnboarding;
}
