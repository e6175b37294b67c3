import type { TextKey } from '@/i18n/english';
import type { BoostDraft } from '../../lifecycle/driver-search/looking-for-rides-slice';
import type { Boost, SearchRecord } from '../../search/record/search-record';
import { boostTexts } from './boost-texts';

type BoostedSearch = Pick<SearchRecord, 'selectedItemIds' | 'customerTip' | 'isEditClicked'> & {
  pricingItems: readonly { id: string }[];
};

interface BoostPlan {
  textKey: TextKey;
  isDisabled: boolean;
  /** What a press sends; nothing when it only closes the panel. */
  boost?: Boost;
}

/** What the boost button says and does. With `alwaysSearch` a draft that changes nothing is sent too. */
export function boostPlanOf(draft: BoostDraft, search: BoostedSearch, alwaysSearch: boolean): BoostPlan {
  const { pricingItems, selectedItemIds, customerTip, isEditClicked } = search;
  const itemIds = pricingItems.map(({ id }) => id).filter(id => draft.selectedPricingItemIds.includes(id));
  const tip = draft.tipAmount || undefined;
  const isSameSet =
    itemIds.length === selectedItemIds.length && selectedItemIds.every(id => itemIds.includes(id));
  const isUnchanged = !alwaysSearch && isSameSet && tip === (customerTip || undefined);
  const isEdit = !alwaysSearch && !!isEditClicked;

  if (isEdit && isUnchanged) return { textKey: 'Done', isDisabled: false };
  return {
    textKey: isEdit ? boostTexts.Submit : boostTexts.BoostSearch,
    isDisabled: isUnchanged || itemIds.length === 0,
    boost: { itemIds, tip },
  };
}

/** Adds a vehicle or takes it out. The last of several choices can't go: the same list comes back. */
export function toggleVehicleSelection(ids: readonly string[], id: string, allowMultiple: boolean) {
  if (!ids.includes(id)) return allowMultiple ? [...ids, id] : [id];
  return allowMultiple && ids.length === 1 ? ids : ids.filter(other => other !== id);
}
