/*
 * Draws the panel for a person whom the rider follows: a title, how fresh the position is, the SOS
 * state, a contact card and the chat. Position, SOS status and the chat's subject come in as
 * props, while the view itself keeps the chat's session id and whether its sheet is open. A
 * subject id starts the session, and only with a session does the contact card get its chat button
 * and the sheet get rendered. A request to open the chat is answered with onChatOpened.
 */
import { type ReactNode, useEffect, useState } from 'react';
import { View } from 'react-native';
import { useEachSecond } from '@/app/time/each-second';
import { type ChatRequest, isChatOffered, startChat } from '@/chat/start-chat';
import { ChatSheet } from '@/chat/view/ChatSheet';
import { Text } from '@/design/text/Text';
import { formatTimeFromSeconds } from '@/i18n/formats/times';
import { useTranslate } from '@/i18n/translate';
import { BottomSheetTopBanner } from '@/ride/banners/BottomSheetTopBanner';
import { EmergencyContactCard } from '../contacts/EmergencyContactCard';
import { MapWithPanel } from '../parts/MapWithPanel';
import { SafetyCard } from '../parts/SafetyCard';
import { dial } from '../sos/dial';
import { FollowRideSosOptions } from './follow-status';
import { followTexts as texts } from './follow-texts';
import { SafetyToolsPill } from './SafetyToolsPill';

const OLD_AFTER_SECONDS = 30;

/**
 * The undefined entry matters: MapWithPanel then draws no banner and gives its contents the larger
 * top padding.
 */
const banners = {
  [FollowRideSosOptions.NOT_TRIGGERED]: undefined,
  [FollowRideSosOptions.TRIGGERED]: <BottomSheetTopBanner bannerType="FollowRideSosOn" />,
  [FollowRideSosOptions.SAFE]: <BottomSheetTopBanner bannerType="FollowRideSosSafe" />,
};

/** "live" while positions are known to be coming. */
type SeenAt = number | 'live' | undefined;

function PositionAge({ seenAt }: { seenAt: SeenAt }) {
  // Gives a text only once the position is old, and undefined before that. "live" and a missing
  // position count as 0 seconds, so neither shows an age. A position 29.9 seconds old floors to 29
  // and gives undefined; at 45 seconds the formatter gets (45, false), at 75 seconds (75, true).
  const age = useEachSecond(() => {
    const seconds = typeof seenAt === 'number' ? Math.floor((Date.now() - seenAt) / 1000) : 0;
    return seconds >= OLD_AFTER_SECONDS ? formatTimeFromSeconds(seconds, seconds >= 60) : undefined;
  });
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
  // Without an age there are two cases left: "live" or a recent timestamp, which are both truthy,
  // and undefined, which means that no position has come yet.
  return seenAt ? (
    <Text textKey={texts.FollowedPositionIsLive} type="body-1" tone="success" />
  ) : (
    <Text textKey={texts.FollowedPositionAwaited} type="body-1" tone="muted" />
  );
}

interface FollowRideViewProps {
  person: { name: string; mobileNumber?: string };
  isWaitingForPickup?: boolean;
  seenAt: SeenAt;
  followRideSosStatus: FollowRideSosOptions;
  rideId?: string;
  /** Without a subject there is no chat yet. */
  chat: Omit<ChatRequest, 'subjectId'> & { subjectId?: string };
  shouldOpenChat: boolean;
  onChatOpened(): void;
  onRecenter(): void;
  onBack(): void;
  /** What there is to tell of a ride. */
  children?: ReactNode;
}

/** The panel over the map of somebody whom the rider follows, with the chat. */
export function FollowRideView({
  person,
  followRideSosStatus,
  shouldOpenChat,
  onChatOpened,
  ...props
}: FollowRideViewProps) {
  const t = useTranslate();
  const { kind, subjectId, partnerId } = props.chat;
  const [sessionId, setSessionId] = useState<string>();
  const [isChatOpen, setIsChatOpen] = useState(false);
  // Depends on the three fields and not on the chat object, so that a new object with the same
  // values doesn't start the chat again. Without a subject, or where chat isn't offered, the
  // session id stays as it is.
  useEffect(() => {
    if (subjectId && isChatOffered()) setSessionId(startChat({ kind, subjectId, partnerId }));
  }, [kind, subjectId, partnerId]);
  // The request may come before there is a session. It is kept in isChatOpen, so the sheet opens
  // as soon as the session id is set, even if the caller has withdrawn shouldOpenChat after
  // onChatOpened.
  useEffect(() => {
    if (!shouldOpenChat) return;
    setIsChatOpen(true);
    onChatOpened();
  }, [shouldOpenChat, onChatOpened]);

  // The phrase and the name go in as separate arguments, in a different order for each text. The
  // trim() at the header drops a blank that an empty name would leave at either end.
  const title = props.isWaitingForPickup
    ? t(texts.NameIsWaitingForPickup, [person.name, t(texts.IsWaitingForPickup)])
    : t(texts.FollowingName, [t(texts.Following), person.name]);
  return (
    <MapWithPanel
      testID="follow-ride"
      onBack={props.onBack}
      recenter={{ testID: 'follow-ride-recenter', onPress: props.onRecenter }}
      banner={banners[followRideSosStatus]}
    >
      <View>
        <Text textWithoutTranslation={title.trim()} type="title-3" accessibilityRole="header" />
        <PositionAge seenAt={props.seenAt} />
      </View>
      {followRideSosStatus === FollowRideSosOptions.TRIGGERED && <SafetyToolsPill rideId={props.rideId} />}
      {!!person.name && (
        <SafetyCard>
          <EmergencyContactCard
            title={person.name}
            mobileNumber={person.mobileNumber}
            chat={sessionId ? { sessionId, chatOnPress: () => setIsChatOpen(true) } : undefined}
          />
        </SafetyCard>
      )}
      {props.children}
      {sessionId && (
        <ChatSheet
          isOpen={isChatOpen}
          onClose={() => setIsChatOpen(false)}
          sessionId={sessionId}
          partner={person}
          onCall={person.mobileNumber ? () => dial(person.mobileNumber) : undefined}
        />
      )}
    </MapWithPanel>
  );
}
