import { useState } from 'react';
import { logEvent } from '@/app/analytics/log-event';
import { usePersonApplyReferralPostMutation } from '@/app/endpoints/profile-endpoints';
import { logger } from '@/app/log/logger';
import { changeRider } from '@/app/rider/change-rider';
import { setBoolItem } from '@/app/storage/storage';
import type { AnyTextKey } from '@/i18n/translate';
import { explainRefusal } from '../sign-in/sign-in-errors';

const SHORTEST_CODE = 6;

/** The code of whoever brought the rider here. */
export function useReferralCode() {
  const [code, setCode] = useState('');
  const [isApplied, setIsApplied] = useState(false);
  const [error, setError] = useState<AnyTextKey>();
  const [applyReferral, { isLoading }] = usePersonApplyReferralPostMutation();

  const handleVerifyReferral = async (): Promise<boolean> => {
    if (isLoading) return false;
    if (code.trim().length < SHORTEST_CODE) {
      setError('InvalidReferralCode');
      return false;
    }
    setError(undefined);
    try {
      await applyReferral({ body: { code: code.trim() } }).unwrap();
    } catch (failure) {
      logger.warn('The referral code was not applied:', failure);
      setError(explainRefusal(failure, 'InvalidReferralCode'));
      return false;
    }
    setIsApplied(true);
    changeRider.setReferralApplied(true);
    // Makes the home screen show what the code brings.
    setBoolItem('REFERRAL_BENEFIT_UNTOLD', true);
    logEvent('VR_USER_REFERRAL_CODE_APPLIED');
    logEvent('VR_USER_SIGNED_UP_WITH_REFERRAL');
    return true;
  };

  const changeCode = (text: string) => {
    setCode(text);
    setError(undefined);
  };

  return {
    code,
    isApplied,
    error,
    isChecking: isLoading,
    changeCode,
    handleVerifyReferral,
    /**
     * Applies the code of a rider who goes on without having pressed "Verify". Gives false when that fails,
     * so that the rider sees it, but true when they go on a second time. A code that didn't get through is
     * then tried once more.
     */
    async settle() {
      if (!code.trim() || isApplied || error === 'InvalidReferralCode') return true;
      const isSecondTry = !!error;
      return (await handleVerifyReferral()) || isSecondTry;
    },
  };
}

export type ReferralCode = ReturnType<typeof useReferralCode>;
