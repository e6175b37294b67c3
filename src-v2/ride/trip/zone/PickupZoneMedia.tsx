/*
 * Switches the drawing of the pickup zone between a small thumbnail at the map's edge and a wide
 * view across the top. One state in `PickupZoneMedia` decides which of the two is drawn; the
 * thumbnail's press sets it and the round button's press takes it back. Both views share the same
 * distance from the top, so the button to close stands where the thumbnail was.
 */
import { useState } from 'react';
import { useWindowDimensions, View, type ViewStyle } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { Pressable } from '@/design/press/pressables';
import { useTheme } from '@/design/theme/theme';
import { floatingShadow } from '@/design/tokens/shadows';
import { defineTexts } from '@/i18n/define-texts';
import { useTranslate } from '@/i18n/translate';
import { PhotoCarousel } from './PhotoCarousel';
import { ZoneDrawing } from './ZoneDrawing';

const texts = defineTexts({ ExpandPhoto: 'Expand photo', MinimizePhoto: 'Minimize photo' });

/**
 * The strokes run from 1 to 13 on both axes. The view box begins at -1 and is 16 wide, which
 * leaves room for the stroke's width and round ends.
 */
const arrows = {
  minimize: 'M6 8H2m4 0v4m0-4l-5 5M8 6h4M8 6V2m0 4l5-5',
  maximize: 'M1 13h4m-4 0V9m0 4l5-5M13 1H9m4 0v4m0-4L8 6',
};
const BELOW_PILLS = 56;
const THUMBNAIL = { width: 96, height: 72 };

function PickupZoneToggleIcon({ mode, size }: { mode: keyof typeof arrows; size: number }) {
  const theme = useTheme();
  return (
    <View
      style={[
        theme.style('rounded-full bg-surface opacity-90 items-center justify-center'),
        { width: size, height: size },
      ]}
    >
      <Svg width={14} height={14} viewBox="-1 -1 16 16" fill="none">
        <Path d={arrows[mode]} stroke={theme.text} strokeWidth={1.6} strokeLinecap="round" />
      </Svg>
    </View>
  );
}

/**
 * The icon is 32 across; the hit slop of 8 on each side makes it 48 to the finger.
 */
function PickupZoneToggleButton({ onPress, style }: { onPress(): void; style: ViewStyle }) {
  const t = useTranslate();
  return (
    <Pressable
      testID="pickup_zone_media_toggle_btn"
      eventName="pickup_zone_media_toggle_btn"
      accessibilityRole="button"
      accessibilityLabel={t(texts.MinimizePhoto)}
      hitSlop={8}
      onPress={onPress}
      style={style}
    >
      <PickupZoneToggleIcon mode="minimize" size={32} />
    </Pressable>
  );
}

/**
 * Covers the whole thumbnail, so a press anywhere on it expands the drawing. The small icon only
 * marks the corner.
 */
function PickupZonePipThumbnail({ onPress }: { onPress(): void }) {
  const t = useTranslate();
  const theme = useTheme();
  return (
    <Pressable
      testID="pickup_zone_pip_thumbnail"
      eventName="pickup_zone_pip_thumbnail"
      accessibilityRole="button"
      accessibilityLabel={t(texts.ExpandPhoto)}
      onPress={onPress}
      style={theme.style('absolute inset-0 p-1 items-end justify-end')}
    >
      <PickupZoneToggleIcon mode="maximize" size={22} />
    </Pressable>
  );
}

/** A picture of the pickup zone over the map: a thumbnail, or as wide as the screen. */
export function PickupZoneMedia() {
  const theme = useTheme();
  const { width, height } = useWindowDimensions();
  // An inset of 47 gives 47 + 56 = 103. Without an inset, at least 16 is kept, which gives 72.
  const top = Math.max(useSafeAreaInsets().top, 16) + BELOW_PILLS;
  const [isExpanded, setIsExpanded] = useState(false);
  // The carousel's height is the smaller of two limits. A window of 390 by 844 gives min(312,
  // 337.6) = 312; turned on its side, min(675.2, 156) = 156, so that the drawing doesn't cover the
  // map. With a single picture the carousel draws no dots. The button stands beside the carousel,
  // not in it, because the carousel is hidden from screen readers.
  if (isExpanded) {
    return (
      <View style={[theme.style('absolute left-0 right-0 top-0'), floatingShadow]}>
        <PhotoCarousel
          images={[<ZoneDrawing key="zone" />]}
          carouselHeight={Math.min(width * 0.8, height * 0.4)}
        />
        <PickupZoneToggleButton
          onPress={() => setIsExpanded(false)}
          style={{ position: 'absolute', top, end: 16 }}
        />
      </View>
    );
  }
  // The pressable comes after the drawing and so lies on top of it, where it gets the touches. The
  // hidden overflow cuts the drawing to the round corners.
  return (
    <View
      style={[
        theme.style('absolute rounded-2xl border-2 border-surface overflow-hidden'),
        floatingShadow,
        THUMBNAIL,
        { top, end: 16 },
      ]}
    >
      <ZoneDrawing />
      <PickupZonePipThumbnail onPress={() => setIsExpanded(true)} />
    </View>
  );
}
