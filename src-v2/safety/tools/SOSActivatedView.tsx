/*
 * Shows the body of the safety screen once an SOS is activated. Both designs begin with a call
 * that is due, the status of the SOS and a way to raise the next one; after that the new design
 * shows tools and a card of contacts, and the classic one its own body. The parts defined here
 * read the store themselves and show nothing when they don't apply, so the parent passes just the
 * ride, the design and the handler for recording.
 */
import { selectEmergencyContacts } from '@/app/rider/user-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { chatTexts } from '@/chat/chat-texts';
import { selectAppConfig } from '@/config/selectors';
import { Button } from '@/design/button/Button';
import { useTheme } from '@/design/theme/theme';
import { EmergencyContactCard } from '../contacts/EmergencyContactCard';
import { dialableNumberOf } from '../contacts/shares-now';
import { useSosChatSessions } from '../contacts/use-sos-chat-sessions';
import { SafetyCard } from '../parts/SafetyCard';
import { safetyTexts as texts } from '../safety-texts';
import { useIsSosCutOff } from '../sharing/position-news';
import { placeSosCall, selectContactToCall, showCallingPolice } from '../sos/sos-commands';
import { selectIsSafeUnheard, selectSos, selectSosId } from '../sos/sos-slice';
import type { DesignProps } from './InitialSOSView';
import { SOSBodyView } from './SOSBodyView';
import { SOSButtonView } from './SOSButtonView';
import { SOSToolsSection } from './SOSToolsSection';
import { SosStatus } from './SosStatus';
import { SosSubject } from './SosSubject';

function SosContacts() {
  const contacts = useAppSelector(selectEmergencyContacts);
  const { chatWith, chatSheet } = useSosChatSessions(useAppSelector(selectSosId));
  // Without contacts the card goes, and the chat sheet with it. The return stands after the hooks,
  // which must run on each render.
  if (contacts.length === 0) return null;
  return (
    <SafetyCard titleKey={texts.EmergencyContacts}>
      {contacts.map((contact, index) => (
        <EmergencyContactCard
          key={contact.mobileNumber}
          title={contact.name}
          mobileNumber={dialableNumberOf(contact)}
          index={index}
          chat={chatWith(contact)}
        />
      ))}
      {chatSheet}
    </SafetyCard>
  );
}

/**
 * The call that the phone couldn't place while it was locked, or the only help there is without a connection.
 */
function DueCall() {
  const theme = useTheme();
  const isDue = useAppSelector(state => selectSos(state).isCallDue);
  const isCutOff = useIsSosCutOff();
  const chosen = useAppSelector(selectContactToCall);
  if (!isDue && !isCutOff) return null;
  // A due call goes before a lost connection. If isDue, the label names the chosen contact, by
  // number where the name is missing, and a press runs placeSosCall. If only the connection is
  // gone, contact stays undefined even when one was chosen, so label and press are both about the
  // police.
  const contact = isDue ? chosen : undefined;
  return (
    <Button
      testID="sos-due-call"
      textKey={contact ? chatTexts.CallPerson : texts.CallPolice}
      args={[contact?.name || contact?.mobileNumber]}
      bgColor={theme.danger}
      textColor={theme.onInverse}
      onPress={isDue ? placeSosCall : showCallingPolice}
    />
  );
}

/** The classic screen lists no chats, but opens that of a contact whose message the rider taps. */
const TappedChat = () => useSosChatSessions(useAppSelector(selectSosId)).chatSheet;

/**
 * Whoever has said that they are safe, and needs help again, doesn't wait until
 * the backend has heard the former.
 */
function NextSos({ ride }: Pick<DesignProps, 'ride'>) {
  const { enableSos } = useAppSelector(selectAppConfig).sosConfig;
  // The selector hook stands first in the chain on purpose: behind enableSos it would be skipped
  // whenever that is off, and hooks may not be called conditionally.
  return useAppSelector(selectIsSafeUnheard) && enableSos && <SOSButtonView ride={ride} />;
}

/**
 * The chat sheet has one place in either design: SosContacts holds it in the new one, TappedChat
 * in the classic one. Showing both would open the sheet twice.
 */
export const SOSActivatedView = ({ ride, isNewDesign, onRecordAudioClick }: DesignProps) => (
  <>
    <DueCall />
    <SosStatus />
    <NextSos ride={ride} />
    <SosSubject />
    {isNewDesign ? (
      <>
        <SOSToolsSection design="sheets" ride={ride} onRecordAudioClick={onRecordAudioClick} />
        <SosContacts />
      </>
    ) : (
      <>
        <SOSBodyView ride={ride} />
        <TappedChat />
      </>
    )}
  </>
);
