import { useEffect, useEffectEvent } from 'react';
import { logger } from '@/app/log/logger';
import { waitForCodeMessage } from '@/platform/sms-code/sms-code';
import { CODE_LENGTH } from './use-code-verification';

const CODE = new RegExp(`(?<!\\d)\\d{${CODE_LENGTH}}(?!\\d)`);

/** Takes the code out of the message that brings it, where the phone lets the app read that message. */
export function useSmsCode(onCode: (code: string) => void) {
  const take = useEffectEvent((message: string | undefined) => {
    const [code] = CODE.exec(message ?? '') ?? [];
    if (code) onCode(code);
  });
  useEffect(() => {
    const left = new AbortController();
    waitForCodeMessage(left.signal).then(
      message => {
        if (!left.signal.aborted) take(message);
      },
      error => {
        if (!left.signal.aborted) logger.warn('No code message was read:', error);
      },
    );
    return () => left.abort();
  }, []);
}
