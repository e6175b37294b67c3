/*
 * Ties the seats chosen on a trip to the rescheduling of a booked ticket. The booking, the trip
 * and the seat ids go into `useFrfsReschedule`; its state and handlers come back out into the
 * footer, which confirms, and into the status screen, which reports the outcome and leads back to
 * the ticket.
 */
import { goBack } from '@/app/routes/navigate';
import { dispatch } from '@/app/store/store';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { useTheme } from '@/design/theme/theme';
import { journeyActions } from '../../journey/journey-slice';
import { buildRescheduleOffered, type RescheduleContext } from '../../journey/reschedule';
import { RescheduleStatusScreen } from '../reschedule/RescheduleStatusScreen';
import { useFrfsReschedule } from '../reschedule/use-frfs-reschedule';
import { PremiumRescheduleFooter } from './PremiumRescheduleFooter';
import type { SeatTrip } from './SeatSelectionFlow';

interface RescheduleSeatsProps {
  trip: SeatTrip;
  journeyId: string;
  /**
   * Undefined when the journey has no reschedule context; the leg order and categories are then
   * undefined too.
   */
  booked: RescheduleContext | undefined;
  seatIds: readonly string[];
  /** How many seats of the trip are still free. */
  openSeats: number;
}

/** Moves a booked ticket to the chosen seats. */
export function RescheduleSeats({ trip, journeyId, booked, seatIds, openSeats }: RescheduleSeatsProps) {
  const theme = useTheme();
  const { bottom } = useSafeAreaInsets();
  const reschedule = useFrfsReschedule({
    journeyId,
    legOrder: booked?.legOrder,
    tripId: trip.tripId,
    routeCode: trip.routeId,
    fromStationCode: trip.fromStopCode,
    toStationCode: trip.toStopCode,
    offered: buildRescheduleOffered(booked?.categories, seatIds),
    // Drops the reschedule data kept for this journey. `void` discards what `dispatch` returns, so
    // the callback gives nothing back.
    onBeforeExit: () =>
      void dispatch(journeyActions.clearJourneyReschedule({ id: journeyId, payload: undefined })),
  });
  // An unknown booking counts as one seat. With a quantity of 3 and two ids, one seat remains, and
  // surplus ids can't push that below 0. `openSeats` is compared with the whole booking, not with
  // what remains to be chosen.
  const requiredSeatCount = booked?.quantity ?? 1;
  return (
    <>
      <PremiumRescheduleFooter
        isSubmitting={reschedule.isSubmitting}
        seatsRemaining={Math.max(0, requiredSeatCount - seatIds.length)}
        requiredSeatCount={requiredSeatCount}
        insufficientSeats={openSeats < requiredSeatCount}
        bottomInset={bottom}
        backgroundColor={theme.surface}
        buttonColor={theme.primary}
        textColor={theme.onPrimary}
        secondaryTextColor={theme.muted}
        onConfirm={reschedule.onConfirm}
        onChooseAnotherTrip={goBack}
      />
      <RescheduleStatusScreen
        status={reschedule.rescheduleStatus}
        errorMessage={reschedule.rescheduleErrorMessage}
        onExit={reschedule.onExitToTicket}
      />
    </>
  );
}
