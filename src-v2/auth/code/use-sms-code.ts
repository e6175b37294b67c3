import { useEffect, useEffectEvent } from 'react';
import { logger } from '@/app/log/logger';
import { waitForCodeMessage } from '@/platform/sms-code/sms-code';
import { CODE_LENGTH } from './use-code-verification';

const CODE = new RegExp(`(?<!\\d)\\d{${CODE_LENGTH}}(?!\\d)`);

/** Takes the code out of the message that brings it, where the phone lets the app read that message. */
export function useSmsCode(onCode: (code: string) => void) {
  const take = useEffectEvent((message: string) => {
    const [code] = CODE.exec(message) ?? [];
    if (code) onCode(code);
  });
  useEffect(() => {
    const left = new AbortController();
    const { signal } = left;
    // A code that is sent again comes in a message of its own.
    const listen = async (): Promise<void> => {
      const message = await waitForCodeMessage(signal);
      if (signal.aborted || !message) return undefined;
      take(message);
      return listen();
    };
    listen().catch(error => {
      if (!signal.aborted) logger.warn('No code message was read:', error);
    });
    return () => left.abort();
  }, []);
}
