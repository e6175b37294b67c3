/*
 * Puts the screen of one ride and the banner about a swapped driver side by side.
 */
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { betterDriverActions } from '../lifecycle/updates/better-driver-slice';
import { BetterDriverSwapBanner } from './better-driver/BetterDriverSwapBanner';
import { RideConfirmedView } from './screen/RideConfirmedView';

/**
 * Kept outside the component so that it stays the same function: the banner's timer starts anew
 * whenever onHide changes.
 */
const hideSwapBanner = () => void dispatch(betterDriverActions.swapTold());

/** The trips tab while it shows a ride. */
export function RideConfirmed({ bookingId }: { bookingId: string }) {
  const isSwapNew = useAppSelector(state => !!state.betterDriver.isSwapNew);
  // The key mounts the view anew for another booking, so no local state of the last one is left.
  // The banner stands outside it and outlives that change.
  return (
    <>
      <RideConfirmedView key={bookingId} bookingId={bookingId} />
      <BetterDriverSwapBanner visible={isSwapNew} onHide={hideSwapBanner} />
    </>
  );
}
