/*
 * Plays made-up journeys through the engine and checks which leg the rider is found to be on, and
 * in what state. Legs are laid out in metres on a flat plan, a rider is moved along stretches of
 * time and place, and each fix goes through the same history and step functions that tracking
 * uses. Gaps between stretches stand for a phone that sends nothing. At the end a first look is
 * taken as well, so a test can compare what is shown with what the steps alone have established.
 */
import { MOCKDATA } from '@/devtools/journey-simulation/use-mock-journey';
import { getExtendedPath } from '@/maps/geometry/extend-path';
import { destinationPoint } from '@/maps/geometry/spherical-geometry';
import {
  isFinished,
  isIn,
  type Legs,
  type LiveJourneyLeg,
  MISSED,
  type RiderLocation,
} from '../../journey/live-leg';
import type { TransitMode } from '../../modes/modes';
import { filterExtraWaypoints } from './checks/route-geometry';
import { firstLook, step } from './step';
import { withFix } from './tracking/location-history';

/** Metres to the east and to the north of a place in the city. */
type Place = readonly [number, number];
/**
 * Goes east first and then north from there, so [400, 0] is 400 metres east of the base point.
 * Negative numbers go west or south.
 */
const at = ([x, y]: Place) => destinationPoint(destinationPoint({ lat: 12.97, lon: 77.6 }, 90, x), 0, y);
const START = new Date(2026, 2, 3, 9).getTime();

/**
 * Only the first and last points of the way become stops; those between just shape the route. The
 * timetable has departures 5, 15, 25 and 35 minutes after START. Whatever is passed as more is
 * spread last and so wins over the defaults.
 */
function legOf(mode: TransitMode, way: readonly Place[], more: Partial<LiveJourneyLeg> = {}) {
  const [from, to] = [at(way[0] as Place), at(way.at(-1) as Place)];
  const [base] = MOCKDATA as [LiveJourneyLeg];
  const stops = [from, to].map((place, i) => ({
    ...place,
    stopCode: `${way}${i}`,
    name: '',
    sequenceNum: i + 1,
    timeFromPrev: 600,
  }));
  const isRide = mode === 'BUS' || mode === 'METRO';
  const points = getExtendedPath(way.map(at), 50);
  const staticInfo = {
    ...base.staticInfo,
    stops,
    onRouteStops: stops,
    preDestination: stops[0],
    origin: { latLong: from, stopCode: stops[0]?.stopCode },
    destination: { latLong: to, stopCode: stops[1]?.stopCode },
    filteredRouteWaypoints: filterExtraWaypoints(points, from, to, isRide ? stops : []),
    startsAt: START,
    timetable: [300, 900, 1500, 2100].map(seconds => ({ id: '', time: START + seconds * 1000 })),
  };
  return {
    ...base,
    staticInfo: { ...staticInfo, filteredRouteWaypoints: points },
    transitMode: mode,
    userState: mode === 'WALK' ? 'WALK' : 'WAITING',
    vehicleState: 'NOLIVEDATA',
    bookingStatus: { tag: 'FRFSTicket', contents: 'ACTIVE' },
    ...more,
  } as LiveJourneyLeg;
}
/**
 * Numbers the legs by their place in the list, so legs taken from another journey can be put
 * together anew without keeping their old order or first and last marks.
 */
const journeyOf = (...legs: LiveJourneyLeg[]): Legs =>
  legs.map((leg, i) => ({
    ...leg,
    staticInfo: { ...leg.staticInfo, legOrder: String(i) },
    isFirstLeg: i === 0,
    isLastLeg: i === legs.length - 1,
  }));

/**
 * From one place to another, between two seconds of the journey. Between the
 * stretches the phone is in the pocket.
 */
type Stretch = readonly [fromSecond: number, toSecond: number, from: Place, to?: Place];

/**
 * Moves the rider through the stretches with a fix every ten seconds, feeding each step the legs
 * that the one before returned. In the result, kept is the state after those steps and is the
 * state after a further first look, which can be ahead of it.
 */
