import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { useEachSecond } from '@/app/time/use-each-second';
import { isDriverOverdue } from '@/booking/booking-kind';
import { Text } from '@/design/text/Text';
import { showToast } from '@/design/toast/show-toast';
import { ticketTexts as texts } from '../booked/ticket-texts';
import { depositText } from './deposit-step';
import { isCancellationFree } from './free-cancellation';

/** What becomes of a paid deposit if the ride is cancelled now, for a fee or for none. */
export function depositBackOf(booking: BookingAPIEntity | undefined, hasFee: boolean) {
  if (booking?.depositInfo?.status !== 'COVERED') return undefined;
  return {
    args: [depositText(booking) ?? ''],
    /**
     * Otherwise a part or all of it may be kept. Where nobody has taken the ride, nobody can be paid for it.
     */
    isWhole: !hasFee && (isDriverOverdue(booking) || isCancellationFree(booking.rideScheduledTime)),
  };
}

/** The same for as long as it is on the screen, since free cancellation may end meanwhile. */
export function useDepositBack(booking: BookingAPIEntity | undefined, hasFee: boolean) {
  const isWhole = useEachSecond(() => depositBackOf(booking, hasFee)?.isWhole);
  const deposit = depositBackOf(booking, hasFee);
  return deposit && { ...deposit, isWhole: !!isWhole };
}

type DepositBack = ReturnType<typeof depositBackOf>;

export const depositBackKey = ({ isWhole }: NonNullable<DepositBack>) =>
  isWhole ? texts.DepositComesBack : texts.DepositMayBeKept;

/** Tells it before the rider cancels. */
export const DepositBackNotice = ({ deposit }: { deposit: DepositBack }) =>
  deposit ? (
    <Text testID="cancellation-deposit" textKey={depositBackKey(deposit)} args={deposit.args} type="body-2" />
  ) : null;

/** Tells it once the ride is cancelled. */
export function tellDepositBack(deposit: DepositBack) {
  if (!deposit) return;
  showToast(deposit.isWhole ? texts.CancelledDepositComesBack : texts.CancelledDepositMayBeKept, {
    args: deposit.args,
    tone: 'success',
    durationMs: 8000,
  });
}
