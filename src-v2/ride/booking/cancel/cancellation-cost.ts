import type { PriceAPIEntity } from '@/api/entities/money/money';
import { deadline } from '@/app/async/deadline';
import { dispatch, store } from '@/app/store/store';
import { isFeeOnNextRide } from '@/booking/booking-kind';
import { selectBookingDetailsWithId } from '@/booking/store/booking-selectors';
import { showToast } from '@/design/toast/show-toast';
import { cancellationApi } from './cancellation-endpoints';
import { feeTexts } from './fee/cancellation-texts';

interface CancellationFee extends PriceAPIEntity {
  /** Otherwise it is charged in the app, or kept of a deposit. */
  isOnNextRide: boolean;
}

/** What cancelling costs now; "unknown" while the backend doesn't tell. */
export type CancellationCost = CancellationFee | 'unknown';

/** The longest that a rider waits for the fee. The driver comes closer meanwhile, and the fee may rise. */
const LONGEST_LOOK_MS = 8000;

export async function askForCost(rideBookingId: string): Promise<CancellationCost | undefined> {
  const { rideBookingRideBookingIdSoftCancelPost: ask } = cancellationApi.endpoints;
  const { data } = await deadline(LONGEST_LOOK_MS, () =>
    dispatch(ask.initiate({ rideBookingId }, { track: false })),
  ).catch(() => ({ data: undefined }));
  if (!data) return 'unknown';
  const { cancellationFee: fee, cancellationFeeImmediateCapture: isChargedNow } = data;
  if (!fee || fee.amount <= 0) return undefined;
  const booking = selectBookingDetailsWithId(store.getState(), rideBookingId);
  // Where the backend doesn't say, it goes by how the ride is paid.
  const isOnNextRide = isChargedNow === undefined ? !booking || isFeeOnNextRide(booking) : !isChargedNow;
  return { ...fee, isOnNextRide };
}

/** The longest that a rider who has agreed to a fee waits for the check that the fee hasn't risen. */
const LAST_LOOK_MS = 3000;

/** The fee, if it has risen above what the rider is agreeing to. They are told, and have to agree anew. */
export async function findRisenFee(bookingId: string, agreed = 0): Promise<CancellationFee | undefined> {
  const cost = await deadline(LAST_LOOK_MS, () => askForCost(bookingId)).catch(() => undefined);
  if (!cost || cost === 'unknown' || cost.amount <= agreed) return undefined;
  showToast(feeTexts.FeeHasRisen, { tone: 'warning', durationMs: 5000 });
  return cost;
}
