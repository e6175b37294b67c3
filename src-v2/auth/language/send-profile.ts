import { storePendingRequest, syncPendingRequests } from '@/app/http/connection/pending-requests';
import { logger } from '@/app/log/logger';
import { changeRider } from '@/app/rider/change-rider';
import { selectUserProfile } from '@/app/rider/user-selectors';
import type { LanguageName } from '@/app/session/languages';
import { store } from '@/app/store/store';
import '@/app/endpoints/profile-endpoints';

/**
 * Stores the language in the profile, so that it counts on all devices of the rider. Without a connection
 * the backend is told later.
 */
export function sendProfile(language: LanguageName) {
  const state = store.getState();
  const profile = selectUserProfile(state);
  if (!profile || profile.language === language) return;
  changeRider.setProfile({ ...profile, language });
  storePendingRequest(
    { endpoint: 'updateProfile', mutationConfig: { language } },
    { onFailure: error => logger.warn('The language was not stored in the profile:', error) },
  );
  void syncPendingRequests();
}
