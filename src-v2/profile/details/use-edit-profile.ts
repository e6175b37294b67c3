/*
 * Holds the state of the edit form and takes it from typing to a stored profile. Values the rider
 * touched lie over those of the profile, and the merged ones are what the form shows. Submitting
 * first makes sure that a stated disability is named, then runs the field checks, and only then
 * starts the save. A save that succeeds updates the special assistance store and leaves the
 * screen; one that fails keeps the form and shows why.
 */
import { useState } from 'react';
import type { Disability } from '@/api/entities/rider/account';
import type { Gender } from '@/api/enums/api-enums';
import { useOneAtATime } from '@/app/async/use-one-at-a-time';
import { logger } from '@/app/log/logger';
import { fullNameOf, splitName } from '@/app/rider/full-name';
import { selectUserProfile } from '@/app/rider/user-selectors';
import { goBack, popTo } from '@/app/routes/navigate';
import type { ScreenProps } from '@/app/routes/screen-params';
import { useStillHere } from '@/app/routes/use-still-here';
import { useAppSelector } from '@/app/store/hooks';
import { useChannelVerification } from '@/auth/code/use-channel-verification';
import type { CodeError } from '@/auth/code/use-code-verification';
import { explainFailure } from '@/auth/save-failure';
import { validateInput } from '@/config/validate-input';
import { showToast } from '@/design/toast/show-toast';
import { setSpecialAssistance } from '../assistance/special-assistance-store';
import { useProfileDisability } from '../assistance/use-profile-disability';
import { profileTexts } from '../profile-texts';
import { saveProfile } from '../save-profile';
import { checkProfile, type FieldMessage } from './check-profile';

/** The edit form's fields, and saving them. What was typed stays when a save fails. */
export function useEditProfile({ origin, bookingId }: ScreenProps<'updateMyProfile'>) {
  const profile = useAppSelector(selectUserProfile);
  // What the rider hasn't changed follows the profile, which may come late.
  const [typedName, setName] = useState<string>();
  // An emptied field holds '' rather than undefined, so ?? leaves it empty instead of bringing the
  // profile's name back. The e-mail below works the same way.
  const name = typedName ?? fullNameOf(profile);
  const [typedEmail, setEmail] = useState<string>();
  const email = typedEmail ?? profile?.email ?? '';
  const [chosenGender, setGender] = useState<Gender>();
  const gender = chosenGender ?? profile?.gender;
  const [answer, setHasDisability] = useState<boolean>();
  const hasDisability = answer ?? profile?.hasDisability;
  const [picked, setPicked] = useState<Disability>();
  const [isPicking, setIsPicking] = useState(false);
  const [message, setMessage] = useState<FieldMessage>();
  const [failure, setFailure] = useState<CodeError>();
  const { isRunning: isSaving, run } = useOneAtATime();
  const isStillHere = useStillHere();
  const stored = useProfileDisability();
  const disability = picked ?? stored;

  const address = email.trim();
  const isEmailNew = !!address && address.toLowerCase() !== profile?.email?.toLowerCase();
  const emailProof = useChannelVerification({ identifier: 'EMAIL', email: address });
  const awaitsCode = isEmailNew && emailProof.status !== 'verified';

  // If just the name was edited, the request gets the parts from splitName and an undefined
  // gender, with no e-mail or disability keys. The disability answer and its kind go together, as
  // soon as either was touched.
  async function save() {
    try {
      // Only what was changed here: the rest may have been changed on another device.
      await saveProfile({
        ...(name !== fullNameOf(profile) && splitName(name)),
        ...(address !== (profile?.email ?? '') && { email: address }),
        gender: chosenGender,
        ...((answer !== undefined || picked) && {
          hasDisability,
          disability: hasDisability ? disability : undefined,
        }),
      });
    } catch (error) {
      logger.warn('Profile Update Error:', error);
      const problem = explainFailure(error);
      // The form can show the failure only while it is on screen; a rider who has moved on gets a
      // toast instead.
      if (isStillHere()) return setFailure(problem);
      return showToast('text' in problem ? problem : problem.textKey, { tone: 'danger', durationMs: 5000 });
    }
    // Reached once the profile is stored, so a failed save leaves the assistance store as it was.
    if (hasDisability === false) setSpecialAssistance(undefined);
    else if (picked) setSpecialAssistance(picked);
    // Read once before navigating, since leaving the screen can change the answer that the toast
    // below depends on.
    const isHere = isStillHere();
    if (isHere && origin === 'profileTab') goBack();
    else if (isHere) popTo('myProfile', { refetchProfile: true, showPopup: !!hasDisability, bookingId });
    if (!isHere || hasDisability === false)
      showToast(profileTexts.ProfileUpdateSuccessful, { tone: 'success', durationMs: 2000 });
  }

  function handleSubmit() {
    // A yes without a kind opens the picker and ends here; the rider submits again after picking.
    if (hasDisability && !disability) return setIsPicking(true);
    const found = checkProfile(name.trim(), address, awaitsCode);
    setMessage(found);
    setFailure(undefined);
    if (!found) run(save);
  }

  // Typing clears the message of its own field, so an e-mail error stays while the name is edited.
  const edit = (field: FieldMessage['field'], keep: (text: string) => void) => (text: string) => {
    keep(text);
    if (message?.field === field) setMessage(undefined);
  };
  const errorOf = (field: FieldMessage['field']) =>
    message?.field === field ? { text: message.text } : undefined;

  return {
    name,
    changeName: edit('name', setName),
    nameError: errorOf('name'),
    email,
    changeEmail: edit('email', setEmail),
    emailError: emailProof.status === 'idle' ? errorOf('email') : undefined,
    emailProof: isEmailNew && validateInput('email', address) ? emailProof : undefined,
    gender,
    setGender,
    hasDisability,
    // Yes opens the picker at once. After a no, an earlier pick stays in state, but save() sends
    // the disability as undefined.
    answerDisability(has: boolean) {
      setHasDisability(has);
      setIsPicking(has);
    },
    disability,
    isPicking,
    closePicker: () => setIsPicking(false),
    pick(chosen: Disability) {
      setPicked(chosen);
      setIsPicking(false);
    },
    failure: failure ?? (awaitsCode && emailProof.status !== 'idle' ? errorOf('email') : undefined),
    isSaving,
    handleSubmit,
  };
}
