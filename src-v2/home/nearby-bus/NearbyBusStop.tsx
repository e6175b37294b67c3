/*
 * Shows one bus stop by name above a sideways row of its buses. The parent supplies the stop, the
 * buses and what a press on each does; nothing is fetched here. The card appears only in the
 * multimodal edition and only when both a stop name and at least one bus are known. For screen
 * readers the stop's heading and each bus tile carry a spoken sentence in place of their separate
 * texts.
 */
import { useRef } from 'react';
import { ScrollView, View } from 'react-native';
import Animated, { FadeIn } from 'react-native-reanimated';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useThemeColors } from '@/design/tokens/use-theme-colors';
import { useTranslate } from '@/i18n/translate';
import { useMouseScroll } from '@/platform/pointer/use-mouse-scroll';
import { ModeIcon } from '@/transit/modes/ModeIcon';
import { BusStopIconSvg } from './BusStopIconSvg';
import { nearbyBusTexts as texts } from './nearby-bus-texts';

/**
 * `busNo` also serves as the React key and as part of the test ID, so it must be unique within a
 * list.
 */
export interface BusItem {
  /**
   * Shown as it stands, without translation.
   */
  busNo: string;
  /**
   * May be empty; the tile then still shows its arrow.
   */
  destination: string;
  onPress(): void;
}

/**
 * The tile is at most 138 wide and both texts keep to one line, so a long destination is cut
 * short. The label for screen readers still carries the whole destination.
 */
function BusTile({ busNo, destination, onPress }: BusItem) {
  const t = useTranslate();
  const theme = useTheme();
  return (
    <Pressable
      testID={`bus-stop-${busNo}`}
      eventName="bus-stop"
      eventProps={{ busNo }}
      accessibilityRole="button"
      accessibilityLabel={t(texts.BusWithDestination, [busNo, destination])}
      onPress={onPress}
      style={({ pressed }) => [
        theme.style('max-w-[138px] rounded-[10px] px-3 py-2 gap-1'),
        { backgroundColor: pressed ? '#F4F4F4' : '#FFFFFF' },
      ]}
    >
      <View style={theme.style('flex-row items-center gap-2')}>
        <View style={theme.style('w-5 h-5 rounded-full bg-infoSoft items-center justify-center')}>
          <ModeIcon type="bus" size={12} color={theme.info} />
        </View>
        <Text textWithoutTranslation={busNo} type="subhead-1" numberOfLines={1} />
      </View>
      <View style={theme.style('flex-row items-center gap-1')}>
        <LineIcon name="arrow-right" size={12} color="#838185" />
        <Text
          textWithoutTranslation={destination}
          type="body-subtext"
          numberOfLines={1}
          style={{ flexShrink: 1 }}
        />
      </View>
    </Pressable>
  );
}

interface NearbyBusStopProps {
  /**
   * Left out, it counts as an empty list and hides the card.
   */
  busList?: readonly BusItem[];
  /**
   * Null while no stop is known, which hides the card even if there are buses.
   */
  stopName: string | null;
}

/** The stop nearest to the rider with the buses that serve it, in editions for public transport. */
export function NearbyBusStop({ busList = [], stopName }: NearbyBusStopProps) {
  const theme = useTheme();
  const t = useTranslate();
  const { CrossButton_bg } = useThemeColors();
  // Selects the comparison and not the whole configuration, so the card renders again only when
  // the result changes.
  const isMultimodal = useAppSelector(state => selectAppConfig(state).appType === 'multimodal');
  const row = useRef<ScrollView>(null);
  // Called before the early return, as hooks must run in the same order on each render. While the
  // card is hidden the ref holds no scroll view.
  useMouseScroll(row);
  // A stop without buses or buses without a stop would say too little, so either gap hides the
  // whole card.
  if (!isMultimodal || busList.length === 0 || stopName === null) return null;
  return (
    <Animated.View
      entering={FadeIn}
      style={[theme.style('mx-5 rounded-[20px] py-4 gap-3'), { backgroundColor: CrossButton_bg }]}
    >
      <View
        accessible
        accessibilityLabel={t(texts.NearestBusStopIs, [stopName])}
        style={theme.style('flex-row items-center gap-3 px-4')}
      >
        <BusStopIconSvg width={24} height={28} />
        <Text
          textWithoutTranslation={stopName}
          type="subhead-1"
          numberOfLines={1}
          style={{ flexShrink: 1 }}
        />
      </View>
      <ScrollView
        ref={row}
        horizontal
        tabIndex={0}
        showsHorizontalScrollIndicator={false}
        accessibilityLabel={t(texts.AvailableBusesAre)}
        contentContainerStyle={theme.style('px-4 gap-2')}
      >
        {busList.map(bus => (
          <BusTile key={bus.busNo} {...bus} />
        ))}
      </ScrollView>
    </Animated.View>
  );
}
