/*
 * Shows loaded items in a recycling list and asks for further pages. Each render works out from
 * the paging state, the item count and the last scroll events whether a page is due, and an effect
 * starts the load when that becomes true. With no items the list isn't mounted at all, and a
 * loading, failed or empty state stands in its place.
 */
import { FlashList, type FlashListProps } from '@shopify/flash-list';
import { type ReactElement, useEffect, useEffectEvent, useState } from 'react';
import { View } from 'react-native';
import type { Paging } from '@/app/async/use-pages';
import { useRetryUnanswered } from '@/app/http/connection/use-retry-unanswered';
import { reportsScrollDrags } from '@/platform/pointer/scroll-drags';
import { Button } from '../button/Button';
import { useSafeAreaInsets } from '../layout/use-safe-area-insets';
import { ActivityIndicator } from '../loading/ActivityIndicator';
import { LoadedContent } from '../screen/LoadedContent';
import { Text } from '../text/Text';
import { useTheme } from '../theme/theme';

/**
 * In lengths of the visible list: the end counts as near when half a screen is left below.
 */
const END_THRESHOLD = 0.5;

interface PagedListProps<Item> extends Pick<FlashListProps<Item>, 'renderItem' | 'getItemType' | 'testID'> {
  /** What is shown, which may be less than what was loaded. */
  items: readonly Item[];
  keyOf(item: Item): string;
  paging: Paging;
  /** Shown once it is certain that there is nothing. */
  empty: ReactElement;
  header?: ReactElement;
}

function Footer({ paging }: { paging: Paging }) {
  const theme = useTheme();
  useRetryUnanswered(paging.error, paging.loadMore);
  // The box keeps its height with or without the spinner, so the list doesn't jump when a load
  // starts or stops.
  if (!paging.hasFailed) {
    return (
      <View style={theme.style('h-15 justify-center')}>
        {paging.isLoading && <ActivityIndicator testID="page-loading" size="large" color={theme.faint} />}
      </View>
    );
  }
  return (
    <View aria-live="polite" style={theme.style('items-center gap-2 py-3')}>
      <Text textKey="CouldNotLoadThis" type="body-subtext" />
      <Button type="secondary" size="md" textKey="Retry" testID="page-retry" onPress={paging.loadMore} />
    </View>
  );
}

/**
 * A long list that loads its next page as the rider nears its end, and mounts only the rows near the screen.
 * Rows are recycled, so they must keep no state of their own.
 */
export function PagedList<Item>({ items, keyOf, paging, empty, header, ...list }: PagedListProps<Item>) {
  const theme = useTheme();
  const { bottom } = useSafeAreaInsets();
  // Starts as true where drags aren't reported, as paging would otherwise wait there for an event
  // that doesn't come.
  const [wasDragged, setWasDragged] = useState(!reportsScrollDrags);
  /** How many items there were when the end last came near. */
  const [endReachedAt, setEndReachedAt] = useState<number>();
  // Compares counts so that the mark expires by itself. If the end came near at 20 items, a page
  // that makes them 40 clears it. If the new page adds nothing to show, the count stays 20 and the
  // next page is due as well.
  const isAtEnd = endReachedAt === items.length;

  // A failure stops automatic loading until it is cleared. An empty list needs no drag, so the
  // first page loads at once.
  const isPageDue =
    paging.hasMore &&
    !paging.isLoading &&
    !paging.hasFailed &&
    (items.length === 0 || (wasDragged && isAtEnd));
  // Calls the newest `loadMore` without making it a dependency, which could start a load on any
  // render.
  const loadMore = useEffectEvent(paging.loadMore);
  useEffect(() => {
    if (isPageDue) loadMore();
  }, [isPageDue]);

  if (items.length === 0) {
    // Forgets the old mark, or a refilled list of the same length would seem to be at its end
    // already. The check keeps this update during render from looping.
    if (endReachedAt !== undefined) setEndReachedAt(undefined);
    const loading = (
      <View testID="state-loading" style={theme.style('grow justify-center')}>
        <ActivityIndicator size="large" color={theme.faint} />
      </View>
    );
    return (
      <View style={theme.style('flex-1')}>
        {header && <View style={theme.style('px-4')}>{header}</View>}
        <LoadedContent
          query={{
            data: paging.hasMore ? undefined : items,
            error: paging.error,
            isError: paging.hasFailed,
            refetch: paging.loadMore,
          }}
          skeleton={loading}
        >
          {() => empty}
        </LoadedContent>
      </View>
    );
  }
  return (
    <FlashList
      {...list}
      data={items}
      keyExtractor={keyOf}
      showsVerticalScrollIndicator={false}
      maintainVisibleContentPosition={{ disabled: true }}
      contentContainerStyle={{ paddingHorizontal: 16, paddingBottom: bottom }}
      onScrollBeginDrag={() => setWasDragged(true)}
      onEndReachedThreshold={END_THRESHOLD}
      onEndReached={() => setEndReachedAt(items.length)}
      ListHeaderComponent={header}
      ListFooterComponent={paging.hasMore ? <Footer paging={paging} /> : undefined}
    />
  );
}
