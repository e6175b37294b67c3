/*
 * Holds the state of the profile form and saves it. The fields start from the route's prefill or
 * else from the stored profile. Meanwhile an effect asks the backend for a name it may already
 * know, and storing such a profile closes the form without a submit. A submit checks the fields,
 * settles the referral code, sends the changes, fetches the profile if need be and stores the
 * result, and a failure at one step stops those after it.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { AppState } from 'react-native';
import type { Disability } from '@/api/entities/rider/account';
import type { Gender } from '@/api/enums/api-enums';
import { recordCampaignMetric } from '@/app/analytics/services/campaign-metrics';
import { quietly } from '@/app/async/quietly';
import { useLazyGetProfileQuery, useUpdateProfileMutation } from '@/app/endpoints/profile-endpoints';
import { untilThrough } from '@/app/http/connection/line';
import { selectToken } from '@/app/rider/auth-slice';
import { changeRider } from '@/app/rider/change-rider';
import { splitName } from '@/app/rider/full-name';
import { selectMobileNumber, selectUserProfile } from '@/app/rider/user-selectors';
import { selectUtmParams } from '@/app/session/session-selectors';
import { setStringItem } from '@/app/storage/storage';
import { useAppSelector } from '@/app/store/hooks';
import { validateInput } from '@/config/validate-input';
import { useChannelVerification } from '../code/use-channel-verification';
import type { CodeError } from '../code/use-code-verification';
import type { ProfilePrefill } from '../onboarding-routes';
import { buildDisplayName } from '../session/display-name';
import { explainSignInError } from '../sign-in/sign-in-errors';
import { genderOptions } from './GenderChoice';
import { useMobileNumber } from './use-mobile-number';
import { useReferralCode } from './use-referral-code';

type Errors = Partial<Record<'name' | 'email' | 'mobileNumber' | 'form', CodeError>>;

function check(name: string, email: string, isNumberMissing: boolean): Errors {
  const errors: Errors = {};
  if (!name) errors.name = { textKey: 'EnterYourName' };
  else if (!validateInput('username', name)) errors.name = { textKey: 'Namecanonlycontainletters' };
  if (!validateInput('email', email)) errors.email = { textKey: 'Entervalidemail' };
  if (isNumberMissing) errors.mobileNumber = { textKey: 'VerifyNumberFirst' };
  return errors;
}

/**
 * Ignores case, so 'female' gives 'FEMALE'. A text that isn't among the options gives undefined,
 * and no chip is chosen.
 */
const genderOf = (text: string | undefined) =>
  genderOptions.map(([gender]) => gender).find(gender => gender === text?.toUpperCase());

/** Keeps the whole number on the device, since the backend only ever sends a part of it. */
function keepNumber(number: string) {
  setStringItem('MOBILE_NUMBER', number);
  changeRider.setMobileNumber(number);
}

