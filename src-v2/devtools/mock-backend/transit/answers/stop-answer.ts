/*
 * Turns a stop of the network into the API's station shape, adding the codes of the routes that
 * call there and, where the network knows one for its place code, that of its station.
 */
import type { FRFSStationAPI } from '@/api/entities/transit/transit-stops';
import type { Network, Stop } from '../network/network';

export function stopAnswer(network: Network, stop: Stop): FRFSStationAPI {
  const { code, name, address, lat, lon, placeCode } = stop;
  const routeCodes = network.callsAt(stop).map(({ route }) => route.code);
  return { code, name, address, lat, lon, routeCodes, parentStopCode: network.station(placeCode)?.code };
}
