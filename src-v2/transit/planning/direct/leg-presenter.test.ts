/*
 * Feeds quotes with differently described lines to `railRouteInfoFromFrfs` and flattens each
 * resulting line to "route from to", so one string shows both the route code and which source
 * named the stops.
 */
import type { FRFSQuoteAPIRes } from '@/api/entities/transit/ticket-quotes';
import { railRouteInfoFromFrfs } from './leg-presenter';

/**
 * S1 is named "quoted" here but "start" as the given stop, so the name tells which look-up came
 * first. Segments try the quote's stations first, while a route key tries the given stops first.
 */
const stations = [{ code: 'S1', name: 'quoted' }];
const here = { lat: 1, lon: 2 };

test.each([
  [
    'segments',
    { frfsRouteDetails: [{ startStationCode: 'S1', endStationCode: 'S9' }] },
    ['given-route quoted S9'],
  ],
  [
    'details',
    {
      routeDetails: [{ routeCode: 'R1', fromStationCode: 'S2', toStationCode: 'S3', toStationLatLong: here }],
    },
    ['R1 looked-up end'],
  ],
  ['a key', { routeGroupKey: 'R:1:S1-S2|R2:S2-S3' }, ['R:1 start looked-up', 'R2 looked-up end']],
  ['a broken key', { routeGroupKey: 'R1:S1-S2|R2' }, ['given-route start end']],
])('a route that comes as %s', (_, route, expected) => {
  const lines = railRouteInfoFromFrfs({
    quote: { stations, ...route } as FRFSQuoteAPIRes,
    vehicleType: 'METRO',
    originStop: { code: 'S1', name: 'start' },
    destinationStop: { code: 'S3', name: 'end' },
    routeCode: 'given-route',
    resolveStationByCode: code => (code === 'S2' ? { code, name: 'looked-up' } : undefined),
  });
  expect(
    lines.map(
      ({ routeCode, originStop: from, destinationStop: to }) =>
        `${routeCode} ${from.name ?? from.code} ${to.name ?? to.code}`,
    ),
  ).toEqual(expected);
});
