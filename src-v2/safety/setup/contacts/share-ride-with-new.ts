import type { EmergencyContact } from '@/app/rider/rider-record';
import { selectLiveSharingEmergencyContacts } from '@/app/session/session-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { selectRidesUnderWay } from '@/booking/rides';
import { chatApi } from '@/chat/chat-endpoints';
import { markShared } from '@/chat/reach-partner';
import { selectNightWindow, sharesNow } from '../../contacts/shares-now';

/**
 * The backend shares a ride by itself when it starts. Contacts who come to the list on the way are asked here
 * to follow it. Where that fails, the ride's screen offers to share it with them.
 */
export async function shareRideWithNew(
  before: readonly EmergencyContact[],
  after: readonly EmergencyContact[],
) {
  const state = store.getState();
  const shares = (contact: EmergencyContact) => sharesNow(contact, selectNightWindow(state));
  const numbers = before.filter(shares).map(({ mobileNumber }) => mobileNumber);
  const late = after.filter(contact => shares(contact) && !numbers.includes(contact.mobileNumber));
  if (late.length === 0 || selectRidesUnderWay(state).length === 0) return;

  const isLate = (number: string) => late.some(({ mobileNumber }) => mobileNumber === number);
  const others = (selectLiveSharingEmergencyContacts(state) ?? []).filter(row => !isLate(row.mobileNumber));
  const rows = late.map(({ name = '', mobileNumber }) => ({
    title: name,
    mobileNumber,
    isRideShared: false,
  }));
  dispatch(sessionActions.setLiveSharingEmergencyContacts([...others, ...rows]));
  const request = { emergencyContactNumbers: late.map(({ mobileNumber }) => mobileNumber) };
  const { error } = await dispatch(chatApi.endpoints.shareRidePost.initiate(request, { track: false }));
  if (!error) late.forEach(markShared);
}
