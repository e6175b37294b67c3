import { backend, noNetwork } from '@/testing/backend';
import { freshApp } from '@/testing/fresh-app';
import { renderHookInApp } from '@/testing/render';
import { pass } from '@/testing/time';
import { useBusTrackingServiceability } from './use-bus-tracking-serviceability';

jest.mock('@react-navigation/native', () => ({
  ...jest.requireActual('@react-navigation/native'),
  useIsFocused: () => true,
}));

/** The answer with one bus, seen at that time and due in so many minutes. */
const answer = (seenAt: string, minutes: number) => ({
  legs: [
    {
      legOrder: 0,
      routeWithLiveVehicles: [
        {
          routeCode: 'R1',
          routeShortName: 'R1',
          schedules: [],
          liveVehicles: [
            {
              number: 'KA01',
              position: { lat: 13, lon: 77 },
              locationUTCTimestamp: seenAt,
              serviceTierType: 'ORDINARY',
              eta: [{ stop_id: 'A', arrival_time: 0, arrival_time_unix: 0, eta_seconds: minutes * 60 }],
            },
          ],
        },
      ],
    },
  ],
});

test('a bus that stands still keeps its wait up to date, an older answer is dropped, and without another one the wait goes on by itself', async () => {
  freshApp();
  backend.answer(
    'POST /multimodal/routeServiceability',
    answer('2026-12-26T04:30:00Z', 8),
    answer('2026-12-26T04:30:00Z', 12),
    answer('2026-12-26T04:29:00Z', 3),
  );
  const { result } = renderHookInApp(() =>
    useBusTrackingServiceability({ searchType: 'station', sourceCode: 'A', destinationCode: 'B' }),
  );
  const wait = () => {
    const [leg] = result.current.serviceabilityData?.legs ?? [];
    return leg?.routeWithLiveVehicles[0]?.liveVehicles[0]?.eta?.[0]?.eta_seconds;
  };
  const waits = [];
  for (let poll = 0; poll < 3; poll++) {
    await pass(poll === 0 ? 1000 : 10_500);
    waits.push(wait());
  }
  expect(waits).toEqual([480, 720, 720]);
  backend.answer('POST /multimodal/routeServiceability', noNetwork);
  await pass(90_000);
  expect(wait()).toBe(630);
});
