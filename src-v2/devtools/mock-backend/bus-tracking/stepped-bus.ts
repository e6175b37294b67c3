/*
 * Runs one bus along a fixed list of stops, moved by hand instead of by the clock. The single
 * `step` is the shared state: the step functions change it and tell the subscribers, and the stop
 * names, the position and the arrival times are worked out from it when asked for.
 * `getMockServiceability` turns it into an answer in the same shape as that of the drawn network,
 * so a screen can use either.
 */
import type { BusStopETA, RouteServiceabilityResp } from '@/api/entities/transit/route-serviceability';
import type { FRFSRouteAPI } from '@/api/entities/transit/transit-routes';
import { IST_OFFSET_MS } from '@/app/time/india-time';
import { between } from '@/maps/geometry/route-position';
import { mockClock } from '../mock-clock';
import { mockSwitch } from '../panel-controls';
import { known } from '../transit/network/network';

export const USE_MOCK = mockSwitch('USE_MOCK', 'Every route answers with the stepped bus');
export const USE_MOCK_NO_DATA = mockSwitch('USE_MOCK_NO_DATA', 'The stepped bus tells no times');

export const MOCK_ROUTE = { routeCode: '546001', routeShortName: 'P570S' };
/**
 * This and the next are positions in `stops`, counted from 0: 2 is SIRUSERI SIPCOT and 15 the last
 * stop. Adding or removing stops shifts what they point to.
 */
const MOCK_USER_SOURCE_INDEX = 2;
const MOCK_USER_DEST_INDEX = 15;

// biome-ignore format: a line each
const stops = ([
  ['prm_27c6ba3fbd', 'SIRUSERI I.T.PARK', 12.82467, 80.21604],
  ['prm_7703a207e6', 'SIRUSERI TCS GATE 1', 12.83072, 80.21941],
  ['prm_bdb6afce6a', 'SIRUSERI SIPCOT', 12.83173, 80.22896],
  ['prm_ae9177ddd2', 'EGATTUR', 12.83721, 80.22812],
  ['prm_b82c43c730', 'NAVALUR', 12.84472, 80.22647],
  ['prm_1ed41e41f7', 'GOVERNMENT SCHOOL SHOLINGANALLUR', 12.89455, 80.22743],
  ['prm_f202851ee8', 'P U OFFICE SHOLINGANALLUR', 12.90205, 80.22794],
  ['prm_d0ac8ca38d', 'SHOLINGANALLUR ACCENTURE', 12.90748, 80.22819],
  ['prm_ae20683f46', 'KARAPAKKAM', 12.91349, 80.22904],
  ['prm_f8afc44e99', 'PERUNGUDI', 12.95883, 80.2443],
  ['prm_c5440b7e18', 'KANDANCHAVADI', 12.9669, 80.2479],
  ['prm_3d48bf2025', 'VELACHERY', 12.97618, 80.22128],
  ['prm_214c7e589a', 'GUINDY M K N SALAI', 13.00722, 80.20983],
  ['prm_e307bcdca5', 'GUINDY CIPET', 13.0147, 80.20442],
  ['prm_6ac1931ad3', 'UDHYAM THEATER OR ASHOK PILLAR', 13.03507, 80.21092],
  ['prm_28def2d86f', 'M.G.R.KOYAMBEDU B.T', 13.06944, 80.20549],
] as const).map(([code, name, lat, lon]) => ({ code, name, lat, lon }));

/** At an even step the bus is at a stop, at an odd one between two. */
let step = 0;
const listeners = new Set<() => void>();

/**
 * The step is stored before the listeners run, so they read the new one.
 */
function goToStep(next: number) {
  step = next;
  for (const listener of listeners) listener();
}

/**
 * Counts steps, not stops: 5 means between stops 2 and 3.
 */
export const getCurrentBusStopIndex = () => step;
/**
 * The stops plus the gaps between them. 16 stops give 31 steps, numbered 0 to 30.
 */
