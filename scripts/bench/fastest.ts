const RUNS = Number(process.env.BENCH_RUNS ?? 150);

/** How long a task takes when nothing disturbs it: the time that one run in ten stays below. */
export function fastest(task: () => unknown, runs = RUNS): number {
  const times = Array.from({ length: runs }, () => {
    const start = performance.now();
    task();
    return performance.now() - start;
  });
  return times.sort((a, b) => a - b)[Math.floor(runs / 10)] ?? Number.NaN;
}
