/**
 * Wraps a request whose answer can come too late: once it has been run again, the earlier run gives `undefined`
 * whatever it answers or however it fails.
 */
export function latestOnly<Args extends unknown[], T>(run: (...args: Args) => Promise<T>) {
  let latest = 0;
  return async (...args: Args): Promise<T | undefined> => {
    const mine = ++latest;
    try {
      const value = await run(...args);
      return mine === latest ? value : undefined;
    } catch (error) {
      if (mine === latest) throw error;
      return undefined;
    }
  };
}
