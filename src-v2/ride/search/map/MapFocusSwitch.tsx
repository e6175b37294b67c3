/*
 * Draws a row of tabs docked above the sheet, for the whole trip and for each walk that there is.
 * Each segment reports its measured place on layout, and the thumb follows the place of the
 * segment that matches `active`. A press ends the nudge and calls `onSelect`, but fills nothing by
 * itself: the filled segment changes once the parent passes another `active`.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { type SharedValue } from 'react-native-reanimated';
import { LineIcon } from '@/design/icons/LineIcon';
import { leftToRight } from '@/design/layout/left-to-right';
import { Pressable } from '@/design/press/pressables';
import { SheetDockedView } from '@/design/sheet-position/SheetDockedView';
import { Text } from '@/design/text/Text';
import { useTranslate } from '@/i18n/translate';
import type { MapFocus } from '../record/search-record';
import { WalkingFigure } from '../walk/WalkingFigure';
import { TOGGLE_ACCENT, TOGGLE_INK } from '../walk/walk-colors';
import type { WalkKind, WalkSide } from '../walk/walk-options';
import { walkTexts } from '../walk/walk-texts';
import { type SegmentPlace, useNudge, useThumb } from './use-switch-motion';

type FocusSegment = 'route' | WalkSide;

interface MapFocusSwitchProps {
  ends: WalkKind;
  active: MapFocus;
  /**
   * Gets 'route' for the whole trip, where `active` says 'trip', so the caller has to translate.
   */
  onSelect(segment: FocusSegment): void;
  /** The sheet of walks, while it lies over the main one. */
  optionsCover?: { height: number };
  optionsSheetPosition: SharedValue<number>;
  nudgeAt?: number;
}

/** From the sheet's top edge up to the switch's. */
export const SWITCH_ABOVE_SHEET_DP = 50;

const labelKeys = { route: walkTexts.Route, pickup: walkTexts.Pickup, drop: walkTexts.Drop };

/**
 * A segment of 32 with padding of 3 and a border of 1 on either side makes the pill 40 high, so a
 * radius of 20 rounds its ends fully. The thumb has to keep the segment's height to cover it.
 */
const styles = StyleSheet.create({
  dock: { position: 'absolute', top: 0, end: 16, zIndex: 1 },
  pill: {
    padding: 3,
    borderRadius: 20,
    borderWidth: 1,
    borderColor: '#E0E3E8',
    backgroundColor: '#FFFFFF',
    boxShadow: '0 2px 6px rgba(20, 23, 31, 0.14)',
    transformOrigin: 'right',
  },
  track: { flexDirection: 'row' },
  thumb: { position: 'absolute', left: 0, height: 32, borderRadius: 16, backgroundColor: '#373638' },
  segment: { flexDirection: 'row', alignItems: 'center', gap: 4, height: 32, paddingHorizontal: 12 },
});

/** Lets the rider choose what the map frames: the whole trip or a walk. */
export function MapFocusSwitch({ ends, active, onSelect, nudgeAt, ...sheets }: MapFocusSwitchProps) {
  const t = useTranslate();
  // Empty until the first layout. Segments report one by one, so each update merges into the known
  // places; a plain overwrite would lose the others.
  const [places, setPlaces] = useState<Partial<Record<FocusSegment, SegmentPlace>>>({});
  // 'trip' becomes 'route', and a side stays as it is. 'both' has no segment of its own, so
  // nothing is filled and the thumb gets no place.
  const target = active === 'trip' ? 'route' : active === 'both' ? undefined : active;
  const thumb = useThumb(target && places[target]);
  const { nudged, stopNudge } = useNudge(nudgeAt, !!target && target !== 'route');
  // With walks at both ends there are three segments; with `ends` as 'pickup' there are just
  // 'route' and 'pickup'.
  const segments: FocusSegment[] = ends === 'both' ? ['route', 'pickup', 'drop'] : ['route', ends];

  const renderSegment = (segment: FocusSegment) => {
    const isFilled = segment === target;
    const iconColor = isFilled ? TOGGLE_ACCENT : TOGGLE_INK;
    // A lone walk gets the general walk label. Pickup and drop are named only where both are there
    // to be told apart.
    const label = t(segment === 'route' || ends === 'both' ? labelKeys[segment] : walkTexts.WalkSegment);
    return (
      <Pressable
        // The key changes with the segments, since browsers report a new size but not a new place.
        key={`${segment} of ${ends}`}
        testID={`map_focus_${segment}`}
        eventName="map_focus_segment"
        eventProps={{ target: segment }}
        accessibilityRole="tab"
        aria-selected={isFilled}
        hitSlop={{ top: 6, bottom: 6 }}
        onLayout={({ nativeEvent: { layout } }) =>
          setPlaces(known => ({ ...known, [segment]: { x: layout.x, width: layout.width } }))
        }
        onPress={() => {
          stopNudge();
          onSelect(segment);
        }}
        style={styles.segment}
      >
        {segment === 'route' ? (
          <LineIcon name="map" size={14} color={iconColor} />
        ) : (
          <WalkingFigure color={iconColor} />
        )}
        <Text
          textWithoutTranslation={label}
          type="body-6"
          style={{ color: isFilled ? '#FFFFFF' : TOGGLE_INK }}
        />
      </Pressable>
    );
  };

  // Without `optionsCover` no position is passed, which leaves the choice to `SheetDockedView`.
  // The thumb comes before the segments so that it is painted beneath their labels, and the track
  // takes `leftToRight` because the thumb is placed from the left.
  return (
    <SheetDockedView
      verticalPosition={SWITCH_ABOVE_SHEET_DP}
      hideUntilPositioned
      sheetAnimatedPosition={sheets.optionsCover && sheets.optionsSheetPosition}
      style={styles.dock}
    >
      <Animated.View style={[styles.pill, nudged]}>
        <View accessibilityRole="tablist" style={[styles.track, leftToRight]}>
          <Animated.View style={[styles.thumb, thumb]} />
          {segments.map(renderSegment)}
        </View>
      </Animated.View>
    </SheetDockedView>
  );
}
