import { copyWithStructuralSharing } from '@reduxjs/toolkit/query';
import type { GetQuotesRes } from '@/api/entities/rides/ride-search';
import { logEvent } from '@/app/analytics/log-event';
import { selectSearchId } from '@/app/rider/user-selectors';
import {
  selectIsAmbulanceWanted,
  selectIsRentalSearch,
  selectSelectedOneClickRide,
} from '@/app/session/session-selectors';
import { sessionActions } from '@/app/session/session-slice';
import type { AppDispatch, AppState } from '@/app/store/store';
import { selectNewFeatureFlags } from '@/config/selectors';
import { filterPricingItems } from '../options/estimate-sections';
import { canBeBooked } from '../options/service-tiers';
import { applyAgencyRule } from '../pricing/agency-names';
import { convertEstimateToPricingItem, convertQuoteToPricingItem } from '../pricing/convert-to-pricing-item';
import { offerKeyOf, type PricingItem, TripCategory } from '../pricing/pricing-item';
import { smartTipOf } from '../pricing/smart-tip';
import { searchResultsApplied } from '../record/ride-search-actions';
import { selectIsBeingBooked, selectSearch, selectSelectedPricingItems } from '../record/search-selectors';
import { searchActions } from '../record/search-slice';
import { type OneClickRide, processPricingItems, type SourceType } from './process-pricing-items';
import { productSearchedFor, searchedPlaces } from './searched-trip';

interface ResultsFor {
  searchId: string;
  /** Shown when the vehicle that the rider came for isn't offered. */
  toastMessage: string;
  sourceType?: SourceType;
  /** Called when the options are ready to be shown. */
  onPrepared?(): void;
}

interface Store {
  getState(): AppState;
  dispatch: AppDispatch;
}

/** Gives the session the places of a search that it has lost. True when it had lost them. */
function restorePlaces(results: GetQuotesRes, { getState, dispatch }: Store) {
  const { searchedStops, searchedSource, fareProductType } = getState().session;
  // A rental needs a pickup only.
  if (searchedStops.some(Boolean) || (searchedSource && fareProductType === 'RENTAL')) return false;
  const found = searchedPlaces(results);
  const gateInfo = searchedSource?.gateInfo;
  dispatch(
    sessionActions.setSearchedSource(gateInfo ? { ...found.searchedSource, gateInfo } : found.searchedSource),
  );
  dispatch(sessionActions.reorderAllSearchedStops(found.searchedStops));
  return true;
}

/** Options that are as they were stay the same objects, so that their cards aren't drawn anew. */
const keepKnown = (items: readonly PricingItem[], known: readonly PricingItem[]) =>
  items.map(
    item =>
      copyWithStructuralSharing(
        known.find(({ id }) => id === item.id),
        item,
      ) as PricingItem,
  );

/** Turns what a search has found into the options of its record. */
export function applySearchResults(results: GetQuotesRes, options: ResultsFor, store: Store) {
  const { getState, dispatch } = store;
  const { searchId, toastMessage, sourceType } = options;
  const { journey: journeys = [], quotes, estimates } = results;
  const isCurrent = selectSearchId(getState()) === searchId;
  const wasLost = isCurrent && restorePlaces(results, store);

  if (quotes.length === 0 && estimates.length === 0) {
    if (journeys.length > 0) dispatch(searchActions.setJourneys({ id: searchId, payload: journeys }));
    return;
  }

  const state = getState();
  const search = selectSearch(state, searchId);
  const fromEstimates = estimates.flatMap(estimate => convertEstimateToPricingItem(estimate) ?? []);
  const fromQuotes = quotes.flatMap(offer => convertQuoteToPricingItem(offer) ?? []);
  const offered = processPricingItems(applyAgencyRule([...fromEstimates, ...fromQuotes]), {
    source: state.session.searchedSource,
    oneClickRide: selectSelectedOneClickRide(state) as OneClickRide | undefined,
    // Told once, not with each later answer.
    toastMessage: search.pricingItems.length === 0 ? toastMessage : '',
    sourceType,
    dispatch,
  });
  const pricingItems = keepKnown(offered, search.pricingItems);
  if (search.pricingItems.length === 0) logEvent('VR_USER_QUOTE', { search_id: searchId });

  const chosen = selectSelectedPricingItems(state, searchId);
  const wanted = pricingItems.filter(item => search.wantedOffers.includes(offerKeyOf(item)));
  // The options that the rider had chosen before may come after others.
  const isWantedNew =
    !selectIsBeingBooked(state, searchId) && wanted.some(item => !search.selectedItemIds.includes(item.id));
  const isChoiceOpen =
    !search.selectedJourney &&
    (isWantedNew || !chosen.some(({ id }) => pricingItems.some(item => item.id === id)));
  const fitting = filterPricingItems(pricingItems, {
    isPetRide: state.session.isPetRide,
    isAmbulanceWanted: selectIsAmbulanceWanted(state),
  });
  // A cab by the hour is never chosen for a rider who came for a ride.
  const isUsual = ({ tripCategory }: PricingItem) =>
    tripCategory !== TripCategory.Rental || selectIsRentalSearch(state);
  const usual = fitting.filter(item => canBeBooked(item) && isUsual(item));
  const selection = wanted.length > 0 ? wanted : usual.slice(0, 1);
  const isTipChosen = selectNewFeatureFlags(state).preSelectedSmartTip;

  options.onPrepared?.();
  dispatch(
    searchResultsApplied({
      searchId,
      pricingItems,
      searchResults: results,
      showPetRideTopBanner: fromEstimates.some(({ fareBreakup }) =>
        fareBreakup.some(({ title }) => title.includes('PET_CHARGES')),
      ),
      suggestedEstimates: results.suggestedEstimates,
      alternateSuggestions: results.alternateSuggestions,
      // What the rider came for is their own wish, whatever else is found.
      fareProductType: wasLost ? productSearchedFor(pricingItems) : undefined,
      defaultSelection:
        isChoiceOpen && selection[0]
          ? { pricingItems: selection, customerTip: smartTipOf(selection[0], isTipChosen) }
          : undefined,
      journeys: journeys.length > 0 ? journeys : undefined,
    }),
  );
}
