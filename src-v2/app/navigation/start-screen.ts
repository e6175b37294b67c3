import { selectAppConfig } from '@/config/selectors';
import { selectToken } from '../rider/auth-slice';
import { selectUserProfile } from '../rider/user-selectors';
import type { AppState } from '../store/store';

/** Riders come in through onboarding until they are signed in and drivers can call them by a name. */
export function selectNeedsOnboarding(state: AppState): boolean {
  if (!selectToken(state)) return true;
  const firstName = selectUserProfile(state)?.firstName ?? 'User';
  return firstName === 'User' && !selectAppConfig(state).flowConfig.skipProfileOnboarding;
}
