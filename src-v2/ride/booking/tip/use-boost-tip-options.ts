/*
 * Works out the tips for the ticked vehicles and stores them with the search the first time there
 * are any. From then on the stored list comes back through `getPersistedTipOptions` and wins over
 * what the current vehicles would give, so the hook both reads and fills the same record.
 */
import { useEffect } from 'react';
import { selectSearchId } from '@/app/rider/user-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { selectNewFeatureFlags } from '@/config/selectors';
import { isFixedFare } from '../../search/pricing/pricing-item';
import { chosenItems } from '../../search/record/search-record';
import {
  selectPersistedSmartTipValue,
  selectPersistedTipOptions,
  selectPricingItems,
} from '../../search/record/search-selectors';
import { searchActions } from '../../search/record/search-slice';
import { getPersistedTipOptions } from './tip-options';

/**
 * The tips on offer for some vehicles, and the one that is suggested. Once shown they
 * stay while vehicles are ticked.
 */
export function useBoostTipOptions(selectedIds: readonly string[]) {
  const { shouldShowDefaultTips } = useAppSelector(selectNewFeatureFlags);
  const id = useAppSelector(state => selectSearchId(state));
  const items = useAppSelector(state => selectPricingItems(state));
  const persisted = useAppSelector(state => selectPersistedTipOptions(state));
  const persistedSmartTip = useAppSelector(state => selectPersistedSmartTipValue(state));

  const tipOptions = getPersistedTipOptions(persisted, selectedIds, items, shouldShowDefaultTips);
  const suggestions = chosenItems(items, selectedIds)
    .filter(item => !isFixedFare(item) && item.smartTipSuggestion.value)
    .map(({ smartTipSuggestion }) => smartTipSuggestion);
  // Stored tips go with the stored suggestion, even if that is null; the vehicles' own suggestion
  // counts only until then.
  const smartTipValue = persisted ? (persistedSmartTip ?? undefined) : suggestions[0]?.value;

  // Keeps the tips once the draft has vehicles. An empty draft hasn't been filled yet.
  const isNew = !persisted && selectedIds.length > 0 && tipOptions.length > 0;
  // Storing the tips makes `isNew` false on the next render, which keeps this from writing again
  // when a later selection brings another list.
  useEffect(() => {
    if (!isNew) return;
    // The suggestion goes first: once tips are stored the suggestion is read from the store too,
    // and in the other order it could be missing for a moment.
    dispatch(searchActions.setPersistedSmartTipValue({ id, payload: smartTipValue ?? null }));
    dispatch(searchActions.setPersistedTipOptions({ id, payload: tipOptions }));
  }, [id, isNew, tipOptions, smartTipValue]);
  // The reason isn't stored, so it is looked up among the vehicles ticked now and is undefined
  // when none of them suggests that amount.
  const smartTipReason = suggestions.find(({ value }) => value === smartTipValue)?.description;
  return { tipOptions, smartTipValue, smartTipReason };
}
