import { selectToken } from '@/app/rider/auth-slice';
import { selectUserProfile } from '@/app/rider/user-selectors';
import type { AppState } from '@/app/store/store';
import { selectAppConfig } from '@/config/selectors';

/** Riders come in through onboarding until they are signed in and drivers can call them by a name. */
export function selectNeedsOnboarding(state: AppState): boolean {
  if (!selectToken(state)) return true;
  const firstName = selectUserProfile(state)?.firstName ?? 'User';
  return firstName === 'User' && !selectAppConfig(state).flowConfig.skipProfileOnboarding;
}
