import type { PricingItem } from '../pricing/pricing-item';
import type { BoostRule } from './search-record';

const tierOf = ({ serviceTierType, vehicleVariant }: { serviceTierType?: string; vehicleVariant?: string }) =>
  serviceTierType ?? vehicleVariant;

/** The options that a wider search adds to the first chosen one, as the backend has set it for that tier. */
export function extractBoostPreSelectedVariants(
  results: { estimates: readonly BoostRule[] } | undefined,
  items: readonly PricingItem[],
  selected: readonly PricingItem[],
): string[] | null {
  const [first] = selected;
  const tier = first && tierOf(first);
  if (!tier) return null;
  const isOfAgency = (item: { agencyName?: string }) =>
    !first.agencyName || item.agencyName === first.agencyName;
  const estimate = results?.estimates.find(other => tierOf(other) === tier && isOfAgency(other));
  const tiers = estimate?.boostSearchPreSelectionServiceTierConfig;
  if (!tiers) return null;
  const ids = items
    .filter(item => tiers.includes(tierOf(item) ?? '') && isOfAgency(item))
    .map(({ id }) => id);
  return ids.length > 0 ? ids : null;
}
