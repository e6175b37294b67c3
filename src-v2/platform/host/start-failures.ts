/**
 * What failed while the scripts were loading, before there was a log. The app goes
 * on, and logs them once it runs.
 */
export const startFailures: { what: string; error: unknown }[] = [];
