/*
 * Holds the form for typing in an emergency contact. The number is filtered while it is typed, and
 * the number and name are checked on saving, before anything is sent. A contact that passes goes
 * through updateEmergencyContacts; success clears the form and closes the sheet, while a failure
 * leaves the fields as they were. Unless the design or the home country allows any country, only
 * Indian mobile numbers are taken.
 */
import { use, useState } from 'react';
import { Keyboard } from 'react-native';
import { useIsMounted } from '@/app/async/use-is-mounted';
import { logger } from '@/app/log/logger';
import { useAppSelector } from '@/app/store/hooks';
import { type OfferedCountries, offeredCountries } from '@/auth/sign-in/offered-countries';
import { wholeNumberIn } from '@/auth/sign-in/phone-number';
import { COUNTRIES, type Country } from '@/config/countries';
import { selectAppConfig } from '@/config/selectors';
import { refsContext } from '@/design/sheet/shared-refs/refs-context';
import { digitsOf } from '@/i18n/formats/digits';
import { CurrentDesign } from '../setup-design';
import {
  type ContactChange,
  checkDuplicateContacts,
  type NewContact,
  withContactsAdded,
} from './contact-list';
import { contactTexts as texts } from './contact-texts';
import { INDIA } from './phone-contacts';
import { showNotice } from './show-notice';
import { useContactDefaults } from './use-contact-defaults';

/**
 * Ten digits, the first from 6 to 9: 9876543210 passes, 5876543210 doesn't.
 */
const INDIAN_MOBILE = /^[6-9]\d{9}$/;
/**
 * The cast relies on COUNTRIES having an entry for +91.
 */
const india = COUNTRIES.find(({ dialCode }) => dialCode === INDIA) as Country;

/** All countries, since a contact may live in one where the app doesn't let riders sign in. */
const everyCountry = ({ home }: OfferedCountries): OfferedCountries => ({
  home,
  popular: [home],
  others: COUNTRIES.filter(country => country !== home),
});

export interface ManualContactProps {
  existingContacts: readonly NewContact[];
  updateEmergencyContacts(change: ContactChange): Promise<void>;
  onContactAdded?(): void;
  onDismiss?(): void;
}

export function useManualContact(props: ManualContactProps) {
  const { existingContacts, updateEmergencyContacts, onContactAdded, onDismiss } = props;
  const { shareOption } = useContactDefaults();
  const countries = everyCountry(offeredCountries(useAppSelector(selectAppConfig)));
  const takesAnyCountry = use(CurrentDesign).takesAnyCountry || countries.home.dialCode !== INDIA;
  // Only the first render uses this value. A later change of the home country leaves the chosen
  // one alone.
  const [country, setCountry] = useState(takesAnyCountry ? countries.home : india);
  const [mobileNumber, setMobileNumber] = useState('');
  const [name, setName] = useState('');
  const [isSaving, setIsSaving] = useState(false);
  const isShown = useIsMounted();

  function handleMobileNumberChange(text: string) {
    // A pasted number may begin with its dialling code. Merely cut to length, it would be somebody else's.
    const digits = digitsOf(text.replace(country.dialCode, ''));
    if (takesAnyCountry) return setMobileNumber(digits);
    // A prefix goes only if exactly ten digits follow it: 09876543210 becomes 9876543210, while
    // 9198765432 has ten digits in all and stays whole. What is still longer than ten digits is
    // ignored, and the field keeps its value.
    const national = digits.replace(/^(0091|91|0)(?=\d{10}$)/, '');
    // A plus sign that is left once +91 is taken out belongs to another country's code, so a
    // pasted +44 number is refused instead of being stored as an Indian one.
    const isForeign = /\+\d/.test(text.replace(INDIA, ''));
    if (isForeign) showNotice('Error', texts.PleaseEnterValidMobileNumber);
    else if (national.length <= 10) setMobileNumber(national);
  }

  function handleClose() {
    Keyboard.dismiss();
    // The sheet may have been swiped away during a save, and one that is dismissed twice doesn't open again.
    if (isShown()) refsContext.addContactManuallyRef.current?.dismiss();
    onDismiss?.();
  }

  async function handleSave() {
    if (isSaving) return;
    if (!mobileNumber) return showNotice('Error', texts.PleaseEnterMobileNumber);
    if (!name.trim()) return showNotice('Error', texts.PleaseEnterName);
    const whole = takesAnyCountry ? wholeNumberIn(mobileNumber, country) : mobileNumber;
    if (!whole || !(takesAnyCountry || INDIAN_MOBILE.test(whole)))
      return showNotice('Error', texts.PleaseEnterValidMobileNumber);

    // Priorities count from zero, so with two existing contacts the new one gets 2 and comes after
    // them.
    const contact: NewContact = {
      name: name.trim(),
      mobileNumber: whole,
      mobileCountryCode: country.dialCode,
      priority: existingContacts.length,
      shareTripWithEmergencyContactOption: shareOption,
      enableForFollowing: true,
    };
    if (checkDuplicateContacts([contact], existingContacts).length > 0) {
      return showNotice(texts.DuplicateContact, texts.ContactIsAlreadyAdded, whole);
    }
    // Set only after the checks, since their early returns would otherwise leave the form in its
    // saving state.
    setIsSaving(true);
    // The change is a function, so the contact is added to the list it is given at that moment,
    // not to the one from this render. A failed update is handled here and doesn't reject, which
    // lets the line below end the saving state in both cases.
    await updateEmergencyContacts(current => withContactsAdded(current, [contact])).then(finish, error => {
      logger.error('Failed to add contact:', error);
      showNotice('Error', texts.FailedToAddContact);
    });
    setIsSaving(false);
  }

  function finish() {
    showNotice(texts.Success, texts.ContactAddedSuccessfully);
    onContactAdded?.();
    setMobileNumber('');
    setName('');
    handleClose();
  }

  return {
    takesAnyCountry,
    countries,
    country,
    setCountry,
    mobileNumber,
    name,
    setName,
    isSaving,
    handleMobileNumberChange,
    handleSave,
    handleClose,
  };
}
