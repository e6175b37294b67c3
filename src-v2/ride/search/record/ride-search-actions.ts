import type { ActionCreatorWithPayload } from '@reduxjs/toolkit';
import type { GetQuotesRes, SearchResp } from '@/api/entities/rides/ride-search';
import type { JourneyData } from '@/api/entities/transit/transit-options';
import { rideSearchLifecycle } from '@/app/session/ride-search-lifecycle';
import type { ChosenOffer } from '@/offers/fares/offer-fares';
import type { PricingItem } from '../pricing/pricing-item';
import type { AlternateSuggestions, MapFocus, SearchRecord, Suggestion, TripType } from './search-record';

interface SearchSeedPreferences extends ChosenOffer {
  isPetRide: boolean;
  tripTypeSelection: TripType;
  isAutoAssign: boolean;
}

interface CreatedSearch {
  userToken: string | null;
  searchResponse: SearchResp;
  seedPreferences?: SearchSeedPreferences;
  /** The trip that was searched for. */
  tripKey?: string;
  /** What the rider had chosen in the search that this one repeats. */
  wantedOffers?: readonly string[];
  /** With the list, old searches that aren't in it are forgotten. */
  searchesInUse?: readonly string[];
}

interface AppliedResults {
  searchId: string;
  pricingItems: readonly PricingItem[];
  searchResults: GetQuotesRes;
  showPetRideTopBanner: boolean;
  suggestedEstimates?: Suggestion;
  alternateSuggestions?: AlternateSuggestions;
  /** Null clears the session's, undefined leaves it. */
  fareProductType?: string | null;
  defaultSelection?: { pricingItems: readonly PricingItem[]; customerTip?: { value?: number } };
  journeys?: readonly JourneyData[];
}

export interface AppliedWalk extends Pick<SearchRecord, 'tripKey' | 'pricingItems' | 'placesBeforeWalk'> {
  ownerSearchId: string;
  /** The search that was on screen: the owner, or an earlier walk from it. */
  leftSearchId: string;
  targetSearchId: string;
  optionKey: string;
  takenAt: number;
  target: Suggestion;
  originalPrices: SearchRecord['suggestedPickupOriginalPrices'];
  mapFocus?: MapFocus;
}

export interface RevertedWalk {
  searchId: string;
  revertTo: string;
}

type WalkPlaces = Omit<Parameters<typeof rideSearchLifecycle.walkReverted>[0], 'revertTo'>;

type Action<Payload> = ActionCreatorWithPayload<Payload>;

/**
 * The steps of a ride search with all that they carry. The session and the rider's record follow them too.
 */
export const rideSearchRequested = rideSearchLifecycle.requested;
export const rideSearchAborted = rideSearchLifecycle.aborted;
export const rideSearchCreated = rideSearchLifecycle.created as unknown as Action<CreatedSearch>;
export const searchResultsApplied = rideSearchLifecycle.resultsApplied as unknown as Action<AppliedResults>;
export const walkApplied = rideSearchLifecycle.walkApplied as unknown as Action<AppliedWalk & WalkPlaces>;
export const walkReverted = rideSearchLifecycle.walkReverted as unknown as Action<RevertedWalk & WalkPlaces>;
