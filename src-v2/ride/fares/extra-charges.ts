import type { PriceAPIEntity } from '@/api/entities/money/money';
import { getCurrency } from '@/i18n/formats/money';
import { formatExactly } from '@/i18n/formats/numbers';
import type { FareLine } from './fare-line';

/** What each further kilometre and minute costs. Both get the currency of the first, or the edition's. */
export function extraCharges(lines: readonly FareLine[] = [], editionSymbol: string) {
  const find = (title: string) => lines.find(line => line.title === title)?.priceWithCurrency;
  const perKm = find('UNPLANNED_PER_KM_CHARGE');
  const perMinute = find('PER_MINUTE_CHARGE');
  const symbol = perKm ? getCurrency(perKm.currency) : editionSymbol;
  const textOf = (price?: PriceAPIEntity) => price && symbol + formatExactly(price.amount);
  return { extraPerKm: textOf(perKm), extraPerMinute: textOf(perMinute) };
}
