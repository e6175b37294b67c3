/*
 * Shows somebody whom the rider follows: a map with a panel that tells how fresh the position is,
 * whether help may be needed, and how to call or write. The caller supplies position, SOS status
 * and ride details, while the view itself holds the chat session and whether the chat is open. A
 * session starts once a subject is known and chat is offered, and until then the chat parts are
 * left out. The same session feeds the news box, the contact card and the chat sheet.
 */
import { type ReactNode, useEffect, useState } from 'react';
import { View } from 'react-native';
import { serverNow } from '@/app/time/each-second';
import { useEachSecond } from '@/app/time/use-each-second';
import { ChatBox } from '@/chat/bar/ChatBox';
import { type ChatRequest, isChatOffered, startChat } from '@/chat/start-chat';
import { ChatSheet } from '@/chat/view/ChatSheet';
import { Text } from '@/design/text/Text';
import { formatTimeFromSeconds } from '@/i18n/formats/times';
import { useTranslate } from '@/i18n/translate';
import { type ContactChat, EmergencyContactCard } from '@/safety/contacts/EmergencyContactCard';
import { MapWithPanel, type MapWithPanelProps } from '@/safety/parts/MapWithPanel';
import { SafetyCard } from '@/safety/parts/SafetyCard';
import { dial } from '@/safety/sos/dial';
import { BottomSheetTopBanner } from '../../banners/BottomSheetTopBanner';
import type { SeenAt } from '../../tracking/use-driver-tracking';
import { FollowRideOptions, FollowRideSosOptions } from './follow-status';
import { followTexts as texts } from './follow-texts';
import { SafetyToolsPill } from './SafetyToolsPill';

/**
 * From this age on, a position is shown with its age as a warning and no longer as live.
 */
const OLD_AFTER_SECONDS = 30;

/**
 * Has an entry for each SOS status. Without an SOS there is no banner.
 */
const banners = {
  [FollowRideSosOptions.NOT_TRIGGERED]: undefined,
  [FollowRideSosOptions.TRIGGERED]: <BottomSheetTopBanner bannerType="FollowRideSosOn" />,
  [FollowRideSosOptions.SAFE]: <BottomSheetTopBanner bannerType="FollowRideSosSafe" />,
};

interface Person {
  name: string;
  mobileNumber?: string;
}

/** Whom the rider calls or writes to. Their name may be missing. */
const contactNameOf = ({ name, mobileNumber = '' }: Person) => name || mobileNumber;

/**
 * Picks one line about the position, and the order of the cases matters. What is known about the
 * person comes before the age, since an old position says little once the ride has ended or nobody
 * tells where they are.
 */
function PositionAge({ seenAt, hasRideEnded, isUnseen, followRideSosStatus }: Omit<PanelProps, 'person'>) {
  const age = useEachSecond(() => {
    // A `seenAt` that isn't a number counts as zero seconds old, so it never becomes a warning.
    // With a number, 29 seconds still reads as live, while 30 seconds shows the age.
    const seconds = typeof seenAt === 'number' ? Math.floor((serverNow() - seenAt) / 1000) : 0;
    return seconds >= OLD_AFTER_SECONDS ? formatTimeFromSeconds(seconds, seconds >= 60) : undefined;
  });
  if (isUnseen && followRideSosStatus === FollowRideSosOptions.SAFE) return null;
  // An unseen person whose SOS is still on isn't caught here and goes on to the cases below.
  if (isUnseen && followRideSosStatus === FollowRideSosOptions.NOT_TRIGGERED)
    return <Text textKey={texts.FollowedRideIsUnseen} type="body-1" tone="warning" />;
  if (hasRideEnded) return <Text textKey={texts.FollowedRideEndedInSos} type="body-1" tone="warning" />;
  if (age)
    return (
      <Text
        testID="position-age"
        textKey={texts.FollowedPositionAge}
        args={[age]}
        type="body-1"
        tone="warning"
      />
    );
  return seenAt ? (
    <Text textKey={texts.FollowedPositionIsLive} type="body-1" tone="success" />
  ) : (
    <Text textKey={texts.FollowedPositionAwaited} type="body-1" tone="muted" />
  );
}

interface PanelProps {
  person: Person;
  isWaitingForPickup?: boolean;
  /** The car no longer tells where they are. */
  hasRideEnded?: boolean;
  /** They have called for help, and nobody tells where. Unless they are safe, they may need it still. */
  isUnseen?: boolean;
  /**
   * A time in milliseconds on the server's clock, or another value. Without one, the panel says
   * that the position is awaited.
   */
  seenAt: SeenAt;
  followRideSosStatus: FollowRideSosOptions;
  rideId?: string;
  /** What there is to tell of a ride. It stays during an SOS: the police will ask for the plate. */
  children?: ReactNode;
}

