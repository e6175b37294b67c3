import type { EstimateAPIEntity } from '@/api/entities/rides/estimates';
import type { GetQuotesRes, SearchResp, SuggestedEstimatesAPIEntity } from '@/api/entities/rides/ride-search';
import type { JourneyData } from '@/api/entities/transit/transit-options';
import type { LocationObject } from '@/app/session/places';
import type { ChosenOffer } from '@/offers/fares/offer-fares';
import type { PricingItem } from '../pricing/pricing-item';

export type TripType = 'PERSONAL' | 'BUSINESS';

export type JourneyFilterOptions =
  'Quickest' | 'Cheapest' | 'Fewest Transfers' | 'Least Walking' | 'Most Relevant';

export type Suggestion = SuggestedEstimatesAPIEntity;

export interface AlternateSuggestions {
  allLoaded?: boolean;
  alternates: readonly Suggestion[];
}

/** What the map frames: the whole trip, the walk at one end, or both walks. */
export type MapFocus = 'trip' | 'pickup' | 'drop' | 'both';

interface FareRange {
  cost: number;
  toCost?: number;
}

/** Other vehicles or another tip for a search that runs. */
export interface Boost {
  itemIds: readonly string[];
  tip?: number;
}

/** Which vehicles a wider search adds to those of one estimate. */
export type BoostRule = Pick<
  EstimateAPIEntity,
  'serviceTierType' | 'vehicleVariant' | 'agencyName' | 'boostSearchPreSelectionServiceTierConfig'
>;

export const boostRuleOf = ({
  serviceTierType,
  vehicleVariant,
  agencyName,
  boostSearchPreSelectionServiceTierConfig,
}: EstimateAPIEntity): BoostRule => ({
  serviceTierType,
  vehicleVariant,
  agencyName,
  boostSearchPreSelectionServiceTierConfig,
});

/** The parts of an answer that are still needed after it was turned into options. */
interface KeptResults
  extends Pick<GetQuotesRes, 'allJourneysLoaded' | 'fromLocation' | 'stops' | 'toLocation'> {
  estimates: readonly BoostRule[];
}

export const keptOf = ({
  allJourneysLoaded,
  fromLocation,
  stops,
  toLocation,
  estimates,
}: GetQuotesRes): KeptResults => ({
  allJourneysLoaded,
  fromLocation,
  stops,
  toLocation,
  estimates: estimates.map(boostRuleOf),
});

/** What the app keeps of one ride search. */
export interface SearchRecord extends ChosenOffer {
  searchRequest?: Omit<SearchResp, 'results'>;
  /** The trip that was searched for; a search for other places doesn't answer it. */
  tripKey?: string;
  searchResults?: KeptResults;
  pricingItems: readonly PricingItem[];
  /** How many answers in a row have brought no further option. */
  answersWithoutMore?: number;
  /** The chosen options. Which card stands out, its group and the footer all follow from them. */
  selectedItemIds: readonly string[];
  /** What was chosen before a boost asked other vehicles, too. */
  itemIdsBeforeBoost?: readonly string[];
  /** What the rider had chosen in the search that this one repeats. */
  wantedOffers: readonly string[];
  showPetRideTopBanner?: boolean;

  customerTip?: number;
  isAddTipSelected?: boolean;
  isCustomTip?: boolean;
  persistedTipOptions: readonly number[] | null;
  persistedSmartTipValue: number | null;
  boostPreSelectedVariants?: readonly string[] | null;
  /**
   * A boost that the backend hasn't answered. It outlives a restart, since the backend never tells of a tip.
   */
  pendingBoost?: Boost & { isSent: boolean; runId: string };
  isSearchBoosted?: boolean;
  isEditClicked?: boolean;
  isEditButtonDisabled: boolean;
  vehicleChanged?: boolean;
  /** A booking of the chosen options is being asked for. */
  estimatesStarted?: boolean;
  /** Bookings that came of this search and are over. Its estimates may still name one of them. */
  lostBookingIds: readonly string[];
  /** Seconds. */
  escalatedTime?: number;
  tripTypeSelection?: TripType;
  isAutoAssign?: boolean;

  journeys?: readonly JourneyData[];
  selectedJourney: JourneyData | null;
  selectedJourneyFilter?: JourneyFilterOptions;
  journeyRoute?: {
    origin?: { stationName?: string };
    destination: { stationName?: string };
    filteredRouteWaypoints?: readonly { lat: number; lon: number }[];
  };

  suggestedEstimates: Suggestion | null;
  alternateSuggestions: AlternateSuggestions | null;
  /** On the search of a walk: the rider's own search, from before the walk. */
  suggestedPickupRevertTo: string | null;
  suggestedPickupOriginalPrices: Record<string, FareRange> | null;
  suggestedAlternativeEstimates: Record<string, Suggestion>;
  suggestedSelectedKey: string | null;
  suggestedAddresses: Record<string, string>;
  /** An earlier release has saved it without `pickupFollowsRider`. */
  placesBeforeWalk?: {
    source: LocationObject | null;
    pickupFollowsRider?: boolean;
    stops: (LocationObject | null)[];
  };
  /** The walk that is selected in the sheet of walks, while that is open. */
  walkLookedAt?: string;
  mapFocus?: MapFocus;
}

export const noWalk = () => ({
  suggestedEstimates: null,
  alternateSuggestions: null,
  suggestedPickupRevertTo: null,
  suggestedPickupOriginalPrices: null,
  suggestedAlternativeEstimates: {},
  suggestedSelectedKey: null,
  suggestedAddresses: {},
});

export const blankSearch = (): SearchRecord => ({
  pricingItems: [],
  selectedItemIds: [],
  wantedOffers: [],
  lostBookingIds: [],
  persistedTipOptions: null,
  persistedSmartTipValue: null,
  isEditButtonDisabled: false,
  selectedJourney: null,
  ...noWalk(),
});

export const chosenItems = (items: readonly PricingItem[], ids: readonly string[]): PricingItem[] =>
  ids.flatMap(id => items.find(item => item.id === id) ?? []);

/** What the rider chose among the fares, without the vehicles that a boost has asked since. */
export const chosenAmongFares = ({ pricingItems, selectedItemIds, itemIdsBeforeBoost }: SearchRecord) =>
  chosenItems(pricingItems, itemIdsBeforeBoost ?? selectedItemIds);
