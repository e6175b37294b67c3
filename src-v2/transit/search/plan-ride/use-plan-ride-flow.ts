/*
 * Keeps the state of a ride search with two fields and turns it into one list of rows and one
 * action handler. The active field decides which text is searched, which rows are listed and what
 * a press does: a press for the source stores a boarding point and moves on to the destination, a
 * press for the destination starts the journey. The stored boarding point then shapes the
 * distances, the stops nearby and the context of the destination press. State changes asked for
 * from outside all go through `onAction`.
 */
import { useRef, useState } from 'react';
import { Keyboard, type TextInput } from 'react-native';
import { goBack } from '@/app/routes/navigate';
import { gotoStage } from '@/app/session/goto-stage';
import type { LatLngV2, LocationObject } from '@/app/session/places';
import { BottomSheetStage } from '@/app/session/session-enums';
import { selectCurrentLocation } from '@/app/session/session-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { formatDistance } from '@/i18n/formats/distance';
import { MODES, type PublicType } from '../../modes/modes';
import { findStationByCode } from '../../network/network-lookups';
import { type SearchResultItem, stationResult } from '../../network/search/result-items';
import { NO_FILTERS, type SearchFilter, toggled } from '../../network/search/search-filters';
import { createHandleTransitItemPress, nearestStationTo, resolveServedPlace } from '../press-result';
import { dedupeKeepFirst, sortByActiveSchedule, wantsPlaces } from '../search-results';
import { exitTransitSearch, useTransitSearchType } from '../search-session';
import { searchTexts } from '../search-texts';
import { stationToLocation } from '../stop-locations';
import { useResultPress } from '../use-result-press';
import { useUniversalSearch } from '../use-universal-search';
import { type ActiveField, hookFiltersFor, modesOf, type PickedSource, sourceOf } from './boarding-point';
import {
  distanceLabelOf,
  locationRow,
  type PlanRideRow,
  rowFromItem,
  rowFromStation,
  stopsAround,
  underHeading,
} from './plan-ride-rows';
import { usePopularPlaces } from './use-popular-places';

export type PlanRideAction =
  | { type: 'type'; field: ActiveField; text: string }
  | { type: 'focus'; field: ActiveField }
  | { type: 'clear'; field: ActiveField }
  | { type: 'toggleFilter'; filter: SearchFilter }
  | { type: 'pressRow'; row: PlanRideRow }
  | { type: 'back' };

/**
 * A picked station is turned into a location. A pick of any other type than station or place gives
 * undefined, and so does no pick at all, which lets callers fall back to the rider's own position.
 */
function placeOf(pick: PickedSource | undefined): LocationObject | undefined {
  if (pick?.type === 'station') return stationToLocation(pick.station);
  return pick?.type === 'place' ? pick.location : undefined;
}

/**
 * A latitude or longitude of 0 counts as missing, like an absent place, so the result is a full
 * point or undefined.
 */
const pointOf = (place: LocationObject | null | undefined): LatLngV2 | undefined =>
  place?.lat && place.lng ? { latitude: place.lat, longitude: place.lng } : undefined;

