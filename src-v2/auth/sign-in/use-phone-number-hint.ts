import { useEffect, useEffectEvent } from 'react';
import { logger } from '@/app/log/logger';
import { buildSetting } from '@/platform/settings/build-settings';
import { requestPhoneNumber } from '@/platform/sms-code/sms-code';

/** Whether the app runs in a test, which types its numbers. */
const isTest = () =>
  [buildSetting('DETOX_E2E'), buildSetting('MOCK_API')].some(text => text.trim() === 'true');

/** Offers the phone's own number once, unless a number is there already. */
export function usePhoneNumberHint(isWanted: boolean, onNumber: (phoneNumber: string) => void) {
  const requestPhoneNumberFromGoogle = useEffectEvent(async () => {
    if (!isWanted || isTest()) return;
    try {
      const phoneNumber = await requestPhoneNumber();
      if (phoneNumber) onNumber(phoneNumber);
    } catch (error) {
      logger.warn('Error fetching pNumber:', error);
    }
  });
  useEffect(() => void requestPhoneNumberFromGoogle(), []);
}
