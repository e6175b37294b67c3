/*
 * Works out what the toggle and the sheet of walks show, and ties their presses to taking, undoing
 * or looking at a walk. The owner's search holds the fares without a walk, and a walk's estimates
 * are applied to these to find the saving. The active option fills the toggle, while the option
 * being looked at fills the sheet's button. The toggle can be returned alone, but the sheet comes
 * only together with it.
 */
import { useWindowDimensions } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch, store } from '@/app/store/store';
import { formatDistanceWithUnit } from '@/i18n/formats/distance';
import { useTranslate } from '@/i18n/translate';
import { useFareBasis } from '../flow/use-fare-basis';
import { fareOfCard } from '../options/price-display';
import { isAmbulance } from '../options/service-tiers';
import { getTierKey } from '../pricing/pricing-item';
import { selectIsBeingBooked, selectSearch, selectSelectedPricingItems } from '../record/search-selectors';
import { selectOwner } from '../record/walk-link-selectors';
import { applyWalk } from './apply-walk';
import { revertWalk } from './revert-walk';
import type { SuggestedPickupToggleProps } from './SuggestedPickupToggle';
import { useSuggestedAddresses } from './use-suggested-addresses';
import { useWalkPricing } from './use-walk-pricing';
import type { WalkAndSaveSheetProps } from './WalkAndSaveSheet';
import {
  applySuggestedFares,
  buildOriginalPriceMap,
  formatSaving,
  getFareForTier,
  hasWalkFares,
} from './walk-fares';
import { lookAtWalk, openWalkOptions } from './walk-focus';
import { getWalkOptionTitleKey, type WalkOption } from './walk-options';
import {
  pricedWalkOf,
  selectActiveOption,
  selectAreWalkOptionsOpen,
  selectIsWalked,
  selectOwnerId,
  selectWalkOptions,
} from './walk-selectors';
import { walkTexts } from './walk-texts';
import { setOptionsCover } from './walk-view-slice';

/** Below this width the toggle has no room for the distance. The map shows it. */
const NARROW_SCREEN = 370;

const metres = (walk: WalkOption) => formatDistanceWithUnit(walk.walkDistanceMeters, 'Meter');

/** Does nothing while the ride is being booked, since the driver is asked to come to the current pickup. */
const takeOwnPickup = () => {
  // `revertWalk` has no such check of its own. The state is read at the press, so it can't be out
  // of date.
  if (!selectIsBeingBooked(store.getState())) revertWalk();
};