/** Completes a new rider's profile. Once the name is saved, the app itself opens. */
export function useProfileForm(prefill: ProfilePrefill) {
  const token = useAppSelector(selectToken);
  const profile = useAppSelector(selectUserProfile);
  const campaignId = useAppSelector(selectUtmParams)?.campaignId;
  const signedInNumber = useAppSelector(selectMobileNumber);
  // 'User' counts as no name at all, here as in askForName, so the field starts empty instead of
  // offering it.
  const knownName = profile && profile.firstName !== 'User' ? buildDisplayName(profile) : undefined;
  // Read on the first render only: a profile that arrives later doesn't replace what the rider is
  // typing.
  const [name, setName] = useState(prefill.preFillName ?? knownName ?? '');
  const [email, setEmail] = useState(prefill.preFillEmail ?? profile?.email ?? '');
  const [gender, setGender] = useState<Gender | undefined>(
    genderOf(prefill.preFillGender ?? profile?.gender),
  );
  const [disability, setDisability] = useState<Disability>();
  const [errors, setErrors] = useState<Errors>({});
  const [updateProfile, { isLoading }] = useUpdateProfileMutation();
  const [getProfile] = useLazyGetProfileQuery();

  const emailProof = useChannelVerification({ identifier: 'EMAIL', email: email.trim() });
  const number = useMobileNumber(prefill.preFillMobileNumber);
  const referral = useReferralCode();
  // Decides both whether the number field is offered and whether submit insists on a proved
  // number.
  const hasNumber = !!(profile?.maskedMobileNumber || signedInNumber);

  // An effect event, so the effect below can call it without listing it and starts anew only when
  // the token changes.
  const askForName = useEffectEvent(async () => {
    const known = await untilThrough(() => getProfile().unwrap());
    // A profile without a real name isn't stored, and the form stays open for the rider to fill
    // in.
    if (known.firstName && known.firstName !== 'User') changeRider.setProfile(known);
  });
  // Fetches the name of a rider who sees this form only because the device has lost it or it didn't come with
  // the sign-in, or who has filled it in in another browser tab meanwhile. The form then closes.
  useEffect(() => {
    if (!token) return undefined;
    const ask = () => void quietly('The profile form could not ask for the name:', askForName);
    ask();
    // Asks again each time the app comes to the foreground, not only on mounting.
    const subscription = AppState.addEventListener('change', state => state === 'active' && ask());
    return () => subscription.remove();
  }, [token]);

  const submit = async () => {
    // Trimmed first, so a name of nothing but spaces counts as missing.
    const found = check(name.trim(), email.trim(), !hasNumber && !number.provedNumber);
    // Set even when nothing is wrong, which clears the errors of the last attempt.
    setErrors(found);
    // The order matters: settle may send the code to the backend, so it is reached only with valid
    // fields and no save under way. If it gives false, the profile isn't sent, and the reason
    // shows in referral.error.
    if (Object.keys(found).length > 0 || isLoading || !(await referral.settle())) return;
    const { firstName, middleName, lastName } = splitName(name);
    // Parts that are empty go as undefined, not as empty strings.
    const names = { firstName, middleName: middleName || undefined, lastName: lastName || undefined };
    const changes = { ...names, email: email.trim() || undefined, gender };
    try {
      await updateProfile({ ...changes, ...(disability && { hasDisability: true, disability }) }).unwrap();
      // Fetches the profile if it never came, or if the rider has just proved a number by a code, which it
      // lacks.
      const known = profile && hasNumber ? profile : await getProfile().unwrap();
      // The changes win over the known profile even where they are undefined. A cleared e-mail
      // address is therefore gone here too, while gender needs its own fallback to the known one.
      // The disability is sent whole, but the profile keeps only its tag.
      const saved = {
        ...known,
        ...changes,
        gender: gender ?? known.gender,
        ...(disability && { hasDisability: true, disability: disability.tag }),
      };
      if (disability) changeRider.setSpecialAssistance(disability);
      if (number.provedNumber) keepNumber(number.provedNumber);
      void recordCampaignMetric(campaignId, 'signups');
      // Comes last, since the name it stores closes the form. The number and the assistance are in
      // the store by then.
      changeRider.setProfile(saved);
    } catch (failure) {
      // The form stays open with all that was typed. A failed fetch after the save ends here too,
      // so pressing again sends the changes once more.
      setErrors({ form: explainSignInError(failure) });
    }
  };

  // Makes a change handler that stores the text and clears the error of that field alone: typing a
  // name leaves an e-mail error standing.
  const edit = (field: 'name' | 'email', store: (text: string) => void) => (text: string) => {
    store(text);
    setErrors({ ...errors, [field]: undefined });
  };

  // An error about a missing proof is hidden as soon as the number is proved, without waiting for
  // the next submit. isSaving also covers the check of the referral code, which comes before the
  // save.
  return {
    name,
    changeName: edit('name', setName),
    email,
    handleOnEmailChange: edit('email', setEmail),
    gender,
    setGender,
    disability,
    setDisability,
    isEmailWhole: validateInput('email', email, null, true),
    emailProof,
    number: hasNumber ? undefined : number,
    errors: number.provedNumber ? { ...errors, mobileNumber: undefined } : errors,
    referral,
    isSaving: isLoading || referral.isChecking,
    submit,
  };
}
