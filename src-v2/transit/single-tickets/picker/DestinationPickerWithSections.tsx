/*
 * Turns groups of stations into one flat list that can be searched and that scrolls to the
 * selected station. Each render filters the sections by the typed query and lays them out as
 * items; the result count, the selected position and the row offsets all come from those same
 * items, so they agree with what is drawn. A press on a row hands the station and its section to
 * the caller, and the selection comes back through the props, as only the query is kept here. The
 * stops of a single route pass through the same picker as one untitled section.
 */
import { useEffect, useMemo, useRef, useState } from 'react';
import { FlatList, Keyboard, View } from 'react-native';
import type { TransportStation } from '@/api/entities/transit/public-transport-data';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { screenReader } from '@/platform/screen-reader/screen-reader';
import type { StationSection } from '../../bus-boarding/station-sections';
import { isOnRails } from '../../modes/modes';
import { DestinationSearchField } from './DestinationSearchField';
import { stopPickerTexts as texts } from './picker-texts';
import { RouteDirection } from './RouteDirection';
import { StationRow } from './StationRow';
import {
  filterSections,
  indexSections,
  type ListItem,
  listItems,
  offsetOf,
  selectedIndex,
} from './station-list';

const SCROLL_AFTER_MS = 800;
/** How many pixels of the list stay visible above the selected station. */
const LEAD = 56;

export interface StationPickerProps {
  stationSections: readonly StationSection[];
  /** Left out of every section. */
  sourceStation?: TransportStation;
  selectedStation?: TransportStation;
  /** Where the selected station was chosen, since several sections may list it. */
  selectedSectionKey?: string;
  /**
   * Counts as 'destination' when left out. It chooses the label of the search field and of the
   * rows, and a change of it moves the screen reader to the field.
   */
  end?: 'source' | 'destination';
  /** The rider looks for a stop by its name. */
  onType?(): void;
  onSelectStation(station: TransportStation, section: StationSection): void;
  /** Adds a row above each pair of sections that switches between the two directions of their line. */
  direction?: { isEnabled: boolean; routeStartStation?: string; onToggle(): void };
}

