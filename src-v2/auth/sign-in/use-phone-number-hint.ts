import { useEffect, useEffectEvent } from 'react';
import { buildSetting } from '@/platform/settings/build-settings';
import { requestPhoneNumber } from '@/platform/sms-code/sms-code';

/** Offers the phone's own number once, unless a number is there already. Tests type theirs. */
export function usePhoneNumberHint(isWanted: boolean, onNumber: (phoneNumber: string) => void) {
  const requestPhoneNumberFromGoogle = useEffectEvent(async () => {
    if (!isWanted || buildSetting('MOCK_API').trim() === 'true') return;
    try {
      const phoneNumber = await requestPhoneNumber();
      if (phoneNumber) onNumber(phoneNumber);
    } catch (error) {
      console.warn('Error fetching pNumber:', error);
    }
  });
  useEffect(() => void requestPhoneNumberFromGoogle(), []);
}
