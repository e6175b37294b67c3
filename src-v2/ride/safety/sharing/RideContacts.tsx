/*
 * Lists the rider's emergency contacts during a ride, with who follows it and the ways to share,
 * chat and call. `useContactRows` merges the contacts with the sharing list kept in the session
 * and works out a row for each. `RideContacts` draws these rows and, once the ride has started,
 * writes them back to the session if they differ. A chat isn't opened here: the chosen contact
 * goes into the session, from which the chat's own sheet takes it.
 */
import { useEffect } from 'react';
import { View } from 'react-native';
import { rideChatChannelId } from '@/app/push/chat-channels';
import type { EmergencyContact } from '@/app/rider/rider-record';
import { selectBookingId, selectEmergencyContacts } from '@/app/rider/user-selectors';
import { selectAreFollowersOf } from '@/app/session/ride-followers';
import { selectLiveSharingEmergencyContacts } from '@/app/session/session-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { selectRideDetailsWithId } from '@/booking/ride-selectors';
import { isChatOffered } from '@/chat/start-chat';
import { useTranslate } from '@/i18n/translate';
import { EmergencyContactCard } from '@/safety/contacts/EmergencyContactCard';
import { dialableNumberOf, selectNightWindow } from '@/safety/contacts/shares-now';
import { ShareWithButton } from '@/safety/sharing/views/ShareWithButton';
import { sharingTexts } from '@/safety/sharing/views/sharing-texts';
import { handleShare, updateLiveSharingWithNewEmergencyContacts } from '../../lifecycle/sharing/ride-sharing';
import { closeAnyRideSheet } from '../../shared/open-sheet';

function onChatPress(contact: EmergencyContact) {
  // The list lies in a ride sheet itself, so that one goes before the chat opens over the ride.
  closeAnyRideSheet();
  dispatch(sessionActions.setCurrentEmergencyContact(contact));
}

/** The rider's contacts, each with whether they can follow this ride. */
export function useContactRows(rideId: string | undefined) {
  const contacts = useAppSelector(selectEmergencyContacts);
  // The session keeps one sharing list, which may stem from an earlier booking. If it isn't about
  // the current one, `stored` is undefined and the rows are worked out from an empty list.
  const isAboutThisRide = useAppSelector(state => selectAreFollowersOf(state, selectBookingId(state)));
  const stored = useAppSelector(state =>
    isAboutThisRide ? selectLiveSharingEmergencyContacts(state) : undefined,
  );
  const night = useAppSelector(selectNightWindow);
  const startTime = useAppSelector(state => selectRideDetailsWithId(state, rideId)?.rideStartTime);
  // Milliseconds, or undefined while there is no start time. Callers take undefined to mean that
  // the ride hasn't started.
  const startedAt = startTime ? Date.parse(startTime) : undefined;
  const rows = updateLiveSharingWithNewEmergencyContacts(contacts, stored ?? [], night, startedAt);
  return { contacts, rows, stored, isAboutThisRide, startedAt };
}

/** The rider's contacts during a ride: who follows it, and the ways to share, write and call. */
export function RideContacts({ rideId }: { rideId: string }) {
  const t = useTranslate();
  const { contacts, rows, stored, isAboutThisRide, startedAt } = useContactRows(rideId);
  // Until the ride starts, the hour may still change who follows it by themselves.
  const isSettled = isAboutThisRide && startedAt !== undefined;
  useEffect(() => {
    // Compares by content, because the rows are worked out anew on each render. By identity, an
    // equal list in a new array would count as a change, and each write could bring on the next.
    if (isSettled && JSON.stringify(rows) !== JSON.stringify(stored))
      dispatch(sessionActions.setLiveSharingEmergencyContacts(rows));
  }, [rows, stored, isSettled]);

  return (
    <View>
      {contacts.map((contact, index) => {
        const { name, mobileNumber, contactPersonId } = contact;
        // Rows are matched by position, so they must keep the order of `contacts`. A contact
        // without a row counts as not shared and gets the share button.
        const isShared = rows[index]?.isRideShared;
        // The backend may let those with whom all rides are shared in only at the start.
        const followsAlready =
          startedAt !== undefined ||
          !!stored?.some(row => row.mobileNumber === mobileNumber && row.isRideShared);
        // Before the start, a contact whose row says shared but who isn't stored as such reads
        // “from the start”. Once stored as shared, or once the ride has started, they read as
        // following now.
        const sharedKey = followsAlready ? sharingTexts.RideIsShared : sharingTexts.RideIsSharedFromStart;
        // Falsy for a contact without a person id or where chat isn't offered, and the card then
        // gets no chat.
        const sessionId = contactPersonId && isChatOffered() && rideChatChannelId(rideId, contactPersonId);
        return (
          <EmergencyContactCard
            key={mobileNumber}
            title={name}
            mobileNumber={dialableNumberOf(contact)}
            index={index}
            sharingStatus={isShared ? t(sharedKey) : undefined}
            shareButton={
              !isShared && <ShareWithButton name={name} shareOnPress={() => handleShare(contact, rideId)} />
            }
            chat={sessionId ? { sessionId, chatOnPress: () => onChatPress(contact) } : undefined}
          />
        );
      })}
    </View>
  );
}
