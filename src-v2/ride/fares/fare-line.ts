import type { PriceAPIEntity } from '@/api/entities/money/money';

/** One line of the fare that was agreed on. Its title is a code. */
export interface FareLine {
  title: string;
  priceWithCurrency: PriceAPIEntity;
}

/** The codes of all that a fare holds. */
export const coveredBy = (lines: readonly FareLine[]) =>
  lines.filter(({ priceWithCurrency }) => priceWithCurrency.amount > 0).map(({ title }) => title);
