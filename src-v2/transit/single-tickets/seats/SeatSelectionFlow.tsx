/*
 * Loads the seats of one trip and lets the rider choose among them, either to buy or to move a
 * booked ticket; a `journeyId` makes it the latter. The layout feeds the seat choice, and the
 * choice feeds both the seat map and the footer. While a purchase is being confirmed the map takes
 * no presses, and when it ends the seats are loaded again.
 */
import { useEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import { useFrfsTripTripIdRouteRouteIdSeatsGetQuery } from '@/app/endpoints/bus-seats';
import type { ScreenProps } from '@/app/routes/screen-params';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { showToast } from '@/design/toast/show-toast';
import { useTranslate } from '@/i18n/translate';
import { selectUnpaidBooking } from '../../booking/purchase/ticket-orders-slice';
import { selectJourneyWithId } from '../../journey/journey-selectors';
import { mapSeatLayoutRespToSeatLayoutUI, type SeatLayoutUI } from '../../ticket-screens/premium/seat-layout';
import { seatTexts as texts } from '../../tickets/seat-texts';
import { RescheduleSeats } from './RescheduleSeats';
import { SeatBookingFooter } from './SeatBookingFooter';
import { SeatSelectionUI } from './SeatSelectionUI';
import { isOpen, useSeatChoice } from './use-seat-choice';

export type SeatTrip = ScreenProps<'SeatSelectionScreen'>;

/** Seats that are kept for the rider, who has booked but not paid them, can still be paid. */
const withOwnSeats = (layout: SeatLayoutUI, own: readonly string[] = []): SeatLayoutUI => ({
  ...layout,
  seats: layout.seats.map(seat =>
    seat.status === 'BLOCKED' && own.includes(seat.id) ? { ...seat, status: 'AVAILABLE' } : seat,
  ),
});

/** Chooses the seats on one trip of a bus, to buy them or to move a booked ticket there. */
export function SeatSelectionFlow(trip: SeatTrip) {
  const { tripId, routeId, fromStopCode, toStopCode, vehicleNumber, journeyId } = trip;
  const t = useTranslate();
  // Seats change while the screen is closed, so a cached layout is fetched again on mount.
  const query = useFrfsTripTripIdRouteRouteIdSeatsGetQuery(
    { tripId, routeId, fromStopCode, toStopCode, vehicleNumber },
    { refetchOnMountOrArgChange: true },
  );
  const ride = { tripId, fromStationCode: fromStopCode, toStationCode: toStopCode };
  // No ride is passed when a ticket is moved, as an unpaid booking matters only to a purchase.
  const unpaid = useAppSelector(state => selectUnpaidBooking(state, journeyId ? undefined : ride));
  // Undefined until the seats arrive. A blocked seat whose id is in the unpaid booking becomes
  // available here, and a seat blocked for someone else stays blocked.
  const layout = query.data && withOwnSeats(mapSeatLayoutRespToSeatLayoutUI(query.data), unpaid?.seatIds);
  const booked = useAppSelector(state => selectJourneyWithId(state, journeyId)?.rescheduleContext);
  const cap = useAppSelector(selectAppConfig).uiConfig.maxTicketsPerBooking.default;
  // A moved ticket keeps its number of seats: a booking of three allows three, and an unknown
  // booking allows one. A purchase uses the configured maximum.
  const limit = journeyId ? (booked?.quantity ?? 1) : cap;
  const choice = useSeatChoice(layout?.seats ?? [], limit, () =>
    journeyId
      ? showToast(texts.SeatLimitOfBooking, {
          args: [limit === 1 ? t(texts.OneSeat) : t(texts.SeveralSeats, [limit])],
        })
      : showToast(texts.SeatLimitReached, { args: [limit] }),
  );

  const [isBuying, setIsBuying] = useState(false);
  // A ref, because remembering the previous value shouldn't cause a render.
  const wasBuying = useRef(false);
  // Loads the seats again when a purchase ends, even without success: other riders may have taken some.
  useEffect(() => {
    // Compares before the next line overwrites the old value. On the first run both are false, so
    // nothing is fetched twice.
    if (wasBuying.current && !isBuying) query.refetch();
    wasBuying.current = isBuying;
  }, [isBuying, query.refetch]);

  // Counted after the rider's own unpaid seats have been made available again.
  const openSeats = layout?.seats.filter(isOpen).length ?? 0;
  // Nothing is shown until the layout is there. Moving a ticket gets its footer even with no open
  // seat, since that footer offers another trip; a purchase without open seats yields `false`,
  // which React doesn't draw.
  const footer = () => {
    if (!layout) return undefined;
    if (journeyId)
      return (
        <RescheduleSeats
          trip={trip}
          journeyId={journeyId}
          booked={booked}
          seatIds={choice.ids}
          openSeats={openSeats}
        />
      );
    return (
      openSeats > 0 && (
        <SeatBookingFooter trip={trip} seats={choice.chosen} limit={limit} onBuyingChange={setIsBuying} />
      )
    );
  };
  // Without a press handler the choice can't change under a running purchase. `isFull` is left to
  // purchases, because the reschedule footer reports a lack of seats itself.
  return (
    <View style={{ flex: 1 }}>
      <SeatSelectionUI
        trip={trip}
        query={{ ...query, data: layout }}
        selectedIds={choice.ids}
        isFull={openSeats === 0 && !journeyId}
        onSeatPress={isBuying ? undefined : choice.handleSeatPress}
      />
      {footer()}
    </View>
  );
}