/** Finds a station in groups of them, by scrolling or by a search that forgives slips. */
export function DestinationPickerWithSections({
  stationSections,
  sourceStation,
  selectedStation,
  selectedSectionKey,
  end = 'destination',
  onType,
  onSelectStation,
  direction,
}: StationPickerProps) {
  const t = useTranslate();
  const theme = useTheme();
  const { bottom } = useSafeAreaInsets();
  const [query, setQuery] = useState('');
  // Indexing a whole metro network for each letter would be felt.
  const index = useMemo(() => indexSections(stationSections), [stationSections]);
  const items = listItems(filterSections(stationSections, query, index, sourceStation), {
    isShown: !!direction,
    routeStartStation: direction?.routeStartStation,
  });
  // The first station of a section stands for all of it, and an empty section counts as not on
  // rails. One section on rails is enough for the wording with "station" instead of "stop".
  const areStations = stationSections.some(({ stations: [first] }) => first && isOnRails(first));
  const notFoundKey = areStations ? texts.NoStationOfThatName : texts.NoStopOfThatName;
  // Titles, gaps and direction rows are no results: two titles with five stations count as 5. At 0
  // the list below gets no items at all, so that its empty text shows instead of titles with
  // nothing under them.
  const count = items.filter(item => item.kind === 'station').length;
  // A position among all items, not among stations only, because `renderItem` compares it with the
  // index of the row.
  const selected = selectedIndex(items, { station: selectedStation, sectionKey: selectedSectionKey });

  const list = useRef<FlatList<ListItem>>(null);
  // Undefined means no scrolling: nothing is selected, or the rider is searching and the results
  // should stay where they are. Once the query is cleared the offset is back, and the list scrolls
  // to the selection again.
  const selectedOffset = selected < 0 || query ? undefined : offsetOf(items, selected);
  // Depends on the offset alone, so a render that leaves it unchanged doesn't pull the list back
  // from where the rider has scrolled. An offset of 400 scrolls to 344; one of 30 would give -26
  // and is raised to 0.
  useEffect(() => {
    if (selectedOffset === undefined) return undefined;
    const timer = setTimeout(
      () => list.current?.scrollToOffset({ offset: Math.max(0, selectedOffset - LEAD) }),
      SCROLL_AFTER_MS,
    );
    // A new offset replaces the scroll that is still waiting, and none runs after the picker is
    // gone.
    return () => clearTimeout(timer);
  }, [selectedOffset]);

  // Each kind of row takes its height from the item, since `getItemLayout` reports that same
  // height. A row drawn taller or shorter would put every offset after it out of step.
  function renderItem({ item, index: at }: { item: ListItem; index: number }) {
    switch (item.kind) {
      case 'gap':
        return <View style={{ height: item.height }} />;
      case 'title':
        return (
          <View aria-hidden style={[theme.style('justify-center'), { height: item.height }]}>
            <Text textWithoutTranslation={item.title} type="body-5" tone="muted" numberOfLines={1} />
          </View>
        );
      case 'station':
        return (
          <StationRow
            item={item}
            end={end}
            isSelected={at === selected}
            onPress={() => {
              // The list lets a tap through to the row while the keyboard is open, which leaves
              // the keyboard up unless it is closed here.
              Keyboard.dismiss();
              onSelectStation(item.station, item.section);
            }}
          />
        );
      case 'direction': {
        // Renamed because `end` is already the picker's own prop.
        const { start, end: last } = item.ends;
        const isEnabled = !!direction?.isEnabled;
        return (
          <View style={{ height: item.height }}>
            <RouteDirection
              testID={`route-toggle-${item.index}`}
              eventProps={{ index: item.index }}
              accessibilityLabel={t(texts.CurrentRouteSwitch, [start, last])}
              start={start}
              end={last}
              isEnabled={isEnabled}
              onToggle={() => {
                // `RouteDirection` passes on a press whether or not it is enabled, so a one-way
                // route has to be stopped here.
                if (!isEnabled) return;
                direction?.onToggle();
                // The ends are spoken the other way round, as this row still holds those from
                // before the switch: a row from A to B announces B, then A.
                screenReader.announce(t(texts.RouteSwitched, [last, start]));
              }}
            />
          </View>
        );
      }
    }
  }

  return (
    <View style={theme.style('flex-1 gap-2')}>
      <DestinationSearchField
        labelKey={end === 'source' ? texts.EnterSourceStationName : texts.EnterDestinationStationName}
        value={query}
        onChangeText={typed => {
          setQuery(typed);
          onType?.();
        }}
        resultsCount={count}
        focusTrigger={end}
      />
      <FlatList
        ref={list}
        testID="station-list"
        data={count > 0 ? items : []}
        extraData={selected}
        keyExtractor={item => item.key}
        renderItem={renderItem}
        getItemLayout={(_, at) => ({
          index: at,
          length: items[at]?.height ?? 0,
          offset: offsetOf(items, at),
        })}
        initialNumToRender={14}
        windowSize={7}
        keyboardShouldPersistTaps="handled"
        keyboardDismissMode="on-drag"
        showsVerticalScrollIndicator={false}
        contentContainerStyle={{ paddingBottom: bottom }}
        ListEmptyComponent={
          <Text
            textKey={query ? notFoundKey : texts.NoStopAhead}
            type="body-2"
            tone="muted"
            style={theme.style('py-8 text-center')}
          />
        }
      />
    </View>
  );
}

interface GenericStopsPickerProps extends Pick<StationPickerProps, 'end' | 'onType'> {
  /** In the order of travel. */
  stops: readonly TransportStation[];
  /**
   * Passed on at each render, so a later change moves the selection too.
   */
  initialSelectedItem?: TransportStation;
  onSelectStop(stop: TransportStation): void;
}

/** The same picker for the stops of one route. */
export function GenericStopsPicker({
  stops,
  initialSelectedItem,
  onSelectStop,
  ...picker
}: GenericStopsPickerProps) {
  // Kept while `stops` is the same array, as a new array of sections would be indexed again. The
  // 'Towards' type makes the rows draw their marks as one line in the order of travel.
  const sections = useMemo(
    (): StationSection[] => [{ title: '', type: 'Towards', stations: [...stops] }],
    [stops],
  );
  return (
    <DestinationPickerWithSections
      {...picker}
      stationSections={sections}
      selectedStation={initialSelectedItem}
      onSelectStation={onSelectStop}
    />
  );
}
