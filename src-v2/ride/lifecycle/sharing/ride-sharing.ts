import { logger } from '@/app/log/logger';
import type { EmergencyContact } from '@/app/rider/rider-record';
import { selectActiveBookingIds, selectEmergencyContacts } from '@/app/rider/user-selectors';
import { forgetFollowers } from '@/app/session/ride-followers';
import type { LiveSharingContactRow } from '@/app/session/session-state';
import { dispatch, store } from '@/app/store/store';
import { bookingApi } from '@/booking/endpoints/booking-endpoints';
import { selectBookingWithId, selectRideIdWithBookingId } from '@/booking/store/booking-selectors';
import { chatApi } from '@/chat/chat-endpoints';
import { markShared } from '@/chat/reach-partner';
import { showToast } from '@/design/toast/show-toast';
import { tellUntilSeen } from '@/design/toast/tell-until-seen';
import { orFind } from '@/payments/lost-answers/until-answered';
import { type NightWindow, selectNightWindow, sharesNow } from '@/safety/contacts/shares-now';
import { sharingTexts } from '@/safety/sharing/views/sharing-texts';
import { shareTrip } from './share-trip';

const transformEmergencyContactsToLiveSharing = (
  contacts: readonly EmergencyContact[],
  night: NightWindow,
  startedAt?: number,
): LiveSharingContactRow[] =>
  contacts.map(contact => ({
    title: contact.name ?? '',
    isRideShared: sharesNow(contact, night, startedAt),
    mobileNumber: contact.mobileNumber,
    contactPersonId: contact.contactPersonId,
    priority: contact.priority,
  }));

/**
 * One row for each contact, in their order. Whether they follow the ride by themselves is settled when it
 * starts; for those who came to the list later, their row tells.
 */
export const updateLiveSharingWithNewEmergencyContacts = (
  contacts: readonly EmergencyContact[],
  rows: readonly LiveSharingContactRow[],
  night: NightWindow,
  startedAt?: number,
) =>
  transformEmergencyContactsToLiveSharing(contacts, night, startedAt).map(row => ({
    ...row,
    isRideShared:
      rows.find(({ mobileNumber }) => mobileNumber === row.mobileNumber)?.isRideShared ?? row.isRideShared,
  }));

const askToFollow = (contacts: readonly EmergencyContact[]) => {
  const request = { emergencyContactNumbers: contacts.map(({ mobileNumber }) => mobileNumber) };
  return dispatch(chatApi.endpoints.shareRidePost.initiate(request, { track: false }));
};

/**
 * Lets a contact follow the running ride. It counts as shared only once the backend has taken it. Who doesn't
 * have the app gets the ride's link from the rider.
 */
export async function handleShare(contact: EmergencyContact, rideId?: string) {
  if (rideId && !contact.contactPersonId) return shareTrip(rideId);
  try {
    await orFind(() =>
      askToFollow([contact])
        .unwrap()
        .then(() => true),
    );
  } catch (error) {
    logger.error('Error calling share ride API:', error);
    return showToast(sharingTexts.SharingFailed, { tone: 'danger' });
  }
  markShared(contact);
  showToast(sharingTexts.RideShared, { tone: 'success' });
}

async function shareNewLink(bookingId: string) {
  const rideId = () => selectRideIdWithBookingId(store.getState(), bookingId);
  // The booking may have been stored before it had a driver.
  if (!rideId()) await dispatch(bookingApi.endpoints.getBookingDetails.initiate(bookingId));
  const known = rideId();
  const isForPassenger = selectBookingWithId(store.getState(), bookingId).isPassengerTold;
  if (known) return shareTrip(known, { invites: false, isForPassenger });
  showToast(sharingTexts.SharingFailed, { tone: 'danger' });
}

/**
 * The link that was sent shows the earlier driver's plate and start code. Only
 * the rider can send the new one.
 */
export const offerNewLink = (bookingId: string) =>
  tellUntilSeen({
    about: `link of ${bookingId}`,
    message: sharingTexts.LinkShowsEarlierDriver,
    options: {
      tone: 'danger',
      action: { textKey: sharingTexts.ShareLink, onPress: () => void shareNewLink(bookingId) },
      isTrue: state => selectActiveBookingIds(state).includes(bookingId),
    },
    // First the rider has to know into whose car to get.
    canWait: true,
  });

/**
 * Shares the ride again with these numbers when it goes on with another driver's booking. The backend
 * does that by itself for contacts with whom rides are shared anyway, but not for those whom the
 * rider has picked for this one.
 */
export async function shareWithPickedAgain(followers: readonly string[]) {
  const state = store.getState();
  const contacts = selectEmergencyContacts(state);
  const picked = contacts.filter(
    contact => !sharesNow(contact, selectNightWindow(state)) && followers.includes(contact.mobileNumber),
  );
  if (picked.length === 0) return;
  const { error } = await askToFollow(picked);
  if (!error) return picked.forEach(markShared);
  logger.error('The next driver’s ride was not shared:', error);
  forgetFollowers();
  // The news of the next driver takes a toast's place.
  tellUntilSeen({
    about: 'followers',
    message: sharingTexts.RideNoLongerShared,
    options: { tone: 'danger' },
    canWait: true,
  });
}
