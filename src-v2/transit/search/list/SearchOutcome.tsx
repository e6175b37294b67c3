/*
 * Tells the rider what became of a search when the list alone can't. One part fills the place of
 * an empty list with a spinner, a failure or a message; the other is a slim notice above results
 * that did arrive. Both read the same search status and offer its `retry`.
 */
import { View } from 'react-native';
import { ActivityIndicator } from '@/design/loading/ActivityIndicator';
import { Pressable } from '@/design/press/pressables';
import { LoadFailure } from '@/design/screen/LoadedContent';
import { StateView } from '@/design/screen/StateView';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { mapsLinkTexts } from '@/places/maps-links/maps-link-texts';
import { searchTexts } from '../search-texts';
import type { SearchStatus } from '../use-universal-search';

/** Stands in place of an empty list, near the top so that the keyboard doesn't hide it. */
export function NothingListed({ query, status }: { query: string; status: SearchStatus }) {
  const theme = useTheme();
  // Comes before the failure and the empty messages, so neither shows while an answer is still
  // awaited.
  if (status.isSearching) {
    return <ActivityIndicator color={theme.text} style={theme.style('py-16')} />;
  }
  // Used only when there is a query. A link that can't be read gets its own title, since "no
  // results" would blame the search.
  const notFoundKey = status.isLinkUnreadable ? mapsLinkTexts.LinkUnreadable : searchTexts.NoResultsForFn;
  // Advice on spelling helps only with typed words. A query without results gets
  // `TransitSearchAdvice`; an unreadable link or an empty query gets `TransitSearchStartAdvice`.
  const isMisspelt = query && !status.isLinkUnreadable;
  return (
    <View>
      {status.failed ? (
        <LoadFailure onRetry={status.retry} />
      ) : (
        <StateView
          testID={query ? 'transit-search-empty' : 'transit-search-start'}
          icon="search"
          titleKey={query ? notFoundKey : searchTexts.TransitSearchStart}
          descriptionKey={isMisspelt ? searchTexts.TransitSearchAdvice : searchTexts.TransitSearchStartAdvice}
          args={[query]}
        />
      )}
    </View>
  );
}

/** Says above a list that half of the search has failed. */
export function MissingResults({ status }: { status: SearchStatus }) {
  const theme = useTheme();
  // Any failure other than 'stops' is reported as places not loaded.
  if (!status.failed) return null;
  return (
    <View aria-live="polite" style={theme.style('flex-row items-center mx-4 mt-1 pl-3 rounded-xl bg-page')}>
      <Text
        textKey={
          status.failed === 'stops' ? searchTexts.TransitStopsNotLoaded : searchTexts.TransitPlacesNotLoaded
        }
        type="body-4"
        tone="muted"
        style={theme.style('flex-1')}
      />
      <Pressable
        testID="transit-search-retry"
        eventName="transit-search-retry"
        accessibilityRole="button"
        onPress={status.retry}
        style={theme.style('h-11 px-3 justify-center')}
      >
        <Text textKey="Retry" type="body-5" />
      </Pressable>
    </View>
  );
}
