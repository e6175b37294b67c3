import { logger } from '@/app/log/logger';
import type { EmergencyContact } from '@/app/rider/rider-record';
import type { LiveSharingContactRow } from '@/app/session/session-state';
import { dispatch } from '@/app/store/store';
import { chatApi } from '@/chat/chat-endpoints';
import { markShared } from '@/chat/reach-partner';
import { showToast } from '@/design/toast/show-toast';
import { type NightWindow, sharesNow } from '../contacts/shares-now';
import { sharingTexts } from '../sharing/views/sharing-texts';

export const transformEmergencyContactsToLiveSharing = (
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
  const { error } = await dispatch(chatApi.endpoints.shareRidePost.initiate(request, { track: false }));
  if (error) {
    logger.error('Error calling share ride API:', error);
    return showToast(sharingTexts.SharingFailed, { tone: 'danger' });
  }
  markShared(contact);
  showToast(sharingTexts.RideShared, { tone: 'success' });
}
