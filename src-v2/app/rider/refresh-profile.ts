import type { ProfileRes } from '@/api/entities/rider/profile';
import { profileApi } from '../endpoints/profile-endpoints';
import { answerOf } from '../http/answer-of';
import { isWaiting } from '../http/connection/pending-requests';
import { dispatch, store } from '../store/store';
import { changeRider } from './change-rider';
import { selectFollowers, selectPayoutVpa, selectUserProfileLanguage } from './user-selectors';

/** Fetches the signed-in rider's profile and keeps it, with the referral amount that is still to collect. */
export async function refreshProfile(): Promise<ProfileRes> {
  const payoutVpaBefore = selectPayoutVpa(store.getState());
  const languageBefore = selectUserProfileLanguage(store.getState());
  const isUntold = isWaiting('updateProfile');
  const request = dispatch(profileApi.endpoints.getProfile.initiate(undefined, { forceRefetch: true }));
  const answer = await answerOf(request);
  // A language that was chosen while the answer was on its way, or that the backend has yet
  // to hear of, is newer than that.
  const language = selectUserProfileLanguage(store.getState());
  const isNewer = language !== languageBefore || (isUntold && !!language);
  // Who shares a ride is told by their list. It has rides that were shared
  // meanwhile, or that ended in an SOS, too.
  const followsRide = answer.followsRide || selectFollowers(store.getState()).length > 0;
  const profile = { ...answer, followsRide, ...(isNewer && { language }) };
  const { referralEarnings = 0, referredByEarnings = 0, referralAmountPaid = 0 } = profile;
  const due = referralEarnings + referredByEarnings - referralAmountPaid;
  changeRider.setProfile(profile);
  // A UPI id that was saved while the answer was on its way is newer.
  if (profile.payoutVpa && selectPayoutVpa(store.getState()) === payoutVpaBefore)
    changeRider.setPayoutVpa(profile.payoutVpa);
  changeRider.setReferralAmountToCollect(due);
  return profile;
}
