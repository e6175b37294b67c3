/*
 * Joins the network, the conditions and the clock into one snapshot for the transit answers. The
 * network is costly to build, so it is kept by size until the city's place changes; the conditions
 * are worked out anew on each call. `worldNow` waits for the network first and reads conditions
 * and time after that, so a slow first load doesn't make them stale.
 */
import { cityPlace } from '@/maps/city/city-place';
import { mockClock } from '../mock-clock';
import { unpackTransit } from './network/bangalore-network';
import { enlarged } from './network/large-network';
import { makeNetwork, type Network } from './network/network';
import { type Conditions, HOUR_MS } from './service/trips';
import { busMeddling, transitSwitches } from './transit-switches';

/**
 * The drawn city's public transport at one moment. Every transit answer is worked out
 * from it, so that they all agree.
 */
export interface World {
  network: Network;
  conditions: Conditions;
  now: number;
}

const LATE_SECONDS = 8 * 60;

/**
 * The key tells whether the network is the large one. Both sizes are dropped when the city's place
 * changes, so the next load builds from the new place.
 */
const networks = new Map<boolean, Network>();
cityPlace.subscribe(() => networks.clear());

export async function loadNetwork(isLarge = false): Promise<Network> {
  const { default: packed } = await import('./network/bangalore-transit.json');
  // Nothing is awaited between looking in the map and filling it, so two loads at once can't build
  // the same network twice.
  const network =
    networks.get(isLarge) ?? makeNetwork(isLarge ? enlarged(unpackTransit(packed)) : unpackTransit(packed));
  networks.set(isLarge, network);
  return network;
}

/** While the panel closes the railways, they have been closed for two hours and stay closed for four more. */
function railClosure(): Conditions['railClosure'] {
  if (!transitSwitches.railClosed.get()) return undefined;
  // Rounded down to the full hour: at 23:40 the closure runs from 21:00 to 03:00. At midnight it
  // moves on by an hour, so the railways don't open however long the switch stays on.
  const hour = new Date(mockClock.now()).setMinutes(0, 0, 0);
  return { from: hour - 2 * HOUR_MS, to: hour + 4 * HOUR_MS };
}

function busDelay() {
  const { leadSeconds, frozenAt } = busMeddling.get();
  // A `frozenAt` of 0 means that the buses are moving. Otherwise the delay grows by a second each
  // second. With the late switch on, 60 seconds of standing and a lead of 120, the delay is 480 +
  // 60 - 120 = 420 seconds. A negative result means that the buses run early.
  const stoodSeconds = frozenAt ? (mockClock.now() - frozenAt) / 1000 : 0;
  return (transitSwitches.busesLate.get() ? LATE_SECONDS : 0) + stoodSeconds - leadSeconds;
}

export const conditionsNow = (): Conditions => ({
  railClosure: railClosure(),
  isLiveDataMissing: transitSwitches.noLiveData.get(),
  busDelay: busDelay(),
  silentBus: busMeddling.get().silentBus,
  busInstead: busMeddling.get().busInstead,
  withdrawnLine: busMeddling.get().withdrawnLine,
  crowdedLine: busMeddling.get().crowdedLine,
  shuttlesAround: mockClock.now(),
});

export async function worldNow(): Promise<World> {
  const network = await loadNetwork(transitSwitches.largeNetwork.get());
  return { network, conditions: conditionsNow(), now: mockClock.now() };
}
