import { useEffect, useRef } from 'react';
import { dispatch } from '@/app/store/store';
import type { SheetHandle } from '@/design/sheet/shared-refs/refs-context';
import { setPendingOfferModal } from '@/payments/upi/upi-link-slice';
import type { OfferModalContent } from './offer-modal-content';
import { UlvoOfferModal } from './UlvoOfferModal';

/** The offer that a link brought. It opens with its first render and is shown once. */
export function PendingOfferModal({ offer }: { offer: OfferModalContent }) {
  const sheetRef = useRef<SheetHandle>(null);
  useEffect(() => sheetRef.current?.present(), []);
  return (
    <UlvoOfferModal
      sheetRef={sheetRef}
      offer={offer}
      onDismissed={() => dispatch(setPendingOfferModal(null))}
    />
  );
}
