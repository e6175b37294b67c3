import { useEffect, useRef, useState } from 'react';
import { isNetworkError } from '@/app/http/api-error';
import { useEachSecond } from '@/app/time/use-each-second';
import type { AnyTextKey } from '@/i18n/translate';

export const CODE_LENGTH = 4;

/** What is wrong: a text of the app, or the backend's own words. */
export type CodeError = { textKey: AnyTextKey } | { text: string };
type Status = 'idle' | 'sending' | 'sent' | 'verifying' | 'verified';

interface Verification {
  /** The number or address that is being proved. When it changes, everything starts anew. */
  channel: string;
  resendAfterSeconds: number;
  /** "verified" says that no code is needed: the backend knows the channel already. */
  send: () => Promise<void | 'verified'>;
  verify: (code: string) => Promise<void>;
  /**
   * What to tell the rider below the code when sending or verifying has failed;
   * nothing if it was told elsewhere.
   */
  explain: (error: unknown, step: 'send' | 'verify') => CodeError | undefined;
  /** For a screen that opens after the first code has been sent. */
  isSent?: boolean;
}

/**
 * Proves a phone number or an e-mail address by a code: sending it, a wait before the next one, verifying it.
 */
export function useCodeVerification({ channel, resendAfterSeconds, isSent = false, ...steps }: Verification) {
  const start: Status = isSent ? 'sent' : 'idle';
  const [status, setStatus] = useState<Status>(start);
  const [code, setCode] = useState('');
  const [error, setError] = useState<CodeError>();
  // The rider may look for the code in another app, behind which timers rest.
  const nextResend = () => performance.now() + resendAfterSeconds * 1000;
  const [resendAt, setResendAt] = useState(() => (isSent ? nextResend() : 0));
  const secondsToResend = useEachSecond(() => Math.max(0, Math.ceil((resendAt - performance.now()) / 1000)));
  const [provedChannel, setProvedChannel] = useState(channel);
  const current = useRef(channel);
  const isBusy = useRef(false);
  const newest = useRef('');

  if (provedChannel !== channel) {
    setProvedChannel(channel);
    setStatus('idle');
    setCode('');
    setError(undefined);
    setResendAt(0);
  }

  useEffect(() => {
    current.current = channel;
    isBusy.current = false;
  }, [channel]);

  /** Runs one step at a time. Its result is ignored if the channel has changed meanwhile. */
  const run = async <T>(
    running: Status,
    step: () => Promise<T>,
    outcome: { success: (result: T) => void; failure: (error: unknown) => void },
  ) => {
    if (isBusy.current) return;
    isBusy.current = true;
    setStatus(running);
    setError(undefined);
    const settle = (tell: () => void) => {
      if (current.current !== channel) return;
      isBusy.current = false;
      tell();
    };
    await step().then(
      result => settle(() => outcome.success(result)),
      failure => settle(() => outcome.failure(failure)),
    );
  };

  const send = () => {
    if (secondsToResend > 0) return;
    void run('sending', steps.send, {
      success: result => {
        setStatus(result ?? 'sent');
        setResendAt(result ? 0 : nextResend());
      },
      failure: failure => {
        setStatus(start);
        setError(steps.explain(failure, 'send'));
      },
    });
  };

  const verify = (entered = code) => {
    if (entered.length < CODE_LENGTH) return setError({ textKey: 'InvalidOTP' });
    void run('verifying', () => steps.verify(entered), {
      success: () => setStatus('verified'),
      failure: failure => {
        const explained = steps.explain(failure, 'verify');
        setStatus('sent');
        setError(explained);
        // Of two codes that come together, the newer one counts.
        if (newest.current !== entered) return explained && changeCode(newest.current);
        // Without an answer the code may be the right one, so it can be sent once more as it is.
        if (explained && !isNetworkError(failure)) setCode('');
      },
    });
  };

  const changeCode = (entered: string) => {
    newest.current = entered;
    setCode(entered);
    if (entered) setError(undefined);
    if (entered.length === CODE_LENGTH) verify(entered);
  };

  return { status, code, error, secondsToResend, send, verify: () => verify(), changeCode };
}
