import { isFixedFare, type PricingItem } from '../pricing/pricing-item';

type Items = readonly PricingItem[];

const isEstimate = (item: PricingItem) => !isFixedFare(item);

const ofSameTier = (items: Items, { serviceTierType, agencyName }: PricingItem) =>
  items.filter(
    other => serviceTierType && other.serviceTierType === serviceTierType && other.agencyName === agencyName,
  );

const findEstimateForTier = (items: Items, like: PricingItem) => ofSameTier(items, like).find(isEstimate);
const findQueueQuoteForTier = (items: Items, like: PricingItem) =>
  ofSameTier(items, like).find(item => !isEstimate(item));

/** The other way to book the same tier: the fixed quote for an estimate, the estimate for a quote. */
const counterpartOf = (item: PricingItem, items: Items) =>
  isEstimate(item) ? findQueueQuoteForTier(items, item) : findEstimateForTier(items, item);

const highest = ({ toCost, cost }: PricingItem) => toCost ?? cost;

/** At a zone with gates, an estimate and a fixed quote of one tier are one card that spans both fares. */
export function buildTripModeGroups(items: Items, isZoneWithGates = false): Items {
  if (!isZoneWithGates) return items;
  return items.flatMap(item => {
    const other = counterpartOf(item, items);
    if (!other) return [item];
    if (!isEstimate(item)) return [];
    const toCost = Math.max(highest(item), highest(other));
    return [{ ...item, cost: Math.min(item.cost, other.cost), toCost }];
  });
}

/** The estimate and the fixed quote of an option's tier; none unless the tier has both. */
export function twoWaysOf(item: PricingItem, items: Items): Items {
  const other = counterpartOf(item, items);
  if (!other) return [];
  return isEstimate(item) ? [item, other] : [other, item];
}
