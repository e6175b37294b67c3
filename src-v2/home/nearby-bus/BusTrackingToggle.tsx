/*
 * Draws a floating switch that follows the home sheet and fades as the sheet nears its upper
 * position. Whether it is on comes from the store, whereas its width and label are local and
 * animated. A press first changes the pill's shape and then tells the parent, which has to change
 * the stored state. Switching on widens the pill for a few seconds; a timer narrows it again.
 */
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import { useAppSelector } from '@/app/store/hooks';
import { LineIcon } from '@/design/icons/LineIcon';
import { leftToRight } from '@/design/layout/left-to-right';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { floatingShadow } from '@/design/tokens/shadows';
import { useTranslate } from '@/i18n/translate';
import { selectIsLiveBusTracking } from './live-buses-slice';
import { nearbyBusTexts as texts } from './nearby-bus-texts';

interface BusTrackingToggleProps {
  sheetAnimatedPosition: SharedValue<number>;
  sheetAnimatedIndex: SharedValue<number>;
  /** Lifts it further above the sheet. */
  additionalOffset: number;
  onLiveTrackingToggle(): void;
  onExpandedChange?(isExpanded: boolean): void;
}

/**
 * Measured from the sheet's top to the pill's top. The pill is 44 high, so 12 remain free beneath
 * it before any additional offset.
 */
const ABOVE_SHEET = 56;
/**
 * The sheet index at which fading begins; at index 1 the switch is fully transparent.
 */
const FADES_FROM = 0.8;
const WIDTH = { collapsed: 120, expanded: 264 };
const EXPANDED_MS = 5000;
/**
 * The track's width less its padding and the knob: 51 - 2 * 2 - 24 = 23. Changing any of these
 * sizes in the styles means changing this too.
 */
const KNOB_WAY = 23;
const TRACK = { on: '#047AEA', off: '#787880' };

/** Switches the live buses on the home map on and off. Switched on, it says for a moment what it does. */
export function BusTrackingToggle({
  sheetAnimatedPosition,
  sheetAnimatedIndex,
  additionalOffset,
  onLiveTrackingToggle,
  onExpandedChange,
}: BusTrackingToggleProps) {
  const t = useTranslate();
  const theme = useTheme();
  const isOn = useAppSelector(selectIsLiveBusTracking);
  const [isExpanded, setIsExpanded] = useState(false);
  // Holds the pending collapse. A ref keeps it across renders without causing one.
  const collapsing = useRef<ReturnType<typeof setTimeout>>(undefined);
  const width = useSharedValue(WIDTH.collapsed);
  const textOpacity = useSharedValue(0);
  // Cancels the collapse on unmount, so that no timer sets state or calls the parent afterwards.
  useEffect(() => () => clearTimeout(collapsing.current), []);

  // Sets the expanded state at once while width and opacity follow in animation. Clearing the
  // timer first keeps an earlier collapse from cutting a new expansion short.
  const expand = (expanded: boolean) => {
    clearTimeout(collapsing.current);
    setIsExpanded(expanded);
    width.set(withTiming(expanded ? WIDTH.expanded : WIDTH.collapsed, { duration: expanded ? 260 : 400 }));
    textOpacity.set(withTiming(expanded ? 1 : 0, { duration: expanded ? 200 : 400 }));
    onExpandedChange?.(expanded);
  };
  // `isOn` is still the value from before the press, so `!isOn` means that the rider is switching
  // on.
  const toggle = () => {
    expand(!isOn);
    // Must come after `expand`, which clears the timer held in the ref; set earlier, the collapse
    // would be cancelled at once and the pill would stay wide.
    if (!isOn) collapsing.current = setTimeout(() => expand(false), EXPANDED_MS);
    onLiveTrackingToggle();
  };

  // Opacity is clamped to 0 to 1: index 0.8 or less gives 1, 0.9 gives 0.5 and 1 gives 0. With the
  // sheet's top at 600 and an additional offset of 56, the pill's top lies at 600 - 56 - 56 = 488.
  const docked = useAnimatedStyle(() => ({
    opacity: Math.min(1, Math.max(0, (1 - sheetAnimatedIndex.get()) / (1 - FADES_FROM))),
    transform: [{ translateY: sheetAnimatedPosition.get() - ABOVE_SHEET - additionalOffset }],
  }));
  const pill = useAnimatedStyle(() => ({ width: width.get() }));
  const label = useAnimatedStyle(() => ({ opacity: textOpacity.get() }));
  // Follows the stored state and not the press, so the knob also slides when something else
  // toggles the tracking. The pill doesn't widen then.
  const knob = useAnimatedStyle(() => ({
    transform: [{ translateX: withTiming(isOn ? KNOB_WAY : 0, { duration: 200 }) }],
  }));
  return (
    <Animated.View pointerEvents="box-none" style={[styles.layer, docked]}>
      <Animated.View style={[theme.style('bg-surface'), styles.pill, pill]}>
        <Pressable
          testID="home_live_buses"
          eventName="home_live_buses"
          accessibilityRole="switch"
          aria-checked={isOn}
          accessibilityLabel={t(texts.LiveBusTracking)}
          onPress={toggle}
          style={theme.style('flex-1 flex-row items-center gap-2 px-3')}
        >
          <LineIcon name="bus" size={20} />
          {isExpanded && (
            <Animated.View style={[theme.style('flex-1'), label]}>
              <Text textKey={texts.LiveBusTracking} type="callout-2" numberOfLines={1} />
            </Animated.View>
          )}
          {!isExpanded && <View style={theme.style('flex-1')} />}
          <View style={[styles.track, leftToRight, { backgroundColor: isOn ? TRACK.on : TRACK.off }]}>
            <Animated.View style={[styles.knob, knob]} />
          </View>
        </Pressable>
      </Animated.View>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  layer: { position: 'absolute', top: 0, end: 16, zIndex: 10 },
  pill: { height: 44, borderRadius: 22, ...floatingShadow },
  track: { width: 51, height: 28, borderRadius: 14, padding: 2 },
  knob: { width: 24, height: 24, borderRadius: 12, backgroundColor: '#FFFFFF' },
});