export const getTotalStops = () => 2 * stops.length - 1;
export const nextMockStop = () => {
  // At the last stop this does nothing, and the listeners aren't called.
  if (step < getTotalStops() - 1) goToStep(step + 1);
};
export const prevMockStop = () => {
  if (step > 0) goToStep(step - 1);
};
export const resetMockStop = () => goToStep(0);
export const getMockUserSourceStop = () => stops[MOCK_USER_SOURCE_INDEX];
export const getMockUserDestStop = () => stops[MOCK_USER_DEST_INDEX];

export function subscribeMockStop(listener: () => void) {
  listeners.add(listener);
  // `void` drops the boolean that `delete` returns, so that unsubscribing gives back nothing.
  return () => void listeners.delete(listener);
}

/**
 * Step 5 halves to 2.5 and gives stops 2 and 3. Step 4 gives stop 2 twice.
 */
const stopsAround = (at: number) =>
  [known(stops[Math.floor(at / 2)]), known(stops[Math.ceil(at / 2)])] as const;

export function getCurrentBusStopName(at = step) {
  const [last, next] = stopsAround(at);
  // Comparing by identity works because both come from the same array: at an even step they are
  // one object.
  return last === next ? `At ${last.name}` : `${last.name} → ${next.name}`;
}

export const steppedRoute = (): FRFSRouteAPI => {
  const [first, last] = [known(stops[0]), known(stops.at(-1))];
  return {
    code: MOCK_ROUTE.routeCode,
    shortName: MOCK_ROUTE.routeShortName,
    longName: `${first.name} To ${last.name}`,
    startPoint: first,
    endPoint: last,
    stops,
  };
};

function arrivalsFrom(index: number, firstSeconds: number, hopSeconds: number): BusStopETA[] {
  return stops.slice(index).map(({ code, name }, i) => {
    // Counted from the first stop in the slice. With 30 seconds to the first and 150 for each hop,
    // the stops are 30, 180 and 330 seconds away.
    const eta_seconds = firstSeconds + i * hopSeconds;
    const unix = Math.floor(mockClock.now() / 1000) + eta_seconds;
    return {
      stop_id: code,
      stopName: name,
      eta_seconds,
      arrival_time_unix: unix,
      arrival_time: unix + IST_OFFSET_MS / 1000,
    };
  });
}

/** One premium bus, where the step bar has put it. */
export function getMockServiceability({
  vehicleNumber = 'K5655',
  tripId = 'T17787419080284541108aadbace-4',
}: {
  /**
   * The number and trip that the request names are repeated in the answer, so whichever bus is
   * asked for is found. The defaults apply when they are left out.
   */
  vehicleNumber?: string;
  tripId?: string;
}): RouteServiceabilityResp {
  const hasData = !USE_MOCK_NO_DATA.get();
  const kind = {
    serviceTierType: 'PREMIUM' as const,
    serviceTierName: 'PREMIUM',
    serviceSubTypes: ['LF' as const],
    vehicleTagNumber: 'P2',
    seatSelectionType: 'USER_SELECTED' as const,
  };
  // Halfway between the two stops around the step, which at an even step is the stop itself. At
  // step 5 the arrivals start with stop 3 in 90 seconds, at step 4 with stop 2 in 30. Without data
  // the bus waits at the first stop and lists no arrivals.
  const bus = {
    ...kind,
    number: vehicleNumber,
    currentTripId: tripId,
    position: between(...stopsAround(hasData ? step : 0), 0.5),
    eta: hasData ? arrivalsFrom(Math.ceil(step / 2), step % 2 ? 90 : 30, 150) : [],
    locationUTCTimestamp: mockClock.iso(),
  };
  // The schedule ignores the step: it always lists all stops, the first of them half an hour from
  // now.
  const schedules = hasData
    ? [{ ...kind, vehicleNumber, tripId, isActiveTrip: true, eta: arrivalsFrom(0, 1800, 120) }]
    : [];
  return {
    legs: [{ legOrder: 0, routeWithLiveVehicles: [{ ...MOCK_ROUTE, liveVehicles: [bus], schedules }] }],
  };
}
