/*
 * Checks what the transit and support ticket calls send, and that sample answers come through
 * their decoders intact. Each row is dispatched through the real store to a fake exchange, which
 * notes the request as one line and returns the row's sample. Both the line and the result must
 * match.
 */
import { activeTickets } from '@/api/samples/support-tickets';
import { possibleStops, routesPassingStop, transitNetwork, tripSeats } from '@/api/samples/transit';
import { setBaseUrl } from '@/app/http/base-url';
import { replaceExchange } from '@/app/http/exchange';
import { dispatch } from '@/app/store/store';
import { busSeatsApi } from './bus-seats';
import { supportTicketsApi } from './support-tickets';
import { transitLookupApi } from './transit-lookup';

const vehicle = transitLookupApi.endpoints.publicTransportVehicleDataVehicleTypeVehicleNumberGet.initiate;
const stopRoutes = transitLookupApi.endpoints.multimodalTrackStopStopCodeRoutesGet.initiate;
const possible = transitLookupApi.endpoints.frfsStationsPossibleStopsPost.initiate;
const seats = busSeatsApi.endpoints.frfsTripTripIdRouteRouteIdSeatsGet.initiate;
const reschedule = busSeatsApi.endpoints.multimodalJourneyIdOrderLegOrderReschedulePost.initiate;
const tickets = supportTicketsApi.endpoints.getAllActiveTicketsGet.initiate;

beforeAll(() => {
  jest.useFakeTimers();
  setBaseUrl('https://backend.test');
});

// The vehicle number '../a?b=1#c&d' has to stay one path segment, `..%2Fa%3Fb=1%23c%26d`. Empty
// `newServiceTiers` and `routeCodes` must leave no parameter behind, while a leg order of 0 must
// still appear in the path.
test.each([
  [
    'GET /publicTransport/vehicleData/"BUS"/KA57F1234?newServiceTiers=["PREMIUM","SHUTTLE"]&',
    vehicle({ vehicleType: 'BUS', vehicleNumber: 'KA57F1234', newServiceTiers: ['PREMIUM', 'SHUTTLE'] }),
    transitNetwork,
  ],
  [
    'GET /publicTransport/vehicleData/"BUS"/..%2Fa%3Fb=1%23c%26d?',
    vehicle({ vehicleType: 'BUS', vehicleNumber: '../a?b=1#c&d', newServiceTiers: [] }),
    transitNetwork,
  ],
  [
    'GET /multimodal/track/stop/BUS-MGR/routes?',
    stopRoutes({ stopCode: 'BUS-MGR', routeCodes: '' }),
    routesPassingStop,
  ],
  [
    'POST /frfs/stations/possibleStops?vehicleType="METRO"& {"stationCodes":["TRTY"]}',
    possible({ vehicleType: 'METRO', body: { stationCodes: ['TRTY'] } }),
    possibleStops,
  ],
  [
    'GET /frfs/trip/t1/route/r1/seats?toStopCode=s2&',
    seats({ tripId: 't1', routeId: 'r1', toStopCode: 's2' }),
    tripSeats,
  ],
  [
    'POST /multimodal/J/order/0/reschedule? {"tripId":"t2"}',
    reschedule({ journeyId: 'J', legOrder: 0, body: { tripId: 't2' } }),
    { result: 'Success' },
  ],
  ['GET /getAllActiveTickets?', tickets({}), activeTickets],
])('%s', async (expected, call, answer) => {
  let sent = '';
  replaceExchange(async request => {
    // `decodeURI` restores the double quotes but not %2F, %3F, %23 or %26, so the escapes remain
    // visible in the comparison.
    const path = decodeURI(request.url).replace('https://backend.test', '');
    sent = `${request.method} ${path} ${await request.text()}`.trim();
    return Response.json(answer);
  });
  const result = await dispatch(call as never);
  expect(sent).toBe(expected);
  // The decoded value may hold more fields than the sample, but none of the sample's may be lost
  // or changed.
  expect(result).toMatchObject({ data: answer });
});
