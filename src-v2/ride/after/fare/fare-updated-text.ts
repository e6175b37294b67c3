/*
 * Builds the sentence that tells by how much a fare changed and, where the figures bear it out,
 * why. fareUpdatedText returns early when there is no difference, collects translated reasons from
 * reasonsOf, and picks its key by the direction and by whether a reason follows.
 */
import type { TextKey } from '@/i18n/english';
import { formatDistance } from '@/i18n/formats/distance';
import { getCurrencyApiType } from '@/i18n/formats/money';
import { formatTimeFromSeconds } from '@/i18n/formats/times';
import { getTranslationString } from '@/i18n/translate';
import { roundedPart } from '../../fares/bill/compute-fare-breakdown';

/**
 * How the final fare differs from the estimate, and what may explain it. Distances
 * are in metres, times in seconds.
 */
export interface FareChange {
  /**
   * A size without a sign; the two flags below carry the direction.
   */
  fullFareDifference: number;
  isFareIncreased: boolean;
  isFareDecreased: boolean;
  estimatedDistance: number;
  actualDistance: number;
  waitingCharges?: number;
  extraTimeFare?: number;
  extraDistanceFare?: number;
  extraTime: number;
  fareProductType: string;
  currency?: string;
}

const isMore = (amount?: number) => (amount ?? 0) > 0;

/**
 * Drops the part of a minute first: 3599 becomes 59 × 60 = 3540, shown as 59 min.
 */
const timeText = (seconds: number) => formatTimeFromSeconds(Math.floor(seconds / 60) * 60, true);

function reasonsOf(change: FareChange): string[] {
  const { isFareIncreased, isFareDecreased, estimatedDistance, actualDistance, extraTime } = change;
  const text = (key: TextKey) => getTranslationString(key);
  const difference = Math.abs(estimatedDistance - actualDistance);
  const isLonger = actualDistance > estimatedDistance;
  const distance = formatDistance(difference);
  const hasWaited = isMore(change.waitingCharges);

  if (change.fareProductType !== 'RENTAL') {
    // The distance explains the fare only if both moved the same way: 9,000 m instead of 10,000
    // says nothing about a rise. Equal distances need the first test, because isLonger is false
    // for them and would match a fall.
    const isExplained = difference > 0 && isLonger === isFareIncreased;
    return [
      ...(isExplained ? [`${text('ridewas')} ${distance} ${text(isLonger ? 'longer' : 'shorter')}`] : []),
      ...(isFareIncreased && hasWaited ? [text('waittimewaslonger')] : []),
    ];
  }
  // A cheaper rental gets this one reason without a figure; its extras and its wait aren't looked
  // at.
  if (isFareDecreased) return [`${text('ridewas')} ${text('shorter')}`];
  // An extra needs both its charge and a figure above 0 to be named.
  const extras = [
    ...(isMore(change.extraDistanceFare) && difference > 0 ? [distance] : []),
    ...(isMore(change.extraTimeFare) && extraTime > 0 ? [timeText(extraTime)] : []),
  ];
  // Two extras share one phrase, as in "2.4 km and 1 hr 5 min longer", and then the wait is left
  // out.
  return [
    ...(extras.length > 0 ? [`${text('ridewas')} ${extras.join(` ${text('and')} `)} ${text('longer')}`] : []),
    ...(hasWaited && extras.length < 2 ? [text('waittimewaslonger')] : []),
  ];
}

const amountArg = ({ fullFareDifference, currency }: FareChange) => ({
  type: 'CURRENCY' as const,
  value: roundedPart(fullFareDifference, currency),
  currencyCode: getCurrencyApiType(currency),
});

/** Why the ride cost more or less than expected; empty when it didn't. */
export function fareUpdatedText(change: FareChange): string {
  if (change.fullFareDifference <= 0) return '';
  const reasons = reasonsOf(change);
  const key = change.isFareIncreased ? 'FareIncreasedByAmount' : 'FareReducedByAmount';
  if (reasons.length === 0) return getTranslationString(key, [amountArg(change)]);
  const because = reasons.join(` ${getTranslationString('and')} `);
  return `${getTranslationString(`${key}AsThe`, [amountArg(change)])} ${because}`;
}
