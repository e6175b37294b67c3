import { useState } from 'react';
import { logEvent } from '@/app/analytics/log-event';
import { usePersonApplyReferralPostMutation } from '@/app/endpoints/profile-endpoints';
import { logger } from '@/app/log/logger';
import { setBoolItem } from '@/app/storage/storage';

const SHORTEST_CODE = 6;

/** The code of whoever brought the rider here. */
export function useReferralCode() {
  const [code, setCode] = useState('');
  const [status, setStatus] = useState<'Success' | 'Failed'>();
  const [applyReferral, { isLoading }] = usePersonApplyReferralPostMutation();

  const handleVerifyReferral = async () => {
    if (isLoading) return;
    if (code.trim().length < SHORTEST_CODE) return setStatus('Failed');
    try {
      await applyReferral({ body: { code: code.trim() } }).unwrap();
      setStatus('Success');
      // The home screen tells what the code brings.
      setBoolItem('REFERRAL_BENEFIT_UNTOLD', true);
      logEvent('VR_USER_REFERRAL_CODE_APPLIED');
      logEvent('VR_USER_SIGNED_UP_WITH_REFERRAL');
    } catch (error) {
      logger.warn('The referral code was refused:', error);
      setStatus('Failed');
    }
  };

  const changeCode = (text: string) => {
    setCode(text);
    setStatus(undefined);
  };

  return { code, status, isChecking: isLoading, changeCode, handleVerifyReferral };
}
