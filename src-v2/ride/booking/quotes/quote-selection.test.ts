/*
 * Runs the selection hook and the countdown hook on fake timers, without any cards. The helper
 * choose stands in for the booking request and records which offers were asked for, so the tests
 * can compare those attempts with the selection that results.
 */
import { act, renderHook } from '@testing-library/react-native';
import type { QuoteAPIEntity } from '@/api/entities/rides/quotes';
import { renderHookInApp } from '@/testing/render';
import { useCountdown } from './use-countdown';
import { useQuoteSelection } from './use-quote-selection';

/**
 * A negative number of seconds makes an offer that has already ended.
 */
const offer = (id: string, seconds: number) =>
  ({ id, validTill: new Date(Date.now() + seconds * 1000).toISOString() }) as QuoteAPIEntity;
/**
 * Goes second by second, so that React can render and set its next timer between the steps.
 */
const pass = async (seconds: number) => {
  for (let i = 0; i < seconds; i++) await act(async () => void (await jest.advanceTimersByTimeAsync(1000)));
};

beforeEach(() => void jest.useFakeTimers());
afterEach(() => void jest.useRealTimers());

/**
 * The push returns the new length, which is above zero, so the answer is simply isTaken. An
 * attempt is recorded even when it is refused.
 */
function choose(offers: QuoteAPIEntity[], isTaken = true) {
  const taken: string[] = [];
  const { result, rerender } = renderHook(
    (quotes: QuoteAPIEntity[]) =>
      useQuoteSelection(quotes, async ({ id }) => taken.push(id) > 0 && isTaken, false),
    { initialProps: offers },
  );
  // Reads the result at the time of the call; a stored value would be that of an older render.
  return { taken, now: () => result.current, rerender };
}

test('the first offer takes itself after five seconds', async () => {
  const { taken, now } = choose([offer('first', 20), offer('second', 20)]);
  // Four of the five seconds have passed, so one is left and nothing has been taken.
  await pass(4);
  expect([taken, now().selection, now().autoConfirmSecondsLeft]).toEqual([
    [],
    { type: 'AUTO_CONFIRMING', quoteId: 'first' },
    1,
  ]);
  await pass(2);
  expect([taken, now().selection]).toEqual([['first'], { type: 'CONFIRMED', quoteId: 'first' }]);
});

test('the rider’s own choice ends that, and is made once', async () => {
  const { taken, now } = choose([offer('first', 20), offer('second', 20), offer('old', -1)]);
  await act(async () => void now().confirmQuote(offer('old', -1)));
  await act(async () => {
    // Both calls use the function of one render, so the second must be stopped without waiting for
    // a new render.
    const { confirmQuote } = now();
    void confirmQuote(offer('second', 20));
    void confirmQuote(offer('second', 20));
  });
  await act(async () => void now().confirmQuote(offer('first', 20)));
  await pass(10);
  expect(taken).toEqual(['second']);
});

test('riders who want time get it, also when more offers come', async () => {
  const { taken, now, rerender } = choose([offer('first', 60)]);
  await pass(2);
  act(() => now().cancelAutoConfirm());
  // A new list must not start the countdown again once the rider has ended it.
  rerender([offer('next', 60)]);
  await pass(10);
  expect([taken, now().selection, now().autoConfirmSecondsLeft]).toEqual([[], { type: 'IDLE' }, 0]);
});

test('an offer that got away leaves the choice open', async () => {
  const { taken, now } = choose([offer('first', 60)], false);
  await pass(6);
  // After the refusal another offer can still be tried by hand.
  await act(async () => void now().confirmQuote(offer('second', 60)));
  expect([taken, now().selection]).toEqual([['first', 'second'], { type: 'IDLE' }]);
});

// Columns: seconds ahead, first reading, reading three seconds later. 21 starts at the cap of 20
// and reads 18 later; 7.5 is rounded down to 7, then 4.5 to 4; a past end stays at 0.
test.each([
  [90, 20, 20],
  [21, 20, 18],
  [7.5, 7, 4],
  [-3, 0, 0],
])('%s seconds ahead counts down from %s', async (ahead, from, later) => {
  const { result } = renderHookInApp(() => useCountdown(Date.now() + ahead * 1000));
  expect(result.current).toBe(from);
  await pass(3);
  expect(result.current).toBe(later);
});
