/*
 * Joins the refund screen to the store and to support, looking up the past booking by the refund's
 * entityId.
 */
import type { ScreenProps } from '@/app/routes/screen-params';
import { useAppSelector } from '@/app/store/hooks';
import { rideThatCounts } from '@/booking/booking-kind';
import { selectPastBooking } from '@/ride/after/history-slice';
import { openHelpHome } from '@/support/open-help';
import { getInstrumentLabel } from '../receipt/instrument-label';
import { openRideSupport, openTicketSupport } from '../ride-support';
import { RefundDetails } from './RefundDetails';

export function RefundDetailsFlow(params: ScreenProps<'refundDetailsScreen'>) {
  const { entityId, entityType } = params.refundData;
  const booking = useAppSelector(state => selectPastBooking(state, entityId));
  // For a journey, entityId is taken as the ticket's id. Otherwise support needs the booking, and
  // if none is found the general help opens instead.
  const contactSupport = () => {
    if (entityType === 'JOURNEY') openTicketSupport(entityId);
    else if (booking) openRideSupport('rideChat', rideThatCounts(booking));
    else openHelpHome();
  };
  // The props below the spread override those in params, so a label that came with the navigation
  // must be put first by hand.
  return (
    <RefundDetails
      {...params}
      instrumentLabel={
        params.instrumentLabel ?? (booking && getInstrumentLabel(booking.cardInfo, booking.paymentInstrument))
      }
      onHelpPress={openHelpHome}
      onContactSupport={contactSupport}
    />
  );
}
