/*
 * Checks which answers the tracking hook keeps, and how the wait it shows runs on. Each test
 * queues answers for the backend, lets time pass so that the hook polls, and reads the first bus's
 * wait in seconds. The minutes differ from one answer to the next, so the wait tells which one is
 * shown.
 */
import { backend, noNetwork } from '@/testing/backend';
import { freshApp } from '@/testing/fresh-app';
import { renderHookInApp } from '@/testing/render';
import { pass } from '@/testing/time';
import { useBusTrackingServiceability } from './use-bus-tracking-serviceability';

jest.mock('@react-navigation/native', () => ({
  ...jest.requireActual('@react-navigation/native'),
  useIsFocused: () => true,
}));

/** The answer with these buses, each seen at that time and due in so many minutes. */
const answerWith = (minutes: number, buses: Record<string, string>) => ({
  legs: [
    {
      legOrder: 0,
      routeWithLiveVehicles: [
        {
          routeCode: 'R1',
          routeShortName: 'R1',
          schedules: [],
          liveVehicles: Object.entries(buses).map(([number, seenAt]) => ({
            number,
            position: { lat: 13, lon: 77 },
            locationUTCTimestamp: seenAt && `2026-12-26T${seenAt}:00Z`,
            serviceTierType: 'ORDINARY',
            eta: [{ stop_id: 'A', arrival_time: 0, arrival_time_unix: 0, eta_seconds: minutes * 60 }],
          })),
        },
      ],
    },
  ],
});

const CALL = 'POST /multimodal/routeServiceability';

/**
 * Source and destination are both given, so each poll sends the same request. Only then are
 * sightings compared; an answer to a different request is taken whatever its age.
 */
function follow() {
  const { result } = renderHookInApp(() =>
    useBusTrackingServiceability({ searchType: 'station', sourceCode: 'A', destinationCode: 'B' }),
  );
  return () => {
    const [leg] = result.current.serviceabilityData?.legs ?? [];
    return leg?.routeWithLiveVehicles[0]?.liveVehicles[0]?.eta?.[0]?.eta_seconds;
  };
}

beforeEach(freshApp);

test('a bus that stands still keeps its wait up to date, an older answer is dropped, and without another one the wait goes on by itself', async () => {
  backend.answer(
    CALL,
    answerWith(8, { KA01: '04:30' }),
    answerWith(12, { KA01: '04:30' }),
    answerWith(3, { KA01: '04:29' }),
  );
  const wait = follow();
  const waits = [];
  for (let poll = 0; poll < 3; poll++) {
    await pass(poll === 0 ? 1000 : 10_500);
    waits.push(wait());
  }
  expect(waits).toEqual([480, 720, 720]);
  backend.answer(CALL, noNetwork);
  await pass(90_000);
  // The second answer is over 100 seconds old by now, and its waits go down in steps of 30: 720 -
  // 90 = 630.
  expect(wait()).toBe(630);
});

// An answer is older only if some bus was seen earlier than before and none later. In the third
// row KA01 goes back 20 minutes but KA02 goes on by one, so it is newer; in the last, KA01 goes
// back while KA02 stands still.
test.each([
  ['one that has gone', { KA02: '04:10', KA01: '04:30' }, { KA02: '04:10' }, true],
  ['one that has come', { KA01: '04:30' }, { KA01: '04:30', KA02: '04:10' }, true],
  ['one whose clock was put right', { KA01: '04:50', KA02: '04:30' }, { KA01: '04:30', KA02: '04:31' }, true],
  ['one that doesn’t tell the time', { KA01: '04:30', KA02: '04:30' }, { KA01: '', KA02: '04:30' }, true],
  ['others that stand still', { KA01: '04:30', KA02: '04:10' }, { KA01: '04:29', KA02: '04:10' }, false],
])('an answer with %s is read as newer or older', async (_, before, after, isNewer) => {
  backend.answer(CALL, answerWith(8, before), answerWith(7, after));
  const wait = follow();
  await pass(1000);
  await pass(10_500);
  expect(wait()).toBe(isNewer ? 420 : 480);
});
