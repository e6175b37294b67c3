/*
 * Keeps the records of ride searches by search id and changes them as a search goes on. The keyed
 * changes are offered as searchActions, while the extra reducers follow the steps that the session
 * announces: a search is created, results arrive, drivers are asked, a walk is taken or left.
 * Options, choice, tip and discount offer share one record and depend on each other, so the order
 * of steps within a change matters. Above all, choose clears fields that its callers must read
 * before it or set after it.
 */
import { createAction } from '@reduxjs/toolkit';
import type { SearchResp } from '@/api/entities/rides/ride-search';
import type { JourneyData } from '@/api/entities/transit/transit-options';
import { driverSearch } from '@/app/session/driver-search';
import { changeRecord, createKeyedSlice, type Id, type Records, storing } from '@/app/store/keyed-slice';
import { addSlice } from '@/app/store/store';
import { type PricingItem, withoutRepeats } from '../pricing/pricing-item';
import { takeAlternates } from './alternate-suggestions';
import { keepAskedOffer } from './asked-offer';
import { sortJourneys } from './journey-order';
import { rideSearchCreated, searchResultsApplied, walkApplied, walkReverted } from './ride-search-actions';
import {
  type AlternateSuggestions,
  blankSearch,
  chosenItems,
  type JourneyFilterOptions,
  keptOf,
  type MapFocus,
  noWalk,
  type SearchRecord,
  type Suggestion,
} from './search-record';
import { keepCoupon, lastWalk, leaveWalk, takeWalk } from './walk-changes';

/** Searches that outlive a restart: the one on screen, and those of a ride that is booked or under way. */
const SAVED_SEARCHES = 4;

const store = storing<SearchRecord>();

/** Before a new search, forgets all others but those that a restart keeps too, and those still in use. */
function forgetOld(searches: Records<SearchRecord>, inUse: readonly string[]) {
  // A walk that is in use can be reverted, so the search it leads back to has to stay as well.
  const walkedFrom = inUse.flatMap(id => searches[id]?.suggestedPickupRevertTo ?? []);
  // With four saved searches this is slice(-3): the last three stay, and the search about to be
  // added makes the fourth.
  const kept = [...Object.keys(searches).slice(1 - SAVED_SEARCHES), ...lastWalk(searches)];
  for (const id of Object.keys(searches))
    if (![...kept, ...inUse, ...walkedFrom].includes(id)) delete searches[id];
}

/** Leaves out the first results, since they are stored as options. */
const withoutResults = ({ results: _, ...search }: SearchResp) => search;

/**
 * Replaces the choice and drops what hung on the old one: the choice from before a boost, the
 * offers wanted from an earlier search and the stored tips. Without items it only empties the
 * choice and leaves the selected journey; a list, even an empty one, clears that too.
 */
function choose(search: SearchRecord, items?: readonly PricingItem[]) {
  search.selectedItemIds = (items ?? []).map(({ id }) => id);
  search.itemIdsBeforeBoost = undefined;
  search.wantedOffers = [];
  if (items) search.selectedJourney = null;
  search.persistedTipOptions = null;
  search.persistedSmartTipValue = null;
}

const change = (searches: Records<SearchRecord>, id: Id, apply: (search: SearchRecord) => void) =>
  changeRecord(searches, id, blankSearch, apply);

/** Begins a search for journeys. */
export const setSearchRequest = createAction<{ request: SearchResp; searchesInUse: readonly string[] }>(
  'search/setSearchRequest',
);

