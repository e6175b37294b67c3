import { type ReactNode, useState } from 'react';
import { selectBookingId } from '@/app/rider/user-selectors';
import type { ScreenProps } from '@/app/routes/screen-params';
import { useIsInFront } from '@/app/routes/use-is-in-front';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { selectRideToShow } from '@/booking/rides';
import { unlessDone } from '../lifecycle/sos-running';
import { betterDriverActions } from '../lifecycle/updates/better-driver-slice';
import { BetterDriverSwapBanner } from './better-driver/BetterDriverSwapBanner';
import { RideConfirmedView } from './screen/RideConfirmedView';

const hideSwapBanner = () => void dispatch(betterDriverActions.swapTold());

type RideConfirmedProps = ScreenProps<'liveTab_homeScreen'> & {
  /** What shows while there is no ride, such as the rider's journey by public transport. */
  journey: ReactNode;
};

/** The first screen of the trips tab: the ride that the rider is in the middle of, if there is one. */
export function RideConfirmed({ bookingId: wantedId, journey }: RideConfirmedProps) {
  const [shownId, setShownId] = useState<string>();
  const isInFront = useIsInFront();
  // A ride that is over stays on screen until the rider is led away. After that it must not cover the next ride or a
  // ticket, though it may still wait for its rating.
  const bookingId = useAppSelector(state =>
    selectRideToShow(
      state,
      unlessDone(state, wantedId),
      isInFront ? shownId : unlessDone(state, shownId),
      unlessDone(state, selectBookingId(state)),
    ),
  );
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
