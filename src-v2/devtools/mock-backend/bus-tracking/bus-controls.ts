import type { RouteServiceabilityReq } from '@/transit/bus-tracking/serviceability/serviceability-endpoint';
import { mockClock } from '../mock-clock';
import { storedRecord } from '../stored-record';
import { DWELL_SECONDS } from '../transit/network/network';
import { vehiclesAt } from '../transit/service/vehicles';
import { busMeddling } from '../transit/transit-switches';
import { worldNow } from '../transit/world';

/** What the app asked last, so that the controls know which buses it watches. */
export const lastAsked = storedRecord<RouteServiceabilityReq>('watched_buses', {});

/** The followed bus, or else the next one to reach the rider's stop. */
async function watchedBus() {
  const { network, now, conditions } = await worldNow();
  const { routeCodes, sourceStopCode = '', vehicleNumber } = lastAsked.get();
  const route = network.route(routeCodes?.[0]?.routeCodes[0] ?? '');
  const stops = network.stopsOfPlace(sourceStopCode);
  const routes = route ? [route] : stops.flatMap(network.callsAt).map(call => call.route);
  const buses = routes
    .flatMap(each => vehiclesAt(each, now, conditions))
    .filter(bus => bus.source === 'LIVE');
  return (
    buses.find(bus => bus.number === vehicleNumber) ??
    buses.find(bus => bus.comingStops.some(({ stop }) => stops.includes(stop))) ??
    buses.at(-1)
  );
}

/** Lets all buses drive on until the watched one has left its next stop, so many times. */
export async function moveBusesOn(stops = 1) {
  const coming = (await watchedBus())?.comingStops.slice(0, stops).at(-1);
  const seconds = coming ? (coming.arrivesAt - mockClock.now()) / 1000 + DWELL_SECONDS + 1 : 120;
  busMeddling.update({ leadSeconds: busMeddling.get().leadSeconds + seconds });
}

/** Buses that are let go again drive on from where they stood. */
export function freezeBuses(isFrozen = true) {
  const { frozenAt, leadSeconds } = busMeddling.get();
  const stoodSeconds = frozenAt ? (mockClock.now() - frozenAt) / 1000 : 0;
  busMeddling.update({ frozenAt: isFrozen ? mockClock.now() : 0, leadSeconds: leadSeconds - stoodSeconds });
}

export async function silenceBus(isSilent = true) {
  busMeddling.update({ silentBus: (isSilent && (await watchedBus())?.number) || '' });
}
