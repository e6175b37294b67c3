import { useEffect, useRef } from 'react';
import { PopUpModal } from '@/design/sheet/PopUpModal';
import type { SheetHandle } from '@/design/sheet/shared-refs/refs-context';
import { CancelRideSteps } from './CancelRideSteps';

interface CancelRideProps {
  bookingId: string;
  isOpen: boolean;
  /** The sheet has closed, or is to close, and the ride goes on. */
  onClose(): void;
  onCancelled(): void;
}

/** The sheet in which riders cancel a ride that has a driver. */
export function CancelRide({ isOpen, ...steps }: CancelRideProps) {
  const sheet = useRef<SheetHandle>(null);
  useEffect(() => {
    if (isOpen) sheet.current?.present();
    else sheet.current?.dismiss();
  }, [isOpen]);
  return (
    <PopUpModal sheetRef={sheet} showHandle isScrollable borderRadius={24} onDismissed={steps.onClose}>
      <CancelRideSteps {...steps} />
    </PopUpModal>
  );
}
