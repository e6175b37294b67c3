import { type ReactNode, useEffect, useRef } from 'react';
import { PopUpModal } from '@/design/sheet/PopUpModal';
import type { SheetHandle } from '@/design/sheet/shared-refs/refs-context';
import { CancelRideSteps } from './CancelRideSteps';
import { useCancelIntent } from './use-cancel-intent';

interface CancelRideProps {
  bookingId: string;
  showCancellationReasonModal: boolean;
  /** For a ride that has begun: how it ends without being cancelled. */
  howItEnds?: ReactNode;
  /** The sheet has closed, or is to close, and the ride goes on. */
  onClose(): void;
  onRideConfirmedCancel(): void;
}

/** The sheet in which riders cancel a ride that has a driver. */
export function CancelRide({ showCancellationReasonModal, ...steps }: CancelRideProps) {
  const cancellationReasonBottomsheetModalRef = useRef<SheetHandle>(null);
  const intent = useCancelIntent(steps.bookingId);
  useEffect(() => {
    if (showCancellationReasonModal) cancellationReasonBottomsheetModalRef.current?.present();
    else cancellationReasonBottomsheetModalRef.current?.dismiss();
  }, [showCancellationReasonModal]);
  return (
    <PopUpModal
      sheetRef={cancellationReasonBottomsheetModalRef}
      showHandle
      isScrollable
      borderRadius={24}
      onDismissed={steps.onClose}
    >
      <CancelRideSteps {...steps} intent={intent} />
    </PopUpModal>
  );
}
