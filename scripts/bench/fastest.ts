const RUNS = 150;

/** How long a task takes when nothing disturbs it: the time that one run in ten stays below. */
export function fastest(task: () => unknown): number {
  const times = Array.from({ length: RUNS }, () => {
    const start = performance.now();
    task();
    return performance.now() - start;
  });
  return times.sort((a, b) => a - b)[Math.floor(RUNS / 10)] ?? Number.NaN;
}
