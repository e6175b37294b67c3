/*
 * Gives the tips for a running search, taking stored ones before those of the chosen options, and
 * puts 0 in front where it is missing.
 */
import { useAppSelector } from '@/app/store/hooks';
import { selectNewFeatureFlags } from '@/config/selectors';
import { TripCategory } from '../../search/pricing/pricing-item';
import {
  selectPersistedTipOptions,
  selectPricingItems,
  selectSelectedPricingItems,
} from '../../search/record/search-selectors';
import { getPersistedTipOptions } from './tip-options';

/** The tips that can raise the search on screen; 0 is no tip. Without any the rider isn't asked. */
export function useTipOptions(): readonly number[] {
  const { lookingForRidesTipEnabled, shouldShowDefaultTips } = useAppSelector(selectNewFeatureFlags);
  const items = useAppSelector(state => selectPricingItems(state));
  const offeredBefore = useAppSelector(state => selectPersistedTipOptions(state));
  const chosen = useAppSelector(state => selectSelectedPricingItems(state));
  // Only the first chosen item decides, and having none also gives an empty list. The hooks stand
  // above this return because React needs them in the same order on every render.
  if (!lookingForRidesTipEnabled || chosen[0]?.tripCategory !== TripCategory.OneWay) return [];
  const ids = chosen.map(({ id }) => id);
  const tips = getPersistedTipOptions(offeredBefore, ids, items, shouldShowDefaultTips);
  // [10, 20] becomes [0, 10, 20]. An empty list stays empty, since a lone 0 would no longer read
  // as having no tips.
  return tips.length === 0 || tips.includes(0) ? tips : [0, ...tips];
}
