import { formatCurrencyAmount, getCurrency } from '@/i18n/formats/money';

/** "₹142" or "₹142–159", whichever of the two is the lower; cents only where there are any. */
export function fareText(from: number, to: number, currency: string): string {
  const decimals = Number.isInteger(from) && Number.isInteger(to) ? 0 : undefined;
  const [lowest, highest] = [Math.min(from, to), Math.max(from, to)].map(amount =>
    formatCurrencyAmount(amount, currency, decimals),
  );
  return getCurrency(currency) + (lowest === highest ? lowest : `${lowest}–${highest}`);
}
