/*
 * Draws a pill with an icon and, depending on the props, one text, a text above a smaller hint, or
 * no text at all. A wrapper carries the shadow and, if asked, a second layer that clips a moving
 * strip of light to the pill's round corners. That layer takes no touches, so presses still reach
 * the button below it.
 */
import { type ReactNode, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  ReduceMotion,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import type { LineIconName } from '@/design/icons/line-icons';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { floatingShadow } from '@/design/tokens/shadows';
import { type AnyTextKey, useTranslate } from '@/i18n/translate';

interface HeaderButtonProps {
  testID: string;
  icon: LineIconName;
  textKey: AnyTextKey;
  /** A small line below the text. */
  hintKey?: AnyTextKey;
  /** Leaves the text to screen readers. */
  isSmall?: boolean;
  /** A shine runs over it now and then. */
  shines?: boolean;
  onPress(): void;
}

const SHINE = { width: 95, beyond: 10 };
/**
 * The pill is not measured. This is where the strip's run ends, so it must not be less than the
 * width of the widest pill that shines.
 */
const PILL_WIDTH = 240;

function Shine() {
  const cashbackShimmerX = useSharedValue(-SHINE.width);
  useEffect(() => {
    const across = withTiming(PILL_WIDTH, { duration: 1400 });
    // Each of the 4 rounds waits 1600 ms and crosses in 1400 ms, so the shine is over after about
    // 12 seconds. Without reversing, a round begins again at -95, just left of the pill. The
    // system's setting for reduced motion is respected.
    cashbackShimmerX.set(withRepeat(withDelay(1600, across), 4, false, undefined, ReduceMotion.System));
  }, [cashbackShimmerX]);
  const moving = useAnimatedStyle(() => ({
    transform: [{ translateX: cashbackShimmerX.get() }, { rotate: '22deg' }],
  }));
  return <Animated.View aria-hidden style={[styles.shine, moving]} />;
}

/** A button at the end of the home screen's header. */
export function HeaderButton({
  testID,
  icon,
  textKey,
  hintKey,
  isSmall = false,
  shines = false,
  onPress,
}: HeaderButtonProps): ReactNode {
  const theme = useTheme();
  // Needed for the small form: with no text drawn, its label has to be a translated string, not a
  // key.
  const t = useTranslate();
  return (
    <View style={styles.shadow}>
      <Button
        testID={testID}
        type="secondary"
        size="md"
        textKey={isSmall || hintKey ? undefined : textKey}
        accessibilityLabel={isSmall ? t(textKey) : undefined}
        textType="body-1"
        prefix={<LineIcon name={icon} size={18} />}
        bgColor={theme.surface}
        style={styles.pill}
        onPress={onPress}
      >
        {hintKey && (
          <View>
            <Text textKey={textKey} type="body-5" />
            <Text textKey={hintKey} type="body-8" tone="muted" />
          </View>
        )}
      </Button>
      {shines && (
        <View pointerEvents="none" style={[StyleSheet.absoluteFill, styles.clipped]}>
          <Shine />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  shadow: { borderRadius: 20, ...floatingShadow },
  pill: { height: 40, borderRadius: 20, borderWidth: 0, gap: 8 },
  clipped: { borderRadius: 20, overflow: 'hidden' },
  shine: {
    position: 'absolute',
    top: -SHINE.beyond,
    bottom: -SHINE.beyond,
    width: SHINE.width,
    backgroundColor: 'rgba(255, 255, 255, 0.5)',
  },
});