const searchSlice = createKeyedSlice({
  name: 'search',
  blank: blankSearch,
  changes: {
    setPricingItems(search: SearchRecord, items: readonly PricingItem[]) {
      search.pricingItems = withoutRepeats(items);
    },
    setSelectedPricingItems: choose,
    // A new order also moves the selection to the journey that now comes first, or to null if
    // there is none.
    setSelectedJourneyFilter(search, filter: JourneyFilterOptions) {
      search.selectedJourneyFilter = filter;
      search.journeys = search.journeys && sortJourneys(search.journeys, filter);
      search.selectedJourney = search.journeys?.[0] ?? null;
    },
    // The journey becomes the selected one even if the list doesn't hold it; the list only swaps
    // an entry with the same id and never grows.
    setJourneyUpdates(search, journey: JourneyData) {
      search.selectedJourney = journey;
      search.journeys = search.journeys?.map(known =>
        known.journeyId === journey.journeyId ? journey : known,
      );
    },
    setAlternateSuggestions: (search, alternates: AlternateSuggestions) => takeAlternates(search, alternates),
    setSuggestedAlternativeEstimates(search, { key, estimates }: { key: string; estimates: Suggestion }) {
      search.suggestedAlternativeEstimates[key] = estimates;
    },
    setSuggestedAddress(search, { key, address }: { key: string; address: string }) {
      search.suggestedAddresses[key] = address;
    },
    lookAtWalk(search, { key, focus }: { key?: string; focus: MapFocus }) {
      search.walkLookedAt = key;
      search.mapFocus = focus;
    },
    // Turns the pending boost into the actual choice. If none is pending, nothing changes, so a
    // second call has no effect.
    boostAccepted(search, _: undefined) {
      if (!search.pendingBoost) return;
      const { itemIds, tip } = search.pendingBoost;
      // Read before choose clears it. A second boost keeps the first value: from A to A and B,
      // then to A, B and C, it remains A.
      const itemIdsBeforeBoost = search.itemIdsBeforeBoost ?? search.selectedItemIds;
      // Has to come before choose, because it compares the options selected so far with those of
      // the boost.
      keepAskedOffer(search, itemIds);
      choose(search, chosenItems(search.pricingItems, itemIds));
      search.itemIdsBeforeBoost = itemIdsBeforeBoost;
      // A boost without a tip clears the earlier tip.
      search.customerTip = tip;
      search.pendingBoost = undefined;
      search.isSearchBoosted = true;
      search.isEditClicked = false;
      search.vehicleChanged = true;
    },
    bookingLost(search, bookingId: string) {
      search.lostBookingIds = [...search.lostBookingIds, bookingId];
    },
    setPendingBoost: store('pendingBoost'),
    setMapFocus: store('mapFocus'),
    setCustomerTip: store('customerTip'),
    setIsAddTipSelected: store('isAddTipSelected'),
    setIsCustomTip: store('isCustomTip'),
    setIsSearchBoosted: store('isSearchBoosted'),
    setIsEditClicked: store('isEditClicked'),
    setIsEditButtonDisabled: store('isEditButtonDisabled'),
    setVehicleChanged: store('vehicleChanged'),
    setEstimatesStarted: store('estimatesStarted'),
    setIsAutoAssign: store('isAutoAssign'),
    setEscalatedTime: store('escalatedTime'),
    setPersistedTipOptions: store('persistedTipOptions'),
    setPersistedSmartTipValue: store('persistedSmartTipValue'),
    setBoostPreSelectedVariants: store('boostPreSelectedVariants'),
    setSelectedOfferId: store('selectedOfferId'),
    setAppliedCouponState: store('appliedCouponState'),
    setTripTypeSelection: store('tripTypeSelection'),
    setJourneys: store('journeys'),
    setSelectedJourney: store('selectedJourney'),
    setJourneyRoute: store('journeyRoute'),
  },
  extraReducers: builder =>
    builder
      .addCase(driverSearch.asked, (searches, { payload }) =>
        change(searches, payload.searchId, search => {
          search.estimatesStarted = true;
        }),
      )
      .addCase(driverSearch.answered, (searches, { payload }) =>
        change(searches, payload.searchId, search => {
          search.estimatesStarted = false;
        }),
      )
      .addCase(driverSearch.ended, (searches, { payload }) =>
        change(searches, payload.searchId, search => {
          // The choice and the tip stay as they were; only the marks of a boost and of editing go.
          search.isSearchBoosted = false;
          search.isEditClicked = false;
        }),
      )
      .addCase(walkApplied, (searches, { payload }) => takeWalk(searches, payload))
      .addCase(walkReverted, (searches, { payload }) => leaveWalk(searches, payload))
      .addCase(setSearchRequest, (searches, { payload: { request, searchesInUse } }) => {
        forgetOld(searches, searchesInUse);
        change(searches, request.searchId, search => {
          search.searchRequest = withoutResults(request);
        });
      })
      .addCase(rideSearchCreated, (searches, { payload }) => {
        // Must run before the new record is added, since it leaves room for exactly one more.
        if (payload.searchesInUse) forgetOld(searches, payload.searchesInUse);
        change(searches, payload.searchResponse.searchId, search => {
          // Comes before the assignment below, as it empties wantedOffers, which would otherwise
          // be lost.
          choose(search);
          Object.assign(search, noWalk(), {
            searchRequest: withoutResults(payload.searchResponse),
            tripKey: payload.tripKey,
            wantedOffers: payload.wantedOffers ?? [],
          });
          const { seedPreferences: seed } = payload;
          if (!seed) return;
          search.tripTypeSelection = seed.tripTypeSelection;
          search.isAutoAssign = seed.isAutoAssign;
          search.selectedOfferId = seed.selectedOfferId;
          search.appliedCouponState = seed.appliedCouponState;
        });
      })
      .addCase(searchResultsApplied, (searches, { payload }) =>
        change(searches, payload.searchId, search => {
          search.showPetRideTopBanner = payload.showPetRideTopBanner;
          search.searchResults = keptOf(payload.searchResults);
          // Compared by id with the options still stored, so it has to precede their replacement
          // below.
          const isMore = payload.pricingItems.some(
            item => !search.pricingItems.some(({ id }) => id === item.id),
          );
          // With options 1 and 2 stored, an answer of 1 and 2 raises the count by one, and one
          // that brings 3 sets it back to 0. An empty answer raises it, too.
          search.answersWithoutMore = isMore ? 0 : (search.answersWithoutMore ?? 0) + 1;
          search.pricingItems = withoutRepeats(payload.pricingItems);
          keepCoupon(search, search);
          search.boostPreSelectedVariants = null;
          // Stored before the alternates are taken, so that they find the backend's own suggestion
          // in place and don't replace it.
          if (payload.suggestedEstimates) search.suggestedEstimates = payload.suggestedEstimates;
          if (payload.alternateSuggestions) takeAlternates(search, payload.alternateSuggestions);
          const { defaultSelection } = payload;
          // Without a default selection, the rider's choice and tip stay untouched by new results.
          if (defaultSelection) {
            // A customerTip without a value clears the tip; a missing customerTip leaves it.
            if (defaultSelection.customerTip) search.customerTip = defaultSelection.customerTip.value;
            search.isAddTipSelected = false;
            const { wantedOffers } = search;
            choose(search, defaultSelection.pricingItems);
            // Other options that the rider had chosen before may still come, and are then chosen as well.
            search.wantedOffers = wantedOffers;
          }
          if (payload.journeys) search.journeys = payload.journeys;
        }),
      ),
});

/**
 * Adds the search records to the app's state type, which lets selectors read state.search with its
 * types.
 */
declare module '@/app/store/store' {
  interface AppState {
    search: Records<SearchRecord>;
  }
}
// Registers the slice when this module is first imported, so whoever reads state.search has to
// import it, if only for that effect.
addSlice(searchSlice, {
  saved: {
    version: 1,
    newest: SAVED_SEARCHES,
    pinned: lastWalk,
    // What a short walk would save is asked for again.
    leftOut: ['alternateSuggestions', 'suggestedEstimates', 'answersWithoutMore'],
    atOnce: ['pendingBoost', 'estimatesStarted'],
  },
});

export const searchActions = searchSlice.actions;
