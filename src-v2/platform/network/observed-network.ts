export interface NetworkInfo {
  /** Absent until the device has told. */
  isConnected?: boolean;
  isInternetReachable?: boolean;
}

/** Keeps what the device last told of its connection, for whoever watches it. */
export function observeNetwork(
  read: () => Promise<NetworkInfo> | NetworkInfo,
  listen: (onChange: () => void) => void,
) {
  let latest: NetworkInfo = {};
  const watchers = new Set<() => void>();

  const refresh = async () => {
    // If the device can't tell, its last answer stays.
    const next = await Promise.resolve()
      .then(read)
      .catch(() => latest);
    if (JSON.stringify(next) === JSON.stringify(latest)) return;
    latest = next;
    for (const watcher of watchers) watcher();
  };

  listen(refresh);
  void refresh();
  return {
    get: () => latest,
    subscribe(watcher: () => void) {
      watchers.add(watcher);
      return () => {
        watchers.delete(watcher);
      };
    },
    /** Makes the device look again. */
    refresh,
  };
}
