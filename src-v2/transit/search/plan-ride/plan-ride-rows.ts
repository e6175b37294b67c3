/*
 * Builds the rows of the ride planner from search results, stations and the rider's own location.
 * Each builder fills in the same row shape and passes it through `labelled`, so the spoken text
 * follows from what is shown. The `target` keeps the source object for the press. Helpers add
 * distances and group headings and choose the stops near a point.
 */
import type { TransportStation } from '@/api/entities/transit/public-transport-data';
import type { LatLngV2 } from '@/app/session/places';
import type { TextKey } from '@/i18n/english';
import { formatDistance } from '@/i18n/formats/distance';
import { getTranslationString } from '@/i18n/translate';
import { distanceMetres, fromLatLng } from '@/maps/geometry/spherical-geometry';
import { MODES, type PublicType } from '../../modes/modes';
import { dedupeStopsByName, findNearbyStations } from '../../network/nearby-stations';
import { stationsInPlaceOfPlatforms } from '../../network/platforms';
import type { SearchResultItem } from '../../network/search/result-items';
import { rowFactsOf } from '../list/item-facts';
import { type RowKind, spoken } from '../list/ResultRow';
import { kindOfVehicle } from '../search-results';
import { searchTexts } from '../search-texts';
import { stopLabelOf } from '../stop-locations';

export interface PlanRideRow {
  /**
   * Serves as list key, as identity for the aimed row and to mark the busy row, so it must be
   * unique within a list and stay the same between renders.
   */
  id: string;
  kind: RowKind;
  title: string;
  subtitle: string;
  isRoute?: boolean;
  note?: string;
  distanceLabel?: string;
  accessibilityLabel: string;
  /** The row begins a group of this name. */
  headingKey?: TextKey;
  target:
    | { type: 'item'; item: SearchResultItem }
    | { type: 'station'; station: TransportStation }
    | { type: 'location' };
}

function labelled(row: Omit<PlanRideRow, 'accessibilityLabel'>): PlanRideRow {
  // Without a distance this is falsy and `spoken` leaves it out.
  const away =
    row.distanceLabel && getTranslationString(searchTexts.TransitDistanceAway, [row.distanceLabel]);
  return { ...row, accessibilityLabel: spoken(row.title, row.note, row.subtitle, away) };
}

function idOf({ searchType, routeCode, placeId, stopCode, vehicleType, title }: SearchResultItem) {
  // The vehicle type is part of the id because stops of different modes could share a code or a
  // title. A stop without a code or type gives, for instance, "stop-Central-na". The prefixes keep
  // the types of result apart.
  if (searchType === 'station') return `stop-${stopCode ?? title}-${vehicleType ?? 'na'}`;
  return searchType === 'route' ? `route-${routeCode ?? title}` : `place-${placeId ?? title}`;
}

export const rowFromItem = (item: SearchResultItem, distanceLabel?: string) =>
  labelled({ ...rowFactsOf(item), id: idOf(item), distanceLabel, target: { type: 'item', item } });

export const rowFromStation = (station: TransportStation, distanceLabel?: string) =>
  labelled({
    id: `station-${station.code}`,
    kind: kindOfVehicle(station.vehicleType),
    title: station.name,
    subtitle: stopLabelOf(station.vehicleType),
    distanceLabel,
    target: { type: 'station', station },
  });

export const locationRow = (subtitle = '') =>
  labelled({
    id: 'current-location',
    kind: 'location',
    title: getTranslationString(searchTexts.Yourlocation),
    subtitle,
    target: { type: 'location' },
  });

/** Predicted places have no point yet, only the distance that the backend told. */
export function distanceLabelOf({ location, duration }: SearchResultItem, from: LatLngV2 | undefined) {
  // Without a start or a point the backend's `duration` is shown, and an empty one becomes
  // undefined so that no label is drawn.
  if (!from || !location?.lat || !location.lng) return duration || undefined;
  return formatDistance(distanceMetres(fromLatLng(from), { lat: location.lat, lon: location.lng }));
}

/**
 * Marks the first row in a copy and leaves the given rows untouched. An empty group stays empty,
 * so no heading appears without rows.
 */
export const underHeading = (headingKey: TextKey, rows: readonly PlanRideRow[]) =>
  rows.map((row, index) => (index === 0 ? { ...row, headingKey } : row));

const NEARBY_STOPS = 12;

/** The nearest stops, the same number for each mode. The stops on both sides of a road count as one. */
export function stopsAround(
  point: LatLngV2 | undefined,
  stations: readonly TransportStation[],
  modes: readonly PublicType[],
) {
  // No point, no distances; the caller gets an empty list, not an error.
  if (!point) return [];
  const places = stationsInPlaceOfPlatforms(stations);
  // Rounded up so that each mode gets a full share: one mode gets 12, and five get 3 each (12 / 5
  // = 2.4), which makes up to 15 in all.
  const share = Math.ceil(NEARBY_STOPS / modes.length);
  // Asks for twice the share because stops of the same name are merged afterwards: for a share of
  // 3, six are requested, and if they form three pairs, three still remain. The cut comes after
  // the merging, and the last sort mixes the modes by distance.
  return modes
    .flatMap(mode =>
      dedupeStopsByName(
        findNearbyStations(
          point.latitude,
          point.longitude,
          places,
          undefined,
          MODES[mode].vehicleType,
          share * 2,
        ),
      ).slice(0, share),
    )
    .sort((a, b) => a.distance - b.distance);
}
