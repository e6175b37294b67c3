/*
 * Plays one audio clip behind a play and pause button, with a moving wave and a timer, or a notice
 * when playing fails. The status can be steered from outside through `status`, yet presses and the
 * clip's own changes take effect at once in local state. Both go through `change`, which also
 * reports to `buttonClick`. `useClip` gets the resulting state and gives back the position and the
 * failure.
 */
import { useEffect, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import Animated, {
  Easing,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import { GlimraImage } from '../kit/GlimraImage';
import { GlimraPressable } from '../kit/GlimraPressable';
import { GlimraText } from '../kit/GlimraText';
import { colors, secondaryText } from '../kit/tokens';
import { words } from '../kit/words';
import { type ClipStatus, useClip } from './use-clip';

interface AudioPlayerProps {
  audioUri: string | undefined;
  /** Hears each new status, also when the clip ends, fails or gives way to another. */
  buttonClick?: (status: ClipStatus) => void;
  status?: ClipStatus;
  style?: StyleProp<ViewStyle>;
}

/**
 * `place` serves as the bar's key and as its phase in the wave, so that neighbours don't swing in
 * step.
 */
const BARS = [0.4, 0.7, 1, 0.6, 0.85, 0.45, 0.75, 1, 0.55, 0.35, 0.8, 0.6, 0.95, 0.5].map(
  (height, place) => ({ height, place }),
);

/** Minutes, seconds and hundredths. */
const timerText = (ms: number) =>
  [ms / 60_000, (ms / 1000) % 60, (ms / 10) % 100]
    .map(part => String(Math.floor(part)).padStart(2, '0'))
    .join(':');

export function AudioPlayer({ audioUri, buttonClick, status = 'idle', style }: AudioPlayerProps) {
  // `given` is the prop's value at the time when `state` was set. After a press under 'idle' this
  // holds { given: 'idle', state: 'playing' }, so the player runs on even if the parent never
  // passes the new status back.
  const [own, setOwn] = useState({ given: status, state: status });
  // A changed prop overrides the local state. Setting it while rendering makes React render again
  // before it draws the children, and as `given` then equals `status`, this doesn't loop.
  if (own.given !== status) setOwn({ given: status, state: status });
  function change(state: ClipStatus) {
    setOwn({ given: status, state });
    buttonClick?.(state);
  }
  const { positionMs, hasFailed } = useClip(audioUri, own.state, change);
  const isPlaying = own.state === 'playing';
  // Must stay below the hooks, which React needs in the same order at each render, with or without
  // a clip.
  if (!audioUri) return null;

  return (
    <View style={[styles.player, style]}>
      <GlimraPressable
        tag="play-pause-audio"
        label={isPlaying ? words.pause : words.play}
        onPress={() => change(isPlaying ? 'paused' : 'playing')}
        style={styles.button}
      >
        <GlimraImage
          icon={isPlaying ? 'vr_ic_pause_audio' : 'vr_ic_play_audio'}
          tintColor={colors.neutral100}
        />
      </GlimraPressable>
      <View style={styles.pill}>
        {hasFailed ? (
          <GlimraText
            text={words.cannotPlay}
            typography="caption800"
            role="alert"
            accessibilityLiveRegion="polite"
            style={styles.failure}
          />
        ) : (
          <>
            <Wave isMoving={isPlaying} />
            <GlimraText
              testID="audio-timer"
              text={positionMs === undefined ? '00:00' : timerText(positionMs)}
              typography="caption800"
              numberOfLines={1}
              style={styles.timer}
            />
          </>
        )}
      </View>
    </View>
  );
}

function Wave({ isMoving }: { isMoving: boolean }) {
  const turn = useSharedValue(0);
  useEffect(() => {
    // Setting a plain value also stops the running animation, so a pause puts the bars back in
    // their resting shape and each start begins from there.
    turn.set(0);
    // One turn runs from 0 to 2π, where the cosine has the same value, so the endless repeat (-1)
    // shows no jump.
    if (isMoving) turn.set(withRepeat(withTiming(2 * Math.PI, { duration: 900, easing: Easing.linear }), -1));
  }, [isMoving, turn]);
  return (
    <View style={styles.wave}>
      {BARS.map(bar => (
        <Bar key={bar.place} {...bar} turn={turn} />
      ))}
    </View>
  );
}

function Bar({ height, place, turn }: { height: number; place: number; turn: SharedValue<number> }) {
  // The factor swings between 0.5 and 1, so a bar of height 0.4 scales between 0.2 and 0.4 of its
  // 26 points. Only the transform changes, which leaves the layout alone.
  const swing = useAnimatedStyle(() => ({
    transform: [{ scaleY: height * (0.75 + 0.25 * Math.cos(turn.get() + place)) }],
  }));
  return <Animated.View style={[styles.bar, swing]} />;
}

/**
 * The timer's fixed width and equally wide digits keep the wave from shifting as the time runs.
 */
const styles = StyleSheet.create({
  player: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  button: {
    width: 48,
    height: 48,
    borderRadius: 24,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.neutral900,
  },
  pill: {
    flex: 1,
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 16,
    borderRadius: 24,
    backgroundColor: colors.neutral100,
  },
  wave: { flex: 1, flexDirection: 'row', justifyContent: 'space-between' },
  bar: { width: 3, height: 26, borderRadius: 2, backgroundColor: colors.blue700 },
  timer: { width: 60, textAlign: 'right', fontVariant: ['tabular-nums'] },
  failure: { flex: 1, color: secondaryText },
});
