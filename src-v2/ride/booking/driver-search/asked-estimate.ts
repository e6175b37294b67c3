import { selectConfirmedEstimateId } from '@/app/rider/user-selectors';
import type { AppState } from '@/app/store/store';
import { selectSelectedPricingItems } from '../../search/record/search-selectors';

/** The estimate for which drivers are asked. Where the search itself is lost, the rider's record still knows it. */
export const selectAskedEstimateId = (state: AppState, searchId: string | null = null): string | undefined =>
  selectSelectedPricingItems(state, searchId)[0]?.id ?? selectConfirmedEstimateId(state) ?? undefined;
