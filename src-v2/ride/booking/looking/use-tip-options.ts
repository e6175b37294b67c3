import { useAppSelector } from '@/app/store/hooks';
import { selectNewFeatureFlags } from '@/config/selectors';
import { selectPricingItems, selectSelectedPricingItems } from '../../search/search-selectors';
import { getAvailableTipOptionsForBoostModal } from '../../tips/tip-options';

/** The tips that can raise the search on screen; 0 is no tip. Without any the rider isn't asked. */
export function useTipOptions(): readonly number[] {
  const { lookingForRidesTipEnabled, shouldShowDefaultTips } = useAppSelector(selectNewFeatureFlags);
  const items = useAppSelector(state => selectPricingItems(state));
  const chosen = useAppSelector(state => selectSelectedPricingItems(state));
  if (!lookingForRidesTipEnabled) return [];
  const ids = chosen.map(({ id }) => id);
  const tips = getAvailableTipOptionsForBoostModal(ids, items, shouldShowDefaultTips);
  return tips.length === 0 || tips.includes(0) ? tips : [0, ...tips];
}
