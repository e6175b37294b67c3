import { GlimraAPI } from '@glimra';
import { exchange } from '@/app/http/exchange';
import { selectUserId } from '@/app/rider/user-selectors';
import { store } from '@/app/store/store';
import { buildSetting } from '@/platform/settings/build-settings';

/** The content package, set to the rider who is signed in now. */
export function glimraForRider() {
  GlimraAPI.initializeGlimra(buildSetting('GLIMRA_URL'), buildSetting('GLIMRA_API_KEY'), { exchange });
  const personId = selectUserId(store.getState());
  if (personId) GlimraAPI.setPersonId(personId);
  else GlimraAPI.glimraLogout();
  return GlimraAPI;
}
