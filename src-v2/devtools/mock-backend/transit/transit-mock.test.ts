/*
 * Calls the mock backend's handlers in-process and checks that their answers decode, hold together
 * and agree with each other. Requests go through `ask`, which matches the route, runs its handler
 * and decodes the answer. Journeys are then walked leg by leg in `expectSound`, which asks for
 * timetables in turn. The clock is faked and stands still within a test unless the test moves it,
 * so answers asked for one after another belong to the same moment.
 */
import type { Decoder } from '@/api/codec/decoder';
import { decodeAPISuccess } from '@/api/entities/api-success';
import { decodeServiceabilityRes } from '@/api/entities/places/serviceability';
import { decodeGetQuotesRes, decodeSearchResp } from '@/api/entities/rides/ride-search';
import {
  decodeMultimodalSearchResp,
  decodeMultimodalTransitOptionsResp,
} from '@/api/entities/transit/journey-search';
import { decodeJourneyStatusResp } from '@/api/entities/transit/journey-status';
import { decodeJourneyInfoResp, type JourneyInfoResp, type LegInfo } from '@/api/entities/transit/journeys';
import {
  decodeChangeStopsResp,
  decodeLegServiceTierOptionsResp,
  decodeSimilarJourneyLegsResp,
} from '@/api/entities/transit/leg-options';
import { decodePassingRoutesArray } from '@/api/entities/transit/passing-vehicles';
import { decodePlacesResponse } from '@/api/entities/transit/popular-places';
import { decodePublicTransportData } from '@/api/entities/transit/public-transport-data';
import { decodeTimetableResponse, decodeUpcomingTripInfo } from '@/api/entities/transit/timetables';
import { decodeFRFSRouteAPI, decodeRouteAvailabilityResp } from '@/api/entities/transit/transit-routes';
import { decodeFRFSStationAPIArray } from '@/api/entities/transit/transit-stops';
import type { LatLong } from '@/app/session/places';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch } from '@/app/store/store';
import { destinationPoint, distanceMetres } from '@/maps/geometry/spherical-geometry';
import { getTicketStatus } from '@/transit/tickets/ticket-status';
import { KORAMANGALA, MG_ROAD, placesNear, WHITEFIELD } from '../city/mock-places';
import { matchRoute } from '../mock-routes';
import { placesMock } from '../places/places-mock';
import { rideMock } from '../ride/ride-mock';
import { scenarioEngine } from '../scenario-engine';
import { forgetAllRecords } from '../stored-record';
import { clockText } from './answers/clock-text';
import { isTransit } from './journeys/legs';
import { storedJourneys } from './journeys/stored-journeys';
import { liveJourneyMock } from './live/live-journey-mock';
import { known } from './network/network';
import { seededPick, seededShare } from './network/seeded-random';
import { vehiclesAt } from './service/vehicles';
import { transitMock } from './transit-mock';
import { transitSwitches } from './transit-switches';
import { loadNetwork } from './world';

/**
 * Nine o'clock in India, an hour whose headway factor is 1, so trips follow each other at the
 * route's shortest headway.
 */
const MORNING = Date.parse('2026-03-19T09:00+05:30');
const HOUR_MS = 3_600_000;
const START = { lat: 12.9754, lon: 77.6066 };
/**
 * Ride and place routes are needed too: taxi legs have estimates in a ride search, and
 * serviceability is asked for as well.
 */
const routes = [transitMock, liveJourneyMock, rideMock, placesMock].flatMap(feature => feature.routes ?? []);

beforeEach(() => {
  jest.useFakeTimers({ now: MORNING });
  forgetAllRecords();
});

