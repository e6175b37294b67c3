import type { PublicTransportData, TransportStation } from '@/api/entities/transit/public-transport-data';
import { setActiveFlowContext } from '@/app/analytics/flow-context-slice';
import { goToJourneyDetails, type JourneyDetailsParams } from '@/app/routes/go-to-journey-details';
import { navigate } from '@/app/routes/navigate';
import { isSamePlace, type LatLngV2, type LocationObject } from '@/app/session/places';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { showToast } from '@/design/toast/show-toast';
import { tellFailure } from '@/design/toast/tell-failure';
import { getLocationObjectAndServiceability } from '@/places/resolve/resolve-place';
import { openBusRoute } from '../buses/open-bus-tracking';
import { findNearbyStations, isOfVehicleType } from '../network/nearby-stations';
import { lookupsIn } from '../network/network-lookups';
import { stationsInPlaceOfPlatforms } from '../network/platforms';
import type { SearchResultItem } from '../network/search/result-items';
import type { SearchFilters } from '../network/search/search-filters';
import { searchTexts } from './search-texts';
import { currentLocationAsSource, stationToLocation } from './stop-locations';

/**
 * A listed place with all that the backend knows of it. Nothing when it knows none; fails when the call does.
 */
async function resolveOpenResultLocation(
  listed: SearchResultItem | LocationObject,
  field: 'source' | 'destination',
): Promise<LocationObject | undefined> {
  const place = 'searchType' in listed ? listed.location : listed;
  if (!place) return undefined;
  const { location } = await getLocationObjectAndServiceability(
    place.placeId
      ? { tag: 'ByPlaceId', contents: place.placeId }
      : { tag: 'ByLatLong', contents: { lat: place.lat ?? 0, lon: place.lng ?? 0 } },
    { heading: place.title, subHeading: place.subtitle, locationType: place.locationType, input: field },
  );
  if (!location) return undefined;
  // A pasted point has the id of an address nearby, so it keeps its own position.
  const { lat = location.lat, lng = location.lng, addressComponents = location.addressComponents } = place;
  return { ...location, lat, lng, addressComponents, tag: 'RECENTS' };
}

/** Like `resolveOpenResultLocation`, but tells the rider when the place didn't load or isn't served. */
export async function resolveServedPlace(item: SearchResultItem, field: 'source' | 'destination') {
  const place = await resolveOpenResultLocation(item, field).catch(() => undefined);
  if (place && place.serviceable !== false) return place;
  tellFailure(place ? 'PlaceNotServed' : 'PlaceNotLoaded');
  return undefined;
}

/** The station, not one of its platforms. */
export const nearestStationTo = (
  point: LatLngV2 | undefined,
  stations: readonly TransportStation[],
  type: string,
) =>
  point &&
  findNearbyStations(
    point.latitude,
    point.longitude,
    stationsInPlaceOfPlatforms(stations),
    undefined,
    type,
    1,
  ).at(0);

const fromSearch = { vehicleType: 'BUS', fromScreenType: 'universalSearch' } as const;

const trackRoute = ({ routeCode = '', serviceType: serviceTier }: SearchResultItem) =>
  openBusRoute({ routeCode, serviceTier, flow: 'universalSearch' }, () => {
    dispatch(setActiveFlowContext('universalSearch_bus'));
    navigate('busTracking', { ...fromSearch, searchType: 'route', routeCode });
  });

const trackStop = (sourceStop: TransportStation) =>
  navigate('busTracking', { ...fromSearch, searchType: 'station', sourceStop });

interface PressContext {
  data: PublicTransportData | undefined;
  filters: SearchFilters;
  /** Where the rider starts from. */
  origin: LatLngV2 | undefined;
  /** The boarding point that the rider has picked. Without one they start where they stand by now. */
  boardingPlace?: LocationObject;
  /** Takes the place of the nearest station of its kind. */
  boardingStation?: TransportStation;
  /** Called when nobody knows where the journey begins. */
  onConfirmPickup(): void;
  /** False once the rider has left the search. */
  isStillWanted(): boolean;
}

/**
 * What a press on a result does, in both searches: it opens a route's buses, or else the journey there. Only
 * who looks among bus stops wants to see the buses that leave from one.
 */
export function createHandleTransitItemPress(context: PressContext) {
  const { data, filters, origin, boardingPlace, boardingStation, onConfirmPickup, isStillWanted } = context;
  const { getStationByCode } = lookupsIn(data);

  function travelTo(destination: LocationObject, journey: JourneyDetailsParams = {}) {
    const here = origin && currentLocationAsSource(origin.latitude, origin.longitude);
    const { currentLocation, searchedSource } = store.getState().session;
    const source = boardingPlace ?? currentLocation ?? here ?? searchedSource;
    if (isSamePlace(source, destination)) return showToast(searchTexts.AlreadyAtThatStop);
    dispatch(sessionActions.removeAllSearchedStops());
    dispatch(sessionActions.updateSelectedSearchedStop(destination));
    if (!source && !journey.originStop) return onConfirmPickup();
    if (source) dispatch(sessionActions.setSearchedSource(source, !boardingPlace));
    goToJourneyDetails({ ...journey, fromUniversalSearch: true });
  }

  function travelToStation(destinationStop: TransportStation) {
    const { vehicleType } = destinationStop;
    const originStop =
      boardingStation && isOfVehicleType(boardingStation, vehicleType)
        ? boardingStation
        : nearestStationTo(origin, data?.stations ?? [], vehicleType);
    // When the nearest station is the wanted one, there is nothing to ride: it is reached like any place.
    const isRidden = originStop && originStop.name !== destinationStop.name;
    const ride = {
      originStop,
      destinationStop,
      vehicleType: vehicleType.toUpperCase(),
      boardingPlace: originStop === boardingStation ? undefined : boardingPlace,
    };
    travelTo(stationToLocation(destinationStop), isRidden ? ride : {});
  }

  return async (item: SearchResultItem) => {
    if (item.searchType === 'route') return trackRoute(item);
    if (item.searchType === 'open') {
      const place = await resolveServedPlace(item, 'destination');
      return place && isStillWanted() ? travelTo(place) : undefined;
    }
    const station = getStationByCode(item.stopCode);
    if (station && isOfVehicleType(station, 'BUS'))
      return filters.has('Bus Stops') ? trackStop(station) : travelTo(stationToLocation(station));
    if (station) travelToStation(station);
    // A recent stop that is gone from the city's data is treated like any other place.
    else if (item.location) travelTo({ ...item.location, serviceable: true });
  };
}
