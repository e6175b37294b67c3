import { useRef, useState } from 'react';
import { useOneAtATime } from '@/app/async/use-one-at-a-time';
import { gotoStage } from '@/app/session/goto-stage';
import { BottomSheetStage } from '@/app/session/session-enums';
import { selectIsPetRide } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { useConfirmRide } from '@/ride/booking/confirm/use-confirm-ride';
import { useFreeTime } from '@/ride/later/overlap/use-free-time';
import { areShownFaresValid } from '../../search/flow/fares-valid';
import { isAmbulance, isWomenDriverTier } from '../../search/options/service-tiers';
import { bringsPet, type PricingItem } from '../../search/pricing/pricing-item';
import { leaveOldFares } from './leave-old-fares';
import { openSummary } from './open-summary';

type Agreement = 'ambulance' | 'womenDrivers' | 'pet';

/** What a button or a slide needs in order to book. */
export interface ConfirmControl {
  isEnabled: boolean;
  /** The ride is being booked. */
  isBusy: boolean;
  areFaresValid(): boolean;
  onExpired(): void;
  /** Books the ride. `pullBack` returns the slide to its start afterwards, also when the booking failed. */
  onComplete(pullBack: () => void): void;
  press(): void;
}

interface Choice {
  chosen: readonly PricingItem[];
  /** False while there is nothing to book, or the fares are being renewed. */
  isReady: boolean;
  /** The chosen card covers two options: a pickup at the gate and the taxi queue. */
  hasTwoWays: boolean;
}

function agreementsFor(chosen: readonly PricingItem[], isPetRide: boolean): Agreement[] {
  if (chosen.some(isAmbulance)) return ['ambulance'];
  const first: Agreement[] = chosen.some(isWomenDriverTier) ? ['womenDrivers'] : [];
  return chosen[0] && bringsPet(chosen[0], isPetRide) ? [...first, 'pet'] : first;
}

/** From the rider's "yes" to the booking, with what has to be agreed to in between. */
export function useConfirmChoice({ chosen, isReady, hasTwoWays }: Choice) {
  const { confirm, isConfirming } = useConfirmRide();
  const isPetRide = useAppSelector(selectIsPetRide);
  const { isFreeForSearch, isFreeToBook, tellOfRideAhead, notice } = useFreeTime();
  const { isRunning: isLookingAtRides, run } = useOneAtATime();
  const [open, setOpen] = useState<readonly Agreement[]>([]);
  const pullBack = useRef<() => void>(undefined);

  const release = () => {
    pullBack.current?.();
    pullBack.current = undefined;
  };
  // Nobody has to cancel a ride that is booked for later before an ambulance comes.
  const isUrgent = chosen.some(isAmbulance);
  const confirmSelection = async () => {
    if (hasTwoWays) gotoStage(BottomSheetStage.ChooseTripMode, 'chooseRide_two_ways');
    else if (!openSummary(chosen[0]) && (isUrgent || (await isFreeToBook()))) await confirm(tellOfRideAhead);
    release();
  };
  const ask = async (agreements: readonly Agreement[]) => {
    setOpen(agreements);
    if (agreements.length === 0) await confirmSelection();
  };
  const routeAfterConfirm = (giveBack?: () => void) =>
    run(async () => {
      if (!isUrgent && !(await isFreeForSearch())) return giveBack?.();
      pullBack.current = giveBack;
      await ask(agreementsFor(chosen, isPetRide));
    });

  const control: ConfirmControl = {
    isEnabled: isReady && !isConfirming && !isLookingAtRides,
    isBusy: isConfirming || isLookingAtRides,
    areFaresValid: areShownFaresValid,
    onExpired: leaveOldFares,
    onComplete: routeAfterConfirm,
    press: () => (areShownFaresValid() ? routeAfterConfirm() : leaveOldFares()),
  };
  return {
    control,
    /** Tells of the ride that the rider has already for that time. */
    notice,
    asked: open[0],
    agree: () => run(() => ask(open.slice(1))),
    refuse() {
      if (open.length === 0) return;
      setOpen([]);
      release();
    },
  };
}
