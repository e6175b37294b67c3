import { type PricingItem, TripMode } from '../pricing/pricing-item';

type Items = readonly PricingItem[];
type Tier = PricingItem['serviceTierType'];

const isEstimate = ({ tripMode }: PricingItem) => tripMode === TripMode.DynamicOffer;

const ofTier = (items: Items, tier: Tier, agency: string | undefined, wantsEstimate: boolean) =>
  tier &&
  items.find(
    item => isEstimate(item) === wantsEstimate && item.serviceTierType === tier && item.agencyName === agency,
  );

const findEstimateForTier = (items: Items, tier: Tier, agency?: string) =>
  ofTier(items, tier, agency, true) || undefined;
const findQueueQuoteForTier = (items: Items, tier: Tier, agency?: string) =>
  ofTier(items, tier, agency, false) || undefined;

const highest = ({ toCost, cost }: PricingItem) => toCost ?? cost;

/** At a zone with gates, an estimate and a fixed quote of one tier are one card that spans both fares. */
export function buildTripModeGroups(items: Items, isZoneWithGates = false): Items {
  if (!isZoneWithGates) return items;
  return items.flatMap(item => {
    const { serviceTierType: tier, agencyName } = item;
    if (!isEstimate(item)) return findEstimateForTier(items, tier, agencyName) ? [] : [item];
    const quote = findQueueQuoteForTier(items, tier, agencyName);
    if (!quote) return [item];
    const toCost = Math.max(highest(item), highest(quote));
    return [{ ...item, cost: Math.min(item.cost, quote.cost), toCost }];
  });
}
