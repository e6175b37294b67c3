const VARIANTS = ['classic', 'ferrox', 'sivrel', 'sivrelLocationMemory'] as const;
export type RecentSearchesVariant = (typeof VARIANTS)[number];

const DEFAULT_RECENT_SEARCHES_VARIANT = 'classic';

const known = (name: unknown) => VARIANTS.find(variant => variant === name);

/** The design of an edition's lists of places. A name that this version doesn't know is passed over. */
export const recentSearchesVariantOf = (homeScreenVariants: {
  recentSearches?: unknown;
  recentSearchesV2?: unknown;
}): RecentSearchesVariant =>
  known(homeScreenVariants.recentSearchesV2) ??
  known(homeScreenVariants.recentSearches) ??
  DEFAULT_RECENT_SEARCHES_VARIANT;
