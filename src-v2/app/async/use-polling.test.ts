/*
 * Runs the polling hook on a fake clock with calls that the test answers by hand. The first test
 * follows one poll through a change of route, a pause and a condition; the second counts calls
 * while the screen is out of sight.
 */
import { renderHook } from '@testing-library/react-native';
import { usePolling } from './use-polling';

/**
 * Jest lifts the mock below above the imports and lets its factory use outer variables only if
 * their names begin with `mock`.
 */
let mockIsVisible = true;
jest.mock('../session/use-is-visible', () => ({ useIsVisible: () => mockIsVisible }));

type Props = { enable: boolean; route: string };

test('calls never overlap, follow their period, and count only while they are wanted', async () => {
  jest.useFakeTimers();
  const asked: string[] = [];
  const answers: string[] = [];
  let isAllowed = true;
  let answer: (text: string) => void = () => undefined;
  const { rerender, unmount } = renderHook(
    ({ enable, route }: Props) =>
      usePolling({
        callApiFn: (params: string) => {
          asked.push(params);
          return new Promise<string>(resolve => (answer = resolve));
        },
        params: route,
        pollingInterval: 1000,
        conditionToCall: () => isAllowed,
        postApiCall: text => void answers.push(text),
        forceRefetchDeps: [route],
        enable,
      }),
    { initialProps: { enable: true, route: 'A' } },
  );
  const pass = (ms: number) => jest.advanceTimersByTimeAsync(ms);

  await pass(5000);
  // Five periods pass with one call, as the period counts from the answer.
  expect(asked).toEqual(['A']);
  answer('first');
  await pass(1000);
  expect({ asked, answers }).toEqual({ asked: ['A', 'A'], answers: ['first'] });

  rerender({ enable: true, route: 'B' });
  await pass(0);
  // The new route waits for the call still under way. Its answer is then dropped, and B is asked
  // at once.
  expect(asked).toHaveLength(2);
  answer('of the old route');
  await pass(0);
  expect({ asked, answers }).toEqual({ asked: ['A', 'A', 'B'], answers: ['first'] });

  rerender({ enable: false, route: 'B' });
  answer('too late');
  await pass(5000);
  isAllowed = false;
  rerender({ enable: true, route: 'B' });
  await pass(2000);
  // Enabled again, the poll comes round at 0, 1000 and 2000 ms, but the condition leaves each call
  // out. The next round, at 3000 ms, finds it allowed.
  expect({ asked: asked.length, answers }).toEqual({ asked: 3, answers: ['first'] });
  isAllowed = true;
  await pass(1000);
  expect(asked).toHaveLength(4);
  unmount();
  jest.useRealTimers();
});

// The last column counts calls up to the return. At the slower pace there is one while visible,
// then those at 0, 10 and 20 seconds unseen: four. The next would come at 30, just after the 29
// seconds waited.
test.each([
  ['rests', undefined, 1],
  ['goes on at a slower pace', 10_000, 4],
])(
  'behind another screen a poll %s, and it asks at once when the rider is back',
  async (_, unseenInterval, asked) => {
    jest.useFakeTimers();
    const callApiFn = jest.fn(async () => undefined);
    const poll = { callApiFn, params: undefined, postApiCall() {}, pollingInterval: 2000, unseenInterval };
    const { rerender, unmount } = renderHook(() => usePolling({ ...poll, enable: true }), {
      initialProps: undefined,
    });
    const see = async (isVisible: boolean, ms: number) => {
      mockIsVisible = isVisible;
      // The mocked visibility is a plain variable, so the hook notices a change only when it
      // renders again.
      rerender(undefined);
      await jest.advanceTimersByTimeAsync(ms);
    };
    await see(true, 0);
    await see(false, 29_000);
    expect(callApiFn).toHaveBeenCalledTimes(asked);
    await see(true, 0);
    expect(callApiFn).toHaveBeenCalledTimes(asked + 1);
    unmount();
    jest.useRealTimers();
  },
);
