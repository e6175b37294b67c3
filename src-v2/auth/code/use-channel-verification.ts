/*
 * Fits two profile mutations into the flow of useCodeVerification, which keeps the status, the
 * wait and the entered code. What is supplied here is how to send, how to verify and how to word a
 * failure. Some outcomes hang on the wording of the backend's message, so a changed message
 * changes the behaviour.
 */
import {
  type ContactChannel,
  useProfileUpdateAuthDataTriggerOTPPostMutation,
  useProfileUpdateAuthDataVerifyOTPPostMutation,
} from '@/app/endpoints/profile-endpoints';
import { classifyApiError } from '@/app/http/api-error';
import { explainRefusal, knownReason } from '../sign-in/sign-in-errors';
import { type CodeError, useCodeVerification } from './use-code-verification';

const RESEND_AFTER_SECONDS = 30;

/** The backend's message, which says why it sends no code. */
function wordsOf(failure: unknown): string {
  // Other kinds of failure give an empty string, which matches none of the patterns used here.
  const error = classifyApiError(failure);
  return error.kind === 'business' ? error.message : '';
}

const explainSending = (failure: unknown): CodeError => {
  const words = wordsOf(failure);
  return /already registered|blocked/i.test(words) ? { text: words } : { textKey: 'ErrorSendingOTP' };
};

/**
 * Proves that a number or an e-mail address is the signed-in rider's, before it
 * is stored as a way to sign in.
 */
export function useChannelVerification(contact: ContactChannel) {
  const [triggerCode] = useProfileUpdateAuthDataTriggerOTPPostMutation();
  const [verifyCode] = useProfileUpdateAuthDataVerifyOTPPostMutation();
  const { identifier } = contact;

  // All values of the contact form the channel, so a change in one of them starts the flow anew.
  return useCodeVerification({
    channel: Object.values(contact).join(' '),
    resendAfterSeconds: RESEND_AFTER_SECONDS,
    async send() {
      try {
        await triggerCode({ body: contact }).unwrap();
      } catch (failure) {
        // The request has failed, yet nothing is left to prove: this result ends the flow as
        // verified, without a code.
        if (/already verified/i.test(wordsOf(failure))) return 'verified';
        throw failure;
      }
    },
    async verify(otp) {
      await verifyCode({ body: { identifier, otp } }).unwrap();
    },
    explain(failure, step) {
      if (step === 'send') return explainSending(failure);
      return knownReason(failure) ?? { textKey: explainRefusal(failure, 'InvalidOTP') };
    },
  });
}
