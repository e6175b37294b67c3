/*
 * Checks three helpers for work that ends at an awkward time: a latch, a time limit and a wrapper
 * that drops outdated runs.
 */
import { deadline } from './deadline';
import { latch } from './latch';
import { latestOnly } from './latest-only';

test('a latch calls early and late comers once, and not those who stopped waiting', () => {
  const calls: string[] = [];
  const frame = latch();
  frame.whenOpen(() => calls.push('early'));
  // The second pair of parentheses calls the returned function, which ends the waiting before the
  // latch opens.
  frame.whenOpen(() => calls.push('gone'))();
  frame.open();
  frame.open();
  frame.whenOpen(() => calls.push('late'));
  expect(calls).toEqual(['early', 'late']);
});

test('a deadline aborts the task and fails when the time is up', async () => {
  jest.useFakeTimers();
  let signal: AbortSignal | undefined;
  const outcome = deadline(50, given => {
    signal = given;
    return new Promise(() => undefined);
  }).catch(error => error.message);
  // `deadline` sets its timer and starts the task before it first awaits, so both exist by now.
  jest.advanceTimersByTime(50);
  await expect(outcome).resolves.toBe('no answer within 50 ms');
  expect(signal?.aborted).toBe(true);
  await expect(deadline(50, async () => 'in time')).resolves.toBe('in time');
  jest.useRealTimers();
});

test('only the latest run has an outcome', async () => {
  const settle: Record<string, { resolve: (value: string) => void; reject: (error: Error) => void }> = {};
  const search = latestOnly(
    (text: string) => new Promise<string>((resolve, reject) => (settle[text] = { resolve, reject })),
  );
  const runs = ['a', 'b', 'c'].map(text => search(text));
  // The latest run settles first. The older ones then give `undefined`, and the failure of `b` is
  // swallowed instead of failing `Promise.all`.
  settle.c?.resolve('C');
  settle.a?.resolve('A');
  settle.b?.reject(new Error('B'));
  await expect(Promise.all(runs)).resolves.toEqual([undefined, undefined, 'C']);
});