function travel(journey: Legs, stretches: readonly Stretch[], accuracy = 20) {
  // The app knows the timetable before the first fix.
  let legs = step(journey, [], undefined, START);
  let fixes: readonly RiderLocation[] = [];
  // Gathers the answer of each step, since a leg may be missed at one moment and wait for a later
  // departure at the next.
  const hasMissed = new Set<boolean>();
  for (const [start, end, from, to = from] of stretches) {
    for (let second = start; second <= end; second += 10) {
      // The share of the stretch that has passed: at second 180 of one from 0 to 360 it is 0.5, so
      // a walk from [0, 0] to [400, 0] is at [200, 0]. The floor of 1 keeps a stretch of a single
      // moment from dividing by zero.
      const part = (second - start) / Math.max(end - start, 1);
      const place = at([from[0] + (to[0] - from[0]) * part, from[1] + (to[1] - from[1]) * part]);
      const now = START + second * 1000;
      // The history drops fixes that are five minutes old, so after a longer gap between stretches
      // only the legs' own state remembers what came before.
      fixes = withFix(fixes, { ...place, accuracy, timestamp: now });
      legs = step(legs, fixes, undefined, now);
      hasMissed.add(legs.some(leg => isIn(leg, MISSED)));
    }
  }
  // The first look happens at the very second of the last fix, not later.
  const now = START + (stretches.at(-1)?.[1] ?? 0) * 1000;
  const shown = firstLook(legs, fixes, undefined, now);
  // The first leg that isn't finished is the current one, written as index, mode and rider's
  // state, such as "1 BUS WAITING". With none left the journey is over.
  const stateOf = (seen: Legs) => {
    const current = seen.findIndex(leg => !isFinished(leg));
    const leg = seen[current];
    return leg ? `${current} ${leg.transitMode} ${leg.userState}` : 'over';
  };
  const nextIn = shown.find(({ userState }) => userState === 'WAITING')?.realTimeInfo.originStopETAInMinutes;
  return {
    isFarAway: shown.some(leg => leg.farawayTarget),
    nextIn,
    is: stateOf(shown),
    kept: stateOf(legs),
    hasMissed: hasMissed.has(true),
  };
}

const STOP: Place = [400, 0];
/**
 * Each leg begins exactly where the one before ends. The bus covers 4 km to the east, the metro 8
 * km to the north.
 */
const commute = journeyOf(
  legOf('WALK', [[0, 0], STOP]),
  legOf('BUS', [STOP, [4400, 0]]),
  legOf('WALK', [
    [4400, 0],
    [4400, 600],
  ]),
  legOf('METRO', [
    [4400, 600],
    [4400, 8600],
  ]),
  legOf('WALK', [
    [4400, 8600],
    [4900, 8600],
  ]),
);
/**
 * 400 metres in six minutes is a walking pace, while onBus covers a kilometre in 100 seconds,
 * about 36 km/h.
 */
const toStop: Stretch = [0, 360, [0, 0], STOP];
const onBus: Stretch = [400, 500, STOP, [1400, 0]];

test.each<[string, Stretch, string]>([
  ['in the bus', [1000, 1060, [3000, 0], [3600, 0]], '1 BUS INVEHICLE'],
  ['on the way to the metro', [1200, 1260, [4400, 250], [4400, 310]], '2 WALK WALK'],
  ['at the metro station', [1500, 1560, [4400, 600]], '3 METRO WAITING'],
  ['in the metro', [1900, 1960, [4400, 3000], [4400, 3900]], '3 METRO INVEHICLE'],
  ['on the last walk', [2600, 2660, [4600, 8600], [4660, 8600]], '4 WALK WALK'],
  ['at the office', [9000, 9060, [4900, 8600]], 'over'],
])('a phone that was pocketed at the stop or in the bus, and is taken out %s', (_, takenOut, expected) => {
  // Each case runs twice, once with nothing seen after the stop and once with the start of the bus
  // ride seen too. Both must lead to the same answer.
  expect(travel(commute, [toStop, takenOut]).is).toBe(expected);
  expect(travel(commute, [toStop, onBus, takenOut]).is).toBe(expected);
});

