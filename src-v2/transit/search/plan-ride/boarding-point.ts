/*
 * Decides where a journey starts and which filters apply to each field. Filters are reduced to
 * transport modes, which serve both to search for stops and to choose a default station. An
 * explicit pick goes before that default, and the rider's location is the last resort.
 */
import type { TransportStation } from '@/api/entities/transit/public-transport-data';
import type { LocationObject } from '@/app/session/places';
import { getTranslationString } from '@/i18n/translate';
import { MODES, PUBLIC_TYPES, type PublicType } from '../../modes/modes';
import { hasPlaceFilter, type SearchFilter, type SearchFilters } from '../../network/search/search-filters';
import { kindOfVehicle } from '../search-results';
import { searchTexts } from '../search-texts';
import { stopLabelOf } from '../stop-locations';

export type ActiveField = 'source' | 'destination';

/**
 * Picking 'location' is not the same as picking nothing: it rules out the nearest station as a
 * default.
 */
export type PickedSource =
  | { type: 'location' }
  | { type: 'station'; station: TransportStation }
  | { type: 'place'; location: LocationObject };

/** The boarding point as the fields show it. */
export interface PlanRideSource {
  kind: PublicType | 'location';
  title: string;
  subtitle: string;
  /**
   * Set only when the source is a station. A picked place has the kind 'location' and no station.
   */
  station?: TransportStation;
}

export function modeOfFilter(filter: SearchFilter): PublicType | undefined {
  // 'Bus No.' is tested by name because it asks for routes and is not looked up as a `stopFilter`.
  // A filter that belongs to no mode gives undefined.
  return filter === 'Bus No.' ? 'bus' : PUBLIC_TYPES.find(mode => MODES[mode].stopFilter === filter);
}

/**
 * Walks the modes, not the filters, so the order is that of `PUBLIC_TYPES` and a mode appears once
 * even if two filters ask for it.
 */
export const modesOf = (filters: SearchFilters) =>
  PUBLIC_TYPES.filter(mode => [...filters].some(filter => modeOfFilter(filter) === mode));

/** Nobody boards at a bus number, so for the boarding point "Bus No." means bus stops. */
export function stationFiltersFor(filters: SearchFilters): SearchFilters {
  const modes = modesOf(filters);
  // Filters without a mode pass unchanged. Once there is a mode, the set is rebuilt from stop
  // filters alone: 'Bus No.' becomes the bus `stopFilter`, and any filter without a mode is
  // dropped.
  return modes.length === 0 ? filters : new Set(modes.map(mode => MODES[mode].stopFilter));
}

export const hookFiltersFor = (filters: SearchFilters, activeField: ActiveField) =>
  activeField === 'source' ? stationFiltersFor(filters) : filters;

const atStation = (station: TransportStation, subtitle: string): PlanRideSource => ({
  kind: kindOfVehicle(station.vehicleType),
  title: station.name,
  subtitle,
  station,
});

/** What the rider picked; else, when one mode is asked for, its nearest station; else where the rider is. */
export function sourceOf(
  pick: PickedSource | undefined,
  filters: SearchFilters,
  nearestOf: (mode: PublicType) => TransportStation | undefined,
  locationLabel: string | undefined,
): PlanRideSource {
  const yourLocation = getTranslationString(searchTexts.Yourlocation);
  const boardingPoint = getTranslationString(searchTexts.BoardingPointLabel);
  if (pick?.type === 'station') return atStation(pick.station, boardingPoint);
  if (pick?.type === 'place') {
    const { title, formattedAddress } = pick.location;
    // A place may lack a title, so the address and then the general label stand in.
    return { kind: 'location', title: title || formattedAddress || yourLocation, subtitle: boardingPoint };
  }
  // `otherModes` is empty when at most one mode is asked for; with two, no single nearest station
  // would be the obvious start.
  const [mode, ...otherModes] = modesOf(filters);
  // `nearestOf` is called only after the other conditions hold. `!pick` matters here, since a pick
  // of type 'location' has passed the returns above and must not turn into a station.
  const nearest = !pick && mode && otherModes.length === 0 && !hasPlaceFilter(filters) && nearestOf(mode);
  if (nearest) return atStation(nearest, stopLabelOf(nearest.vehicleType));
  // Without a label the position is still being found, and the subtitle says so.
  return locationLabel
    ? { kind: 'location', title: locationLabel, subtitle: yourLocation }
    : {
        kind: 'location',
        title: yourLocation,
        subtitle: getTranslationString(searchTexts.FindingYourLocationEllipsis),
      };
}
