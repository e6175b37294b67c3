import type { AlternateSuggestions, SearchRecord, Suggestion } from './search-record';

const withoutEstimates = ({
  kind,
  rideDistanceSaved,
  suggestedPickup,
  suggestedDrop,
  walkDistanceToPickup,
  walkDistanceFromDrop,
}: Suggestion) => ({
  kind,
  rideDistanceSaved,
  suggestedPickup,
  suggestedDrop,
  walkDistanceToPickup,
  walkDistanceFromDrop,
});

/** The alternate to offer first, with the others beside it. Null while the backend has yet to name one. */
export function suggestionFromAlternates(given: AlternateSuggestions | null): Suggestion | null {
  const { alternates = [], allLoaded } = given ?? {};
  const first = alternates.find(({ isDefault }) => isDefault) ?? (allLoaded ? alternates[0] : undefined);
  if (!first) return null;
  const alternatives = alternates
    .filter(({ searchId, kind }) => searchId !== first.searchId && kind !== undefined)
    .map(withoutEstimates);
  return { ...first, isDefault: true, alternatives };
}

const isSameSuggestion = (a: Suggestion | null, b: Suggestion) =>
  a?.searchId === b.searchId &&
  a.estimates.length === b.estimates.length &&
  a.alternatives?.length === b.alternatives?.length;

/**
 * Keeps the alternates. A suggestion that the backend sent itself is never replaced by one made from them.
 */
export function takeAlternates(search: SearchRecord, alternates: AlternateSuggestions) {
  search.alternateSuggestions = alternates;
  const current = search.suggestedEstimates;
  if (current && !current.isDefault) return;
  const suggestion = suggestionFromAlternates(alternates);
  if (suggestion && !isSameSuggestion(current, suggestion)) search.suggestedEstimates = suggestion;
}
