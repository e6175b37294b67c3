/*
 * Gives each contact a way to open a chat, and keeps the one chat sheet that all of them share.
 * `chatWith` supplies the session id and press handler for a contact's card, and `open` sets up
 * the sessions, picks the partner and shows the sheet. A tapped notification ends in the same
 * `open`. The caller must render `chatSheet`, or a press shows nothing.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { shallowEqual } from 'react-redux';
import type { EmergencyContact } from '@/app/rider/rider-record';
import { useIsInFront } from '@/app/routes/use-is-in-front';
import { sessionActions } from '@/app/session/session-slice';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { chatKinds } from '@/chat/chat-kinds';
import { isChatOffered } from '@/chat/start-chat';
import { ChatSheet } from '@/chat/view/ChatSheet';
import { initializeChatSessions, selectSosChat } from '../sharing/sos-sharing';
import { dial } from '../sos/dial';
import type { ContactChat } from './EmergencyContactCard';
import { selectLastWriter } from './last-writer';
import { dialableNumberOf } from './shares-now';

/**
 * The chats with the rider's contacts under an SOS or a sharing. There are none before
 * the backend has given it an id.
 */
export function useSosChatSessions(sosId: string | undefined) {
  // Stays set after closing, so the sheet remains mounted and is closed through `isOpen`.
  const [partner, setPartner] = useState<{ contact: EmergencyContact; sessionId: string }>();
  const [isOpen, setIsOpen] = useState(false);
  const { kind, subjectId } = useAppSelector(state => selectSosChat(state, sosId ?? ''), shallowEqual);
  const chatIdOf = (partner = '') => chatKinds[kind].channel(subjectId, { me: '', partner });

  function open(contact: EmergencyContact) {
    if (sosId) initializeChatSessions(sosId);
    setPartner({ contact, sessionId: chatIdOf(contact.contactPersonId) });
    setIsOpen(true);
  }

  // Undefined without an SOS id, without a person id, or when chat is not offered; the card then
  // leaves out its chat button.
  function chatWith(contact: EmergencyContact): ContactChat | undefined {
    if (!sosId || !contact.contactPersonId || !isChatOffered()) return undefined;
    return { sessionId: chatIdOf(contact.contactPersonId), chatOnPress: () => open(contact) };
  }

  // The rider has tapped a contact's message.
  const isInFront = useIsInFront();
  // While no contact has written, this is undefined and the flag stays raised, so a message that
  // arrives later still opens its chat.
  const tapped = useAppSelector(state =>
    isInFront && sosId && state.session.shouldOpenChatFromNotification
      ? selectLastWriter(state, chatIdOf)
      : undefined,
  );
  // `open` is a new function at each render. The effect event calls the latest one without making
  // it a dependency.
  const openTapped = useEffectEvent(open);
  // Lowering the flag turns `tapped` back to undefined, so a later tap on the same contact's
  // message counts as a change and runs this again.
  useEffect(() => {
    if (!tapped) return;
    dispatch(sessionActions.setShouldOpenChatFromNotification(false));
    openTapped(tapped);
  }, [tapped]);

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