/** Asks the mock backend and reads the answer as the app does. A refusal throws its code. */
async function ask<T>(decode: Decoder<T>, call: string, body?: object): Promise<T> {
  // The URL must not contain a space, since only the first two parts of the split are used.
  const [method = '', url = ''] = call.split(' ');
  const { handler, params } = known(matchRoute(routes, method, url));
  // A URL without a question mark gives undefined here, which makes an empty set of parameters.
  const { data, error } = await handler(
    params,
    body,
    scenarioEngine.getState(),
    new URLSearchParams(url.split('?')[1]),
  );
  // The trip through JSON drops undefined fields, as sending would. Data must be defined even in a
  // refusal, or JSON.parse throws before the error is looked at.
  const result = decode(JSON.parse(JSON.stringify(data)));
  // A refusal puts its data in the message, so that tests can match its code with `toThrow`. An
  // answer that doesn't decode gives the decoder's reason instead.
  if (error || !result.ok)
    throw new Error(`${call}: ${error || result.ok ? JSON.stringify(data) : result.reason}`);
  return result.value;
}

/**
 * What is in `more` lands beside origin and destination in the contents, which is how stop codes
 * and search flags are passed.
 */
const between = (from: LatLong, to: LatLong, more?: object) => ({
  fareProductType: 'ONE_WAY',
  contents: { origin: { gps: from, address: {} }, destination: { gps: to, address: {} }, ...more },
});
const search = (...trip: Parameters<typeof between>) =>
  ask(decodeMultimodalSearchResp, 'POST /multimodalSearch', between(...trip));
const infoOf = (journeyId: string) => ask(decodeJourneyInfoResp, `GET /multimodal/${journeyId}/booking/info`);

/**
 * The trip still runs from START to WHITEFIELD, whatever the stops. So from MGR to WFD the first
 * mile has order 0 and the train order 1, unless `firstMileRemoved` is passed.
 */
async function journeyBetweenStops(originStopCode: string, destinationStopCode: string, more?: object) {
  return known(
    (await search(START, WHITEFIELD, { originStopCode, destinationStopCode, ...more })).firstJourneyInfo,
  );
}

/**
 * The vehicle type is compared as well, so that a station of the same name isn't taken for the bus
 * stop.
 */
const busStopNamed = async (name: string) =>
  known((await loadNetwork()).stops.find(stop => stop.vehicleType === 'BUS' && stop.name === name)).code;

/**
 * A bus leg is a single ride and holds it directly. A metro or subway leg has a list with one ride
 * for each line, and walks and taxis give an empty list.
 */
function ridesOf({ legExtraInfo: { tag, contents } }: LegInfo) {
  if (tag === 'Bus') return [contents];
  return tag === 'Metro' || tag === 'Subway' ? contents.routeInfo : [];
}

function endsOf(leg: LegInfo) {
  const { tag, contents } = leg.legExtraInfo;
  if (tag === 'Walk' || tag === 'Taxi') return [contents.origin, contents.destination] as const;
  // A leg with changes counts as one stretch, from where its first line is boarded to where its
  // last one is left.
  return [ridesOf(leg)[0]?.originStop as LatLong, ridesOf(leg).at(-1)?.destinationStop as LatLong] as const;
}

/**
 * Each leg starts where and after the last ended, a ride on a departure of the
 * timetable, and the fares add up.
 */
async function expectSound(journey: JourneyInfoResp, from: LatLong, to: LatLong) {
  // Where and when the leg before ended. The time starts at now, so the clock must not have moved
  // since the search.
  let [place, time] = [from, Date.now()];
  for (const leg of journey.legs) {
    const [start, end] = endsOf(leg);
    const startsAt = Date.parse(leg.startTime);
    // The first leg may start up to 30 metres from the place searched for. Each later one must
    // start where the last ended, with a centimetre left for rounding.
    expect(distanceMetres(place, start)).toBeLessThan(leg.order === 0 ? 30 : 0.01);
    // A later start is a wait, which belongs to no leg: a walk that ends at 9:07 may be followed
    // by a bus at 9:12.
    expect(startsAt).toBeGreaterThanOrEqual(time);
    const [ride] = ridesOf(leg);
    if (ride) {
      // The leg starts when its first ride departs, so that ride's boarding stop is the one whose
      // timetable must have the time. Rides after a change are not looked up.
      const { timetable } = await ask(
        decodeTimetableResponse,
        `GET /timetable/${ride.routeCode}/stop/${ride.originStop.code}`,
      );
      const departures = timetable.map(({ timeOfArrival }) => timeOfArrival);
      // Beyond today's timetable a departure is one of tomorrow's, whose times are the same.
      expect(departures).toContain(clockText(startsAt, startsAt));
    }
    // Durations are in seconds and times in milliseconds: a start at 9:12 with 600 seconds ends at
    // 9:22, the earliest start of the next leg.
    [place, time] = [end, startsAt + known(leg.estimatedDuration) * 1000];
  }
  expect(distanceMetres(place, to)).toBeLessThan(30);
  expect(Date.parse(known(journey.endTime))).toBe(time);
  // Walks are counted too, so each leg must carry a fare, even one of nothing.
  expect(journey.legs.reduce((sum, leg) => sum + known(leg.estimatedMinFare).amount, 0)).toBe(
    journey.estimatedMinFare.amount,
  );
}

