import { useEffect, useEffectEvent } from 'react';
import { useWindowDimensions } from 'react-native';
import type { RideAPIEntity } from '@/api/entities/rides/rides';
import { selectUserProfile } from '@/app/rider/user-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { ChatBox } from '@/chat/bar/ChatBox';
import { useChatMessages } from '@/chat/bar/use-chat-messages';
import { ChatSheet } from '@/chat/view/ChatSheet';
import type { ChatPartner } from '@/chat/view/PartnerPicture';
import { closeRideSheet, useIsSheetOpen } from '../screen/open-sheet';
import { getDriverStageBucket } from '../stage/stage-table';
import { useRideStatus } from '../stage/use-ride-status';
import { RideStateLine } from './RideStateLine';
import { openDriverChat } from './reach-driver';
import { useDriverChat } from './use-driver-chat';
import { useIsDriverAtPickup } from './use-is-driver-at-pickup';

/** On a phone lower than this the chat bar covers the car, so it hides after a while. The badge stays. */
const SMALL_PHONE = { height: 700, barMs: 6000 };

interface DriverChatProps {
  bookingId: string;
  ride: RideAPIEntity;
  driver: ChatPartner;
  onCall(): void;
}

/** The chat with the driver: its sheet, and while that is closed its bar. */
export function DriverChat({ bookingId, ride, driver, onCall }: DriverChatProps) {
  const isOnBoard = ride.status !== 'NEW' && ride.status !== 'UPCOMING';
  useDriverChat(bookingId, ride.id, isOnBoard);
  const isChatOpen = useIsSheetOpen('chat');
  const { readableMessages, messageCountLogic, showChatBar, hideChatBar } = useChatMessages(bookingId);
  const profile = useAppSelector(selectUserProfile);
  const replyBucket = getDriverStageBucket(useRideStatus(bookingId));
  const isDriverAtPickup = useIsDriverAtPickup(ride);
  // Once the rider is on board, messages from before the start don't matter.
  const isStale =
    isOnBoard && (readableMessages.at(-1)?.timestamp ?? 0) <= Date.parse(ride.rideStartTime ?? '');

  const givesWay = useWindowDimensions().height < SMALL_PHONE.height && !isOnBoard;
  const newestId = readableMessages.at(-1)?.id;
  const giveWay = useEffectEvent(hideChatBar);
  useEffect(() => {
    if (!givesWay || !newestId) return undefined;
    const timer = setTimeout(() => giveWay(), SMALL_PHONE.barMs);
    return () => clearTimeout(timer);
  }, [givesWay, newestId]);

  const close = () => {
    hideChatBar();
    closeRideSheet('chat');
  };
  return (
    <>
      {showChatBar && !isChatOpen && !isStale && (
        <ChatBox
          messages={readableMessages}
          messageCount={messageCountLogic}
          partner={driver}
          riderName={[profile?.firstName, profile?.lastName].filter(Boolean).join(' ')}
          onPress={() => openDriverChat(bookingId)}
        />
      )}
      <ChatSheet
        isOpen={isChatOpen}
        onClose={close}
        sessionId={bookingId}
        partner={driver}
        subtitle={[ride.vehicleNumber, ride.vehicleModel].filter(Boolean).join(' · ')}
        news={<RideStateLine bookingId={bookingId} />}
        replyBucket={replyBucket}
        isDriverAtPickup={isDriverAtPickup}
        onCall={() => {
          close();
          onCall();
        }}
      />
    </>
  );
}
