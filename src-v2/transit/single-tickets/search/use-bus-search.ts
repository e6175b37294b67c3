/*
 * Holds the state of the bus search and decides where each choice leads. The boarding stop and the
 * destination have their own text but share one result list, which follows the active field.
 * Choosing a boarding stop moves on to the destination; there, a route opens that bus and a stop
 * opens the journey from the boarding stop. Past bookings and the map feed into the same steps.
 */
import { useIsFocused } from '@react-navigation/native';
import { useRef, useState } from 'react';
import { Keyboard, type TextInput } from 'react-native';
import type { TransportStation } from '@/api/entities/transit/public-transport-data';
import { setActiveFlowContext } from '@/app/analytics/flow-context-slice';
import { goToJourneyDetails } from '@/app/routes/go-to-journey-details';
import { navigate } from '@/app/routes/navigate';
import type { ScreenProps } from '@/app/routes/screen-params';
import { selectCurrentLocationCoords } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { getTranslationString } from '@/i18n/translate';
import { getCachedRecentBookings } from '../../booking/recents/recent-bookings';
import { openRouteStops } from '../../bus-boarding/code/onward';
import { openBusRoute } from '../../buses/open-bus-tracking';
import { selectTransitCity } from '../../network/load-transport-data';
import { dedupeStopsByName, findNearbyStations } from '../../network/nearby-stations';
import type { SearchKind } from '../../network/search/fuzzy-search';
import { type SearchResultItem, stationResult } from '../../network/search/result-items';
import { BUS_THINGS, type SearchFilters } from '../../network/search/search-filters';
import { usePublicTransportUtils } from '../../network/use-public-transport-utils';
import type { ActiveField } from '../../search/plan-ride/boarding-point';
import type { PlanRideAction } from '../../search/plan-ride/use-plan-ride-flow';
import { filterSearchResults } from '../../search/search-results';
import { useRecentSearches } from '../../search/use-recent-searches';
import { useRoutesServedToday } from '../../search/use-routes-served-today';
import { busSearchTexts as texts } from './search-texts';
import { useFrfsStationsData } from './use-frfs-stations-data';

/** How many nearby stops to look at. Fewer are listed, since stops with the same name are listed once. */
const NEARBY_STOPS = 20;
/**
 * Kept outside the hook so that the same set is handed out on each render.
 */
const BUS_NUMBERS: SearchFilters = new Set(['Bus No.']);
const BUS_STOPS: SearchFilters = new Set(['Bus Stops']);

