import { CURRENCY_SYMBOL } from '@/config/running-edition';

/** Two decimals at most, and none that say nothing: 12.5, 33.33, 40. */
export const shortAmount = (amount: number) => String(Math.round((amount + Number.EPSILON) * 100) / 100);

export const offerAmountText = (amount: number) => CURRENCY_SYMBOL.value + shortAmount(amount);