export function usePlanRideFlow() {
  const isInFront = useTransitSearchType();
  const currentLocation = useAppSelector(selectCurrentLocation);
  const sourceInputRef = useRef<TextInput>(null);
  const destinationInputRef = useRef<TextInput>(null);
  const [activeField, setActiveField] = useState<ActiveField>('destination');
  const [queries, setQueries] = useState({ source: '', destination: '' });
  const [filters, setFilters] = useState(NO_FILTERS);
  const [pick, setPick] = useState<PickedSource>();
  const { busyId, press, isStillWanted } = useResultPress();

  const isPickup = activeField === 'source';
  // Spaces alone count as an empty query and so bring up the suggestions instead of search
  // results.
  const query = queries[activeField].trim();
  const search = useUniversalSearch({
    searchText: query,
    filters: hookFiltersFor(filters, activeField),
    recentsOrder: 'recency',
    isPickup,
  });
  const stations = search.data?.stations ?? [];
  const rider = search.currentLocationCoords ?? pointOf(currentLocation);
  // Where the ride would begin: the picked point when it has coordinates, otherwise the rider.
  // Destination distances are measured from here, boarding distances from the rider.
  const origin = pointOf(placeOf(pick)) ?? rider;
  const popularPlaces = usePopularPlaces(rider);
  const nearestOf = (mode: PublicType) => nearestStationTo(rider, stations, MODES[mode].vehicleType);
  const source = sourceOf(pick, filters, nearestOf, currentLocation?.title);

  const rowsOf = (items: readonly SearchResultItem[]) =>
    items.map(item => rowFromItem(item, distanceLabelOf(item, isPickup ? rider : origin)));

  // Suggestions for an empty source field. No filter means all three modes; with filters, their
  // modes decide. The row for the rider's own location needs a known position.
  function boardingRows() {
    const modes = filters.size === 0 ? (['bus', 'metro', 'train'] as const) : modesOf(filters);
    const nearby = stopsAround(rider, stations, modes).map(stop =>
      rowFromStation(stop, formatDistance(stop.distance)),
    );
    return [
      ...(rider ? [locationRow(currentLocation?.title)] : []),
      ...underHeading(searchTexts.TransitStopsNearby, nearby),
    ];
  }

  function destinationRows() {
    const recents = search.idleSearchResults;
    // Puts the recents in front so that they win over duplicates, then cuts them off again by
    // their count. With recents [A, B] and items [B, C], the list [A, B, C] is cut to [C]. The
    // count fits because the recents are taken to hold no duplicates among themselves.
    const beyondRecents = (items: SearchResultItem[]) =>
      dedupeKeepFirst([...recents, ...items]).slice(recents.length);
    // 'Bus No.' stands for routes, so it must not bring bus stops into the list of destinations.
    const stationModes = modesOf(new Set([...filters].filter(filter => filter !== 'Bus No.')));
    // Compared by name, so each stop that shares the boarding station's name is dropped, whatever
    // its code.
    const nearby = stopsAround(origin, stations, stationModes).filter(
      stop => stop.name !== source.station?.name,
    );
    return [
      ...underHeading(searchTexts.TransitRecentSearches, rowsOf(recents)),
      ...underHeading(
        searchTexts.TransitPopularPlaces,
        rowsOf(beyondRecents(wantsPlaces(filters) ? popularPlaces : [])),
      ),
      ...underHeading(
        searchTexts.TransitStopsNearby,
        rowsOf(beyondRecents(nearby.map(stop => stationResult(stop)))),
      ),
    ];
  }

  function listedRows() {
    if (!query) return isPickup ? boardingRows() : destinationRows();
    // Nobody can board at a route as such, so routes are left out while a boarding point is
    // sought.
    const found = search.combinedSearchResults.filter(item => !isPickup || item.searchType !== 'route');
    return rowsOf(sortByActiveSchedule(found));
  }

  // Moves the keyboard focus along with the state, whereas the 'focus' action sets the state
  // alone.
  function focus(field: ActiveField) {
    setActiveField(field);
    (field === 'source' ? sourceInputRef : destinationInputRef).current?.focus();
  }

  // A target that isn't a search item is a finished pick and passes straight through. An open
  // place has to be resolved first, and a station is looked up by its code in the loaded data.
  // Undefined means that there is nothing to board at.
  async function pickOf({ target }: PlanRideRow): Promise<PickedSource | undefined> {
    if (target.type !== 'item') return target;
    if (target.item.searchType === 'open') {
      const location = await resolveServedPlace(target.item, 'source');
      return location && { type: 'place', location };
    }
    const station = findStationByCode(target.item.stopCode, stations);
    return station && { type: 'station', station };
  }

  async function chooseSource(row: PlanRideRow) {
    const picked = await pickOf(row);
    // Without a pick, the earlier boarding point, the typed text and the active field stay as they
    // were.
    if (!picked) return;
    setPick(picked);
    // Built on the latest state, since the rider may have typed while the place was being
    // resolved; the `queries` of this render could bring back older text.
    setQueries(typed => ({ ...typed, source: '' }));
    focus('destination');
  }

  async function chooseDestination({ target }: PlanRideRow) {
    if (target.type !== 'item') return;
    // Recorded before the place is resolved, so a destination that then fails to load is recorded
    // too.
    search.addRecentSearch(target.item);
    Keyboard.dismiss();
    // By the time this is called the destination is already in the session, so the map stage has
    // just the pickup left to ask for.
    const onConfirmPickup = () => {
      dispatch(sessionActions.setIsPickup(true));
      gotoStage(BottomSheetStage.ConfirmPickup, 'plan_ride');
    };
    const context = {
      data: search.data,
      filters,
      origin,
      boardingPlace: placeOf(pick),
      boardingStation: source.station,
      isStillWanted,
      onConfirmPickup,
    };
    await createHandleTransitItemPress(context)(target.item);
  }

  function onAction(action: PlanRideAction) {
    switch (action.type) {
      case 'type':
        return setQueries({ ...queries, [action.field]: action.text });
      case 'focus':
        return setActiveField(action.field);
      case 'clear':
        setQueries({ ...queries, [action.field]: '' });
        return focus(action.field);
      case 'toggleFilter':
        return setFilters(toggled(filters, action.filter));
      case 'pressRow':
        // `isPickup` belongs to the render that made this handler, so a row is treated by the
        // field for which it was listed.
        return press(action.row.id, () => (isPickup ? chooseSource : chooseDestination)(action.row));
      case 'back':
        exitTransitSearch();
        return goBack();
    }
  }

  const fields = {
    source,
    activeField,
    queries,
    filters,
    isInFront,
    sourceInputRef,
    destinationInputRef,
    onAction,
  };
  return { fields, query, rows: listedRows(), status: search.status, busyId };
}

export type PlanRideProps = ReturnType<typeof usePlanRideFlow>;
