import type { LocationObject } from '@/app/session/places';
import type { AnyTextKey } from '@/i18n/translate';
import type { CachedSuggestion } from '@/places/suggestions/cached-suggestions';

/** What every design of the home screen's suggestions takes. */
export interface SuggestionListProps {
  titleKey: AnyTextKey;
  /** Best first. */
  locations: LocationObject[];
  /** The chosen place while it is being looked up. */
  resolving?: LocationObject;
  onItemPress(place: LocationObject): void;
  onViewAll(): void;
  onAddFavouritePress(): void;
}

const twoDecimals = (score: number) => score.toFixed(2);

/** The suggestions with their scores, as the app monitor gets them. */
export const describeSuggestions = (suggestions: readonly CachedSuggestion[]) =>
  suggestions
    .map(
      ({ title = '', freqScore, recencyScore, locationScore }) =>
        `${title}|freq:${twoDecimals(freqScore)}|recency:${twoDecimals(recencyScore)}|score:${twoDecimals(locationScore)}`,
    )
    .join(',  ');

/** The Ferrox design lists so many suggestions here, and the others on `FrequentPlacesCard`. */
export const FERROX_SUGGESTIONS = 2;
