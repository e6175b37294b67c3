/*
 * Finds stations by approximate name or code through a Fuse index, which is left out for an empty
 * list, so that searching then gives an empty result.
 */
import Fuse from 'fuse.js';

export interface NamedStation {
  code: string;
  name: string;
}

/**
 * The code outweighs the name. Fuse's threshold runs from 0, a perfect match, to 1, which accepts
 * anything.
 */
export const STATION_SEARCH_CONFIG = {
  keys: [
    { name: 'name', weight: 0.3 },
    { name: 'code', weight: 0.7 },
  ],
  threshold: 0.4,
};

export const createStationFuse = <Station extends NamedStation>(stations: readonly Station[] = []) =>
  stations.length > 0 ? new Fuse(stations, STATION_SEARCH_CONFIG) : undefined;

/** The stations that match, the best first. */
export const searchStations = <Station>(index: Fuse<Station> | undefined, query: string) =>
  query.trim() && index ? index.search(query.trim()).map(({ item }) => item) : [];
