const wasVisible = !document.hidden;

/** In the browser the app is created when its page is opened. */
export const getBootTimings = async (): Promise<unknown> => ({
  startedInForeground: wasVisible,
  onCreateWallMs: performance.timeOrigin,
  processStartToOnCreateMs: 0,
});
