/*
 * Shares a ride with contacts and keeps account of who has it. Contacts become rows that say
 * whether each follows, and earlier sharing is merged in by mobile number. A share by hand goes to
 * the backend first and is marked afterwards. The message with the tracking link is built apart
 * from this, from the ride and the app's config.
 */
import type { RideAPIEntity } from '@/api/entities/rides/rides';
import { logger } from '@/app/log/logger';
import type { EmergencyContact } from '@/app/rider/rider-record';
import type { LiveSharingContactRow } from '@/app/session/session-state';
import { dispatch, store } from '@/app/store/store';
import { chatApi } from '@/chat/chat-endpoints';
import { markShared } from '@/chat/reach-partner';
import { selectAppConfig } from '@/config/selectors';
import { showToast } from '@/design/toast/show-toast';
import { getTranslationString } from '@/i18n/translate';
import { type NightWindow, sharesNow } from '@/safety/contacts/shares-now';
import { sharingTexts } from '@/safety/sharing/views/sharing-texts';
import { buildRideTrackLink } from '../../trip/share/share-trip';

/**
 * Judges each contact by `sharesNow` alone. The merge below then adds what was shared before: if
 * the old row for 9000000001 is shared and `sharesNow` says no, the new row is shared all the
 * same.
 */
const transformEmergencyContactsToLiveSharing = (
  contacts: readonly EmergencyContact[],
  night: NightWindow,
): LiveSharingContactRow[] =>
  contacts.map(contact => ({
    title: contact.name ?? '',
    isRideShared: sharesNow(contact, night),
    mobileNumber: contact.mobileNumber,
    contactPersonId: contact.contactPersonId,
    priority: contact.priority,
  }));

/** One row for each contact, in their order. A ride that was shared with a number stays shared. */
export const updateLiveSharingWithNewEmergencyContacts = (
  contacts: readonly EmergencyContact[],
  rows: readonly LiveSharingContactRow[],
  night: NightWindow,
) =>
  transformEmergencyContactsToLiveSharing(contacts, night).map(row => ({
    ...row,
    isRideShared:
      row.isRideShared || rows.some(old => old.isRideShared && old.mobileNumber === row.mobileNumber),
  }));

/** Lets a contact follow the running ride. It counts as shared only once the backend has taken it. */
export async function handleShare(contact: EmergencyContact) {
  const request = { emergencyContactNumbers: [contact.mobileNumber] };
  // The dispatch resolves with an `error` field instead of throwing, so the failure is handled by
  // a plain check. With `track: false` the store keeps no record of this request.
  const { error } = await dispatch(chatApi.endpoints.shareRidePost.initiate(request, { track: false }));
  if (error) {
    logger.error('Error calling share ride API:', error);
    // Returns before the contact is marked, so a failed share leaves the rows as they were.
    return showToast(sharingTexts.SharingFailed, { tone: 'danger' });
  }
  markShared(contact);
  showToast(sharingTexts.RideShared, { tone: 'success' });
}

export function constructShareMessage(
  ride?: Partial<Pick<RideAPIEntity, 'id' | 'driverName' | 'vehicleNumber'>>,
) {
  // Reads the config at the moment of the call, so this works outside components as well. A
  // missing ride still gives a message, with blanks for its details.
  const link = buildRideTrackLink(selectAppConfig(store.getState()).constants.websiteLink, ride?.id ?? '');
  // The values go in by position: driver, link, vehicle. Their order must agree with the
  // translated text.
  return getTranslationString(sharingTexts.RideShareMessage, [
    ride?.driverName ?? '',
    link,
    ride?.vehicleNumber ?? '',
  ]);
}
