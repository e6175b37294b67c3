import type { ProfileRes } from '@/api/entities/rider/profile';
import { profileApi } from '../endpoints/profile-endpoints';
import { answerOf } from '../http/answer-of';
import { dispatch, store } from '../store/store';
import { changeRider } from './change-rider';
import { selectUserProfileLanguage } from './user-selectors';

/** Fetches the signed-in rider's profile and keeps it, with the referral amount that is still to collect. */
export async function refreshProfile(): Promise<ProfileRes> {
  const languageBefore = selectUserProfileLanguage(store.getState());
  const request = dispatch(profileApi.endpoints.getProfile.initiate(undefined, { forceRefetch: true }));
  const answer = await answerOf(request);
  // A language that was chosen while the answer was on its way is newer than that.
  const language = selectUserProfileLanguage(store.getState());
  const profile = language === languageBefore ? answer : { ...answer, language };
  const { referralEarnings = 0, referredByEarnings = 0, referralAmountPaid = 0 } = profile;
  const due = referralEarnings + referredByEarnings - referralAmountPaid;
  changeRider.setProfile(profile);
  changeRider.setReferralAmountToCollect(due);
  return profile;
}
