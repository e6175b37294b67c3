/*
 * Turns a network snapshot into the flat documents a search index is built from, and remembers
 * which station or route each one stands for. Popularity is worked out first, since it decides
 * which of several stops with one name survives and is also written into the station documents.
 * Documents and subjects are then listed in the same order, stations before routes, so that they
 * can be paired by position.
 */
import type {
  PublicTransportData,
  TransportRoute,
  TransportStation,
} from '@/api/entities/transit/public-transport-data';
import { isOnRails } from '../../modes/modes';
import { groupStationsByPlace, isBoardingStop } from '../platforms';
import type { TransitSearchDoc } from './search-index';

function addAll(sets: Map<string, Set<string>>, key: string, values: Iterable<string>) {
  const set = sets.get(key) ?? new Set();
  for (const value of values) set.add(value);
  // The set is stored even when no values came, so a station whose platforms have no routes gets
  // an empty set.
  sets.set(key, set);
}

/** A station is as popular as the number of routes that serve it, or any of its platforms. */
function popularityIn({ stations, routeStopMappings }: PublicTransportData) {
  const routesByStop = new Map<string, Set<string>>();
  for (const { stopCode, routeCode } of routeStopMappings) addAll(routesByStop, stopCode, [routeCode]);
  const routesByPlace = new Map<string, Set<string>>();
  for (const stop of stations) {
    if (!stop.parentStopCode || !isBoardingStop(stop)) continue;
    addAll(routesByPlace, stop.parentStopCode, routesByStop.get(stop.code) ?? []);
  }
  return (station: TransportStation) => {
    // Platform routes are merged into one set, so a route that calls at two platforms counts once.
    // A station without listed platforms falls back on the routes mapped to its own code.
    const ofPlatforms = isBoardingStop(station) ? undefined : routesByPlace.get(station.code);
    return (ofPlatforms ?? routesByStop.get(station.code))?.size ?? 0;
  };
}

/** Drops platforms whose station is listed. Of other stops that share a name, only the busiest is kept. */
function distinctStations(stations: TransportStation[], popularityOf: (station: TransportStation) => number) {
  const { places, leftoverPlatforms } = groupStationsByPlace(stations);
  const byName = new Map<string, TransportStation>();
  for (const stop of leftoverPlatforms) {
    // The vehicle type is part of the key, so a bus stop and a stop of another type may share a
    // name and both stay.
    const key = `${stop.vehicleType}|${stop.name}`;
    const rival = byName.get(key);
    const lead = rival ? popularityOf(stop) - popularityOf(rival) : 0;
    // Equal popularity goes to the lower code, which keeps the choice independent of the order of
    // the list.
    if (!rival || lead > 0 || (lead === 0 && stop.code < rival.code)) byName.set(key, stop);
  }
  return [...places, ...byName.values()];
}

/**
 * Stations on rails can be found by their code but not by their address; for other stops it is the
 * other way round.
 */
const stationDoc = (station: TransportStation, popularity: number): TransitSearchDoc => ({
  id: `station:${station.code}`,
  kind: 'station',
  title: station.name,
  subtitle: station.address ?? '',
  vehicleType: station.vehicleType,
  popularity,
  lat: station.lat,
  lon: station.lon,
  code: isOnRails(station) ? station.code : undefined,
  searchableSubtitle: !isOnRails(station),
});

const routeDoc = (route: TransportRoute): TransitSearchDoc => ({
  id: `route:${route.code}`,
  kind: 'route',
  title: route.shortName || route.code,
  subtitle: route.longName,
  vehicleType: route.vehicleType,
  popularity: route.dailyTripCount ?? 0,
  lat: undefined,
  lon: undefined,
  code: undefined,
  searchableSubtitle: true,
});

/**
 * What can be found in a city: its stations and its bus routes. Nobody searches
 * for a metro line by its number.
 */
export function searchDocumentsOf(data: PublicTransportData, dedupeStations: boolean) {
  const popularityOf = popularityIn(data);
  const stations = dedupeStations ? distinctStations(data.stations, popularityOf) : data.stations;
  const routes = data.routes.filter(route => !isOnRails(route));
  const docs = [
    ...stations.map(station => stationDoc(station, popularityOf(station))),
    ...routes.map(routeDoc),
  ];
  const subjects = [...stations, ...routes];
  // The map is keyed by the document object itself, so a lookup needs the very object that was
  // indexed, not a copy.
  return { docs, subjectOf: new Map(docs.map((doc, at) => [doc, subjects[at]])) };
}
