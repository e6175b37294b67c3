import { createSelector } from '@reduxjs/toolkit';
import { useEffect } from 'react';
import { selectSearchId } from '@/app/rider/user-selectors';
import { selectIsPetRide } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { type AppState, dispatch, store } from '@/app/store/store';
import {
  lookingForRidesActions,
  selectBoostDraft,
  selectSearchSeed,
} from '../../lifecycle/driver-search/looking-for-rides-slice';
import { filterPricingItems } from '../../search/options/estimate-sections';
import { canBeBooked, isAmbulance } from '../../search/options/service-tiers';
import { shouldShowAgencyLabel } from '../../search/pricing/agency-names';
import { isFixedFare, type PricingItem } from '../../search/pricing/pricing-item';
import { extractBoostPreSelectedVariants } from '../../search/record/boost-preselection';
import {
  selectBoostPreSelectedVariants,
  selectCustomerTip,
  selectPricingItems,
  selectSearchResults,
  selectSelectedPricingItems,
} from '../../search/record/search-selectors';
import { searchActions } from '../../search/record/search-slice';
import { logVariantChange } from './boost-events';
import { draftSetters, useBoostData } from './use-boost-data';

/**
 * The options that can be searched along with the first one. A fixed quote can't be sent as an estimate, and
 * a driver who takes no pets would come in vain.
 */
const selectBoostableItems = createSelector(
  [
    (state: AppState) => selectPricingItems(state),
    (state: AppState) => selectSelectedPricingItems(state),
    selectIsPetRide,
  ],
  (items, selected, isPetRide) => {
    const [first] = selected;
    const wishes = { isPetRide, isAmbulanceWanted: !!first && isAmbulance(first) };
    const fitting = [...selected, ...filterPricingItems(items, wishes).filter(canBeBooked)];
    return items.filter(
      item =>
        fitting.includes(item) &&
        item.serviceTierName &&
        !isFixedFare(item) &&
        (item.agencyName === first?.agencyName || !shouldShowAgencyLabel(items)),
    );
  },
);

function setDraftVehicles(ids: readonly string[]) {
  draftSetters.setSelectedPricingItemIds(ids);
  draftSetters.setBaselinePricingItemIds(ids);
}

/**
 * Ticks what is searched now and what the backend suggests beside it, until the rider chooses for themselves.
 */
function useBoostVehiclesEffects(options: readonly PricingItem[], selected: readonly PricingItem[]) {
  const id = useAppSelector(state => selectSearchId(state));
  const results = useAppSelector(state => selectSearchResults(state));
  const seed = useAppSelector(selectSearchSeed);
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new seed comes with a new draft
  useEffect(() => {
    const suggested = extractBoostPreSelectedVariants(results, options, selected);
    dispatch(searchActions.setBoostPreSelectedVariants({ id, payload: suggested }));
    const state = store.getState();
    const { pressedIds, selectedPricingItemIds } = selectBoostDraft(state);
    if (pressedIds.length > 0) return;
    // After a restart the draft is empty, but the search has its tip.
    if (selectedPricingItemIds.length === 0) draftSetters.setTipAmount(selectCustomerTip(state));
    setDraftVehicles([...new Set([...selected.map(item => item.id), ...(suggested ?? [])])]);
  }, [id, results, options, selected, seed]);
}

/** The vehicles of the boost card. */
export function useBoostVehicles() {
  const selected = useAppSelector(state => selectSelectedPricingItems(state));
  const suggested = useAppSelector(state => selectBoostPreSelectedVariants(state));
  const { selectedPricingItemIds, pressedIds } = useBoostData();
  const vehicleOptions = useAppSelector(selectBoostableItems);
  useBoostVehiclesEffects(vehicleOptions, selected);

  return {
    vehicleOptions,
    selectedExpandedData: selectedPricingItemIds,
    autoSelectedOptions: suggested?.filter(id => !selected.some(item => item.id === id)) ?? [],
    userInteractedVariants: pressedIds,
    onVariantInteraction: (id: string) => void dispatch(lookingForRidesActions.boostVehiclePressed(id)),
    onOptionSelect(ids: readonly string[]) {
      logVariantChange();
      setDraftVehicles(ids);
    },
  };
}
