/*
 * Sells the chosen seats of a trip. With no seat chosen it shows a prompt and a disabled button;
 * from the first seat on it names the seats and hands them to the payment flow. The fare search
 * runs in both cases, so its quotes can be ready before the payment flow appears. The owner hears
 * through `onBuyingChange` when a purchase is being confirmed.
 */
import { View } from 'react-native';
import { Button } from '@/design/button/Button';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import type { SeatUI } from '../../ticket-screens/premium/seat-layout';
import { seatTexts as texts } from '../../tickets/seat-texts';
import { FrfsPaymentFlow } from '../payment/FrfsPaymentFlow';
import { useFrfsSearchAndPolling } from '../payment/use-frfs-search-and-polling';
import type { SeatTrip } from './SeatSelectionFlow';

interface SeatBookingFooterProps {
  trip: SeatTrip;
  /** The chosen ones. */
  seats: readonly SeatUI[];
  /**
   * The most seats that one purchase may hold, shown in the prompt and passed on as the ticket
   * maximum.
   */
  limit: number;
  onBuyingChange(isBuying: boolean): void;
}

/** Sells the chosen seats. The fares are looked up while the rider still chooses. */
export function SeatBookingFooter({ trip, seats, limit, onBuyingChange }: SeatBookingFooterProps) {
  const theme = useTheme();
  const { bottom } = useSafeAreaInsets();
  // The search and the payment flow share this object, so the quotes belong to the ride that is
  // paid for.
  const ride = {
    fromStationCode: trip.fromStopCode,
    toStationCode: trip.toStopCode,
    vehicleType: 'BUS',
    serviceTier: trip.serviceTier,
    routeCode: trip.routeId,
  } as const;
  // Has to stay above the early return: hooks must run on each render, and the search should start
  // with no seat chosen.
  const search = useFrfsSearchAndPolling({ ...ride, enabled: true });
  const labels = seats.map(seat => seat.seatLabel).join(', ');
  // Labels are what the rider reads; the payment gets ids. If 3 and 4 are chosen and 4 is for
  // women, the line says “3, 4” and the note names “4”.
  const forWomen = seats.filter(seat => seat.isLadiesOnly).map(seat => seat.seatLabel);

  // Removing the last seat takes the payment flow out of the tree along with its local state,
  // while the search above keeps its quotes.
  if (seats.length === 0)
    return (
      <View
        testID="seat-prompt"
        style={[theme.style('gap-2 px-4 pt-3 border-t border-fill bg-surface'), { paddingBottom: bottom }]}
      >
        <Text
          textKey={texts.PickSeatToGoOn}
          args={[limit]}
          type="body"
          tone="muted"
          style={theme.style('text-center')}
        />
        <Button textKey={texts.PickSeatButton} testID="pick-seat" disabled />
      </View>
    );
  return (
    <>
      <View style={theme.style('gap-0.5 px-4 py-3 border-t border-fill bg-surface')}>
        <Text
          testID="chosen-seats"
          aria-live="polite"
          textKey={texts.YourSeats}
          args={[labels]}
          type="callout"
        />
        {forWomen.length > 0 && (
          <Text textKey={texts.ChosenLadiesSeat} args={[forWomen.join(', ')]} type="body-4" tone="muted" />
        )}
      </View>
      <FrfsPaymentFlow
        {...ride}
        tripId={trip.tripId}
        seatIds={seats.map(seat => seat.id)}
        maxTotalTickets={limit}
        quotes={search.quotes}
        isSearchLoading={search.isLoading}
        observingFailures={search.observingFailures}
        refetchSearch={search.refetch}
        renewQuotes={search.renew}
        frfsPaymentCallbacks={{ onConfirmingChange: onBuyingChange }}
      />
    </>
  );
}
