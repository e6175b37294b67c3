// How many cores have nothing to do, so that checks are quick on a quiet machine and steady beside other work.
import { availableParallelism, cpus } from 'node:os';
import { setTimeout as wait } from 'node:timers/promises';

const WATCHED_MS = 1000;

const busyAndIdle = () =>
  cpus().reduce(
    (sum, { times: { idle, ...busy } }) => ({
      idle: sum.idle + idle,
      busy: sum.busy + Object.values(busy).reduce((all, time) => all + time, 0),
    }),
    { idle: 0, busy: 0 },
  );

/** At least one, and never more than this process may use. */
export async function freeCores() {
  const before = busyAndIdle();
  await wait(WATCHED_MS);
  const after = busyAndIdle();
  const idle = after.idle - before.idle;
  const share = idle / Math.max(1, idle + after.busy - before.busy);
  return Math.max(1, Math.min(availableParallelism(), Math.round(share * cpus().length)));
}