/** Where a rider is at a second of the journey, and what they do there. */
type Moment = readonly [second: number, place: Place, does: string];

/**
 * The auto starts 120 metres from where the metro ends, with no walk between them, so the change
 * has to be recognised without a leg of its own.
 */
const toAuto = journeyOf(
  legOf('WALK', [[0, 0], STOP]),
  legOf('METRO', [STOP, [8400, 0]]),
  legOf(
    'AUTO',
    [
      [8400, 120],
      [8400, 4000],
    ],
    { vehicleState: 'VEHICLEBOOKINGPENDING' },
  ),
);
const fromAuto = journeyOf(
  legOf(
    'AUTO',
    [
      [0, 0],
      [3000, 0],
    ],
    { vehicleState: 'VEHICLEBOOKINGPENDING' },
  ),
  legOf('BUS', [
    [3000, 100],
    [3000, 6000],
  ]),
  legOf('METRO', [
    [3000, 6000],
    [9000, 6000],
  ]),
  legOf('WALK', [
    [9000, 6000],
    [9000, 6500],
  ]),
);

test.each<[string, Legs, Moment[]]>([
  [
    'walk, metro, auto',
    toAuto,
    [
      [0, [0, 0], '0 WALK WALK'],
      [200, [200, 0], '0 WALK WALK'],
      [500, STOP, '1 METRO WAITING'],
      [1000, [3000, 0], '1 METRO INVEHICLE'],
      [1400, [7000, 30], '1 METRO INVEHICLE'],
      [1700, [8400, 0], '1 METRO EXITSTATION'],
      [1800, [8400, 230], '2 AUTO WAITING'],
      [2200, [8400, 2000], '2 AUTO WAITING'],
      [3000, [8400, 4000], 'over'],
    ],
  ],
  [
    'walk, bus, walk, metro, walk',
    commute,
    [
      [0, [0, 0], '0 WALK WALK'],
      [400, STOP, '1 BUS WAITING'],
      [800, [2000, 0], '1 BUS INVEHICLE'],
      [1300, [4400, 300], '2 WALK WALK'],
      [1600, [4400, 600], '3 METRO WAITING'],
      [1900, [4400, 4000], '3 METRO INVEHICLE'],
      [2500, [4400, 8600], '3 METRO EXITSTATION'],
      [2700, [4650, 8600], '4 WALK WALK'],
      [3200, [4900, 8600], 'over'],
    ],
  ],
  [
    'auto, bus, metro, walk',
    fromAuto,
    [
      [0, [0, 0], '0 AUTO WAITING'],
      [400, [1500, 0], '0 AUTO WAITING'],
      [1200, [3000, 3000], '1 BUS INVEHICLE'],
      [1900, [5000, 6000], '2 METRO INVEHICLE'],
      [2500, [9000, 6000], '2 METRO EXITSTATION'],
      [2800, [9000, 6300], '3 WALK WALK'],
      [3200, [9000, 6500], 'over'],
    ],
  ],
])('a first look tells what the rider does, wherever they put the phone away: %s', (_, journey, moments) => {
  // Tries each moment with every later one, so nine moments make 36 journeys. The wrong answers
  // are gathered instead of checked one by one, so that a failure lists them all.
  const wrong = moments.flatMap(([pocketed, from, did], i) =>
    moments.slice(i + 1).flatMap(([second, place, does]) => {
      // The rider is seen for a minute at the start, for another minute at the place where the
      // phone is put away, and then in a single fix ten minutes behind the plan. By then the
      // earlier fixes have left the history, so that one fix and the legs' state must do.
      const { is } = travel(journey, [
        [0, 60, (moments[0] as Moment)[1]],
        [pocketed + 70, pocketed + 130, from],
        [second + 600, second + 600, place],
      ]);
      return is === does ? [] : `${did}, then ${does}: ${is}`;
    }),
  );
  expect(wrong).toEqual([]);
});

const ROAD: Place[] = [
  [0, 0],
  [4000, 0],
];
/**
 * Copied before it is turned round, because reverse works in place and would turn ROAD too.
 */
