import type { UpdateProfileReq } from '@/api/entities/rider/profile';
import { profileApi } from '@/app/endpoints/profile-endpoints';
import { selectToken } from '@/app/rider/auth-slice';
import { selectUserProfile } from '@/app/rider/user-selectors';
import { userActions } from '@/app/rider/user-slice';
import { dispatch, store } from '@/app/store/store';

type ProfileChanges = Pick<
  UpdateProfileReq,
  | 'firstName'
  | 'middleName'
  | 'lastName'
  | 'email'
  | 'gender'
  | 'hasDisability'
  | 'disability'
  | 'businessEmail'
>;

/** Saves changes of the profile, and shows them in the app without waiting for the next fetch. */
export async function saveProfile(changes: ProfileChanges) {
  const id = selectToken(store.getState());
  await dispatch(profileApi.endpoints.updateProfile.initiate(changes)).unwrap();
  const profile = selectUserProfile(store.getState());
  if (!profile || id !== selectToken(store.getState())) return;

  const given = Object.entries(changes).filter(([, value]) => value !== undefined);
  const saved = {
    ...profile,
    ...Object.fromEntries(given),
    disability: changes.hasDisability === undefined ? profile.disability : changes.disability?.tag,
    ...(changes.businessEmail !== undefined && { businessProfileVerified: false }),
  };
  dispatch(userActions.setProfile({ id, payload: saved }));
}
