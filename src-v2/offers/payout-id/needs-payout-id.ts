import { selectPayoutVpa, selectUserProfile } from '@/app/rider/user-selectors';
import type { AppState } from '@/app/store/store';
import { selectHasUpi } from '@/payments/has-upi';

/** Earnings go to a UPI ID, and the rider has yet to give theirs. */
export const selectNeedsPayoutId = (state: AppState) =>
  selectHasUpi(state) && !selectPayoutVpa(state)?.trim() && !selectUserProfile(state)?.payoutVpa;
