import { COUNTRIES } from './countries';

/** Names in any script: letters, and the marks that stand between them. */
const NAME = /^\p{L}[\p{L}\p{M} .'’-]*$/u;
const EMAIL = /^[A-Za-z0-9._%+-]+@[A-Za-z0-9.-]+\.[A-Za-z]{2,}$/;

const isPhoneNumber = (digits: string, countryCode?: string | null) => {
  const country = COUNTRIES.find(({ code }) => code === countryCode);
  return !!country && new RegExp(`^(?:${country.regex.replace(/^\^|\$$/g, '')})$`).test(digits);
};

/** Whether what a rider typed can be right. A blank e-mail address can, unless one is needed. */
export function validateInput(
  kind: 'email' | 'phoneNumber' | 'username',
  input: string,
  countryCode?: string | null,
  isBlankInvalid = false,
): boolean {
  const text = input.trim();
  switch (kind) {
    case 'email':
      return text ? EMAIL.test(text) : !isBlankInvalid;
    case 'phoneNumber':
      return isPhoneNumber(text, countryCode);
    case 'username':
      return NAME.test(text);
    default:
      return false;
  }
}
