/*
 * Takes a confirmed choice either straight to the booking or first through an agreement.
 * `routeAfterConfirm` keeps the slider's callback and decides which way to go; `agree` continues
 * to the booking and `refuse` ends the attempt. The callback waits in a ref meanwhile, as the
 * answer comes in a later render.
 */
import { useRef, useState } from 'react';
import { selectIsPetRide } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { useConfirmRide } from '@/ride/booking/confirm/use-confirm-ride';
import { areFaresValid } from '../flow/fares-valid';
import { isAmbulance } from '../options/service-tiers';
import type { PricingItem } from '../pricing/pricing-item';
import { selectSearch } from '../record/search-selectors';
import { showTimedOutToast } from './timed-out-toast';

type Agreement = 'pet' | 'ambulance';

/** From the rider's "yes" to the booking, with what has to be agreed to in between. */
export function useConfirmChoice(chosen: readonly PricingItem[]) {
  const { confirm, isConfirming } = useConfirmRide();
  const isPetRide = useAppSelector(selectIsPetRide);
  const [asked, setAsked] = useState<Agreement>();
  const pullBack = useRef<() => void>(undefined);

  // Clearing the ref after the call means that a second release for the same attempt does nothing.
  const release = () => {
    pullBack.current?.();
    pullBack.current = undefined;
  };
  const book = async () => {
    setAsked(undefined);
    await confirm();
    release();
  };

  return {
    isConfirming,
    asked,
    // The store and the clock are read when this is called, so the check doesn't rest on values
    // from the last render.
    areFaresValid: () => areFaresValid(selectSearch(store.getState()), serverNow()),
    onExpired: showTimedOutToast,
    /** The slider is given back once the ride is booked, or isn't. */
    routeAfterConfirm(giveBack: () => void) {
      pullBack.current = giveBack;
      // An ambulance goes before a pet: with both true, only the ambulance agreement is asked for.
      if (chosen.some(isAmbulance)) setAsked('ambulance');
      else if (isPetRide) setAsked('pet');
      else void book();
    },
    agree: () => void book(),
    refuse() {
      // `book` clears `asked` before it waits for the booking. A refusal that comes after that,
      // such as from a closing sheet, must not give the slider back early.
      if (!asked) return;
      setAsked(undefined);
      release();
    },
  };
}
