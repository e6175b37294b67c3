/*
 * Prints how long it takes to decode a route's answer and derive bus tracking from it, as a
 * multiple of the time `JSON.parse` needs for the same text. The answer is made up here, as text
 * for the parser and as parsed JSON for the decoder. One untimed pass first proves that all the
 * buses come through.
 */
import { decodeRouteServiceabilityResp } from '../../src-v2/api/entities/transit/route-serviceability';
import { deriveTracking } from '../../src-v2/transit/bus-tracking/model/derive-tracking';
import { fastest } from './fastest';

const now = Date.now();
const times = <T>(length: number, make: (index: number) => T) =>
  Array.from({ length }, (_, index) => make(index));

const routeStops = times(70, at => ({
  routeCode: 'R0',
  stopCode: `S${at}`,
  stopName: `Stop ${at}`,
  sequenceNum: at,
  lat: 12.9 + at / 500,
  lon: 77.6,
}));

const busOf = (route: number, bus: number) => ({
  number: `KA57F${route}${bus}`,
  bearing: 90,
  currentTripId: `WB${route}${bus}-3`,
  locationUTCTimestamp: new Date(now).toISOString(),
  position: { lat: 12.9 + bus / 500, lon: 77.6 },
  serviceTierType: 'ORDINARY',
  eta: routeStops.slice(bus, bus + 60).map(({ stopCode, stopName }, ahead) => {
    // Stops lie 90 seconds apart, and the route's number shifts them: the third stop ahead
    // (`ahead` 2) on route 2 is 45 + 180 + 2 = 227 seconds away.
    const eta_seconds = 45 + ahead * 90 + route;
    const unix = Math.floor(now / 1000) + eta_seconds;
    return { arrival_time: unix, arrival_time_unix: unix, eta_seconds, stop_id: stopCode, stopName };
  }),
});

// 20 routes with 10 buses, each with 60 stops ahead.
const routeWithLiveVehicles = times(20, route => ({
  routeCode: `R${route}`,
  routeShortName: `${route}A`,
  liveVehicles: times(10, bus => busOf(route, bus)),
  schedules: [],
}));
const text = JSON.stringify({ legs: [{ legOrder: 0, routeWithLiveVehicles }] });
const json = JSON.parse(text);

function decodeAndDerive() {
  // Decoding belongs to the timed task; parsing doesn't, as `json` is made once.
  const decoded = decodeRouteServiceabilityResp(json);
  if (!decoded.ok) throw new Error(decoded.reason);
  return deriveTracking({
    params: { routeCode: 'R0' },
    serviceabilityData: decoded.value,
    route: { routeCode: 'R0', routeStops },
    plottedStops: routeStops,
    source: { code: 'S40' },
    selection: {},
    spotBookingWindowSecs: 0,
    findStation: () => undefined,
    now,
  });
}

// 20 routes with 10 buses each; losing some would make the figure look better.
if (decodeAndDerive().ui.liveVehicles.length !== 200) throw new Error('Buses are missing');
console.log(fastest(decodeAndDerive) / fastest(() => JSON.parse(text)));
