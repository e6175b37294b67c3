import Fuse from 'fuse.js';

export interface NamedStation {
  code: string;
  name: string;
}

const STATION_SEARCH_CONFIG = {
  keys: [
    { name: 'name', weight: 0.3 },
    { name: 'code', weight: 0.7 },
  ],
  threshold: 0.4,
  location: 0,
  distance: 100,
  ignoreLocation: false,
  includeScore: true,
  minMatchCharLength: 1,
};

export const createStationFuse = <Station extends NamedStation>(stations: readonly Station[] = []) =>
  stations.length > 0 ? new Fuse(stations, STATION_SEARCH_CONFIG) : undefined;

/** The stations that match, the best first. */
export const searchStations = <Station>(index: Fuse<Station> | undefined, query: string) =>
  query.trim() && index ? index.search(query.trim()).map(({ item }) => item) : [];

/** A station as one of the sections lists it. */
export type Listed<Station> = Station & { sectionKey: string };

/** Several sections may list a station, and each is found. */
export const createStationWithSectionFuse = <Station extends NamedStation>(
  stations: readonly Listed<Station>[] = [],
) => createStationFuse(stations);

/** Like `searchStations`, with a score for each station: 0 is the best match, 1 the worst. */
export const searchStationsWithSection = <Station>(
  index: Fuse<Listed<Station>> | undefined,
  query: string,
) =>
  query.trim() && index
    ? index.search(query.trim()).map(({ item, score = 1 }) => ({ ...item, searchScore: score }))
    : [];
