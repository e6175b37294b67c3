/*
 * Tells whether UPI can be offered, by comparing the API code of the configured currency symbol,
 * not the symbol itself.
 */
import type { AppState } from '@/app/store/store';
import { selectAppConfig } from '@/config/selectors';
import { getCurrencyApiType } from '@/i18n/formats/money';

/** UPI exists only where rupees do. */
export const hasUpi = (currency: string) => getCurrencyApiType(currency) === 'INR';

export const selectHasUpi = (state: AppState) => hasUpi(selectAppConfig(state).textConfig.currencySymbol);
