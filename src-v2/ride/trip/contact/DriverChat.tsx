/*
 * Joins the chat's bar and sheet for one booking and feeds both from the ride. Whether the sheet
 * is open is shared state, kept outside this component, so other parts of the ride screen can open
 * it too.
 */
import type { RideAPIEntity } from '@/api/entities/rides/rides';
import { isYetToBegin } from '@/booking/booking-kind';
import { ChatBox } from '@/chat/bar/ChatBox';
import { ChatSheet } from '@/chat/view/ChatSheet';
import type { ChatPartner } from '@/chat/view/PartnerPicture';
import { openDriverChat } from '../../lifecycle/reach-driver';
import { closeRideSheet, useIsSheetOpen } from '../../shared/open-sheet';
import { getDriverStageBucket } from '../../stage/stage-table';
import { useRideStatus } from '../../stage/use-ride-status';
import { RideStateLine } from './RideStateLine';
import { useDriverChat } from './use-driver-chat';
import { useIsDriverAtPickup } from './use-is-driver-at-pickup';

interface DriverChatProps {
  /**
   * Names the chat session; the ride's own id goes only to useDriverChat.
   */
  bookingId: string;
  ride: RideAPIEntity;
  driver: ChatPartner;
  onCall(): void;
}

/** The chat with the driver: its sheet, and while that is closed its bar. */
export function DriverChat({ bookingId, ride, driver, onCall }: DriverChatProps) {
  // Becomes true once the ride is no longer waiting to begin.
  const isOnBoard = !isYetToBegin(ride);
  useDriverChat(bookingId, ride.id, isOnBoard);
  const isChatOpen = useIsSheetOpen('chat');
  // Derived from the ride's current status, so the sheet's replies can follow the stage.
  const replyBucket = getDriverStageBucket(useRideStatus(bookingId));
  const isDriverAtPickup = useIsDriverAtPickup(ride);

  const close = () => closeRideSheet('chat');
  return (
    <>
      <ChatBox
        sessionId={bookingId}
        partner={driver}
        isChatOpen={isChatOpen}
        onPress={() => openDriverChat(bookingId)}
      />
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
          // The sheet closes first, so the call starts from the ride screen and not from behind
          // the chat.
          close();
          onCall();
        }}
      />
    </>
  );
}
