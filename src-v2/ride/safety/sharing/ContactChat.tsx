import { useEffect, useState } from 'react';
import { rideChatChannelId } from '@/app/push/chat-channels';
import { selectEmergencyContacts } from '@/app/rider/user-selectors';
import { useIsInFront } from '@/app/routes/use-is-in-front';
import { selectCurrentEmergencyContact } from '@/app/session/session-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { useRide } from '@/booking/use-ride';
import { isChatOffered, startChat } from '@/chat/start-chat';
import { ChatSheet } from '@/chat/view/ChatSheet';
import { selectLastWriter } from '@/safety/contacts/last-writer';
import { dialableNumberOf } from '@/safety/contacts/shares-now';
import { dial } from '@/safety/sos/dial';

const close = () => void dispatch(sessionActions.setCurrentEmergencyContact(undefined));

/** The rider's chats with their contacts during a ride. It shows the session's current emergency contact. */
export function ContactChat({ bookingId }: { bookingId: string }) {
  const { rideId, ride } = useRide(bookingId);
  const contacts = useAppSelector(selectEmergencyContacts);
  const hasRideStarted = ride?.status === 'INPROGRESS';
  useEffect(() => {
    for (const { contactPersonId: partnerId } of contacts)
      if (rideId && partnerId) startChat({ kind: 'contact', subjectId: rideId, partnerId, hasRideStarted });
  }, [contacts, rideId, hasRideStarted]);

  const isInFront = useIsInFront();
  const tapped = useAppSelector(state =>
    isInFront && state.session.shouldOpenChatFromNotification && rideId
      ? selectLastWriter(state, personId => rideChatChannelId(rideId, personId))
      : undefined,
  );
  useEffect(() => {
    if (!tapped) return;
    dispatch(sessionActions.setShouldOpenChatFromNotification(false));
    dispatch(sessionActions.setCurrentEmergencyContact(tapped));
  }, [tapped]);

  // The end of the ride takes the screen away with the chat open. It must not open over the next ride.
  useEffect(() => close, []);

  const current = useAppSelector(selectCurrentEmergencyContact);
  // Keeps the last contact, so that the sheet still shows it while it slides away.
  const [shown, setShown] = useState(current);
  if (current && current !== shown) setShown(current);
  if (!shown?.contactPersonId || !rideId || !isChatOffered()) return null;
  return (
    <ChatSheet
      isOpen={!!current}
      onClose={close}
      sessionId={rideChatChannelId(rideId, shown.contactPersonId)}
      partner={{ name: shown.name ?? '' }}
      onCall={() => dial(dialableNumberOf(shown))}
    />
  );
}
