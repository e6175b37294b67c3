import type { MultimodalSearchResp } from '@/api/entities/transit/journey-search';
import { logger } from '@/app/log/logger';
import { changeRider } from '@/app/rider/change-rider';
import { selectSearchesInUse } from '@/app/rider/user-selectors';
import type { JourneyDetailsParams } from '@/app/routes/go-to-journey-details';
import type { LocationObject } from '@/app/session/places';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { dummyLocationAddress } from '@/places/addresses/location-transforms';
import { isPickupOfRider } from '@/places/search/steps/pickup-of-rider';
import { searchActions, setSearchRequest } from '@/ride/search/record/search-slice';
import { getUTSData } from '../../booking/railway/uts-device';
import { convertFrfsStationToLocation } from '../../data/stop-conversions';
import { type JourneySearchRequest, journeySearchApi } from '../../endpoints/journey-search-endpoints';
import { selectBusTypes, withChosenBuses } from '../../preferences/bus-types';
import { currentLocationAsSource } from '../../search/stop-locations';

export interface JourneyEnds {
  source: LocationObject | null;
  destination: LocationObject | null;
  /** The rider has chosen no other source. */
  startsAtRider?: boolean;
}

/** The rider's place, or only its position while the address hasn't loaded. */
function whereRiderIs(): LocationObject | null {
  const { currentLocation, currentLocationCoords } = store.getState().session;
  const { latitude, longitude } = currentLocationCoords?.coords ?? {};
  return currentLocation ?? (latitude && longitude ? currentLocationAsSource(latitude, longitude) : null);
}

/** The places or stops that the screen was opened with, else the places of the rider's search. */
export function journeyEndsOf(params: JourneyDetailsParams): JourneyEnds {
  const { ends, originStop, destinationStop, boardingPlace } = params;
  if (ends) return ends;
  const { session } = store.getState();
  const { searchedSource, searchedStops } = session;
  const source = searchedSource ?? whereRiderIs();
  const startsAtRider = !searchedSource || isPickupOfRider(session);
  if (!destinationStop) return { source, destination: searchedStops.at(-1) ?? null, startsAtRider };
  const origin = boardingPlace ?? convertFrfsStationToLocation(originStop);
  return {
    source: origin ?? source,
    destination: convertFrfsStationToLocation(destinationStop) ?? null,
    startsAtRider: !origin && startsAtRider,
  };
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

/**
 * The source of a search between two stops is the place that the rider has picked, or else their own,
 * with a made-up address if it has none. The first stop is sent as a code.
 */
function getSourceForPT(rider: LocationObject): LocationObject {
  if (rider.addressComponents || !rider.lat || !rider.lng) return rider;
  return { ...rider, addressComponents: dummyLocationAddress(rider.title ?? '') };
}

function journeySearchRequest(
  params: JourneyDetailsParams,
  { source, destination }: JourneyEnds,
): JourneySearchRequest {
  const rider = whereRiderIs();
  const start = params.boardingPlace ?? rider;
  const ptSearchData = transitSearchData(params, rider);
  return {
    source: ptSearchData && start ? getSourceForPT(start) : source,
    stops: destination ? [destination] : [],
    isInterCity: false,
    isFareProductOneway: true,
    publicTransport: ptSearchData,
  };
}

/** Makes a journey's ends the places of the rider's search. A rider who has chosen only where to may have moved on since. */
export function keepAsSearchedPlaces({ source, destination, startsAtRider }: JourneyEnds) {
  const { currentLocation } = store.getState().session;
  const start = startsAtRider && currentLocation ? currentLocation : source;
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