// Seeds make the trips the same in every run, so a failure can be repeated. The limit of 240
// seconds replaces Jest's usual five.
test('200 trips all over the city and round the clock get three to five sound journeys', async () => {
  const { stops } = await loadNetwork();
  const counts: number[] = [];
  const modes = new Set<string>();
  // Trips that are skipped add no count, so the seed may run past 200.
  for (let seed = 0; counts.length < 200; seed++) {
    // A point up to 600 metres from some stop, in any direction. `end` keeps the two ends apart,
    // and the last argument keeps direction and distance independent of each other.
    const somewhere = (end: number) =>
      destinationPoint(
        seededPick(stops, seed, end),
        seededShare(seed, end, 1) * 360,
        seededShare(seed, end, 2) * 600,
      );
    const [from, to] = [somewhere(1), somewhere(2)];
    // Very short trips are another case: at 300 metres the first journey is just a walk, with a
    // warning.
    if (distanceMetres(from, to) < 3000) continue;
    // Whole seconds within a day from nine o'clock: a share of 0.5 gives 43,200 seconds, which is
    // nine in the evening.
    jest.setSystemTime(MORNING + Math.floor(seededShare(seed) * 86_400) * 1000);

    const { journeys, showMultimodalWarning } = await search(from, to);
    expect(showMultimodalWarning).toBe(false);
    counts.push(journeys.length);
    const lines = journeys.map(({ journeyLegs }) =>
      journeyLegs.flatMap(leg => leg.routeDetails.map(ride => ride.routeCode)),
    );
    // A set compares arrays by identity, so each list of route codes becomes a string first. No
    // two journeys may ride the same lines in the same order.
    expect(new Set(lines.map(String)).size).toBe(journeys.length);
    expect(Math.max(...lines.map(rides => rides.length))).toBeLessThanOrEqual(3);
    for (const option of journeys) {
      const journey = await infoOf(option.journeyId);
      await expectSound(journey, from, to);
      expect(option.totalMinFare).toBe(journey.estimatedMinFare.amount);
      for (const mode of option.modes) modes.add(mode);
    }
  }
  // Each of the three counts must turn up at least once, and no other. The five modes are likewise
  // all to be seen over the 200 trips.
  expect([...new Set(counts)].sort()).toEqual([3, 4, 5]);
  expect(modes.size).toBe(5);
}, 240_000);

test('the snapshot holds the whole network, a large one on request, and nothing in other cities', async () => {
  const snapshot = (city: string) =>
    ask(decodePublicTransportData, `GET /publicTransport/data?city="${city}"`);
  const usual = await snapshot('Bangalore');
  const codes = new Set(usual.stations.map(({ code }) => code));
  expect(codes.size).toBe(usual.stations.length);
  // Comparing the filtered list rather than a yes or no makes a failure show the mappings whose
  // stop is missing.
  expect(usual.routeStopMappings.filter(({ stopCode }) => !codes.has(stopCode))).toEqual([]);
  expect(usual.stations.filter(({ parentStopCode }) => parentStopCode === 'MJC')).toHaveLength(4);
  expect((await snapshot('Chennai')).stations).toEqual([]);

  transitSwitches.largeNetwork.set(true);
  const large = await snapshot('Bangalore');
  expect(large.stations.length).toBeGreaterThanOrEqual(10_000);
  expect(large.routes).toHaveLength(2000);
  // A client that compares versions could not tell the two snapshots apart if this stayed the
  // same.
  expect(large.publicTransportConfigVersion).not.toBe(usual.publicTransportConfigVersion);
});

