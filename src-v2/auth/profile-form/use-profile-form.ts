import { useState } from 'react';
import type { Gender } from '@/api/enums/api-enums';
import { selectToken } from '@/app/rider/auth-slice';
import { selectUserProfile } from '@/app/rider/user-selectors';
import { userActions } from '@/app/rider/user-slice';
import { useAppDispatch, useAppSelector } from '@/app/store/hooks';
import { useUpdateProfileMutation } from '@/profile/profile-endpoints';
import type { CodeError } from '../code/use-code-verification';
import { explainSignInError } from '../sign-in/sign-in-errors';

const NAME = /^[\p{L}\p{M}][\p{L}\p{M}\s.'’-]*$/u;
const EMAIL = /^[a-z\d._%+-]+@[a-z\d.-]+\.[a-z]{2,}$/i;

type Errors = Partial<Record<'name' | 'email' | 'form', CodeError>>;

function check(name: string, email: string): Errors {
  const errors: Errors = {};
  if (!name) errors.name = { textKey: 'EnterYourName' };
  else if (!NAME.test(name)) errors.name = { textKey: 'Namecanonlycontainletters' };
  if (email && !EMAIL.test(email)) errors.email = { textKey: 'Entervalidemail' };
  return errors;
}

/** The first and last word of a name, and what stands between them. */
function splitName(name: string) {
  const [firstName = '', ...rest] = name.split(/\s+/);
  const lastName = rest.pop();
  return { firstName, middleName: rest.join(' ') || undefined, lastName };
}

/** Completes a new rider's profile. Once the name is saved, the app itself opens. */
export function useProfileForm(initial: { name?: string; email?: string }) {
  const dispatch = useAppDispatch();
  const token = useAppSelector(selectToken);
  const profile = useAppSelector(selectUserProfile);
  const [name, setName] = useState(initial.name ?? '');
  const [email, setEmail] = useState(initial.email ?? '');
  const [gender, setGender] = useState<Gender>();
  const [errors, setErrors] = useState<Errors>({});
  const [updateProfile, { isLoading }] = useUpdateProfileMutation();

  const submit = async () => {
    const found = check(name.trim(), email.trim());
    setErrors(found);
    if (Object.keys(found).length > 0 || isLoading || !profile) return;
    const changes = { ...splitName(name.trim()), email: email.trim() || undefined, gender };
    try {
      await updateProfile(changes).unwrap();
      const saved = { ...profile, ...changes, gender: gender ?? profile.gender };
      dispatch(userActions.setProfile({ id: token, payload: saved }));
    } catch (failure) {
      setErrors({ form: explainSignInError(failure) });
    }
  };

  return { name, setName, email, setEmail, gender, setGender, errors, isSaving: isLoading, submit };
}
