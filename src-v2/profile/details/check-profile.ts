/*
 * Checks the edit form's fields in a fixed order, name before e-mail, and stops at the first
 * problem, so the form has one message to show, next to the field it names.
 */
import { validateInput } from '@/config/validate-input';
import { type AnyTextKey, getTranslationString } from '@/i18n/translate';
import { profileTexts } from '../profile-texts';

const SHORTEST_NAME = 2;

export interface FieldMessage {
  field: 'name' | 'email';
  text: string;
}

const message = (field: FieldMessage['field'], key: AnyTextKey, args?: number[]) => ({
  field,
  text: getTranslationString(key, args),
});

/** The first thing that keeps the form from being saved. Name and e-mail address come trimmed. */
export function checkProfile(name: string, email: string, awaitsCode: boolean): FieldMessage | undefined {
  if (!name) return message('name', profileTexts.Nameisrequired);
  if (!validateInput('username', name)) return message('name', 'Namecanonlycontainletters');
  // An empty name was answered above, so with a limit of 2 this catches names of one character.
  if (name.length < SHORTEST_NAME)
    return message('name', profileTexts.Enteratleast_characters, [SHORTEST_NAME]);
  if (!validateInput('email', email)) return message('email', 'Entervalidemail');
  return awaitsCode ? message('email', profileTexts.PleaseVerifyEmailBeforeContinuing) : undefined;
}
