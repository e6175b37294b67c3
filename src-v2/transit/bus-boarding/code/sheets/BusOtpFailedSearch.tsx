/*
 * A sheet in which the rider finds a bus by its number instead of its code. The typed text and
 * `hasFailed` choose what stands under the field: matching routes, a notice about the bus, or
 * recent searches. A tap on a found or a recent item goes through the same `onRecentSearchPress`,
 * so the parent needn't tell them apart. The text is held here for drawing and also reported to
 * the parent, which can hand it back when the sheet opens again.
 */
import { useState } from 'react';
import { ScrollView, useWindowDimensions, View } from 'react-native';
import Svg, { Circle, Path, Rect } from 'react-native-svg';
import { LineIcon } from '@/design/icons/LineIcon';
import { SheetTextInput } from '@/design/inputs/SheetTextInput';
import { StateView } from '@/design/screen/StateView';
import { SheetFrame } from '@/design/sheet/SheetFrame';
import { ShownSheet } from '@/design/sheet/ShownSheet';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import type { SearchResultItem } from '../../../network/search/result-items';
import { BUS_THINGS } from '../../../network/search/search-filters';
import { ListHeading } from '../../../search/list/ResultRow';
import { SearchSectionAlternate } from '../../../search/list/SearchSectionAlternate';
import { filterSearchResults } from '../../../search/search-results';
import { searchTexts } from '../../../search/search-texts';
import { useRecentSearches } from '../../../search/use-recent-searches';
import { useRoutesServedToday } from '../../../search/use-routes-served-today';
import { codeTexts as texts } from '../code-texts';
import { BusNumberResults } from './BusNumberResults';

/** A bus whose number board is blank. */
const NamelessBus = () => (
  <Svg width={120} height={104} viewBox="0 0 120 104" aria-hidden>
    <Rect x={14} y={6} width={92} height={82} rx={14} fill="#2B6CB0" />
    <Rect x={30} y={13} width={60} height={15} rx={4} fill="#1A202C" />
    <Path d="M52 20.500h4m4 0h4m4 0h0" stroke="#F6C453" strokeWidth={3} strokeLinecap="round" />
    <Rect x={22} y={34} width={76} height={28} rx={5} fill="#CFE3F7" />
    <Path d="M60 34v28" stroke="#2B6CB0" strokeWidth={3} />
    <Circle cx={28} cy={75} r={5} fill="#FBE9B7" />
    <Circle cx={92} cy={75} r={5} fill="#FBE9B7" />
    <Rect x={26} y={88} width={14} height={10} rx={3} fill="#1A202C" />
    <Rect x={80} y={88} width={14} height={10} rx={3} fill="#1A202C" />
  </Svg>
);

/**
 * Recent searches narrowed to `BUS_THINGS`, so other things the rider looked for don't turn up
 * here. If none remain, the list shows the invitation to choose a bus.
 */
function RecentBusSearches({ onPress }: { onPress(item: SearchResultItem): void }) {
  const theme = useTheme();
  const t = useTranslate();
  // The same day's routes as `BusNumberResults` searches with, so both lists are built from the
  // same set of ids.
  const { activeRouteIds } = useRoutesServedToday(true, 'BUS');
  const { recentSearches } = useRecentSearches(activeRouteIds);
  return (
    <View style={theme.style('flex-1 -mx-4')}>
      <SearchSectionAlternate
        searchResults={filterSearchResults(recentSearches, BUS_THINGS)}
        question=""
        onPress={onPress}
        header={<ListHeading text={t(searchTexts.TransitRecentSearches)} />}
        empty={<StateView icon="bus" titleKey={texts.ChooseYourBus} />}
      />
    </View>
  );
}

interface SearchProps {
  /** The rider's bus has no known route. Else they look for one of their own accord. */
  hasFailed: boolean;
  /** What was typed when the sheet was last open. */
  initialText: string;
  /**
   * Called at each change with the text as typed, untrimmed and without waiting for a pause.
   */
  onChangeText(text: string): void;
  /**
   * Gets matching routes as well as recent searches, despite its name.
   */
  onRecentSearchPress(item: SearchResultItem): void;
  onClose(): void;
}

/** Finds the rider's bus by its number. */
export function BusOtpFailedSearch({
  hasFailed,
  initialText,
  onChangeText,
  onRecentSearchPress,
  onClose,
}: SearchProps) {
  const theme = useTheme();
  const t = useTranslate();
  // `initialText` counts only when the sheet mounts; a later change of the prop doesn't replace
  // what the rider has typed.
  const [text, setText] = useState(initialText);
  // The area under the field takes 42% of the window, such as 336 of 800. Being fixed, it keeps
  // the sheet from changing height as spinner, results and notice follow one another.
  const { height } = useWindowDimensions();
  // The sheet itself doesn't scroll, as the content below the field does so within its fixed
  // height. Non-blank text shows results whether or not the bus has failed; for blank text
  // `hasFailed` decides between the notice and the recent searches. Spaces alone count as blank.
  return (
    <ShownSheet onClose={onClose} isScrollable={false} enableContentPanningGesture={false}>
      <SheetFrame titleKey={texts.SearchByBusNumber} testID="bus-otp-search">
        <View style={theme.style('flex-row items-center gap-2 px-4 h-13 rounded-2xl bg-fill')}>
          <LineIcon name="search" size={20} color={theme.muted} />
          <SheetTextInput
            testID="bus-otp-search-field"
            value={text}
            onChangeText={typed => {
              // The local copy drives the field and the results at once, whatever the parent does
              // with the text. Capitals are only asked of the keyboard, so pasted lower-case text
              // arrives here unchanged.
              setText(typed);
              onChangeText(typed);
            }}
            placeholder={t(texts.EnterBusNumber)}
            placeholderTextColor={theme.muted}
            accessibilityLabel={t(texts.EnterBusNumber)}
            autoCapitalize="characters"
            autoCorrect={false}
            autoFocus
            allowFontScaling={false}
            style={[theme.style('flex-1 p-0 subhead-2 text-text'), { outlineWidth: 0, minWidth: 0 }]}
          />
        </View>
        <View style={{ height: height * 0.42 }}>
          {text.trim() || hasFailed ? (
            <ScrollView keyboardShouldPersistTaps="always">
              {text.trim() ? (
                <BusNumberResults text={text} onRecentSearchPress={onRecentSearchPress} />
              ) : (
                <View testID="bus-otp-has-issues" style={theme.style('items-center gap-4 py-4')}>
                  <NamelessBus />
                  <Text
                    textKey={texts.ThisBusOtpHasIssuesEnterBusNumber}
                    type="body-2"
                    tone="muted"
                    style={theme.style('max-w-72 text-center')}
                  />
                </View>
              )}
            </ScrollView>
          ) : (
            <RecentBusSearches onPress={onRecentSearchPress} />
          )}
        </View>
      </SheetFrame>
    </ShownSheet>
  );
}
