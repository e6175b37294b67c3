/*
 * Shows the progress of the search as a bar that fills from the left. The progress lives in a
 * shared value that the animated style reads, so its steps move the fill without a render; only a
 * new layout width causes one. A boosted search gets the gradient on top of the plain fill.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { interpolate, type SharedValue, useAnimatedStyle } from 'react-native-reanimated';
import { useTranslate } from '@/i18n/translate';
import { boostedGradient } from './boosted-gradient';
import { useSearchProgress } from './use-search-progress';

interface ProgressBarProps {
  animatedProgressRef: SharedValue<number>;
  min?: number;
  max?: number;
  fillColor?: string;
  unFillColor?: string;
  height?: number;
  /** Two colours, from left to right, in place of the one. */
  gradient?: readonly [string, string];
}

/** A bar that follows a shared value without rendering again. */
function ProgressBar(props: ProgressBarProps) {
  const { animatedProgressRef: progress, min = 0, max = 100, height = 10, gradient } = props;
  const { fillColor = '#58545D', unFillColor = '#F0F0F0' } = props;
  const t = useTranslate();
  // Zero until the first layout, so the fill starts with no width.
  const [width, setWidth] = useState(0);
  // Maps progress to points: on a bar 300 wide, 25 of 100 gives 75. The clamp holds values beyond
  // the range at the ends, so 120 gives 300.
  const bar = useAnimatedStyle(() => ({
    width: interpolate(progress.get(), [min, max], [0, width], 'clamp'),
  }));
  return (
    <View
      accessibilityRole="progressbar"
      aria-label={t('Loading')}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
      style={{ height, borderRadius: height / 2, backgroundColor: unFillColor, overflow: 'hidden' }}
    >
      <Animated.View
        style={[{ height, borderRadius: height / 2, backgroundColor: fillColor, overflow: 'hidden' }, bar]}
      >
        {gradient && (
          <LinearGradient
            colors={gradient}
            start={{ x: 0, y: 0 }}
            end={{ x: 1, y: 0 }}
            style={StyleSheet.absoluteFill}
          />
        )}
      </Animated.View>
    </View>
  );
}

/** How far the search for a driver has come. */
export const SearchProgressBar = ({ boosted = false }) => (
  <ProgressBar animatedProgressRef={useSearchProgress()} gradient={boosted ? boostedGradient : undefined} />
);
