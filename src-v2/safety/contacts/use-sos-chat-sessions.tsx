import { useState } from 'react';
import type { EmergencyContact } from '@/app/rider/rider-record';
import { generateNoRideChatChannelId } from '@/chat/chat-kinds';
import { isChatOffered } from '@/chat/start-chat';
import { ChatSheet } from '@/chat/view/ChatSheet';
import { initializeChatSessions } from '../sharing/sos-sharing';
import { dial } from '../sos/dial';
import type { ContactChat } from './EmergencyContactCard';
import { dialableNumberOf } from './shares-now';

/** The chats with the rider's contacts under an SOS or a sharing. There are none before the backend has given it an id. */
export function useSosChatSessions(sosId: string | undefined) {
  const [partner, setPartner] = useState<{ contact: EmergencyContact; sessionId: string }>();
  const [isOpen, setIsOpen] = useState(false);

  function chatWith(contact: EmergencyContact): ContactChat | undefined {
    if (!sosId || !contact.contactPersonId || !isChatOffered()) return undefined;
    const sessionId = generateNoRideChatChannelId(sosId, contact.contactPersonId);
    const chatOnPress = () => {
      initializeChatSessions(sosId);
      setPartner({ contact, sessionId });
      setIsOpen(true);
    };
    return { sessionId, chatOnPress };
  }

  const chatSheet = partner && (
    <ChatSheet
      isOpen={isOpen}
      onClose={() => setIsOpen(false)}
      sessionId={partner.sessionId}
      partner={{ name: partner.contact.name ?? '' }}
      onCall={() => dial(dialableNumberOf(partner.contact))}
    />
  );
  return { chatWith, chatSheet };
}
