import { selectSearchId } from '@/app/rider/user-selectors';
import type { LatLngV2, LatLong, LocationObject } from '@/app/session/places';
import type { AppState } from '@/app/store/store';
import type { PricingItem } from '../../search/pricing/pricing-item';
import {
  selectCustomerTip,
  selectJourneyRoute,
  selectRouteInfo,
  selectSelectedPricingItems,
} from '../../search/record/search-selectors';

/** A search as it was when drivers were first asked. */
export interface SearchSeed {
  searchId: string | null;
  searchCentre: LatLong;
  /** Where the ride goes, in a few words. */
  displayTitle?: string;
  selectedPricingItems: readonly PricingItem[];
  customerTip?: number;
}

type Place = LocationObject | null | undefined;

/** The first of the three places that is known, for each coordinate. */
const deriveSearchCentre = (point: LatLngV2 | undefined, source: Place, rider: Place): LatLong => ({
  lat: point?.latitude ?? source?.lat ?? rider?.lat ?? 0,
  lon: point?.longitude ?? source?.lng ?? rider?.lng ?? 0,
});

const SHORT_TITLE = 10;

/** A short title says little by itself, so the area follows it. */
function deriveDisplayTitle(
  journey: { destination?: { stationName?: string } } | undefined,
  stops: readonly Place[],
): string | undefined {
  if (journey) return journey.destination?.stationName;
  const { title, subtitle = '' } = stops.at(-1) ?? {};
  const parts = subtitle.split(', ').map(part => part.trim());
  return title && title.length < SHORT_TITLE && parts.length > 1
    ? `${title}, ${parts[0]}`
    : title || undefined;
}

export function buildSearchSeed(state: AppState): SearchSeed {
  const { searchedSource, currentLocation, searchedStops } = state.session;
  return {
    searchId: selectSearchId(state),
    searchCentre: deriveSearchCentre(selectRouteInfo(state)?.[0], searchedSource, currentLocation),
    displayTitle: deriveDisplayTitle(selectJourneyRoute(state), searchedStops),
    selectedPricingItems: selectSelectedPricingItems(state),
    customerTip: selectCustomerTip(state),
  };
}
