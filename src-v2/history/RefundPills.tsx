/*
 * Shows how far the refunds of a history entry have come, and tells beforehand whether there are
 * any. Both parts read the booking when the entry has one and turn to the journey only without it.
 */
import { toBookingRefundData, toJourneyRefundData } from '@/payments/refunds/extract-refund-data';
import { DepositRefundPill, RefundStatusPill } from '@/payments/refunds/RefundStatusPill';
import { type RefundData, toDepositRefundData } from '@/payments/refunds/refund-data';
import { getStatusDisplayTextKey } from '@/payments/refunds/refund-table';
import type { BookingDetailCardProps } from './entries/history-entry';

/**
 * A booking counts with a refund of its fare or of its deposit, a journey only with the former.
 * The top card of the details asks this first, so that it draws no empty row around the pills.
 */
export const hasRefund = ({ bookingDetail: booking, journeyInfoResp: journey }: BookingDetailCardProps) =>
  !!(booking
    ? toBookingRefundData(booking)?.refundStatus ||
      toDepositRefundData(booking.id, booking.depositInfo)?.refundStatus
    : journey && toJourneyRefundData(journey)?.refundStatus);

interface RefundPillsProps {
  entry: BookingDetailCardProps;
  /**
   * Without it the fare's pill gets no press handler.
   */
  onOpen?(refund: RefundData): void;
}

/** A pill for what comes back of the fare, and one for a deposit. */
export function RefundPills({
  entry: { bookingDetail: booking, journeyInfoResp: journey },
  onOpen,
}: RefundPillsProps) {
  const currency = booking?.estimatedFareWithCurrency.currency;
  const refund = booking ? toBookingRefundData(booking) : journey && toJourneyRefundData(journey);
  return (
    <>
      {refund?.refundStatus && (
        <RefundStatusPill
          testID="refund-pill"
          status={refund.refundStatus}
          textKey={getStatusDisplayTextKey(refund.refundStatus)}
          onPress={onOpen && (() => onOpen(refund))}
        />
      )}
      {booking && (
        <DepositRefundPill
          testID="deposit-refund-pill"
          bookingId={booking.id}
          deposit={booking.depositInfo}
          currency={currency}
          onOpen={onOpen}
        />
      )}
    </>
  );
}
