import { selectEmergencyContacts } from '@/app/rider/user-selectors';
import type { AppState } from '@/app/store/store';
import { selectChatSessionWithId } from '@/chat/store/chat-slice';

/** The contact who has written last in chats with these ids; nobody until a message has come. */
export function selectLastWriter(state: AppState, chatIdOf: (contactPersonId: string) => string) {
  const written = selectEmergencyContacts(state).flatMap(contact => {
    const { messages, currentUser } = selectChatSessionWithId(state, chatIdOf(contact.contactPersonId ?? ''));
    return Object.values(messages).flatMap(({ sentBy, timestamp }) =>
      sentBy === currentUser ? [] : { contact, timestamp },
    );
  });
  return written.sort((a, b) => b.timestamp - a.timestamp)[0]?.contact;
}
