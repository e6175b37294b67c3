/*
 * Supplies the signs that are laid over a video, and its progress bar. Badge, waiting sign and
 * failure text share a style that fills the parent, and they take no touches, so a press on them
 * reaches the button that holds the video. Nothing here keeps state: the caller picks what is
 * shown and passes in the numbers.
 */
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { GlimraImage } from '../kit/GlimraImage';
import { GlimraText } from '../kit/GlimraText';
import { colors } from '../kit/tokens';
import { words } from '../kit/words';

/** Lies over a video that waits for a press. */
export const PlayBadge = () => (
  <View pointerEvents="none" style={styles.cover}>
    <View style={styles.badge}>
      <GlimraImage icon="vr_ic_play_audio" width={28} height={28} tintColor={colors.neutral100} />
    </View>
  </View>
);

/** Lies over a video that is on its way. */
export const Waiting = ({ percent }: { percent?: number }) => (
  <View pointerEvents="none" style={[styles.cover, styles.dimmed]}>
    <ActivityIndicator size="large" color={colors.neutral100} aria-label={words.loading} />
    {percent !== undefined && (
      <GlimraText text={`${Math.floor(percent)}%`} typography="caption900" style={styles.text} />
    )}
  </View>
);

/** Lies over a video that can't be had. */
export const Failure = ({ text }: { text: string }) => (
  <View pointerEvents="none" style={[styles.cover, styles.dimmed]}>
    <GlimraText
      text={text}
      typography="body800"
      role="alert"
      accessibilityLiveRegion="polite"
      style={styles.text}
    />
  </View>
);

/**
 * A track with a filled part and a round knob where that part ends. Both are measured from
 * `start`, so the bar runs the other way in right-to-left layouts.
 */
export function ProgressBar({ fraction }: { fraction: number }) {
  // Kept from 0 to 1, so that a position slightly past the duration doesn't push the knob off the
  // track: 0.25 gives "25%", 1.02 gives "100%".
  const percent = `${Math.max(0, Math.min(1, fraction)) * 100}%` as const;
  return (
    <View testID="video-progress" style={styles.track}>
      <View style={[styles.filled, { width: percent }]} />
      <View style={[styles.knob, { start: percent }]} />
    </View>
  );
}

/**
 * The knob is 12 wide and high on a track of 4. A `top` of -4 centres it on the track, and a
 * margin of -6 puts its middle at the end of the filled part.
 */
const styles = StyleSheet.create({
  cover: {
    position: 'absolute',
    inset: 0,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    padding: 16,
  },
  dimmed: { backgroundColor: '#000B' },
  badge: {
    width: 56,
    height: 56,
    borderRadius: 28,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#000A',
  },
  text: { textAlign: 'center', color: colors.neutral100 },
  track: { height: 4, borderRadius: 2, backgroundColor: '#FFF6' },
  filled: { height: 4, borderRadius: 2, backgroundColor: colors.neutral100 },
  knob: {
    position: 'absolute',
    top: -4,
    width: 12,
    height: 12,
    marginStart: -6,
    borderRadius: 6,
    backgroundColor: colors.neutral100,
  },
});
