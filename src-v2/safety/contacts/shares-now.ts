import type { EmergencyContact } from '@/app/rider/rider-record';
import { selectEmergencyContacts } from '@/app/rider/user-selectors';
import type { AppState } from '@/app/store/store';
import { isTimeBetweenUsingSecond } from '@/app/time/time-of-day';
import { selectEmergencySettings } from '../settings/saved-settings-slice';

/** In seconds of the day. */
export interface NightWindow {
  safetyCheckStartTime: number;
  safetyCheckEndTime: number;
}

const USUAL_NIGHT: NightWindow = { safetyCheckStartTime: 75_600, safetyCheckEndTime: 21_600 };

export const selectNightWindow = (state: AppState): NightWindow =>
  selectEmergencySettings(state) ?? USUAL_NIGHT;

/** Whether a contact gets the rider's position without being picked: always, or at night. */
export function sharesNow(contact: EmergencyContact, night: NightWindow, now?: number): boolean {
  const option = contact.shareTripWithEmergencyContactOption;
  if (option !== 'SHARE_WITH_TIME_CONSTRAINTS') return option === 'ALWAYS_SHARE';
  return isTimeBetweenUsingSecond(night.safetyCheckStartTime, night.safetyCheckEndTime, now);
}

export const contactsSharingNow = (state: AppState) =>
  selectEmergencyContacts(state).filter(contact => sharesNow(contact, selectNightWindow(state)));

/** A contact's entry in the list of those who get the live location. */
export const sharingKeyOf = ({ contactPersonId, mobileNumber }: EmergencyContact) =>
  contactPersonId || (mobileNumber && `${mobileNumber}-no-person-id`);

export const dialableNumberOf = ({ mobileCountryCode = '', mobileNumber }: EmergencyContact) =>
  mobileNumber && mobileCountryCode + mobileNumber;
