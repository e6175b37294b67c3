/** How long a task takes when nothing disturbs it: the time that one run in ten stays below. */
export function fastest(task: () => unknown, runs = 150): number {
  const times = Array.from({ length: runs }, () => {
    const start = performance.now();
    task();
    return performance.now() - start;
  });
  return times.sort((a, b) => a - b)[Math.floor(runs / 10)] ?? Number.NaN;
}
