import { createSelector } from '@reduxjs/toolkit';
import { selectSearchId } from '@/app/rider/user-selectors';
import type { LatLngV2 } from '@/app/session/places';
import type { AppState } from '@/app/store/store';
import { toLatLng } from '@/maps/geometry/spherical-geometry';
import { isAmbulance } from '../options/service-tiers';
import type { PricingItem } from '../pricing/pricing-item';
import { blankSearch, chosenItems, type SearchRecord } from './search-record';
import './search-slice';

const unknownSearch = blankSearch();

/** A search's record; without an id that of the search on screen. */
export const selectSearch = (state: AppState, searchId: string | null = null): SearchRecord =>
  state.search[selectSearchId(state, searchId) ?? ''] ?? unknownSearch;

const field =
  <F extends keyof SearchRecord>(name: F) =>
  (state: AppState, searchId: string | null = null): SearchRecord[F] =>
    selectSearch(state, searchId)[name];

export const selectBoostPreSelectedVariants = field('boostPreSelectedVariants');
export const selectCustomerTip = field('customerTip');
/** @public No screen reads it. */
export const selectEscalatedTime = field('escalatedTime');
/** The rider's preference. Whether it holds for what they book tells `selectIsAutoAssign`. */
export const selectIsAutoAssignWanted = field('isAutoAssign');
export const selectIsCustomTip = field('isCustomTip');
export const selectIsEditClicked = field('isEditClicked');
export const selectIsSearchBoosted = field('isSearchBoosted');
export const selectJourneyRoute = field('journeyRoute');
export const selectJourneys = field('journeys');
export const selectPersistedSmartTipValue = field('persistedSmartTipValue');
export const selectPersistedTipOptions = field('persistedTipOptions');
export const selectPricingItems = field('pricingItems');
const selectSearchRequest = field('searchRequest');
export const selectSearchResults = field('searchResults');
export const selectSelectedJourney = field('selectedJourney');
export const selectTripTypeSelection = field('tripTypeSelection');
/** @public No screen reads it. */
export const selectVehicleChanged = field('vehicleChanged');

/**
 * Whether a ride of the search is being booked: until there is an answer, all that was chosen has to stay.
 */
export const selectIsBeingBooked = (state: AppState, searchId: string | null = null) =>
  !!selectSearch(state, searchId).estimatesStarted;

/** @public No screen reads it. */
export const selectIsEditButtonDisabled = (state: AppState) => selectSearch(state).isEditButtonDisabled;

/** The chosen options that are still offered. */
export const selectSelectedPricingItems = createSelector(
  [selectPricingItems, field('selectedItemIds')],
  chosenItems,
);

/**
 * Whether the first driver who accepts comes at once. Otherwise the rider chooses among the drivers' offers,
 * though never for an ambulance.
 */
export const selectIsAutoAssign = (
  state: AppState,
  searchId: string | null = null,
  items: readonly PricingItem[] = selectSelectedPricingItems(state, searchId),
) => selectIsAutoAssignWanted(state, searchId) !== false || items.some(isAmbulance);

/** A single option needs no list to choose from. */
export const selectIsSingleEstimate = (state: AppState) => selectPricingItems(state).length === 1;

/** The way of the ride, from the pickup to its end. */
export const selectRouteInfo = createSelector([selectSearchRequest], (request): LatLngV2[] | undefined =>
  request?.routeInfo?.points.map(toLatLng),
);

/** In metres. */
export const selectTripDistance = (state: AppState, searchId: string | null = null) =>
  selectSearchRequest(state, searchId)?.routeInfo?.distance;
