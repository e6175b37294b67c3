/*
 * Flattens the network into the lists that the app stores: stations and stops together, routes,
 * and the order of stops on each route. The lists refer to one another by code. Stations are built
 * first, because each stop starts as a copy of its station.
 */
import type {
  PublicTransportData,
  SuggestedStations,
  TransportStation,
} from '@/api/entities/transit/public-transport-data';
import { callOf, longNameOf, type Network, type Station } from '../network/network';
import { dailyStarts } from '../service/trips';

/** For each direction that trains leave the station in, the stations ahead. */
function suggestionsAt(network: Network, station: Station): SuggestedStations[] {
  // A route that ends here has no stations ahead, so its last call is left out: of ten calls, the
  // one at 9.
  const calls = network
    .stopsOfPlace(station.code)
    .flatMap(network.callsAt)
    .filter(({ route, at }) => at < route.calls.length - 1);
  // `toggableIndex` mirrors the position in the list: two directions point at each other, and of
  // three the middle one points at itself.
  return calls.map(({ route, at }, index) => ({
    index,
    toggableIndex: calls.length - 1 - index,
    towardsStation: callOf(route, -1).stop.placeCode,
    stationsList: route.calls.slice(at + 1).map(({ stop }) => stop.placeCode),
  }));
}

/** To ten centimetres: more digits would fill the device's store. */
const rounded = (degrees: number) => Number(degrees.toFixed(6));

function stationDetails(network: Network, station: Station) {
  const { code, gates, outline } = station;
  // GeoJSON wants longitude before latitude, the reverse of the order used elsewhere here. The
  // outline is stored as text, not as an object.
  return {
    gatesInfo: gates.map(({ name, lat, lon }) => ({
      gateName: name,
      stopCode: code,
      lat: rounded(lat),
      lon: rounded(lon),
    })),
    geoJson: JSON.stringify({
      type: 'MultiPolygon',
      coordinates: [[outline.map(({ lat, lon }) => [rounded(lon), rounded(lat)])]],
    }),
    suggestedDestination: suggestionsAt(network, station),
  };
}

/** The network as the app stores it. Platforms repeat what their station tells, since legs name platforms. */
export function snapshotOf(network: Network, publicTransportConfigVersion: string): PublicTransportData {
  const stations = network.stations.map((station): TransportStation => {
    const { code, name, address, lat, lon, vehicleType } = station;
    return {
      code,
      name,
      address,
      lat,
      lon,
      vehicleType,
      locationType: '1',
      ...stationDetails(network, station),
    };
  });
  const parents = new Map(stations.map(station => [station.code, station]));
  const stops = network.stops.map(({ placeCode, ...stop }): TransportStation => {
    const parent = parents.get(placeCode);
    // The order matters: the stop's own code and position replace its station's, and
    // `locationType` comes after both so that the station's '1' does not remain. A stop without a
    // known station keeps only its own fields.
    return { ...parent, ...stop, locationType: '0', parentStopCode: parent?.code };
  });
  // Only buses have a `serviceType`. `sequenceNum` counts from 1, so the first stop of a route is
  // 1 and not 0.
  return {
    publicTransportConfigVersion,
    stations: [...stations, ...stops],
    routes: network.routes.map(route => ({
      code: route.code,
      color: route.colour,
      dailyTripCount: dailyStarts(route).length,
      longName: longNameOf(route),
      reverseRoute: route.reverseCode,
      serviceType: route.vehicleType === 'BUS' ? route.tier : undefined,
      shortName: route.shortName,
      stopCount: route.calls.length,
      vehicleType: route.vehicleType,
    })),
    routeStopMappings: network.routes.flatMap(({ code, calls }) =>
      calls.map(({ stop }, at) => ({ routeCode: code, stopCode: stop.code, sequenceNum: at + 1 })),
    ),
  };
}
