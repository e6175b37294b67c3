/*
 * Shows the modes of a journey as a strip that scrolls sideways, with the total time fixed at its
 * end if the feature flags ask for it. Scrolling writes the offset to a shared value, and the fade
 * at the left edge takes its opacity from that. The hook that decides on the time is exported, so
 * that the card around the strip can leave the time out of its own text.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { View } from 'react-native';
import { ScrollView } from 'react-native-gesture-handler';
import Animated, { interpolate, useAnimatedStyle, useSharedValue } from 'react-native-reanimated';
import { useAppSelector } from '@/app/store/hooks';
import { selectNewFeatureFlags } from '@/config/selectors';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { ModeChain } from '../../modes/ModeChain';
import { MODES, type TransitType } from '../../modes/modes';

/**
 * Serves both as the width of the fade and as the scroll distance over which it appears.
 */
const FADE = 20;

/** Whether a chain of modes ends with the journey's time. */
export function useIsDurationInChain() {
  // Both flags have to be on. With either one off, the duration handed to the strip isn't drawn.
  const { showMoreRoutes, showPublicTransitPreferences } =
    useAppSelector(selectNewFeatureFlags).transitOptions;
  return showMoreRoutes && showPublicTransitPreferences;
}

/** A journey's chain of modes. A long one scrolls, and fades out at the edge that it has passed. */
export function TransitSegment({ journey, duration }: { journey: readonly TransitType[]; duration: string }) {
  const theme = useTheme();
  const t = useTranslate();
  const hasDuration = useIsDurationInChain();
  // A shared value rather than state, so scrolling doesn't render the component again.
  const offset = useSharedValue(0);
  // An offset of 0 gives 0, 10 gives 0.5, and 20 or more gives 1. Clamping also keeps the fade
  // hidden when the strip is pulled past its start and the offset turns negative.
  const fading = useAnimatedStyle(() => ({ opacity: interpolate(offset.get(), [0, FADE], [0, 1], 'clamp') }));
  // The time stands outside the scroll view, so it stays in sight however long the chain is. The
  // fade is drawn last, above the chain, and lets touches through. To a screen reader the chain is
  // one image, named by its modes joined with commas.
  return (
    <View style={theme.style('flex-1 flex-row items-center rounded-xl bg-fill overflow-hidden')}>
      <ScrollView
        horizontal
        hitSlop={10}
        showsHorizontalScrollIndicator={false}
        scrollEventThrottle={16}
        onScroll={({ nativeEvent }) => offset.set(nativeEvent.contentOffset.x)}
        contentContainerStyle={theme.style('px-2 py-1.5')}
      >
        <View role="img" accessibilityLabel={journey.map(type => t(MODES[type].label)).join(', ')}>
          <ModeChain types={journey} size={18} color={theme.text} />
        </View>
      </ScrollView>
      {hasDuration && <Text textWithoutTranslation={duration} type="body-5" style={theme.style('px-2')} />}
      <Animated.View
        pointerEvents="none"
        style={[theme.style('absolute left-0 top-0 bottom-0'), { width: FADE }, fading]}
      >
        <LinearGradient
          colors={['#FFFFFF', '#FFFFFF00']}
          start={{ x: 0, y: 0 }}
          end={{ x: 1, y: 0 }}
          style={{ flex: 1 }}
        />
      </Animated.View>
    </View>
  );
}
