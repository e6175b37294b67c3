/**
 * Tells which journey the rider is on, once the backend has named those under way, the newest last. `ride`
 * can't import the code of journeys, so the shell sets it.
 */
export const namedJourneys = {
  follow: (_journeyIds: readonly string[]): Promise<string | undefined> => Promise.resolve(undefined),
};