test('a timetable goes by the city’s clock on the day on which that is changed, too', () => {
  dispatch(sessionActions.setOperatingCity('amsterdam'));
  // The clocks go back between these two times. By 14:16 there have been 15 hours and 16 minutes
  // since midnight, so counting elapsed time would show 15:16.
  const [night, afternoon] = ['2026-10-25T01:30:00+02:00', '2026-10-25T14:16:00+01:00'].map(Date.parse) as [
    number,
    number,
  ];
  expect([clockText(night, afternoon), clockText(afternoon, night)]).toEqual(['01:30:00', '14:16:00']);
  // The store is shared with the tests below, which need the default city again.
  dispatch(sessionActions.setOperatingCity('default'));
});

test('every route’s line is unbroken and passes its stops', async () => {
  // A call's path leads to its stop from the one before. The slice shifts the index, so `before`
  // is 0 for the second call and points at the first.
  const gaps = (await loadNetwork()).routes.flatMap(({ calls }) =>
    calls
      .slice(1)
      .flatMap(({ path, stop }, before) => [
        distanceMetres(known(calls[before]).stop, known(path[0])),
        distanceMetres(known(path.at(-1)), stop),
      ]),
  );
  expect(Math.max(...gaps)).toBeLessThan(15);
});

/** Places farther away are in the next city, where riders can search too. */
const CITY_METRES = 60_000;

test('every place of the city that can be searched for by name has a stop within a walk', async () => {
  const network = await loadNetwork();
  // Parks and sublocalities count only if they have an area. Other places count with or without
  // one.
  const named = (await placesNear(MG_ROAD)).filter(
    ({ area, types, ...place }) =>
      distanceMetres(place, MG_ROAD) < CITY_METRES &&
      (area || !['park', 'sublocality'].includes(types[0] ?? '')),
  );
  expect(named.filter(place => network.stopsNear(place, 900).length === 0).map(({ name }) => name)).toEqual(
    [],
  );
});

test.each([false, true])(
  'vehicles, next vehicles and a stop’s routes agree (buses late: %s)',
  async isLate => {
    transitSwitches.busesLate.set(isLate);
    const route = known((await loadNetwork()).route('335E-UP'));
    const { stop } = known(route.calls[20]);
    // The handlers take the delay from the switch, but `vehiclesAt` takes it from here, so 480 has
    // to match what the switch causes.
    const conditions = { busDelay: isLate ? 480 : 0 };
    const vehicles = vehiclesAt(route, MORNING, conditions);
    // Vehicles come farthest along first, so the first match is taken as the next to arrive. The
    // check of the time leaves out a bus that is already standing at the stop, which still has it
    // among its coming stops.
    const coming = known(
      vehicles.find(({ comingStops }) =>
        comingStops.some(call => call.stop === stop && call.arrivesAt >= MORNING),
      ),
    );
    const { arrivesAt } = known(coming.comingStops.find(call => call.stop === stop));
    expect(new Set(vehicles.map(({ number }) => number)).size).toBe(vehicles.length);
    // A bus has a delay of its own of at most 120 seconds. That makes 0 to 120 as usual and 480 to
    // 600 when buses are late, so 480 separates the two.
    expect(coming.delay >= 480).toBe(isLate);

    const next = await ask(decodeUpcomingTripInfo, `GET /nextVehicleDetails/335E-UP/${stop.code}`);
    expect(next.upcomingVehicles[0]).toMatchObject({
      arrivalTimeInSeconds: (arrivesAt - MORNING) / 1000,
      source: 'LIVE',
    });
    const [passing] = await ask(
      decodePassingRoutesArray,
      `GET /multimodal/track/stop/${stop.code}/routes?routeCodes=335E-UP`,
    );
    expect(passing?.liveVehicles[0]?.vehicleNumber).toBe(coming.number);

    // Only the time passed in moves on, not the clock. At the moment of arrival the share driven
    // is 1, which puts the bus at the end of its path, beside the stop.
    const arrived = vehiclesAt(route, arrivesAt, conditions).find(({ number }) => number === coming.number);
    expect(distanceMetres(known(arrived).position, stop)).toBeLessThan(20);
  },
);

