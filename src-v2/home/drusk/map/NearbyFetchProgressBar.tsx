/*
 * Draws a small white pill with a spinner and a line of text, which fades in and out as its parent
 * mounts and removes it. Screen readers meet it as a single progress bar.
 */
import { StyleSheet } from 'react-native';
import Animated, { FadeIn, FadeOut } from 'react-native-reanimated';
import { ActivityIndicator } from '@/design/loading/ActivityIndicator';
import { Text } from '@/design/text/Text';
import { colors } from '@/design/tokens/colors';
import { useTranslate } from '@/i18n/translate';
import { transitHomeTexts as texts } from '../transit-home-texts';

const FADE_MS = 200;

/** Says that buses are being looked for where the rider has moved the map to. */
export function NearbyFetchProgressBar() {
  // The label has to be a finished string, whereas `Text` is given the key. Both use the same
  // text, so what is read out matches what is seen.
  const t = useTranslate();
  return (
    <Animated.View
      entering={FadeIn.duration(FADE_MS)}
      exiting={FadeOut.duration(FADE_MS)}
      accessible
      accessibilityRole="progressbar"
      accessibilityLabel={t(texts.FindingNearbyBuses)}
      style={styles.pill}
    >
      <ActivityIndicator aria-hidden size={16} color={colors.neutral900} />
      <Text textKey={texts.FindingNearbyBuses} type="body-2" style={{ fontSize: 14 }} />
    </Animated.View>
  );
}

/**
 * The pill takes no touches, so the map under it can still be moved.
 */
const styles = StyleSheet.create({
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'center',
    gap: 8,
    paddingHorizontal: 16,
    paddingVertical: 10,
    borderRadius: 24,
    backgroundColor: '#FFFFFF',
    boxShadow: '0 2px 10px rgba(20, 23, 31, 0.18)',
    pointerEvents: 'none',
  },
});
