/*
 * Checks a referral code, sends it and records the success, giving the sheet a function to call
 * along with the error and loading state it shows. A failure ends the run before anything is
 * recorded, so the stored status, the rider's state and the analytics events follow only an
 * accepted code.
 */
import { useState } from 'react';
import { logEvent } from '@/app/analytics/log-event';
import { usePersonApplyReferralPostMutation } from '@/app/endpoints/profile-endpoints';
import { logger } from '@/app/log/logger';
import { changeRider } from '@/app/rider/change-rider';
import { selectUserProfile } from '@/app/rider/user-selectors';
import { goBack } from '@/app/routes/navigate';
import { useStillHere } from '@/app/routes/use-still-here';
import { setStringItem } from '@/app/storage/storage';
import { store } from '@/app/store/store';
import { explainRefusal } from '@/auth/sign-in/sign-in-errors';
import { useRefsContext } from '@/design/sheet/shared-refs/refs-context';
import type { AnyTextKey } from '@/i18n/translate';
import { referralTexts } from '../referral-texts';

const SHORTEST_CODE = 6;

/** Links the rider to whoever invited them. The code goes to the backend exactly as it was typed. */
export function useApplyReferral(code: string, setReferralApplied?: (isApplied: boolean) => void) {
  const { referralModalRef } = useRefsContext();
  const isStillHere = useStillHere();
  const [error, setError] = useState<AnyTextKey>();
  const [applyReferral, { isLoading }] = usePersonApplyReferralPostMutation();

  async function apply() {
    // A five-character code stops here with the error set; one of six goes on to the backend.
    if (code.length < SHORTEST_CODE) return setError(referralTexts.invalidCode);
    setError(undefined);
    // Read from the store at the press, so the hook needs no subscription; without a profile both
    // ids are undefined.
    const { androidId, deviceId } = selectUserProfile(store.getState()) ?? {};
    try {
      // `unwrap` makes a failed mutation throw; without it the `catch` would be skipped and the
      // code treated as applied.
      await applyReferral({ body: { code, androidId, deviceId } }).unwrap();
    } catch (failure) {
      logger.warn('The referral code was not applied:', failure);
      return setError(explainRefusal(failure, referralTexts.invalidCode));
    }
    // The rider may have left during the request, and going back then would close some other
    // screen.
    if (setReferralApplied) setReferralApplied(true);
    else if (isStillHere()) goBack();
    setStringItem('REFERRAL_STATUS', '200');
    changeRider.setReferralApplied(true);
    referralModalRef.current?.dismiss();
    logEvent('VR_USER_REFERRAL_CODE_APPLIED');
    logEvent('VR_USER_REFERRAL_APPLIED_AFTER_SIGNUP');
  }

  return { apply, error, isApplying: isLoading };
}