/** What the toggle and the sheet of walks show and do. Nothing while no walk is worth offering. */
export function useWalkAndSave(): {
  toggleProps?: SuggestedPickupToggleProps;
  sheetProps?: WalkAndSaveSheetProps;
} {
  const t = useTranslate();
  const isNarrow = useWindowDimensions().width < NARROW_SCREEN;
  const id = useAppSelector(selectOwnerId);
  const owner = useAppSelector(state => selectOwner(state));
  const applied = useAppSelector(selectIsWalked);
  const options = useAppSelector(selectWalkOptions);
  const active = useAppSelector(selectActiveOption);
  const walkOptionsOpen = useAppSelector(selectAreWalkOptionsOpen);
  const chosen = useAppSelector(state => selectSelectedPricingItems(state));
  const basis = useFareBasis(useAppSelector(state => selectSearch(state)));
  // An empty list while the sheet is closed means that no walk is handed over for pricing before
  // it opens.
  const { states, price } = useWalkPricing(id, walkOptionsOpen ? options : []);

  const selected = options.find(({ key }) => key === owner.walkLookedAt);
  // The walk being looked at goes before the active one, so the sheet's selection decides whose
  // corners are named.
  const named = pricedWalkOf(owner, (selected ?? active)?.key ?? '');
  // The corners' names are looked up once the rider has taken a walk or opened the sheet of walks.
  useSuggestedAddresses(applied || walkOptionsOpen ? id : null, named?.suggestedPickup, named?.suggestedDrop);
  // No patient walks, and a walk must not put another vehicle in the place of the chosen one.
  if (!active || chosen.some(item => isAmbulance(item) || !hasWalkFares(item))) return {};

  const tiers = chosen.map(getTierKey);
  // A walk that has no estimates yet is treated as having an empty list of them.
  const itemsAfter = ({ key }: WalkOption) =>
    applySuggestedFares(owner.pricingItems, pricedWalkOf(owner, key)?.estimates ?? []);
  // Compares the fares of the first chosen tier only, even if several are chosen. With 120 without
  // the walk and 100 with it, `formatSaving` is given these two and the currency.
  const savingOf = (option: WalkOption) =>
    formatSaving(
      getFareForTier(owner.pricingItems, tiers[0]),
      getFareForTier(itemsAfter(option), tiers[0]),
      chosen[0]?.estimatedFareWithCurrency.currency,
    );

  const chooseLabel = isNarrow ? t(walkTexts.WalkSegment) : t(walkTexts.WalkOption, [metres(active)]);
  const toggleProps: SuggestedPickupToggleProps = {
    applied,
    originalLabel: t(active.kind === 'drop' ? walkTexts.OwnDrop : walkTexts.OwnPickup),
    originalKind: active.kind,
    chooseLabel,
    chooseAccessibilityLabel: chooseLabel,
    savingText: savingOf(active),
    onSelectOriginal: takeOwnPickup,
    onSelectSuggested: () => {
      // Pressing the pill that is already selected must not apply the walk again.
      if (!applied) applyWalk(active.key);
    },
    onViewAll: options.length > 1 ? openWalkOptions : undefined,
    viewAllLabel: t(walkTexts.MoreWalks),
  };
  // The walk looked at may no longer be among the options. Then there is nothing to confirm, and
  // only the toggle is returned.
  if (!walkOptionsOpen || !selected) return { toggleProps };

  const walked = itemsAfter(selected);
  const sameTiers = walked.filter(item => tiers.includes(getTierKey(item)));
  // Keeps to the chosen tiers where the walk has them, and otherwise falls back to its first item.
  // With A and B chosen and items for B and C, the button shows B; with C alone, it shows C. An
  // empty choice disables the button.
  const choice = sameTiers.length > 0 ? sameTiers : walked.slice(0, 1);
  // Taken from the owner's items, so that the fare struck through is the one from before any walk.
  const pricesBeforeWalk = buildOriginalPriceMap(owner.pricingItems);
  const { fare, fareBefore } = fareOfCard(choice, { ...basis, pricesBeforeWalk });
  const sheetProps: WalkAndSaveSheetProps = {
    rows: options.map(option => ({
      key: option.key,
      kind: option.kind,
      title: t(getWalkOptionTitleKey(option.kind)),
      distanceText: t(walkTexts.ApproxDistance, [metres(option)]),
      savingText: savingOf(option),
      savingPending: states[option.key] === 'pricing',
      isRecommended: option.isRecommended,
      selected: option === selected,
      onPress() {
        // Looking comes first, so that the row is marked at once while its fares are fetched. The
        // outcome of the pricing is read from `states`, which is why the call isn't awaited.
        lookAtWalk(option);
        void price(option);
      },
    })),
    confirmLabel: fare || metres(selected),
    confirmOriginalLabel: fareBefore,
    confirmVehicleName: choice.length === 1 ? choice[0]?.serviceTierName : undefined,
    isPricing: states[selected.key] === 'pricing',
    canConfirm: choice.length > 0,
    errorText: states[selected.key] === 'failed' ? t(walkTexts.WalkAndSavePricingFailed) : undefined,
    onConfirm: () => {
      // The sheet has already closed by now. If the walk is refused, for instance because the ride
      // is being booked, the view is reset just as on a dismissal.
      if (!applyWalk(selected.key)) lookAtWalk();
    },
    onDismiss: () => lookAtWalk(),
    // Rounded, so that layouts a fraction apart store the same height: 375.8 and 376.4 both give
    // 376.
    onHeightMeasured: height => dispatch(setOptionsCover({ height: Math.round(height) })),
  };
  return { toggleProps, sheetProps };
}
