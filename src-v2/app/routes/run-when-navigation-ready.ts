interface Navigation {
  isReady(): boolean;
  getCurrentRoute(): { name: string } | undefined;
}

interface Patience {
  maxRetries?: number;
  intervalMs?: number;
  /** Tells whether the caller still exists; once it doesn't, the action is dropped. */
  isMounted?: () => boolean;
}

/**
 * Runs an action that navigates once there is a screen to navigate from. "main" only starts the app up, so
 * the action waits until something else is shown, and runs at last all the same.
 */
export function runWhenNavigationReady(
  navigation: Navigation,
  action: () => void,
  patience: Patience = {},
  attempt = 0,
) {
  const { maxRetries = 40, intervalMs = 300, isMounted = () => true } = patience;
  if (!isMounted()) return;

  const mayRetry = attempt < maxRetries;
  const isReady = navigation.isReady();
  if (isReady && !(mayRetry && navigation.getCurrentRoute()?.name === 'main')) action();
  else if (mayRetry)
    setTimeout(() => runWhenNavigationReady(navigation, action, patience, attempt + 1), intervalMs);
}