test('routes, reachable stops, places and brief options decode', async () => {
  const route = await ask(decodeFRFSRouteAPI, 'GET /frfs/route/PURPLE-UP/?city=Bangalore');
  expect([route.longName, route.stops?.length]).toEqual(['Kengeri To Whitefield', 26]);
  const reachable = await ask(decodeFRFSStationAPIArray, 'POST /frfs/stations/possibleStops', {
    stationCodes: ['MGR'],
  });
  expect(reachable.map(({ parentStopCode }) => parentStopCode)).toContain('ELC');
  expect(
    (await ask(decodePlacesResponse, 'POST /places', { userLocation: START })).popularLocations,
  ).toHaveLength(8);
  const brief = await ask(decodeMultimodalTransitOptionsResp, 'POST /multimodal/transitOptions/lite', {
    sourceLatLong: START,
    destLatLong: WHITEFIELD,
  });
  expect(brief.options[0]?.duration).toBeGreaterThan(1800);
});

describe('a search', () => {
  const prefer = (preferences: object) =>
    ask(decodeAPISuccess, 'POST /multimodal/user/preferences', preferences);
  const transitModesOf = ({ journeys }: { journeys: { modes: string[] }[] }) =>
    new Set(journeys.flatMap(({ modes }) => modes).filter(mode => mode !== 'Walk' && mode !== 'Taxi'));

  test('keeps to the preferences, and warns where it can’t', async () => {
    await prefer({
      allowedTransitModes: ['Bus'],
      busTransitTypes: ['AC'],
      journeyOptionsSortingType: 'CHEAPEST',
    });
    const { journeys } = await search(START, WHITEFIELD);
    expect(
      new Set(journeys.flatMap(({ journeyLegs }) => journeyLegs.flatMap(leg => leg.serviceTypes ?? []))),
    ).toEqual(new Set(['AC']));
    const fares = journeys.map(({ totalMinFare }) => totalMinFare);
    // The fares are copied before sorting, since `sort` works in place and would otherwise compare
    // the list with itself.
    expect(fares).toEqual([...fares].sort((a, b) => a - b));

    await prefer({ allowedTransitModes: ['Subway'] });
    expect((await search(START, KORAMANGALA)).multimodalWarning).toBe('NoUserPreferredFirstJourney');
  });

  test('finds only buses while the railways are closed', async () => {
    // Metro is found before the closure, so its absence afterwards is due to the switch.
    expect(transitModesOf(await search(START, WHITEFIELD))).toContain('Metro');
    transitSwitches.railClosed.set(true);
    expect(transitModesOf(await search(START, WHITEFIELD))).toEqual(new Set(['Bus']));
    expect(
      (await search(START, WHITEFIELD, { originStopCode: 'MGR', destinationStopCode: 'WFD' }))
        .multimodalWarning,
    ).toBe('NoSingleModeRoutes');
    const { ptRestrictedHours } = await ask(decodeServiceabilityRes, 'POST /serviceability/origin', {
      location: START,
    });
    // Nine o'clock lies inside these hours, which is why the searches above found no train.
    expect(ptRestrictedHours?.metro).toEqual({ startTime: '06:30:00', endTime: '12:30:00' });
  });

  test('offers a walk around the corner, and nothing in another city', async () => {
    const near = await search(START, destinationPoint(START, 0, 300));
    expect([near.multimodalWarning, near.journeys[0]?.modes]).toEqual(['NoPublicTransportRoutes', ['Walk']]);
    expect((await search({ lat: 13.08, lon: 80.27 }, { lat: 13.02, lon: 80.22 })).journeys).toEqual([]);
  });

  test('between stations is one leg over all its lines', async () => {
    // Changing between metro lines doesn't start a new leg: three lines are three rides of one
    // leg, in the order in which they are ridden.
    const { legs, isSingleMode } = await journeyBetweenStops('MGR', 'ELC', { firstMileRemoved: true });
    expect([isSingleMode, legs.length]).toEqual([true, 1]);
    expect(ridesOf(known(legs[0])).map(({ routeCode }) => routeCode)).toEqual([
      'PURPLE-DOWN',
      'GREEN-UP',
      'YELLOW-UP',
    ]);
  });

  test.each([true, false])(
    'for a ride has journeys among its results when it asks for them: %s',
    async doMultimodalSearch => {
      const { searchId } = await ask(
        decodeSearchResp,
        'POST /rideSearch',
        between(START, WHITEFIELD, { doMultimodalSearch }),
      );
      // The field may be left out when no journeys were asked for, and then the loop below has
      // nothing to check.
      const { journey = [] } = await ask(decodeGetQuotesRes, `GET /rideSearch/${searchId}/results`);
      expect(journey.length > 0).toBe(doMultimodalSearch);
      for (const { journeyId } of journey) await expectSound(await infoOf(journeyId), START, WHITEFIELD);
    },
  );
});

