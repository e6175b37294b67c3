/*
 * Derives what the review shows from the order in the screen's parameters, and turns the actions
 * that ReviewBookingUI sends back into navigation. The summary and the booking body are both
 * worked out from that same order.
 */
import { useState } from 'react';
import { goBack, navigate } from '@/app/routes/navigate';
import type { ScreenProps } from '@/app/routes/screen-params';
import { tellFailure } from '@/design/toast/tell-failure';
import { newId } from '@/platform/ids/new-id';
import { eventsTexts } from '../events-texts';
import { formatDateWithDay } from '../time/visit-time';
import { bookingBodyOf, hasSlotBegun, paymentSummaryOf, ticketItemsOf } from './order-lines';
import { type ReviewAction, ReviewBookingUI } from './ReviewBookingUI';

export function ReviewBookingFlow(order: ScreenProps<'ReviewBooking'>) {
  // newId runs once per mount, so pressing pay repeatedly on one open review hands on the same id,
  // while a review opened anew has another.
  const [begunBy] = useState(newId);
  const paymentSummary = paymentSummaryOf(order);
  const eventDetails = {
    image: order.placeIconUrl,
    name: order.placeName,
    subtitle: order.shortDesc,
    startingPoint: order.startingPoint,
    date: formatDateWithDay(order.selectedDate),
    ticketItem: ticketItemsOf(order),
  };

  function mpDispatch({ type }: ReviewAction) {
    if (type === 'PRESSED_BACK') return goBack();
    // Checked at the press and not on opening, because a slot can begin while the review stays
    // open.
    if (hasSlotBegun(order)) {
      tellFailure(eventsTexts.SlotJustSoldOut);
      return goBack();
    }
    navigate('PaymentView', {
      apiData: bookingBodyOf(order),
      placeId: order.placeId,
      useOldPayload: false,
      startingPoint: order.startingPoint,
      begunBy,
    });
  }

  return (
    <ReviewBookingUI
      eventDetails={eventDetails}
      paymentSummary={paymentSummary}
      showPriceBreakdown={paymentSummary.platformFee > 0}
      mpDispatch={mpDispatch}
    />
  );
}