function FollowRideDefaultScreen({ person, chat, ...panel }: PanelProps & { chat?: ContactChat }) {
  const t = useTranslate();
  const { isUnseen, followRideSosStatus: status } = panel;
  // For someone unseen, silence is no good sign, so anything but `SAFE` offers the tools. For
  // someone seen, it takes a triggered SOS. `NOT_TRIGGERED` thus gives true when unseen and false
  // otherwise.
  const mayNeedHelp = isUnseen
    ? status !== FollowRideSosOptions.SAFE
    : status === FollowRideSosOptions.TRIGGERED;
  // Empty when both name and number are missing. The contact card is then left out.
  const title = contactNameOf(person);
  // The arguments differ in order: the waiting title puts the name first, the following title puts
  // it second. They have to match the placeholders of their texts.
  const [followRideTitleKey, followRideTitleArgs] = panel.isWaitingForPickup
    ? [texts.NameIsWaitingForPickup, [person.name, t(texts.IsWaitingForPickup)]]
    : [person.name ? texts.FollowingName : texts.Following, [t(texts.Following), person.name]];
  return (
    <>
      <View>
        <Text
          textKey={followRideTitleKey}
          args={followRideTitleArgs}
          type="title-3"
          accessibilityRole="header"
        />
        <PositionAge {...panel} />
      </View>
      {mayNeedHelp && <SafetyToolsPill rideId={panel.rideId} />}
      {!!title && (
        <SafetyCard>
          <EmergencyContactCard title={title} mobileNumber={person.mobileNumber} chat={chat} />
        </SafetyCard>
      )}
      {panel.children}
    </>
  );
}

/**
 * The chat sheet of the person followed. It offers a call only if there is a number to dial.
 */
const FollowRideChat = ({
  person,
  ...sheet
}: {
  person: Person;
  sessionId: string;
  isOpen: boolean;
  onClose(): void;
}) => (
  <ChatSheet
    {...sheet}
    partner={{ name: contactNameOf(person) }}
    onCall={person.mobileNumber ? () => dial(person.mobileNumber) : undefined}
  />
);

interface FollowRideViewProps extends PanelProps, Pick<MapWithPanelProps, 'sheetAnimatedPosition'> {
  /** There is no chat before `subjectId` is known. */
  chat: Omit<ChatRequest, 'subjectId'> & { subjectId?: string };
  /**
   * A request from outside to open the chat. It may come before the session exists and takes
   * effect as soon as there is one.
   */
  shouldOpenChat: boolean;
  /**
   * Tells the owner that the request has been met. While `shouldOpenChat` stays true, passing a
   * new function here opens the chat again, even if the rider has just closed it.
   */
  onChatOpened(): void;
  onRecenter(): void;
  onBack(): void;
}

/** The panel over the map of somebody whom the rider follows, with the chat. */
export function FollowRideView({
  sheetAnimatedPosition,
  chat,
  shouldOpenChat,
  onChatOpened,
  onRecenter,
  onBack,
  ...panel
}: FollowRideViewProps) {
  // Taken apart so that the effect below depends on the single values. A new `chat` object with
  // the same content then doesn't start the chat again.
  const { kind, subjectId, partnerId } = chat;
  const [sessionId, setSessionId] = useState<string>();
  const [followRideStatus, setFollowRideStatus] = useState<FollowRideOptions>(FollowRideOptions.NORMAL);
  useEffect(() => {
    if (subjectId && isChatOffered()) setSessionId(startChat({ kind, subjectId, partnerId }));
  }, [kind, subjectId, partnerId]);
  useEffect(() => {
    // Leaves without calling `onChatOpened` as long as there is no session, so the request stays
    // pending and isn't lost.
    if (!shouldOpenChat || !sessionId) return;
    setFollowRideStatus(FollowRideOptions.CHAT);
    onChatOpened();
  }, [shouldOpenChat, sessionId, onChatOpened]);

  // The open state is shared by the box and the sheet. Closing the sheet sets it back to `NORMAL`,
  // and the session lives on for the next opening.
  const isChatOpen = followRideStatus === FollowRideOptions.CHAT;
  const chatOnPress = () => setFollowRideStatus(FollowRideOptions.CHAT);
  return (
    <MapWithPanel
      testID="follow-ride"
      onBack={onBack}
      recenter={{ testID: 'follow-ride-recenter', onPress: onRecenter }}
      news={
        sessionId && (
          <ChatBox
            sessionId={sessionId}
            partner={{ name: contactNameOf(panel.person) }}
            isChatOpen={isChatOpen}
            onPress={chatOnPress}
          />
        )
      }
      sheetAnimatedPosition={sheetAnimatedPosition}
      banner={banners[panel.followRideSosStatus]}
    >
      <FollowRideDefaultScreen {...panel} chat={sessionId ? { sessionId, chatOnPress } : undefined} />
      {sessionId && (
        <FollowRideChat
          person={panel.person}
          sessionId={sessionId}
          isOpen={isChatOpen}
          onClose={() => setFollowRideStatus(FollowRideOptions.NORMAL)}
        />
      )}
    </MapWithPanel>
  );
}
