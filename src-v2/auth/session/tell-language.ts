import type { ProfileRes } from '@/api/entities/profile';
import { quietly } from '@/app/async/quietly';
import { userActions } from '@/app/rider/user-slice';
import { dispatch, store } from '@/app/store/store';
import { getLanguageToSyncAtLogin } from '@/i18n/effective-language';
import { profileApi } from '@/profile/profile-endpoints';

/** The language in which the rider came in becomes that of the profile, so that the app goes on in it. */
export async function tellLanguage(token: string, profile: ProfileRes) {
  const { appName, userHasSetLanguage, userLanguage } = store.getState().session;
  const language = getLanguageToSyncAtLogin(appName, userHasSetLanguage, userLanguage, profile.language);
  if (!language || language === profile.language) return;
  dispatch(userActions.setProfile({ id: token, payload: { ...profile, language } }));
  await quietly('The language was not stored in the profile:', () =>
    dispatch(profileApi.endpoints.updateProfile.initiate({ language })).unwrap(),
  );
}