const back = [...ROAD].reverse();
const beyond: Place[] = [
  [4000, 0],
  [8000, 0],
];
const aboard: Stretch = [0, 100, [0, 0], [1000, 0]];

// These are the cases where place alone misleads, so direction, pace or the order of legs has to
// decide. On the way back, for example, going from 2600 to 2000 metres fits only the second leg.
// The bus that stands still does so 250 metres before its stop at 4400.
test.each<[string, Legs, Stretch[], string]>([
  [
    'the second of two buses on one road is told by its place',
    journeyOf(legOf('BUS', ROAD), legOf('BUS', beyond)),
    [aboard, [1200, 1260, [5000, 0], [5600, 0]]],
    '1 BUS INVEHICLE',
  ],
  [
    'the way back over the same stops is told by its direction',
    journeyOf(legOf('BUS', ROAD), legOf('BUS', back)),
    [aboard, [3000, 3060, [2600, 0], [2000, 0]]],
    '1 BUS INVEHICLE',
  ],
  [
    'a bus stays the bus where a later metro runs under its street',
    journeyOf(
      legOf('BUS', ROAD),
      legOf('METRO', [
        [1000, 50],
        [6000, 50],
      ]),
    ),
    [[0, 300, [0, 0], [3000, 0]]],
    '0 BUS INVEHICLE',
  ],
  [
    'a bus that stands for four minutes shortly before its stop has not arrived',
    commute,
    [toStop, [400, 800, STOP, [4150, 0]], [810, 1050, [4150, 0]]],
    '1 BUS INVEHICLE',
  ],
  [
    'a walk past a later stop goes on',
    journeyOf(
      legOf('WALK', [
        [0, 0],
        [900, 0],
      ]),
      legOf('BUS', [
        [900, 0],
        [900, 2000],
        [300, 2000],
        [300, 120],
      ]),
    ),
    [[0, 400, [0, 0], [400, 20]]],
    '0 WALK WALK',
  ],
  ['a rider who stands still is still on their walk', commute, [[0, 900, [150, 30]]], '0 WALK WALK'],
  [
    'a ticket that is looked at beside its line is still to be ridden',
    journeyOf(legOf('METRO', ROAD)),
    [[0, 600, [2000, 60]]],
    '0 METRO WAITING',
  ],
  [
    'so is one that is looked at where it leads to',
    journeyOf(
      legOf('METRO', ROAD),
      legOf('WALK', [
        [4000, 0],
        [4300, 0],
      ]),
    ),
    [[0, 600, [4250, 0]]],
    '0 METRO WAITING',
  ],
  [
    'whoever waits for their driver beside the next stop still waits for the driver',
    journeyOf(
      legOf('AUTO', ROAD, { vehicleState: 'VEHICLEISARRIVING', wasAtOrigin: true }),
      legOf('BUS', [
        [300, 0],
        [300, 4000],
      ]),
    ),
    [[0, 600, [300, 0]]],
    '0 AUTO WAITING',
  ],
])('%s', (_, journey, stretches, expected) => expect(travel(journey, stretches).is).toBe(expected));

test('who has just taken the phone out in the bus isn’t far from it, nor has to walk back; who stays behind is', () => {
  const ticket = journeyOf(legOf('BUS', ROAD));
  const atStop: Stretch = [0, 60, [0, 0]];
  // Two fixes ten seconds apart are enough for the first look to put the rider in the bus, but the
  // steps still keep them waiting at the stop.
  expect(travel(ticket, [atStop, [400, 410, [3000, 0]]])).toMatchObject({
    isFarAway: false,
    is: '0 BUS INVEHICLE',
    kept: '0 BUS WAITING',
  });
  expect(travel(ticket, [atStop, [400, 460, [-3000, 0]]])).toMatchObject({ isFarAway: true });
});

/**
 * The same legs, the first of which is to begin after so many hours, and each later one
 * ten minutes after the one before.
 */
