/*
 * Checks the timing of `untilAnswered` against a call that never gets an answer.
 */
import { wait } from '@/app/async/wait';
import { signedInRider } from '@/testing/fresh-app';
import { pass } from '@/testing/time';
import { untilAnswered } from './until-answered';

test('the last question goes out before the rider reads that nobody knows, however long the pauses come out', async () => {
  await signedInRider();
  // With full pauses of 1, 2, 4, 8 and 16 seconds and calls of 1.2 seconds, the questions go out
  // at 0, 2.2, 5.4, 10.6, 19.8 and 37 seconds.
  jest.spyOn(Math, 'random').mockReturnValue(0);
  const start = Date.now();
  const askedAt: number[] = [];
  const outcome = untilAnswered(async () => {
    askedAt.push(Date.now() - start);
    await wait(1200);
    throw { status: 'FETCH_ERROR' };
  }).catch(() => 'unknown');
  await pass(45_000);
  expect(await outcome).toBe('unknown');
  expect(askedAt).toHaveLength(6);
  expect(askedAt.at(-1)).toBeGreaterThan(30_000);
});
