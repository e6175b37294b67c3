import { createContext } from 'react';
import type { AnyTextKey } from '@/i18n/translate';
import { contactTexts } from './contacts/contact-texts';
import { setupTexts } from './setup-texts';

/** What differs between the two safety setups, beside their overviews and their stage tables. */
export interface SetupDesign {
  id: 'classic' | 'v2';
  autoCallCompletesStage: boolean;
  maxContacts: number;
  /** Whether a typed number may be of any country, or has to be Indian. Abroad it always may. */
  takesAnyCountry: boolean;
  /** Whether rides can be shared with contacts also in editions without follow ride. */
  alwaysOffersSharing: boolean;
  /** Whether the picker lists entries that have no person's name, such as companies. */
  listsNamelessEntries: boolean;
  /** Whether the app says what it does with the address book before the system asks. */
  showsDisclosure: boolean;
  texts: Record<
    'contactsStage' | 'allowContacts' | 'removeTitle' | 'removeMessage' | 'shareManually' | 'sharePreference',
    AnyTextKey
  >;
}

export const classicDesign: SetupDesign = {
  id: 'classic',
  autoCallCompletesStage: true,
  maxContacts: 3,
  takesAnyCountry: true,
  alwaysOffersSharing: false,
  listsNamelessEntries: true,
  showsDisclosure: true,
  texts: {
    contactsStage: setupTexts.TrustedContacts,
    allowContacts: contactTexts.Allow,
    removeTitle: contactTexts.RemoveContactName,
    removeMessage: contactTexts.AreYouSureRemoveFromTrustedContacts,
    shareManually: contactTexts.YouCanAlsoShareManuallyWithAnyoneUsingTheShareButton,
    sharePreference: contactTexts.SharePreferenceWithValue,
  },
};

export const v2Design: SetupDesign = {
  id: 'v2',
  autoCallCompletesStage: false,
  maxContacts: Number.POSITIVE_INFINITY,
  takesAnyCountry: false,
  alwaysOffersSharing: true,
  listsNamelessEntries: false,
  showsDisclosure: false,
  texts: {
    contactsStage: setupTexts.EmergencyContacts,
    allowContacts: contactTexts.PleaseAccept,
    removeTitle: contactTexts.RemoveContactWithName,
    removeMessage: contactTexts.AreYouSureRemoveFromEmergencyContacts,
    shareManually: contactTexts.ShareManuallyUsingShareButton,
    sharePreference: contactTexts.SharePreferenceValue,
  },
};

export const CurrentDesign = createContext(classicDesign);
