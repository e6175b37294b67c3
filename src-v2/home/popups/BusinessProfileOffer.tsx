import { useEffect, useState } from 'react';
import { store } from '@/app/store/store';
import { namesOfUnderWay } from '@/auth/session/under-way';
import { CreateBusinessProfileModal } from '@/profile/business/CreateBusinessProfileModal';
import { BUSINESS_OFFER, markPopupAsShown } from './popup-frequency';

/** By then, who knows where to go has begun to search, and isn't held up. */
const DELAY_MS = 5000;

interface BusinessProfileOfferProps {
  isAtRest: boolean;
  onOver(): void;
}

export function BusinessProfileOffer({ isAtRest, onOver }: BusinessProfileOfferProps) {
  const [isOpen, setIsOpen] = useState(false);
  useEffect(() => {
    if (!isAtRest) return undefined;
    const timer = setTimeout(() => {
      // Whoever is on a ride or pays has other worries. It comes when they are back at home.
      if (namesOfUnderWay(store.getState()).length > 0) return;
      markPopupAsShown(BUSINESS_OFFER);
      setIsOpen(true);
    }, DELAY_MS);
    return () => clearTimeout(timer);
  }, [isAtRest]);
  return <CreateBusinessProfileModal isOpen={isOpen} onClose={onOver} />;
}
