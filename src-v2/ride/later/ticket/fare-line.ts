import type { PriceAPIEntity } from '@/api/entities/money/money';

/** One line of the fare that was agreed on. Its title is a code. */
export interface FareLine {
  title: string;
  priceWithCurrency: PriceAPIEntity;
}
