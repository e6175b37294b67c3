import type { MultimodalSearchResp } from '@/api/entities/transit/journey-search';
import { logger } from '@/app/log/logger';
import { changeRider } from '@/app/rider/change-rider';
import { selectSearchesInUse } from '@/app/rider/user-selectors';
import type { JourneyDetailsParams } from '@/app/routes/go-to-journey-details';
import type { LocationObject } from '@/app/session/places';
import { riderPoint } from '@/app/session/session-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { dummyLocationAddress } from '@/places/addresses/location-transforms';
import { isNearRider, isPickupOfRider } from '@/places/search/steps/pickup-of-rider';
import { searchActions, setSearchRequest } from '@/ride/search/record/search-slice';
import { type JourneySearchRequest, journeySearchApi } from '../endpoints/journey-search-endpoints';
import { getUTSData } from '../endpoints/uts-device';
import { convertFrfsStationToLocation } from '../network/stop-conversions';
import { selectBusTypes, withChosenBuses } from '../preferences/bus-types';
import { currentLocationAsSource } from '../search/stop-locations';

export interface JourneyEnds {
  source: LocationObject | null;
  destination: LocationObject | null;
  /** The rider has chosen no other source. */
  startsAtRider?: boolean;
}

/** The rider's place, or only their position while the address of where they are now hasn't loaded. */
function whereRiderIs(): LocationObject | null {
  const state = store.getState();
  const { currentLocation } = state.session;
  const here = riderPoint(state);
  return here && !isNearRider(currentLocation)
    ? currentLocationAsSource(here.lat, here.lon)
    : currentLocation;
}

/** A rider who has chosen only where to may have moved on since. */
export const endsByNow = (ends: JourneyEnds): JourneyEnds =>
  ends.startsAtRider && !isNearRider(ends.source) ? { ...ends, source: whereRiderIs() ?? ends.source } : ends;

/** The places or stops that the screen was opened with, else the places of the rider's search. */
export function journeyEndsOf(params: JourneyDetailsParams): JourneyEnds {
  const { ends, originStop, destinationStop, boardingPlace } = params;
  if (ends) return ends;
  const { session } = store.getState();
  const { searchedSource, searchedStops } = session;
  const startsAtRider = !searchedSource || isPickupOfRider(session);
  const origin = destinationStop && (boardingPlace ?? convertFrfsStationToLocation(originStop));
  const destination = destinationStop ? convertFrfsStationToLocation(destinationStop) : searchedStops.at(-1);
  return endsByNow({
    source: origin ?? searchedSource,
    destination: destination ?? null,
    startsAtRider: !origin && startsAtRider,
  });
}

function transitSearchData(params: JourneyDetailsParams, rider: LocationObject | null) {
  const { originStop, destinationStop, vehicleType } = params;
  if (!originStop || !destinationStop || !vehicleType) return undefined;
  return {
    originStopCode: originStop.code,
    destinationStopCode: destinationStop.code,
    vehicleCategory: vehicleType,
    vehicleNumber: params.otp,
    routeCode: params.routeCode,
    routeCodeEditedManually: params.routeCodeEditedManually,
    userPreferredServiceTier: params.serviceTier,
    firstMileRemoved: params.isSingleModeMetro ?? false,
    startTime: new Date(serverNow()).toISOString(),
    currentLocation: rider?.lat && rider.lng ? { lat: rider.lat, lon: rider.lng } : undefined,
  };
}

/** A search needs an address: the title stands in for it where only the rider's position is known. */
function withAddress(source: LocationObject | null): LocationObject | null {
  if (!source || source.addressComponents || !source.lat || !source.lng) return source;
  return { ...source, addressComponents: dummyLocationAddress(source.title ?? '') };
}

function journeySearchRequest(
  params: JourneyDetailsParams,
  { source, destination }: JourneyEnds,
): JourneySearchRequest {
  const rider = whereRiderIs();
  const ptSearchData = transitSearchData(params, rider);
  // Between two stops, the first one is sent as a code.
  const start = ptSearchData && (params.boardingPlace ?? rider);
  return {
    source: withAddress(start ?? source),
    stops: destination ? [destination] : [],
    isInterCity: false,
    isFareProductOneway: true,
    publicTransport: ptSearchData,
  };
}

/**
 * Makes a journey's ends the places of the rider's search. A rider who has chosen only
 * where to may have moved on since.
 */
export function keepAsSearchedPlaces({ source, destination, startsAtRider }: JourneyEnds) {
  const start = (startsAtRider && whereRiderIs()) || source;
  if (start) dispatch(sessionActions.setSearchedSource(start, startsAtRider));
  if (destination) dispatch(sessionActions.reorderAllSearchedStops([destination]));
}

export async function initiateJourneySearch(
  params: JourneyDetailsParams,
  ends: JourneyEnds,
  shownJourneyId = 'No Journey Id',
) {
  if (params.destinationStop) keepAsSearchedPlaces(ends);
  const way = `from ${ends.source?.title} to ${ends.destination?.title}`;
  logger.logInfo(`JourneyId: ${shownJourneyId} - Initiating journey search ${way}`, 'BookingFlow');
  const { deviceID, utsResponse: missing } = await getUTSData();
  const body = { ...journeySearchRequest(params, ends), ...(!missing && { deviceID }) };
  return dispatch(
    journeySearchApi.endpoints.multimodalSearchPost.initiate({ body }, { track: false }),
  ).unwrap();
}

/** Stores the found journeys, with the first one chosen. They become the rider's search. */
export function storeJourneySearch(
  { searchId: id, searchExpiry, journeys: found, crisSdkToken }: MultimodalSearchResp,
  { routeCode, serviceTier }: JourneyDetailsParams = {},
) {
  const state = store.getState();
  // A rider who asks for a certain bus gets it, even if their preferences leave out buses of its kind.
  const journeys = routeCode || serviceTier ? found : withChosenBuses(found, selectBusTypes(state));
  const searchesInUse = selectSearchesInUse(state);
  dispatch(setSearchRequest({ request: { searchId: id, searchExpiry }, searchesInUse }));
  changeRider.setSearchId(id);
  dispatch(sessionActions.setCrisSDKToken(crisSdkToken));
  dispatch(sessionActions.setRetrySearch(false));
  dispatch(sessionActions.setSearchFailed(false));
  dispatch(searchActions.setJourneys({ id, payload: journeys }));
  dispatch(searchActions.setSelectedJourney({ id, payload: journeys[0] ?? null }));
}
