import { selectPayoutVpa, selectUserProfile } from '@/app/rider/user-selectors';
import type { AppState } from '@/app/store/store';
import { selectAppConfig } from '@/config/selectors';
import { getCurrencyApiType } from '@/i18n/formats/money';

/** Earnings go to a UPI ID, which only riders in India have. Elsewhere there is none to ask for. */
export const hasUpi = (currencySymbol: string) => getCurrencyApiType(currencySymbol) === 'INR';

const selectHasUpi = (state: AppState) => hasUpi(selectAppConfig(state).textConfig.currencySymbol);

/** The rider has yet to say where their earnings should go. */
export const selectNeedsPayoutId = (state: AppState) =>
  selectHasUpi(state) && !selectPayoutVpa(state)?.trim() && !selectUserProfile(state)?.payoutVpa;
