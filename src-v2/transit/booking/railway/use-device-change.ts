/*
 * Runs the two steps that move a rider's number to this phone: requesting a code and sending it
 * back. The stage isn't stored but follows from `resendAt`. Both steps go through the same `run`,
 * and `succeeds` reduces their answers to yes or no.
 */
import { useState } from 'react';
import { useOneAtATime } from '@/app/async/use-one-at-a-time';
import { logger } from '@/app/log/logger';
import { dispatch } from '@/app/store/store';
import { CODE_LENGTH } from '@/auth/code/use-code-verification';
import type { TextKey } from '@/i18n/english';
import { crisApi, useCrisChangeDevicePostMutation } from '../../endpoints/cris-endpoints';
import { railwayTexts as texts } from './railway-texts';

type DeviceChangeStage = 'GET_OTP' | 'VERIFY_OTP';

const COOLDOWN_MS = 30_000;
const { crisTriggerOtpGeneration } = crisApi.endpoints;

/**
 * An answer without an error still fails unless its result is exactly 'Success'. Such an answer
 * isn't logged.
 */
async function succeeds(
  call: Promise<{ data?: { result?: string } | null; error?: unknown }>,
  logText: string,
) {
  const { data, error } = await call;
  if (error) logger.error(logText, error);
  return data?.result === 'Success';
}

/** Moves the rider's number to this phone at the railway: asks for a code, then sends it back. */
export function useDeviceChange(onConfirm: () => void) {
  const { isRunning, run } = useOneAtATime();
  const [changeDevice] = useCrisChangeDevicePostMutation();
  /** When the rider may ask for another code. Set once the first one has been sent. */
  const [resendAt, setResendAt] = useState<number>();
  const [code, setCode] = useState('');
  const [errorKey, setErrorKey] = useState<TextKey>();

  const stage: DeviceChangeStage = resendAt === undefined ? 'GET_OTP' : 'VERIFY_OTP';

  const requestCode = () =>
    run(async () => {
      const isResend = stage === 'VERIFY_OTP';
      const call = dispatch(crisTriggerOtpGeneration.initiate(undefined, { track: false }));
      const isSent = await succeeds(call, `Error in UTS Device Change${isResend ? ' Resend OTP' : ''}`);
      setCode('');
      setErrorKey(isSent ? undefined : texts.RailwayCodeNotSent);
      // A failed first request leaves `resendAt` unset, so the rider stays at `GET_OTP`. A failed
      // resend still starts a new wait of 30 seconds.
      if (isSent || isResend) setResendAt(Date.now() + COOLDOWN_MS);
    });

  const submit = (otp: string) =>
    run(async () => {
      const call = changeDevice({ otp });
      if (!(await succeeds(call, 'Error in UTS Device Change Validate OTP')))
        return setErrorKey(texts.OTPVerificationFailed);
      // Returns the hook to its first stage before the caller carries on.
      setResendAt(undefined);
      onConfirm();
    });

  const typeCode = (typed: string) => {
    setCode(typed);
    setErrorKey(undefined);
    // The typed text is passed along because `code` still holds the value of the last render.
    if (typed.length === CODE_LENGTH) submit(typed);
  };

  return {
    stage,
    isLoading: isRunning,
    resendAt,
    code,
    errorKey,
    requestCode,
    typeCode,
    // Lets the rider send the same code again without retyping it.
    submit: () => submit(code),
  };
}
