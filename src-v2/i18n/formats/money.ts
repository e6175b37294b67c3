import { CURRENCY_SYMBOL } from '@/config/running-edition';
import { formatExactly, formatNumber } from './numbers';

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

/**
 * A fare as riders compare it: "₹13". An amount is written in one of three forms: by this one and
 * `formatInOwnCurrency` where it is a fare, by `amountText` where it is paid, and by
 * `offerAmountText` where an offer brings it.
 */
export const formatCurrencyWithSymbol = (amount: number, currency?: string | null) =>
  getCurrency(currency) + formatCurrencyAmount(amount, getCurrencyApiType(currency));

/** An amount that doesn't name its currency is in the edition's. */
export const formatInOwnCurrency = (amount: number) =>
  formatCurrencyWithSymbol(amount, CURRENCY_SYMBOL.value);

/**
 * What is paid or comes back, in its own currency or else the edition's: "₹13",
 * "₹12.50". Paise are never rounded away.
 */
export function amountText(amount: number, currency?: string): string {
  const code = getCurrencyApiType(currency ?? CURRENCY_SYMBOL.value);
  const hasPaise = code === 'INR' && !amount.toFixed(2).endsWith('.00');
  return getCurrency(code) + formatCurrencyAmount(amount, hasPaise ? undefined : code);
}

/** Two decimals at most, and none that say nothing: 12.5, 33.33, 40. */
export const shortAmount = (amount: number) =>
  formatExactly(Math.round((amount + Number.EPSILON) * 100) / 100);

/** What an offer brings: "₹12.5" */
export const offerAmountText = (amount: number) => CURRENCY_SYMBOL.value + shortAmount(amount);
