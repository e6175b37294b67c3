import type { EstimateAPIEntity } from '@/api/entities/rides/estimates';
import { formatCurrencyWithSymbol } from '@/i18n/formats/money';
import { getTranslationString } from '@/i18n/translate';
import { convertEstimateToPricingItem } from '../pricing/convert-to-pricing-item';
import { getTierKey, isFixedFare, type PricingItem } from '../pricing/pricing-item';
import type { Suggestion } from '../record/search-record';
import { walkTexts } from './walk-texts';

/** The fares by tier. If a tier has several options, the first one counts. */
export const buildOriginalPriceMap = (items: readonly PricingItem[]) =>
  Object.fromEntries(
    [...items].reverse().map(item => [getTierKey(item), { cost: item.cost, toCost: item.toCost }]),
  );

/** Only offers are priced for other pickups, never a fixed fare such as that of a cab by the hour. */
export const hasWalkFares = (item: PricingItem) => !isFixedFare(item);

/**
 * The rider's options at the fares of a walk. Quotes, and options that the walk didn't price, are left out:
 * their ids would book the old pickup.
 */
export function applySuggestedFares(items: readonly PricingItem[], estimates: readonly EstimateAPIEntity[]) {
  const priced = estimates.flatMap(estimate => convertEstimateToPricingItem(estimate) ?? []);
  return items.flatMap((item): PricingItem[] => {
    if (!hasWalkFares(item)) return [];
    // The key of a tier contains the agency, but options name theirs only if the agencies differ.
    const same = priced
      .map(other => (item.agencyName ? other : { ...other, agencyName: undefined }))
      .find(other => getTierKey(other) === getTierKey(item));
    return same ? [same] : [];
  });
}

export const getFareForTier = (items: readonly PricingItem[], tierKey?: string) =>
  items.find(item => getTierKey(item) === tierKey)?.cost;

/** Nothing unless both fares are known and the walk saves money. */
export function formatSaving(before?: number, now?: number, currency = 'INR') {
  if (before === undefined || now === undefined || before <= now) return undefined;
  return getTranslationString(walkTexts.SaveAmount, [formatCurrencyWithSymbol(before - now, currency)]);
}

const lowestFare = (items: readonly PricingItem[]) => Math.min(...items.map(({ cost }) => cost));

/** What a suggestion gains the rider. */
interface SuggestedPickupData {
  fareSaved?: number;
  rideDistanceSavedMeters?: number;
}

const ifPositive = (amount = 0) => (amount > 0 ? amount : undefined);

/** Nothing unless the suggestion can be booked, and saves money or way. */
export function buildSuggestedPickupData(
  suggestion: Suggestion,
  items: readonly PricingItem[],
  searchId: string,
): SuggestedPickupData | undefined {
  const walked = applySuggestedFares(items, suggestion.estimates);
  if (suggestion.searchId === searchId || walked.length === 0) return undefined;
  const fareSaved = ifPositive(lowestFare(items) - lowestFare(walked));
  const rideDistanceSavedMeters = ifPositive(suggestion.rideDistanceSaved);
  return fareSaved || rideDistanceSavedMeters ? { fareSaved, rideDistanceSavedMeters } : undefined;
}
