import { CURRENCY_SYMBOL } from '@/config/running-edition';
import { formatCurrencyAmount, getCurrency, getCurrencyApiType } from '@/i18n/formats/money';

/** An amount that is about to be charged, in its own currency or else the edition's. Paise are never rounded away. */
export function amountText(amount: number, currency?: string): string {
  const code = getCurrencyApiType(currency ?? CURRENCY_SYMBOL.value);
  const hasPaise = code === 'INR' && !amount.toFixed(2).endsWith('.00');
  return getCurrency(code) + formatCurrencyAmount(amount, hasPaise ? undefined : code);
}
