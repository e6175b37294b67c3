import { useRef, useState } from 'react';
import { logEvent } from '@/app/analytics/log-event';
import { useOneAtATime } from '@/app/async/use-one-at-a-time';
import { useIsInFront } from '@/app/routes/use-is-in-front';
import { useStillHere } from '@/app/routes/use-still-here';
import type { CodePurpose } from './code-purposes';
import type { Verdict } from './code-verdict';

/** Sends a code to the backend. `isWanted` turns false when the rider leaves or changes the code. */
type SubmitCode = (otp: string, isWanted: () => boolean) => Promise<Verdict>;

/** The code that the rider enters, and what came of it. */
export function useCodeEntry(purpose: CodePurpose, submit: SubmitCode) {
  const [currentOtp, setCurrentOtp] = useState('');
  const [verdict, setVerdict] = useState<Verdict>({});
  const { isRunning: isLoading, run } = useOneAtATime();
  const isInFront = useIsInFront();
  const isStillHere = useStillHere();
  /** The code as it is now, for answers that come late. */
  const latestOtp = useRef('');

  return {
    purpose,
    currentOtp,
    verdict,
    isLoading,
    isInFront,
    onChange(otp: string) {
      latestOtp.current = otp;
      setCurrentOtp(otp);
      setVerdict({});
    },
    handleActivateTicket(otp: string) {
      const event =
        purpose === 'Activate' ? 'VR_BUS_OTP_CLICK_ACTIVATE_TICKET_BUTTON' : 'VR_BUS_OTP_BOOK_BUTTON_PRESSED';
      logEvent(event, { type: purpose, otp });
      run(async () => {
        const isSameCode = () => latestOtp.current === otp;
        setVerdict({});
        const next = await submit(otp, () => isStillHere() && isSameCode());
        if (isSameCode()) setVerdict(next);
      });
    },
  };
}