/** Finds a bus by its number, or the stop to which it should go. */
export function useBusSearch({ sourceStop, fallbackView, otp }: ScreenProps<'singleModeSearch'>) {
  const lookups = usePublicTransportUtils();
  const { getNearestStation, getStationByCode, searchTransport } = lookups;
  const coords = useAppSelector(selectCurrentLocationCoords)?.coords;
  const city = useAppSelector(selectTransitCity);
  const { activeRouteIds } = useRoutesServedToday(true, 'BUS');
  const recents = useRecentSearches(activeRouteIds);
  const isInFront = useIsFocused();
  const sourceInputRef = useRef<TextInput>(null);
  const destinationInputRef = useRef<TextInput>(null);

  // The stop from the route parameters is only the initial value; later choices replace it here.
  const [chosenSource, setSource] = useState<TransportStation | undefined>(sourceStop);
  const [activeField, setActiveField] = useState<ActiveField>('destination');
  const [queries, setQueries] = useState({ source: '', destination: '' });
  const [kind, setKind] = useState<SearchKind>('both');
  const [located, setLocated] = useState<TransportStation>();

  // Until a stop is chosen, the source follows the rider's position. It can be undefined, for
  // example without coordinates, and `travelTo` then turns to the source field.
  const source = chosenSource ?? getNearestStation(coords, 'BUS');
  // Who is on a bus already only looks for its number.
  const reachable = useFrfsStationsData({ sourceStationCode: source?.code, city, enabled: !fallbackView });

  // Without a position there is nothing to measure from, so the list is empty.
  const nearbyStops = coords
    ? findNearbyStations(
        coords.latitude,
        coords.longitude,
        lookups.transportData?.stations ?? [],
        undefined,
        'BUS',
        NEARBY_STOPS,
      )
    : [];
  const isSource = activeField === 'source';
  // Text of spaces alone counts as no query, so the idle list stays.
  const query = queries[activeField].trim();
  // Only a destination is searched among the stops that can be reached from the source. For a
  // boarding stop this is undefined, and the search below asks for stops whatever the toggle says.
  const stations = isSource ? undefined : reachable.transformedStations;
  const found = query
    ? searchTransport(query, {
        vehicleType: 'BUS',
        kind: isSource ? 'stops' : kind,
        stations,
        activeRouteIds,
      })
    : [];
  // Shown while there is no query: nearby stops for boarding, or the recent searches that concern
  // buses.
  const idle = isSource
    ? dedupeStopsByName(nearbyStops).map(stop => stationResult(stop))
    : filterSearchResults(recents.recentSearches, BUS_THINGS);

  // Shared by a pressed result and the map sheet. An unknown stop changes nothing. Otherwise the
  // typed source text is dropped, the sheet closes and the focus moves to the destination, ready
  // for the next step.
  function chooseSource(stop: TransportStation | undefined) {
    if (!stop) return;
    setSource(stop);
    setLocated(undefined);
    setQueries({ ...queries, source: '' });
    setActiveField('destination');
    destinationInputRef.current?.focus();
  }

  // The callback holds this screen's own way onward. With `fallbackView` it opens the stops of the
  // route for the code the rider came with, and the `return` keeps tracking from opening as well.
  // The default for `stop` also applies when a caller passes undefined.
  const openRoute = (routeCode: string, stop = source) =>
    openBusRoute({ routeCode, from: stop, flow: 'singleModeSearch' }, () => {
      dispatch(setActiveFlowContext('singleModeSearch'));
      if (fallbackView) return openRouteStops(otp ?? '', routeCode);
      navigate('busTracking', {
        searchType: 'route',
        vehicleType: 'BUS',
        fromScreenType: 'singleModeSearch',
        routeCode,
        sourceStop: stop,
      });
    });

  // Both ends are needed. If one is missing, no screen opens and the source field becomes active
  // instead. An undefined `originStop` falls back to the current source before this check.
  function travelTo(destinationStop: TransportStation | undefined, originStop = source, routeCode?: string) {
    if (!originStop || !destinationStop) return setActiveField('source');
    goToJourneyDetails({ originStop, destinationStop, routeCode, vehicleType: 'BUS', returnsToOpener: true });
  }

  // A boarding stop returns early, so it is not added to the recent searches; a destination or
  // route is. The route code decides first: an item that has both a route and a stop opens the
  // route.
  function pressResult(item: SearchResultItem) {
    Keyboard.dismiss();
    const stop = getStationByCode(item.stopCode);
    if (isSource) return chooseSource(stop);
    recents.addSearch(item);
    if (item.routeCode) openRoute(item.routeCode);
    else travelTo(stop);
  }

  // Each field keeps its own text, so moving from one to the other loses nothing. Typing and
  // clearing name their field themselves and don't change which one is active.
  function onAction(action: PlanRideAction) {
    if (action.type === 'focus') setActiveField(action.field);
    if (action.type === 'type') setQueries({ ...queries, [action.field]: action.text });
    if (action.type === 'clear') setQueries({ ...queries, [action.field]: '' });
  }

  // Reachable stops count as loading only once a destination is typed, because the idle lists
  // don't use them. The title and subtitle of the source are empty strings while no stop is known.
  return {
    fields: {
      source: {
        kind: source ? ('bus' as const) : ('location' as const),
        title: source?.name ?? '',
        subtitle: source?.address ?? '',
        station: source,
      },
      filters: kind === 'stops' ? BUS_STOPS : BUS_NUMBERS,
      activeField,
      queries,
      isInFront,
      sourceInputRef,
      destinationInputRef,
      onAction,
    },
    isSource,
    query,
    source,
    located,
    kind,
    setKind,
    pressResult,
    results: query ? found : idle,
    isLoading: lookups.isLoading || (!!query && !isSource && reachable.isLoading),
    // Those in other cities are left out.
    bookings: getCachedRecentBookings('BUS').filter(
      ({ fromStopCode, toStopCode }) => getStationByCode(fromStopCode) && getStationByCode(toStopCode),
    ),
    // Looks both stops up again from their codes. The route code goes along to the journey
    // details, so the journey is tied to the booked route and not just to its two stops.
    repeat(routeCode: string, fromCode: string, toCode: string) {
      const [from, to] = [getStationByCode(fromCode), getStationByCode(toCode)];
      openBusRoute({ routeCode, from, to, flow: 'singleModeSearch' }, () => travelTo(to, from, routeCode));
    },
    // If the stop's code is unknown, the lookup gives undefined and `openRoute` uses the current
    // source.
    openRepeatedRoute: (routeCode: string, from: string) => openRoute(routeCode, getStationByCode(from)),
    // The map starts at the source, else at the rider, else at 0, 0. Each coordinate falls back by
    // itself.
    locateOnMap: () =>
      navigate('locateOnMap', {
        lat: source?.lat ?? coords?.latitude ?? 0,
        lng: source?.lon ?? coords?.longitude ?? 0,
        title: getTranslationString(texts.LocateStopOnMap),
        ctaText: getTranslationString(texts.FindNearestStop),
        // What is kept is the bus stop nearest to the confirmed point, not the point itself. If a
        // coordinate is missing or no stop is found, `located` is undefined and no sheet opens.
        onLocationConfirm: ({ lat, lng }) =>
          setLocated(lat && lng ? getNearestStation({ latitude: lat, longitude: lng }, 'BUS') : undefined),
      }),
    closeLocated: () => setLocated(undefined),
    // `chooseSource` clears `located`, so confirming also closes the sheet.
    confirmLocated: () => chooseSource(located),
  };
}
