import { CURRENCY_SYMBOL } from '@/config/running-edition';
import { formatNumber } from './numbers';

type ApiCurrency = 'INR' | 'USD' | 'EUR';

const symbols: Record<ApiCurrency, string> = { INR: '₹', USD: '$', EUR: '€' };

/** The currency's code, from its code or its symbol. */
export const getCurrencyApiType = (currency?: string | null): ApiCurrency =>
  (Object.keys(symbols) as ApiCurrency[]).find(code => code === currency || symbols[code] === currency) ??
  'INR';

export const getCurrency = (currency?: string | null) => symbols[getCurrencyApiType(currency)];

/** Rupees are shown whole, a half rounded up; other currencies with their cents. */
export function formatCurrencyAmount(amount: number, currency?: string | null, decimals?: number): string {
  const isRupees = currency === 'INR';
  return formatNumber(isRupees ? Math.floor(amount + 0.5) : amount, decimals ?? (isRupees ? 0 : 2));
}

/** "₹150" */
export const formatCurrencyWithSymbol = (amount: number, currency?: string | null) =>
  getCurrency(currency) + formatCurrencyAmount(amount, getCurrencyApiType(currency));

/** An amount that doesn't name its currency is in the edition's. */
export const formatInOwnCurrency = (amount: number) =>
  formatCurrencyWithSymbol(amount, CURRENCY_SYMBOL.value);
