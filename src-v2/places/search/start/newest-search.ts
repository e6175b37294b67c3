let newest = {};

/** The rider begins a search: places that are still being looked up for an earlier one no longer count. */
export function markNewSearch() {
  newest = {};
}

/** Gives a function that tells whether the rider has begun no other search since. */
export function watchNewestSearch() {
  const watched = newest;
  return () => newest === watched;
}
