/*
 * Does what follows a written text: pushes it to the partner and, for kinds of chat that share the
 * ride, shares the ride with that contact. `reachPartner` starts both without waiting for either.
 * `shareRideWith` skips contacts who need no request, and after a successful one `markShared`
 * records the contact as a follower of the current booking. The set of numbers being shared keeps
 * two quick messages from sending the same request twice.
 */
import { changeRider } from '@/app/rider/change-rider';
import type { EmergencyContact } from '@/app/rider/rider-record';
import { selectBookingId, selectEmergencyContacts, selectUserProfile } from '@/app/rider/user-selectors';
import { forgetFollowers, selectAreFollowersOf } from '@/app/session/ride-followers';
import { selectLiveSharingEmergencyContacts } from '@/app/session/session-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { convertLanguageToFCMSuggestionType } from '@/i18n/languages';
import { getTranslationString } from '@/i18n/translate';
import { chatApi } from './chat-endpoints';
import { chatKinds } from './chat-kinds';
import { chatTexts } from './chat-texts';
import { getSuggestionText } from './replies/reply-texts';
import type { ChatSession } from './store/chat-slice';

/** The numbers that the ride is being shared with just now. */
const beingShared = new Set<string>();

/** Notes that a contact follows the ride on whose screen the rider has asked them. */
export function markShared({ mobileNumber, contactPersonId, name, priority }: EmergencyContact) {
  const bookingId = selectBookingId(store.getState());
  // Followers noted for another booking are dropped first. The state is read again afterwards,
  // since the earlier snapshot would still hold them and the lists below would bring them back.
  if (!selectAreFollowersOf(store.getState(), bookingId)) forgetFollowers();
  const state = store.getState();
  dispatch(sessionActions.setFollowedBookingId(bookingId));
  const contacts = selectEmergencyContacts(state).map(contact =>
    contact.mobileNumber === mobileNumber ? { ...contact, enableForShareRide: true } : contact,
  );
  changeRider.setEmergencyContacts(contacts);

  const rows = selectLiveSharingEmergencyContacts(state) ?? [];
  // -1 means that the contact has no row yet, so one is added; otherwise the row at this index is
  // only switched to shared.
  const index = rows.findIndex(row => row.mobileNumber === mobileNumber);
  const row = { title: name ?? '', mobileNumber, contactPersonId, priority, isRideShared: true };
  dispatch(
    index < 0
      ? sessionActions.setLiveSharingEmergencyContacts([...rows, row])
      : sessionActions.updateLiveSharingEmergencyContact({ index, isRideShared: true }),
  );
}

async function shareRideWith(personId: string, hasRideStarted: boolean) {
  const state = store.getState();
  const contact = selectEmergencyContacts(state).find(one => one.contactPersonId === personId);
  if (!contact || beingShared.has(contact.mobileNumber)) return;
  // The flag alone isn't enough, as it may have been set for an earlier booking.
  if (contact.enableForShareRide && selectAreFollowersOf(state, selectBookingId(state))) return;
  // The backend itself shares a ride with such a contact when the ride starts.
  if (hasRideStarted && contact.shareTripWithEmergencyContactOption === 'ALWAYS_SHARE') return;

  beingShared.add(contact.mobileNumber);
  const request = { emergencyContactNumbers: [contact.mobileNumber] };
  // A failed request resolves with an `error` and doesn't throw, so the number is released either
  // way. The contact is then left unmarked, and the next message tries again.
  const { error } = await dispatch(chatApi.endpoints.shareRidePost.initiate(request));
  beingShared.delete(contact.mobileNumber);
  if (!error) markShared(contact);
}

/**
 * What follows a text that has been written: a push to the other rider, and
 * sharing the ride, as the kind says.
 */
export function reachPartner({ kind, channelId, partnerId, hasRideStarted }: ChatSession, message: string) {
  const { pushSource, sharesRide } = chatKinds[kind];
  const { id: me, firstName, lastName } = selectUserProfile(store.getState()) ?? {};
  // A kind without a push source ends here, so it doesn't share the ride either. Nor does anything
  // go out when the partner is the rider.
  if (!pushSource || !partnerId || partnerId === me) return;
  void dispatch(
    chatApi.endpoints.triggerFCMMessagePost.initiate({
      title: getTranslationString(chatTexts.MessageFrom, [[firstName, lastName].filter(Boolean).join(' ')]),
      body: getSuggestionText(message, convertLanguageToFCMSuggestionType()) ?? message,
      channelId,
      chatPersonId: partnerId,
      showNotification: true,
      source: pushSource,
    }),
  );
  if (sharesRide) void shareRideWith(partnerId, hasRideStarted === true);
}
