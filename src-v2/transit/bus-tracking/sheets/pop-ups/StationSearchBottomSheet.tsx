/*
 * Lets the rider type a name and pick a bus stop from the matches. The text is local state, and
 * each change renders again and runs the search on the network data, limited to bus stops. A
 * pressed result carries a stop code, which is looked up among the stations before it goes to
 * `onClose`. Closing the pop-up calls the same function with nothing.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { type AnyTextKey, useTranslate } from '@/i18n/translate';
import type { TrackedStop } from '../../../buses/tracking-params';
import { trackingTexts as texts } from '../../../buses/tracking-texts';
import { findStationByCode } from '../../../network/network-lookups';
import type { SearchFilters } from '../../../network/search/search-filters';
import { usePublicTransportData } from '../../../network/use-public-transport-data';
import { SearchSectionAlternate } from '../../../search/list/SearchSectionAlternate';
import { SearchInput } from '../../../search/SearchField';
import { executeTransitSearch } from '../../../search/search-results';
import { TallSheet } from './TallListSheet';

/**
 * Made once for the module, so each search gets the same set and not a new one per render.
 */
const BUS_STOPS: SearchFilters = new Set(['Bus Stops']);
/** Lets the last results scroll clear of the keyboard. */
const KEYBOARD_ROOM = 260;

/** Finds a bus stop by its name. The field is at the top, where the keyboard never covers it. */
export function StationSearchBottomSheet({
  titleKey,
  onClose,
}: {
  titleKey: AnyTextKey;
  /**
   * Callers must accept a missing stop, since that is how a dismissal is reported.
   */
  onClose(stop?: TrackedStop): void;
}) {
  const theme = useTheme();
  const t = useTranslate();
  // Can be undefined until the network is there. The field works meanwhile: the search gets the
  // undefined data as it is, and the lookup of a pressed stop falls back to an empty list.
  const { data } = usePublicTransportData();
  // Passed on untrimmed to the search. Trimming just decides on the "no stop found" message, so a
  // field that is empty or holds spaces alone doesn't claim that nothing was found.
  const [searchText, setSearchText] = useState('');

  return (
    <TallSheet testID="bus-station-search" share={0.92} onClose={() => onClose()}>
      <Text textKey={titleKey} type="title-3" accessibilityRole="header" />
      <View style={theme.style('flex-row items-center gap-2.5 px-4 rounded-2xl border border-line bg-page')}>
        <LineIcon name="search" size={18} color={theme.muted} />
        <SearchInput
          testID="bus-station-search-input"
          autoFocus
          value={searchText}
          onChangeText={setSearchText}
          placeholder={t(texts.BusSearchStops)}
          accessibilityLabel={t(texts.BusSearchStops)}
          style={theme.style('flex-1 h-13')}
        />
      </View>
      <View style={theme.style('flex-1 -mx-4')}>
        <SearchSectionAlternate
          searchResults={executeTransitSearch({ data, searchText, filters: BUS_STOPS })}
          question={searchText}
          listBottomInset={KEYBOARD_ROOM}
          empty={
            searchText.trim() ? (
              <Text
                textKey={texts.BusNoStopFound}
                type="body-2"
                tone="muted"
                style={theme.style('p-6 text-center')}
              />
            ) : undefined
          }
          onPress={({ stopCode }) => onClose(findStationByCode(stopCode, data?.stations ?? []))}
        />
      </View>
    </TallSheet>
  );
}
