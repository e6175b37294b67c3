/*
 * Shows a sheet with a search field and a list of stations, and hands the picked one back to its
 * owner. The typed text is held by the sheet's content, which narrows the stations with it and
 * passes the same narrowed list to both the field, for the spoken count, and the list, for the
 * rows. Picking a station first reports it and then closes the sheet. The station type is generic,
 * so the owner gets back its own objects with all their fields.
 */
import { BottomSheetFlatList, type BottomSheetFlatListMethods } from '@gorhom/bottom-sheet';
import { useEffect, useRef, useState } from 'react';
import { Keyboard, View } from 'react-native';
import { SOURCE_METRO_STATION_TOTAL_ITEM_HEIGHT } from '@/config/shared-constants';
import { OpeningText } from '@/design/accessibility/OpeningText';
import { IconButton } from '@/design/button/IconButton';
import { LineIcon } from '@/design/icons/LineIcon';
import { InputField } from '@/design/inputs/InputField';
import { SheetTextInput } from '@/design/inputs/SheetTextInput';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { Pressable } from '@/design/press/pressables';
import { ShownSheet } from '@/design/sheet/ShownSheet';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { defineTexts } from '@/i18n/define-texts';
import type { TextKey } from '@/i18n/english';
import { useTranslate } from '@/i18n/translate';
import { screenReader } from '@/platform/screen-reader/screen-reader';
import { createStationFuse, type NamedStation, searchStations } from '../../network/search/station-search';
import { spokenTyping, useSpokenResultCount } from './use-spoken-search';

export const pickerTexts = defineTexts({
  EditSource: 'Start from another station',
  Entersourcestation: 'Enter source station',
  EnterSourceStationName: 'Enter source station name',
  CloseSourcePicker: 'Press to Close Source Picker button',
  SuggestedSource: 'Suggested source {0}',
  NoStationOfThatName: 'No station with that name',
});

/**
 * The distance from the top of one row to the top of the next. The card itself is ROW - 8 high and
 * its bottom margin makes up the difference, so the row with index 5 begins at 5 * ROW. Height,
 * margin and this number have to change together, or the list scrolls to the wrong place.
 */
const ROW = SOURCE_METRO_STATION_TOTAL_ITEM_HEIGHT;
const SCROLL_AFTER_MS = 800;

function TransitCard({
  searchKey,
  value,
  resultsCount,
  onChangeText,
}: {
  searchKey?: TextKey;
  value: string;
  resultsCount: number;
  onChangeText(value: string): void;
}) {
  const t = useTranslate();
  const [isFocused, setIsFocused] = useState(false);
  // The count is spoken only while the field has focus, which is why focus is tracked here at all.
  useSpokenResultCount(resultsCount, value, isFocused);
  return (
    <InputField
      type="secondary"
      Input={SheetTextInput}
      testID="source-station-search"
      prefix={<LineIcon name="search" size={20} />}
      placeholder={t(searchKey ?? pickerTexts.Entersourcestation)}
      accessibleLabel={t(searchKey ?? pickerTexts.EnterSourceStationName)}
      value={value}
      onFocus={() => setIsFocused(true)}
      onBlur={() => setIsFocused(false)}
      onChangeText={typed => {
        // Here value is still the text before the change, so the two can be compared: going from
        // "Ma" to "Maj" announces "entering j". A replacement of equal length announces nothing.
        for (const words of spokenTyping(value, typed)) screenReader.announce(words);
        onChangeText(typed);
      }}
    />
  );
}

interface StationsListProps<Station> {
  /**
   * A text that takes the station's name as {0}. Without it, a row is given no accessibility label
   * of its own.
   */
  labelKey?: TextKey;
  stations: readonly Station[];
  selectedStation?: Pick<NamedStation, 'code'>;
  onStationSelect(station: Station): void;
}

