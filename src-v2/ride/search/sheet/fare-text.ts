import { formatCurrencyAmount, formatCurrencyWithSymbol } from '@/i18n/formats/money';

/** "₹142" or "₹142–159" */
export function fareText(from: number, to: number, currency: string): string {
  const [lowest, highest] = [from, to].map(amount => formatCurrencyAmount(amount, currency));
  const withSymbol = formatCurrencyWithSymbol(from, currency);
  return lowest === highest ? withSymbol : `${withSymbol}–${highest}`;
}
