import type { LiveVehicleInfo } from '@/api/entities/transit/route-serviceability';
import type { RouteServiceabilityReq } from '@/transit/buses/serviceability/serviceability-endpoint';
import { mockClock } from '../mock-clock';
import { storedRecord } from '../stored-record';
import { DWELL_SECONDS } from '../transit/network/network';
import { busMeddling } from '../transit/transit-switches';
import { worldNow } from '../transit/world';
import { routeServiceability } from './route-serviceability';

/** What the app asked last, so that the controls know which buses it watches. */
export const lastAsked = storedRecord<RouteServiceabilityReq>('watched_buses', {});

/**
 * The followed bus, or else the next one to reach the rider's stop, with the times of the stops ahead of it.
 */
async function watchedBus() {
  const world = await worldNow();
  const asked = lastAsked.get();
  const routes = routeServiceability(world, asked).legs[0]?.routeWithLiveVehicles ?? [];
  const buses = routes.flatMap(route => route.liveVehicles);
  const isComing = ({ eta }: LiveVehicleInfo) => eta?.some(({ stop_id }) => stop_id === asked.sourceStopCode);
  const bus =
    buses.find(({ number }) => number === asked.vehicleNumber) ?? buses.find(isComing) ?? buses.at(-1);
  return bus && { number: bus.number, arrivals: (bus.eta ?? []).map(eta => eta.arrival_time_unix * 1000) };
}

/** Moves all buses on until the watched one has left this many of its next stops. */
export async function moveBusesOn(stops = 1) {
  const arrivesAt = (await watchedBus())?.arrivals.slice(0, stops).at(-1);
  const seconds = arrivesAt ? (arrivesAt - mockClock.now()) / 1000 + DWELL_SECONDS + 1 : 120;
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
