import { type ReactNode, useState } from 'react';
import type { ScreenProps } from '@/app/routes/screen-params';
import { useIsInFront } from '@/app/routes/use-is-in-front';
import { useAppSelector } from '@/app/store/hooks';
import { type AppState, dispatch } from '@/app/store/store';
import { isBookingOver } from '@/booking/booking-kind';
import { selectRunningBookingId } from '@/booking/running-ride';
import { selectBookingDetailsWithId } from '@/booking/store/booking-selectors';
import { BetterDriverSwapBanner } from './better-driver/BetterDriverSwapBanner';
import { betterDriverActions } from './better-driver/better-driver-slice';
import { RideConfirmedView } from './screen/RideConfirmedView';
import { isSosRunning } from './sos-running';

const hideSwapBanner = () => void dispatch(betterDriverActions.swapTold());

const isDoneWith = (state: AppState, id?: string) =>
  !!id && isBookingOver(selectBookingDetailsWithId(state, id)?.status) && !isSosRunning(state, id);

type RideConfirmedProps = ScreenProps<'liveTab_homeScreen'> & {
  /** What shows while there is no ride, such as the rider's journey by public transport. */
  journey: ReactNode;
};

/** The first screen of the trips tab: the ride that the rider is in the middle of, if there is one. */
export function RideConfirmed({ bookingId: wantedId, journey }: RideConfirmedProps) {
  const [shownId, setShownId] = useState<string>();
  const isInFront = useIsInFront();
  // A ride that is over stays on screen until the rider is led away, or as long as an SOS is running. After that it
  // must not cover the next ride or a ticket, though it may still wait for its rating.
  const bookingId = useAppSelector(state =>
    selectRunningBookingId(
      state,
      isDoneWith(state, wantedId) ? undefined : wantedId,
      !isInFront && isDoneWith(state, shownId) ? undefined : shownId,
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
