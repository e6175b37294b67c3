// How many cores have nothing to do, so that checks are quick on a quiet
// machine and steady beside other work.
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

async function freeCores() {
  const before = busyAndIdle();
  await wait(WATCHED_MS);
  const after = busyAndIdle();
  const idle = after.idle - before.idle;
  const share = idle / Math.max(1, idle + after.busy - before.busy);
  return Math.min(availableParallelism(), share * cpus().length);
}

/**
 * How many workers to start, when each keeps so many cores busy. Half the cores get
 * one even if they are busy now.
 */
export const workersFor = async coresOfOne =>
  Math.max(Math.ceil(availableParallelism() / 2), Math.round((await freeCores()) / coresOfOne));
