import type { PriceAPIEntity } from '@/api/entities/money/money';
import { twoDigits } from '@/app/time/date-texts';
import { getCurrency } from '@/i18n/formats/money';
import { formatNumber } from '@/i18n/formats/numbers';
import { formateTimeString } from '@/i18n/formats/times';
import { getTranslationString } from '@/i18n/translate';
import { type AmountForm, type FareTypes, fareTexts, formOf, getKey } from './fare-kinds';

/** One item of a fare. Its description is the backend's code, such as "BASE_FARE". */
export interface FareItem {
  description: string;
  amountWithCurrency: PriceAPIEntity;
}

/** A row, a note under the rows, or both. All of it is ready to show. */
export interface FareLine {
  /** The code of the item that it was made from. */
  title: string;
  /** The row's label; empty for a note alone. */
  key: string;
  amountText: string;
  extraDetail: string;
}

export const noteLine = (extraDetail: string): FareLine => ({
  title: '',
  key: '',
  amountText: '',
  extraDetail,
});

export const priceOf = (items: readonly FareItem[], description: string) =>
  items.find(item => item.description === description)?.amountWithCurrency;

export const moneyText = ({ amount, currency }: PriceAPIEntity) =>
  getCurrency(currency) + formatNumber(amount, 2);

export const percentText = (percent: number) => `${formatNumber(percent, 0)}%`;

const amountTexts: Record<AmountForm, (price: PriceAPIEntity) => string> = {
  money: moneyText,
  perKm: price => getTranslationString(fareTexts.FarePerKm, [moneyText(price)]),
  perHour: price => getTranslationString(fareTexts.FarePerHour, [moneyText(price)]),
  perMinute: price => getTranslationString(fareTexts.FarePerMinute, [moneyText(price)]),
  percent: ({ amount }) => percentText(amount),
};

export const rowLine = (kind: FareTypes, amountText: string): FareLine => ({
  title: kind,
  key: getKey(kind),
  amountText,
  extraDetail: '',
});

/** The row of one kind. There is none for what costs nothing, nor for a pet that doesn't come along. */
export function getFare(
  items: readonly FareItem[],
  kind: FareTypes,
  isPetRide = false,
): FareLine | undefined {
  const price = priceOf(items, kind);
  if (!price?.amount || !getKey(kind) || (kind === 'PET_CHARGES' && !isPetRide)) return undefined;
  return rowLine(kind, amountTexts[formOf(kind)](price));
}

/** When night charges begin and end, in seconds after the local midnight. */
export const nightWindowOf = (items: readonly FareItem[]) => ({
  start: priceOf(items, 'NIGHT_SHIFT_START_TIME_IN_SECONDS')?.amount,
  end: priceOf(items, 'NIGHT_SHIFT_END_TIME_IN_SECONDS')?.amount,
});

const clockOf = (seconds = 0) =>
  formateTimeString(`${Math.floor(seconds / 3600) % 24}:${twoDigits(Math.floor(seconds / 60) % 60)}`);

export function getNightCharges(items: readonly FareItem[], isInvoice: boolean): FareLine | undefined {
  const charge = priceOf(items, 'NIGHT_SHIFT_CHARGE');
  if (!charge) return undefined;
  const { start, end } = nightWindowOf(items);
  const note = isInvoice ? fareTexts.NightChargesBetween : fareTexts.NightChargesApplicable;
  return {
    title: 'NIGHT_SHIFT_CHARGE',
    key: getTranslationString(fareTexts.NightCharge),
    amountText: moneyText(charge),
    extraDetail: getTranslationString(note, [clockOf(start), clockOf(end)]),
  };
}
