import { useEffect, useRef } from 'react';
import { dispatch } from '@/app/store/store';
import type { SheetHandle } from '@/design/sheet/shared-refs/refs-context';
import { handleInAppDeepLink } from '@/links/in-app-links';
import { offerPage } from '@/links/offer-page';
import { setPendingOfferModal } from '@/payments/upi/upi-link-slice';
import type { OfferModalContent } from './offer-modal-content';
import { UlvoOfferModal } from './UlvoOfferModal';

/** Anyone can write a link with an offer that leads to a page of their own. */
const open = (address: string) =>
  /^https:/i.test(address) ? offerPage(address) : handleInAppDeepLink(address);

/** The offer that a link brought. It opens with its first render and is shown once. */
export function PendingOfferModal({ offer }: { offer: OfferModalContent }) {
  const sheetRef = useRef<SheetHandle>(null);
  useEffect(() => sheetRef.current?.present(), []);
  return (
    <UlvoOfferModal
      sheetRef={sheetRef}
      offer={offer}
      open={open}
      onDismissed={() => dispatch(setPendingOfferModal(null))}
    />
  );
}
