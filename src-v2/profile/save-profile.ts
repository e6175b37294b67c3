/*
 * Sends profile edits to the server and then repeats them on the rider's profile in the store.
 */
import type { UpdateProfileReq } from '@/api/entities/rider/profile';
import { profileApi } from '@/app/endpoints/profile-endpoints';
import { changeRider } from '@/app/rider/change-rider';
import { selectUserProfile } from '@/app/rider/user-selectors';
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
  // `unwrap` turns a failed request into a rejection, so the store stays as it was and the caller
  // gets the error.
  await dispatch(profileApi.endpoints.updateProfile.initiate(changes)).unwrap();
  // Read after the request, so that changes made to the profile meanwhile aren't overwritten.
  const profile = selectUserProfile(store.getState());
  if (!profile) return;

  // An undefined field means "not changed". Spread as it is, it would wipe the stored value.
  const given = Object.entries(changes).filter(([, value]) => value !== undefined);
  // Order matters: `disability` comes after the given fields, because the request carries an
  // object and the profile keeps its `tag`. With `hasDisability: false` and no `disability`, the
  // stored one is cleared. A new business e-mail has to be verified again.
  const saved = {
    ...profile,
    ...Object.fromEntries(given),
    disability: changes.hasDisability === undefined ? profile.disability : changes.disability?.tag,
    ...(changes.businessEmail !== undefined && { businessProfileVerified: false }),
  };
  changeRider.setProfile(saved);
}
