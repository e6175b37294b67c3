/*
 * Shows a ring of which one side is coloured and turns, once in 800 ms. Two rings of the same size
 * lie on each other: a fixed one for the track, and a turning one with a colour on its top border
 * only. Both are absolute and give their parent no size, so the outer view takes the size class
 * too.
 */
import { View } from 'react-native';
import Animated, {
  Easing,
  ReduceMotion,
  useAnimatedStyle,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import { useTranslate } from '@/i18n/translate';
import { useEndless } from '../motion/use-endless';
import { tailwind } from '../styling/utility-classes';
import { spinnerTheme } from './spinner-theme';

// A spinner also turns for riders who want less motion: it says that something goes on.
const turn = { duration: 800, easing: Easing.linear, reduceMotion: ReduceMotion.Never };

interface SpinnerProps {
  size?: keyof typeof spinnerTheme.size;
  themeColor?: keyof typeof spinnerTheme.spinner;
  track?: 'transparent' | 'visible';
  /** The colour of the arc in place of the theme's. */
  stroke?: string;
}

/** Turns while something goes on. */
export function Spinner({ size = 'md', themeColor = 'base', track = 'transparent', stroke }: SpinnerProps) {
  const t = useTranslate();
  // It needn't reverse: 360 degrees looks the same as 0, so the jump back can't be seen. The
  // repeat has a reduced-motion setting of its own beside that of `turn`.
  const angle = useEndless(0, () =>
    withRepeat(withTiming(360, turn), -1, false, undefined, ReduceMotion.Never),
  );
  const turning = useAnimatedStyle(() => ({ transform: [{ rotate: `${angle.get()}deg` }] }));

  const ring = `absolute ${spinnerTheme.base} ${spinnerTheme.size[size]}`;
  // The class would colour all four sides. Only its colour is taken out, for the top one.
  const { borderColor } = tailwind.style(spinnerTheme.spinner[themeColor]);
  return (
    <View
      accessibilityRole="progressbar"
      aria-label={t('Loading')}
      style={tailwind.style(spinnerTheme.size[size])}
    >
      <View
        style={tailwind.style(
          ring,
          track === 'visible' ? spinnerTheme.track.visible[themeColor] : spinnerTheme.track.transparent,
        )}
      />
      <Animated.View
        style={[
          tailwind.style(ring, 'border-transparent'),
          { borderTopColor: stroke ?? borderColor },
          turning,
        ]}
      />
    </View>
  );
}
