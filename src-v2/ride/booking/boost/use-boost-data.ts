import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import {
  lookingForRidesActions as actions,
  selectBoostDraft,
} from '../../lifecycle/driver-search/looking-for-rides-slice';

export const draftSetters = {
  setSelectedPricingItemIds: (ids: readonly string[]) => void dispatch(actions.boostVehiclesSelected(ids)),
  setBaselinePricingItemIds: (ids: readonly string[]) => void dispatch(actions.boostBaselineSynced(ids)),
  setTipAmount: (amount?: number) => void dispatch(actions.boostTipSelected(amount)),
};

/** The boost that the rider is putting together, and the ways to change it. */
export const useBoostData = () => ({ ...useAppSelector(selectBoostDraft), ...draftSetters });
