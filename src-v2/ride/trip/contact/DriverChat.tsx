import type { RideAPIEntity } from '@/api/entities/rides/rides';
import { selectUserProfile } from '@/app/rider/user-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { ChatBox } from '@/chat/bar/ChatBox';
import { useChatMessages } from '@/chat/bar/use-chat-messages';
import { ChatSheet } from '@/chat/view/ChatSheet';
import type { ChatPartner } from '@/chat/view/PartnerPicture';
import { selectPickupDistanceWithid } from '../ride-selectors';
import { closeRideSheet, openRideSheet, useIsSheetOpen } from '../screen/open-sheet';
import { getDriverStageBucket } from '../stage/stage-table';
import { useRideStatus } from '../stage/use-ride-status';
import { useDriverChat } from './use-driver-chat';

/** From here on the rider can see the car. */
const AT_PICKUP_METRES = 50;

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
  const isOpen = useIsSheetOpen('chat');
  const { messages, messageCount, showChatBar, hideChatBar } = useChatMessages(bookingId);
  const profile = useAppSelector(selectUserProfile);
  const replyBucket = getDriverStageBucket(useRideStatus(bookingId));
  const isNear = useAppSelector(
    state => (selectPickupDistanceWithid(state, ride.id) ?? Number.POSITIVE_INFINITY) <= AT_PICKUP_METRES,
  );
  // What was said before the rider got in has been dealt with.
  const isStale = isOnBoard && (messages.at(-1)?.timestamp ?? 0) <= Date.parse(ride.rideStartTime ?? '');

  const close = () => {
    hideChatBar();
    closeRideSheet('chat');
  };
  return (
    <>
      {showChatBar && !isOpen && !isStale && (
        <ChatBox
          messages={messages}
          messageCount={messageCount}
          partner={driver}
          riderName={[profile?.firstName, profile?.lastName].filter(Boolean).join(' ')}
          onPress={() => openRideSheet('chat')}
        />
      )}
      <ChatSheet
        isOpen={isOpen}
        onClose={close}
        sessionId={bookingId}
        partner={driver}
        subtitle={[ride.vehicleNumber, ride.vehicleModel].filter(Boolean).join(' · ')}
        replyBucket={replyBucket}
        isDriverAtPickup={!isOnBoard && (isNear || replyBucket === 'driverIsAtPickup')}
        onCall={() => {
          close();
          onCall();
        }}
      />
    </>
  );
}
