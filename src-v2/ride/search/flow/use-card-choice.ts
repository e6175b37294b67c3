import { useEffect } from 'react';
import { logger } from '@/app/log/logger';
import { selectSearchId } from '@/app/rider/user-selectors';
import { dispatch, store } from '@/app/store/store';
import { selectNewFeatureFlags } from '@/config/selectors';
import type { PricingItem } from '../pricing/pricing-item';
import { smartTipOf } from '../pricing/smart-tip';
import { chosenItems } from '../record/search-record';
import { selectIsBeingBooked, selectPricingItems } from '../record/search-selectors';
import { searchActions } from '../record/search-slice';
import type { RideOption } from './use-ride-options';

function handleSmartTipSuggestion(id: string | null, item: PricingItem, preSelectedSmartTip: boolean) {
  const tip = smartTipOf(item, preSelectedSmartTip);
  if (tip) dispatch(searchActions.setCustomerTip({ id, payload: tip.value }));
}

/** Makes these options of the search on screen the rider's choice. */
export function selectCardEstimate(ids: readonly string[]) {
  const state = store.getState();
  const id = selectSearchId(state);
  const items = chosenItems(selectPricingItems(state), ids);
  const [first] = items;
  if (!first || selectIsBeingBooked(state)) return;
  const names = items.map(({ serviceTierName }) => serviceTierName).join(',');
  const how = items.length > 1 ? 'BookAny' : 'Normal Estimate';
  logger.logInfo(`SearchId: ${id} - Selected ${how} -> ${names}`, 'BookingFlow');
  handleSmartTipSuggestion(id, first, selectNewFeatureFlags(state).preSelectedSmartTip);
  dispatch(searchActions.setSelectedPricingItems({ id, payload: items }));
}

/** The options of the card that should be chosen in the list; nothing if they are chosen already. */
function correctedChoice(options: readonly RideOption[], chosen: readonly PricingItem[]) {
  if (chosen.length === 0) return undefined;
  const cards = options.map(({ card }) => card);
  const shown = cards.find(card => card.isSelected) ?? cards.find(card => card.itemIds.length === 1);
  if (!shown || shown.choices) return undefined;
  const isSame =
    shown.itemIds.length === chosen.length && chosen.every(({ id }) => shown.itemIds.includes(id));
  return isSame ? undefined : shown.itemIds;
}

/**
 * New preferences can take the chosen card off the list, or change what "Book Any"
 * stands for. The choice follows.
 */
export function useChoiceFollowsList(options: readonly RideOption[], chosen: readonly PricingItem[]) {
  const corrected = JSON.stringify(correctedChoice(options, chosen) ?? []);
  useEffect(() => selectCardEstimate(JSON.parse(corrected)), [corrected]);
}