function StationsList<Station extends NamedStation>({
  labelKey,
  stations,
  selectedStation,
  onStationSelect,
}: StationsListProps<Station>) {
  const theme = useTheme();
  const t = useTranslate();
  const { bottom } = useSafeAreaInsets();
  const rows = useRef<BottomSheetFlatListMethods>(null);
  // Stations are matched by code, so the selected one needn't be the same object as the one in the
  // list. The index is -1 if nothing is selected or the search has filtered the selected station
  // out; then no row is highlighted.
  const selectedIndex = stations.findIndex(({ code }) => code === selectedStation?.code);

  useEffect(() => {
    // Without this, an index of -1 would ask for a negative offset.
    if (selectedIndex < 0) return;
    const timer = setTimeout(
      () => rows.current?.scrollToOffset({ offset: selectedIndex * ROW }),
      SCROLL_AFTER_MS,
    );
    // Typing can move the selected station to another index. The pending scroll is then dropped,
    // so that it can't jump to where the station used to be.
    return () => clearTimeout(timer);
  }, [selectedIndex]);

  return (
    <BottomSheetFlatList
      ref={rows}
      data={stations}
      extraData={selectedIndex}
      keyExtractor={(station: Station) => station.code}
      getItemLayout={(_: unknown, index: number) => ({ index, length: ROW, offset: index * ROW })}
      windowSize={4}
      keyboardShouldPersistTaps="handled"
      keyboardDismissMode="on-drag"
      showsVerticalScrollIndicator={false}
      contentContainerStyle={{ paddingHorizontal: 16, paddingBottom: bottom + 16 }}
      ListEmptyComponent={
        <Text
          textKey={pickerTexts.NoStationOfThatName}
          type="body-2"
          tone="muted"
          style={theme.style('py-8 text-center')}
        />
      }
      renderItem={({ item, index }: { item: Station; index: number }) => (
        <Pressable
          testID={`source-station-item-${index}`}
          eventName="source-station-item"
          eventProps={{ index }}
          accessibilityRole="button"
          accessibilityLabel={labelKey && t(labelKey, [item.name])}
          onPress={() => onStationSelect(item)}
          style={[
            theme.style(
              'justify-center mb-2 px-4 rounded-2xl',
              index === selectedIndex ? 'bg-primary' : 'bg-page',
            ),
            { height: ROW - 8 },
          ]}
        >
          <Text
            textWithoutTranslation={item.name}
            type="subhead-1"
            tone={index === selectedIndex ? 'onPrimary' : 'text'}
            numberOfLines={1}
          />
        </Pressable>
      )}
    />
  );
}

interface SourcePickerProps<Station> {
  titleKey?: TextKey;
  /** What the search field asks for, where the station is not a journey's start. */
  searchKey?: TextKey;
  /**
   * Shown in the order given as long as nothing is typed.
   */
  stationsList: readonly Station[];
  selectedStation?: Pick<NamedStation, 'code'>;
  onSelectStation(station: Station): void;
  /**
   * Called by the close button, after a pick, and by the sheet itself.
   */
  onClose(): void;
}

function SourcePickerSheetContent<Station extends NamedStation>({
  titleKey = pickerTexts.EditSource,
  searchKey,
  stationsList,
  selectedStation,
  onSelectStation,
  onClose,
}: SourcePickerProps<Station>) {
  const theme = useTheme();
  const [query, setQuery] = useState('');
  const index = createStationFuse(stationsList);
  // A query of nothing but spaces counts as empty and shows the full list.
  const shown = query.trim() ? searchStations(index, query) : stationsList;
  // For closing from inside the content, where the keyboard may still be up. The sheet's own
  // onClose goes straight to the owner without passing here.
  function close() {
    Keyboard.dismiss();
    onClose();
  }
  return (
    <>
      <View testID="source-picker" style={theme.style('gap-3 px-4 pt-3 pb-3')}>
        <View style={theme.style('flex-row items-center gap-3')}>
          <OpeningText
            textKey={titleKey}
            type="title-3"
            accessibilityRole="header"
            style={theme.style('flex-1')}
          />
          <IconButton
            icon="close"
            labelKey={pickerTexts.CloseSourcePicker}
            id="metro-subway-close-source-picker"
            onPress={close}
          />
        </View>
        <TransitCard
          searchKey={searchKey}
          value={query}
          resultsCount={shown.length}
          onChangeText={setQuery}
        />
      </View>
      <StationsList
        labelKey={searchKey ? undefined : pickerTexts.SuggestedSource}
        stations={shown}
        selectedStation={selectedStation}
        onStationSelect={station => {
          // The owner learns of the station before it is told to close, so it can still rely on
          // whatever it keeps while the picker is open.
          onSelectStation(station);
          close();
        }}
      />
    </>
  );
}

/**
 * Kept outside the component so that each render passes the same array.
 */
const NEARLY_FULL = ['88%'];

/** A sheet in which one of many stations is found and picked. */
export const SourcePickerSheet = <Station extends NamedStation>(props: SourcePickerProps<Station>) => (
  <ShownSheet
    bringsOwnList
    enableDynamicSizing={false}
    snapPoints={NEARLY_FULL}
    stackBehavior="push"
    onClose={props.onClose}
  >
    <SourcePickerSheetContent {...props} />
  </ShownSheet>
);
