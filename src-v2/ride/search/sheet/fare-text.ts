import { formatCurrencyAmount, formatCurrencyWithSymbol } from '@/i18n/money';
import type { DisplayedPrice } from '../options/price-display';

/** "₹142" or "₹142–159" */
export function fareText({ discountedCost, discountedToCost }: DisplayedPrice, currency: string): string {
  const lowest = formatCurrencyWithSymbol(discountedCost, currency);
  const highest = formatCurrencyAmount(discountedToCost, currency);
  return lowest.endsWith(highest) ? lowest : `${lowest}–${highest}`;
}