describe('changing a leg', () => {
  // For calls that answer with the whole journey. Reading it again shows that the change was
  // stored and not just answered.
  const change = async (call: string, body: object) => {
    const journey = await ask(decodeJourneyInfoResp, `POST /multimodal/${call}`, body);
    await expectSound(journey, START, WHITEFIELD);
    expect(await infoOf(journey.journeyId)).toEqual(journey);
    return journey.legs;
  };

  test('a walk becomes an auto, then a sedan at its estimate’s fare, unless the backend refuses', async () => {
    const { journeyId } = await journeyBetweenStops('MGR', 'WFD');
    // The switch refuses one change: the same request, sent again without touching the switch,
    // goes through.
    transitSwitches.refuseLegChange.set(true);
    const toTaxi = () => change(`${journeyId}/switch`, { legOrder: 0, newMode: 'Taxi' });
    await expect(toTaxi()).rejects.toThrow('JOURNEY_LEG_CANNOT_BE_SWITCHED');

    const auto = known((await toTaxi())[0]);
    // The taxi leg has a ride search of its own, and `pricingId` names the estimate in it that the
    // leg uses.
    const { estimates } = await ask(decodeGetQuotesRes, `GET /rideSearch/${auto.searchId}/results`);
    expect(estimates.find(({ id }) => id === auto.pricingId)?.serviceTierName).toBe('Auto');
    const sedan = known(estimates.find(({ serviceTierName }) => serviceTierName === 'Sedan'));
    const [leg] = await change(`${journeyId}/order/0/switchTaxi`, { estimateId: sedan.id });
    expect(leg?.estimatedMinFare).toEqual(sedan.estimatedFareWithCurrency);
  });

  test('a bus leg takes each route between its stops', async () => {
    const [startStopCode, endStopCode] = [
      await busStopNamed('MG Road Metro'),
      await busStopNamed('Whitefield'),
    ];
    const { journeyId, legs } = await journeyBetweenStops(startStopCode, endStopCode, {
      routeCode: 'V-335E-UP',
    });
    const bus = known(legs.find(({ travelMode }) => travelMode === 'Bus'));
    expect(ridesOf(bus)[0]?.routeCode).toBe('V-335E-UP');

    const { availableRoutes } = await ask(decodeRouteAvailabilityResp, 'POST /multimodal/routeAvailability', {
      startStopCode,
      endStopCode,
    });
    // Each switch starts from the route that the last one left. Fares depend on tier and distance,
    // so the leg must be priced anew each time.
    const fares = new Set<number | undefined>();
    for (const { routeCode } of availableRoutes) {
      const leg = known(
        (await change('switch/route', { journeyId, legOrder: bus.order, routeCode }))[bus.order],
      );
      expect(ridesOf(leg)[0]?.routeCode).toBe(routeCode);
      fares.add(leg.estimatedMinFare?.amount);
    }
    expect(fares.size).toBe(4);
    await expect(
      change('switch/route', { journeyId, legOrder: bus.order, routeCode: '500D-UP' }),
    ).rejects.toThrow('CANNOT');
  });

  test('a train leg takes another way, and keeps the class that was chosen', async () => {
    const { journeyId } = await journeyBetweenStops('BNC', 'HEB');
    const leg = `${journeyId}/order/1`;
    const { options } = await ask(
      decodeLegServiceTierOptionsResp,
      `GET /multimodal/${leg}/getLegTierOptions`,
    );
    const firstClass = known(options.find(({ serviceTier }) => serviceTier === 'FIRST_CLASS'));
    // The class is chosen before the way is changed, so that the last check can show that it
    // outlasts the change.
    const train = known((await change(`${leg}/switchFRFSTier`, { quoteId: firstClass.quoteId }))[1]);
    expect(train.estimatedMinFare).toEqual(firstClass.fare);

    const { journeyLegsInfo } = await ask(
      decodeSimilarJourneyLegsResp,
      `GET /multimodal/${leg}/similarJourneyLegs`,
    );
    expect(journeyLegsInfo.map(({ routeDetails }) => routeDetails[0]?.toStopCode).sort()).toEqual([
      'BCY',
      'BYPL',
    ]);
    // The present way may be in the list, so the option with another id is taken. Its fare must
    // equal that of the leg after the switch, and so is already that of first class.
    const { journeyLegId, fare } = known(
      journeyLegsInfo.find(option => option.journeyLegId !== train.journeyLegId),
    );
    expect((await change(`${leg}/switchJourneyLeg`, { journeyLegId }))[1]).toMatchObject({
      journeyLegId,
      estimatedMinFare: { amount: fare },
      legExtraInfo: { contents: { selectedServiceTier: { serviceTierType: 'FIRST_CLASS' } } },
    });
  });

  test('the legs around a metro leg follow its new stations', async () => {
    const { journeyId } = await journeyBetweenStops('MGR', 'WFD');
    // This answer isn't a journey, so the journey is read again. Its soundness shows that the legs
    // on both sides now meet the new stations.
    await ask(decodeChangeStopsResp, `POST /multimodal/${journeyId}/order/1/changeStops`, {
      newSourceStopCode: 'CBP',
      newDestinationStopCode: 'TPK',
    });
    const journey = await infoOf(journeyId);
    expect(ridesOf(known(journey.legs[1]))[0]).toMatchObject({
      originStop: { name: 'Cubbon Park' },
      destinationStop: { name: 'Tech Park' },
    });
    await expectSound(journey, START, WHITEFIELD);
  });
});

