/*
 * Joins the tip card to its modal and holds whether the modal is open. Both get the same `tip`, so
 * a change to it reaches the two together.
 */
import { useState } from 'react';
import type { RideAPIEntity } from '@/api/entities/rides/rides';
import { AddTipCard } from './AddTipCard';
import { TippingModal } from './TippingModal';
import type { Tip } from './use-tip-handling';

/** The tip card with the modal that it opens. */
export function TipOffer({ tip, ride }: { tip: Tip; ride: RideAPIEntity }) {
  const [isChoosing, setIsChoosing] = useState(false);
  return (
    <>
      <AddTipCard tip={tip} onOpenTipModal={() => setIsChoosing(true)} />
      <TippingModal visible={isChoosing} tip={tip} driver={ride} onClose={() => setIsChoosing(false)} />
    </>
  );
}
