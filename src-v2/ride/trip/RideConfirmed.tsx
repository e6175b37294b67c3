import { type ReactNode, useState } from 'react';
import type { ScreenProps } from '@/app/routes/screen-params';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { selectRunningBookingId } from '@/booking/running-ride';
import { BetterDriverSwapBanner } from './better-driver/BetterDriverSwapBanner';
import { betterDriverActions } from './better-driver/better-driver-slice';
import { RideConfirmedView } from './screen/RideConfirmedView';

const hideSwapBanner = () => void dispatch(betterDriverActions.swapTold());

type RideConfirmedProps = ScreenProps<'liveTab_homeScreen'> & {
  /** What shows while there is no ride, such as the rider's journey by public transport. */
  journey: ReactNode;
};

/** The first screen of the trips tab: the ride that the rider is in the middle of, if there is one. */
export function RideConfirmed({ bookingId: wantedId, journey }: RideConfirmedProps) {
  const [shownId, setShownId] = useState<string>();
  // A ride that is over stays on screen until the rider is led away, since an SOS may still be running.
  const bookingId = useAppSelector(state => selectRunningBookingId(state, wantedId, shownId));
  const isSwapNew = useAppSelector(state => !!state.betterDriver.isSwapNew);
  if (bookingId !== shownId) setShownId(bookingId);
  if (!bookingId) return journey;
  return (
    <>
      <RideConfirmedView key={bookingId} bookingId={bookingId} />
      <BetterDriverSwapBanner visible={isSwapNew} onHide={hideSwapBanner} />
    </>
  );
}