// Tickets are valid for 12 hours, until nine in the evening. A day later only a recorded ride
// makes one used. An hour later, within its validity, completing the journey is enough.
test.each([
  ['the next morning, never ridden', 24, undefined, 'expired'],
  ['the next morning, ridden', 24, { 1: { status: 'Finished', at: MORNING } }, 'used'],
  ['on arrival, with the phone off all the way', 1, undefined, 'used'],
] as const)('a ticket whose journey is completed %s', async (_, hoursLater, tracking, status) => {
  const { journeyId } = await journeyBetweenStops('MGR', 'WFD', { firstMileRemoved: true });
  const journey = known(storedJourneys.get(journeyId));
  const tickets = { counts: { ADULT: 1 }, boughtAt: MORNING, validTill: MORNING + 12 * HOUR_MS };
  // The stored journey is edited directly to stand for one with tickets bought and under way. Only
  // transit legs get tickets.
  storedJourneys.save({
    ...journey,
    status: 'INPROGRESS',
    legs: journey.legs.map(leg => (isTransit(leg) ? { ...leg, tickets, tracking } : leg)),
  });
  // The clock moves before the journey is completed, so that completion falls within the tickets'
  // validity or after it.
  jest.setSystemTime(MORNING + hoursLater * HOUR_MS);
  await ask(decodeJourneyStatusResp, `POST /multimodal/${journeyId}/complete`);
  expect(getTicketStatus(await infoOf(journeyId))).toBe(status);
});
