/*
 * Joins the stored profile, the verification stage and the form fields into the one object that
 * the screen and its views read. Handlers run their requests through a shared runner and then send
 * an event to the reducer behind useVerification, which decides the next stage. An address is
 * saved to the profile before its mail is requested, because that request carries no address. A
 * typed code and the profile polls can both report success, and the reducer ignores whichever
 * comes second.
 */
import { useState } from 'react';
import { quietly } from '@/app/async/quietly';
import { useOneAtATime } from '@/app/async/use-one-at-a-time';
import { refreshProfile } from '@/app/rider/refresh-profile';
import { selectUserProfile } from '@/app/rider/user-selectors';
import { deleteItem } from '@/app/storage/storage';
import { useAppSelector } from '@/app/store/hooks';
import { store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { CODE_LENGTH, type CodeError } from '@/auth/code/use-code-verification';
import { reportFailure } from '@/auth/save-failure';
import { explainSignInError } from '@/auth/sign-in/sign-in-errors';
import { selectCityConfig } from '@/config/selectors';
import { showToast } from '@/design/toast/show-toast';
import { saveProfile } from '../save-profile';
import {
  isCompanyAddress,
  useAuthBusinessemailSendverificationPostMutation,
  useAuthBusinessemailVerifyPostMutation,
} from './business-email';
import { businessTexts } from './business-texts';
import { useVerification } from './use-verification';

/** What the rider can do with the business profile: add an address, prove it, and delete it. */
export function useBusinessProfile() {
  // Empty when there is no profile or no address, so the comparisons below need no null checks.
  const businessEmail = useAppSelector(state => selectUserProfile(state)?.businessEmail?.trim() ?? '');
  const isVerified = useAppSelector(state => !!selectUserProfile(state)?.businessProfileVerified);
  const { stage, startTime, send } = useVerification(isVerified);
  const [sendVerification] = useAuthBusinessemailSendverificationPostMutation();
  const [verifyEmail] = useAuthBusinessemailVerifyPostMutation();
  const { isRunning: isLoading, run } = useOneAtATime();
  // Takes the saved address just as a starting value; a later profile refresh doesn't overwrite
  // what the rider typed.
  const [email, setEmail] = useState(businessEmail);
  const [showEmailError, setShowEmailError] = useState(false);
  const [otp, setOtp] = useState('');
  const [otpError, setOtpError] = useState<CodeError>();
  const [isDeleteModalVisible, setIsDeleteModalVisible] = useState(false);

  // Reports a failure instead of passing it on, so a task can simply throw to skip its remaining
  // steps.
  const attempt = (label: string, task: () => Promise<void>) =>
    run(() => task().catch(error => reportFailure(label, error)));

  async function sendMail() {
    // Throws when the request fails, so the typed code and the current start time stay as they
    // were.
    await sendVerification().unwrap();
    setOtp('');
    setOtpError(undefined);
    send({ type: 'mailSent', now: serverNow() });
  }

  function onVerifyEmail() {
    const address = email.trim();
    const isValid = isCompanyAddress(
      address,
      selectCityConfig(store.getState(), 'personal_mail_services_names'),
    );
    setShowEmailError(!isValid);
    if (!isValid) return showToast(businessTexts.PleaseEnterValidCompanyEmailID, { tone: 'danger' });
    // The same address is refused only if it is verified or its mail is still being waited for.
    // After starting over, the start time is gone and an unverified address may be sent again.
    if (address.toLowerCase() === businessEmail.toLowerCase() && (isVerified || startTime !== undefined))
      return showToast(businessTexts.EditedEmailCannotBeSameAsCurrent, { tone: 'danger' });
    attempt('Email verification failed:', async () => {
      // If saving fails, the lines below are skipped and an earlier wait goes on untouched.
      await saveProfile({ businessEmail: address });
      // The mail to the earlier address is void now, also when the new one can't be sent.
      send({ type: 'startOver' });
      await sendMail();
    });
  }

  async function verifyCode(code: string) {
    try {
      const { verified } = await verifyEmail({ otp: code }).unwrap();
      // Fetched before the stage changes, so the stored profile can catch up before the success
      // view appears.
      if (verified) await quietly('The profile was not fetched again:', refreshProfile);
      // Ignored unless the rider is still in the waiting stage, for instance when a poll has
      // already reported success.
      send({ type: verified ? 'verified' : 'refused' });
    } catch (error) {
      // Empties the cells for another try; the stage stays the same, so the wait and its polls go
      // on.
      setOtp('');
      setOtpError(explainSignInError(error));
    }
  }

  const deleteProfile = async () => {
    // Saving an empty address is what deletes the profile. The sheet closes on failure too, but
    // the error still travels on, so the steps below run only after a successful save.
    await saveProfile({ businessEmail: '' }).finally(() => setIsDeleteModalVisible(false));
    deleteItem('BUSINESS_RIDES_INFO_DISMISSED');
    // Not awaited, so leaving the screen doesn't depend on the refresh.
    void quietly('The profile was not fetched again:', refreshProfile);
    send({ type: 'deleted' });
  };

  return {
    stage,
    startTime,
    businessEmail,
    isVerified,
    isLoading,
    email,
    showEmailError,
    onEmailChange(text: string) {
      setEmail(text);
      setShowEmailError(false);
    },
    onVerifyEmail,
    otp,
    otpError,
    onOtpChange(code: string) {
      setOtp(code);
      // An empty value keeps the error, so the message outlasts the cells being cleared after a
      // failed check.
      if (code) setOtpError(undefined);
      // Needs no attempt around it, since verifyCode handles its own errors.
      if (code.length === CODE_LENGTH) run(() => verifyCode(code));
    },
    onResendEmail: () =>
      attempt('Resend email failed:', async () => {
        await sendMail();
        showToast(businessTexts.EmailSentAgain, { tone: 'success' });
      }),
    onEditEmail: () => send({ type: 'edit' }),
    onStartOver() {
      // The event alone leaves the field as it is, which onVerifyEmail relies on to keep the typed
      // address when the mail fails.
      setEmail('');
      send({ type: 'startOver' });
    },
    onBack: () => send({ type: 'back', isVerified }),
    isDeleteModalVisible,
    setIsDeleteModalVisible,
    onConfirmDeleteProfile: () => attempt('Delete profile failed:', deleteProfile),
  };
}

/**
 * Derived from the hook, so a field added to its result reaches the views without a second
 * declaration.
 */
export type BusinessProfile = ReturnType<typeof useBusinessProfile>;
