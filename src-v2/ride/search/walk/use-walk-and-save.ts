import { useState } from 'react';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { formatDistanceWithUnit } from '@/i18n/formats/distance';
import { formatCurrencyWithSymbol } from '@/i18n/formats/money';
import { useTranslate } from '@/i18n/translate';
import { usePriceWishes } from '../flow/use-price-wishes';
import { fareOfCard } from '../options/price-display';
import { getTierKey } from '../pricing/pricing-item';
import { selectSearch, selectSelectedPricingItems } from '../record/search-selectors';
import { searchActions } from '../record/search-slice';
import { selectOwner } from '../record/walk-link-selectors';
import { rideSearchApi } from '../request/ride-search-api';
import { applyWalk, revertWalk } from './apply-walk';
import type { SuggestedPickupToggleProps } from './SuggestedPickupToggle';
import { useSuggestedAddresses } from './use-suggested-addresses';
import type { WalkAndSaveSheetProps } from './WalkAndSaveSheet';
import { applySuggestedFares, buildOriginalPriceMap } from './walk-fares';
import { getWalkOptionTitleKey, type WalkOption } from './walk-options';
import {
  activeKeyOf,
  pricedWalkOf,
  selectIsWalked,
  selectOwnerId,
  selectWalkOptions,
} from './walk-selectors';
import { walkTexts } from './walk-texts';

const metres = (walk: WalkOption) => formatDistanceWithUnit(walk.walkDistanceMeters, 'Meter');

/** What the toggle and the sheet of walks show and do. Nothing while no walk is worth offering. */
export function useWalkAndSave(): {
  toggleProps?: SuggestedPickupToggleProps;
  sheetProps?: WalkAndSaveSheetProps;
} {
  const t = useTranslate();
  const id = useAppSelector(selectOwnerId);
  const owner = useAppSelector(selectOwner);
  const applied = useAppSelector(selectIsWalked);
  const options = useAppSelector(selectWalkOptions);
  const chosen = useAppSelector(state => selectSelectedPricingItems(state));
  const wishes = usePriceWishes(useAppSelector(state => selectSearch(state)));
  const [pricing, setPricing] = useState<readonly string[]>([]);
  const [failedKey, setFailedKey] = useState<string>();

  const active = options.find(({ key }) => key === activeKeyOf(owner)) ?? options[0];
  const selected = options.find(({ key }) => key === owner.walkLookedAt);
  const named = pricedWalkOf(owner, (selected ?? active)?.key ?? '');
  useSuggestedAddresses(id, named?.suggestedPickup, named?.suggestedDrop);
  if (!id || !active) return {};

  const tiers = chosen.map(getTierKey);
  const pricesBeforeWalk = buildOriginalPriceMap(owner.pricingItems);
  /** The options that would be chosen after a walk. */
  const choiceAfter = ({ key }: WalkOption) => {
    const items = applySuggestedFares(owner.pricingItems, pricedWalkOf(owner, key)?.estimates ?? []);
    const same = items.filter(item => tiers.includes(getTierKey(item)));
    return same.length > 0 ? same : items.slice(0, 1);
  };
  const savingOf = (option: WalkOption) => {
    const [item] = choiceAfter(option);
    if (!item || !tiers.includes(getTierKey(item))) return undefined;
    const saved = (pricesBeforeWalk[getTierKey(item)]?.cost ?? 0) - item.cost;
    const { currency } = item.estimatedFareWithCurrency;
    return saved > 0 ? t(walkTexts.SaveAmount, [formatCurrencyWithSymbol(saved, currency)]) : undefined;
  };

  const price = async ({ key, pickup, drop }: WalkOption) => {
    if (pricedWalkOf(owner, key) || pricing.includes(key)) return;
    setPricing(keys => [...keys, key]);
    setFailedKey(failed => (failed === key ? undefined : failed));
    const body = { parentSearchId: id, suggestedPickup: pickup, suggestedDrop: drop };
    const { data: estimates } = await dispatch(rideSearchApi.endpoints.suggestedFare.initiate(body));
    if (estimates && applySuggestedFares(owner.pricingItems, estimates.estimates).length > 0) {
      dispatch(searchActions.setSuggestedAlternativeEstimates({ id, payload: { key, estimates } }));
    } else setFailedKey(key);
    setPricing(keys => keys.filter(other => other !== key));
  };
  const lookAt = (option?: WalkOption) =>
    dispatch(searchActions.lookAtWalk({ id, payload: { key: option?.key, focus: option?.kind ?? 'trip' } }));

  const toggleProps: SuggestedPickupToggleProps = {
    applied,
    originalLabel: t(active.kind === 'drop' ? walkTexts.OwnDrop : walkTexts.OwnPickup),
    chooseLabel: t(walkTexts.WalkOption, [metres(active)]),
    savingText: savingOf(active),
    onSelectOriginal: revertWalk,
    onSelectSuggested: () => void (applied || applyWalk(active.key)),
    onViewAll:
      options.length > 1
        ? () => {
            lookAt(active);
            for (const option of options) void price(option);
          }
        : undefined,
  };
  if (!selected) return { toggleProps };

  const choice = choiceAfter(selected);
  const { fare, fareBefore } = fareOfCard(choice, { ...wishes, pricesBeforeWalk });
  const sheetProps: WalkAndSaveSheetProps = {
    rows: options.map(option => ({
      key: option.key,
      kind: option.kind,
      title: t(getWalkOptionTitleKey(option.kind)),
      distanceText: t(walkTexts.ApproxDistance, [metres(option)]),
      savingText: savingOf(option),
      savingPending: pricing.includes(option.key),
      isRecommended: option.isRecommended,
      selected: option === selected,
      onPress() {
        lookAt(option);
        void price(option);
      },
    })),
    confirmLabel: fare || metres(selected),
    confirmOriginalLabel: fareBefore,
    confirmVehicleName: choice[0]?.serviceTierName,
    isPricing: pricing.includes(selected.key),
    canConfirm: choice.length > 0,
    errorText: failedKey === selected.key ? t(walkTexts.WalkAndSavePricingFailed) : undefined,
    onConfirm: () => applyWalk(selected.key),
    onDismiss: () => lookAt(),
  };
  return { toggleProps, sheetProps };
}