const plannedIn = (hours: number, journey: Legs): Legs =>
  journey.map((leg, i) => ({
    ...leg,
    staticInfo: { ...leg.staticInfo, startsAt: START + hours * 3_600_000 + i * 600_000 },
  }));
const used = { tag: 'FRFSTicket', contents: 'USED' } as const;
const atOffice: Stretch = [0, 60, [4900, 8600]];

// Being at the destination ends a journey only if something ties the rider to it: used tickets, or
// having been seen on the first walk. In the last case the legs begin 24 minutes after START, and
// the rider is at the office after 25. The steps and the first look must agree in each case.
test.each<[string, Legs, Stretch[], string]>([
  ['for later', plannedIn(0.9, commute), [atOffice], '0 WALK WALK'],
  ['for somebody else, who sets out now', plannedIn(0, commute), [atOffice], '0 WALK WALK'],
  ['yesterday, and not used', plannedIn(-12, commute), [atOffice], '0 WALK WALK'],
  [
    'for later, and used earlier',
    plannedIn(
      0.9,
      commute.map(leg => ({ ...leg, bookingStatus: used })),
    ),
    [atOffice],
    'over',
  ],
  [
    'for later by a rider who was seen to set out',
    plannedIn(0.4, commute),
    [toStop, [1500, 1560, [4900, 8600]]],
    'over',
  ],
])('a journey looked at from its end that was bought %s', (_, journey, stretches, expected) =>
  expect(travel(journey, stretches)).toMatchObject({ is: expected, kept: expected }),
);

test('one wild fix ends nothing', () => {
  const wild: Stretch = [1000, 1000, [4900, 8600]];
  // The first look believes the single fix, but the steps don't. That is why the fixes after it
  // can still put the rider in the bus.
  expect(travel(commute, [toStop, wild])).toMatchObject({ is: 'over', kept: '1 BUS WAITING' });
  expect(travel(commute, [toStop, wild, [1010, 1100, [2000, 0]]]).is).toBe('1 BUS INVEHICLE');
});

test('a bus that crawls through poor fixes isn’t over, nor is the ride after it offered early', () => {
  const journey = journeyOf(
    legOf('BUS', ROAD, { userState: 'INVEHICLE', vehicleState: 'RIDESTARTED' }),
    legOf(
      'AUTO',
      [
        [4000, 0],
        [4000, 3000],
      ],
      { vehicleState: 'VEHICLEBOOKINGPENDING' },
    ),
  );
  // Errors in metres that scatter the fixes around the true place. One coordinate runs through the
  // list forwards and the other backwards, so the errors don't line up.
  const off = [300, -250, 380, -320, 100, 350];
  // The bus itself advances 10 metres every ten seconds, from 2600 to 3190, and so ends 810 metres
  // short of its stop at 4000.
  const crawl = Array.from({ length: 60 }, (_, i): Stretch => {
    const place: Place = [2600 + i * 10 + (off[(i * 5) % 6] ?? 0), off[i % 6] ?? 0];
    return [i * 10, i * 10, place];
  });
  expect(travel(journey, crawl, 400).kept).toBe('0 BUS INVEHICLE');
});

test('whoever rides along the road of an auto that was booked elsewhere is in that leg', () => {
  // 300 metres in 40 seconds is too fast for walking, and lies on the auto's road. The leg becomes
  // the current one though its booking is still pending, and its state stays WAITING.
  const ride: Stretch = [2100, 2140, [8400, 1000], [8400, 1300]];
  expect(travel(toAuto, [toStop, ride])).toMatchObject({ is: '2 AUTO WAITING', kept: '2 AUTO WAITING' });
});

test('a ride back to the start that nobody has booked is dropped; once drivers are asked, it stays', () => {
  // Puts an auto from beyond the metro's end back to the metro's first stop in front of the metro
  // and the last auto. The rider stands at that auto's start, 100 metres past the metro's exit, so
  // the place fits both legs and the vehicle's state decides.
  const backToStart = (vehicleState: LiveJourneyLeg['vehicleState']) =>
    journeyOf(legOf('AUTO', [[8500, 0], STOP], { vehicleState }), ...toAuto.slice(1));
  const atExit: Stretch = [1500, 1500, [8500, 0]];
  expect(travel(backToStart('VEHICLEBOOKINGPENDING'), [atExit]).is).toBe('1 METRO EXITSTATION');
  expect(travel(backToStart('SEARCHINGFORVEHICLE'), [atExit]).is).toBe('0 AUTO WAITING');
});

