/**
 * Tells the latest of several runs apart: call what this gives when a run begins, and that
 * gives a function which says no as soon as another one has begun. In a component, `const
 * [beginSearch] = useState(latestRun)`.
 */
export function latestRun() {
  let latest = 0;
  return () => {
    const mine = ++latest;
    return () => mine === latest;
  };
}

/**
 * Wraps a request whose answer can come too late: once it has been run again, the earlier run gives
 * `undefined` whatever it answers or however it fails.
 */
export function latestOnly<Args extends unknown[], T>(run: (...args: Args) => Promise<T>) {
  const begin = latestRun();
  return async (...args: Args): Promise<T | undefined> => {
    const isLatest = begin();
    try {
      const value = await run(...args);
      return isLatest() ? value : undefined;
    } catch (error) {
      if (isLatest()) throw error;
      return undefined;
    }
  };
}