test('on the way back, a first look doesn’t show the way out', () => {
  const thereAndBack = plannedIn(0, journeyOf(legOf('BUS', ROAD), legOf('BUS', back)));
  // The second bus is planned for ten minutes after START. The same single fix at 2600 metres
  // therefore means the way back at second 3000, but still the way out at second 420.
  expect(travel(thereAndBack, [aboard, [3000, 3000, [2600, 0]]]).is).toBe('1 BUS INVEHICLE');
  expect(travel(thereAndBack, [aboard, [420, 420, [2600, 0]]]).is).toBe('0 BUS INVEHICLE');
});

test('poor fixes alone show that the rider has gone on', () => {
  // The accuracy of 400 metres holds for the walk to the stop as well, so no good fix helps at any
  // point.
  expect(travel(commute, [toStop, [1500, 1560, [4400, 4000]]], 400).is).toBe('3 METRO INVEHICLE');
});

test('a train is missed by a rider who was at its station, and not by one who looks at their ticket at home', () => {
  const ticket = journeyOf(legOf('METRO', ROAD));
  // At second 1400 the departure at 1500 is 100 seconds away, shown as 2 minutes. For the commute
  // 12 minutes fits the one at 2100, 700 seconds away, as the rider hasn't yet made the walk to
  // the stop.
  expect(travel(ticket, [[0, 1400, [-5000, 0]]])).toMatchObject({ hasMissed: false, nextIn: 2 });
  expect(travel(ticket, [[0, 1800, [0, 0]]]).hasMissed).toBe(true);
  expect(travel(commute, [[0, 1400, [-5000, 0]]])).toMatchObject({ hasMissed: false, nextIn: 12 });
  // Standing at the very start of the walk doesn't count as having set out, while 150 metres along
  // it does. Only the latter can miss the bus.
  expect(travel(commute, [[0, 1400, [0, 0]]]).hasMissed).toBe(false);
  expect(travel(commute, [[0, 1400, [150, 0]]]).hasMissed).toBe(true);
});

test('whoever goes the same way hours before the bus in which they have a seat isn’t on it, and is once it is due', () => {
  // Gives the bus a booked time at its first stop, so many minutes after START. The walk behind it
  // lets the tests see whether the rider gets beyond the bus.
  const seatIn = (minutes: number) => {
    const [bus, ...others] = journeyOf(
      legOf('BUS', ROAD),
      legOf('WALK', [
        [4000, 0],
        [4300, 0],
      ]),
    );
    const bookedStopETA = [new Date(START + minutes * 60_000).toISOString()];
    return bus ? [{ ...bus, staticInfo: { ...bus.staticInfo, bookedStopETA } }, ...others] : [];
  };
  // Four kilometres in 400 seconds along the bus's road, then on to the end of the walk. Only the
  // booked time differs between the two checks, so it alone decides whether this was the bus.
  const byCar: Stretch[] = [
    [0, 60, [0, 0]],
    [70, 470, [0, 0], [4000, 0]],
    [480, 600, [4000, 0], [4300, 0]],
  ];
  expect(travel(seatIn(180), byCar)).toMatchObject({ is: '0 BUS WAITING', kept: '0 BUS WAITING' });
  expect(travel(seatIn(1), byCar)).toMatchObject({ is: 'over', kept: 'over' });
  const cab = legOf('AUTO', back, { userState: 'INVEHICLE', vehicleState: 'RIDESTARTED' });
  // A ride that has already started comes before a seat that isn't due for three hours, even
  // though the bus stands first in the list.
  expect(travel(journeyOf(...seatIn(180).slice(0, 1), cab), byCar.slice(0, 1)).is).toBe('1 AUTO INVEHICLE');
});
