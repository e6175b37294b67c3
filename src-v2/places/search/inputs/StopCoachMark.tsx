/*
 * Dims the search and shows a card below the inputs, with an arrow up to them, that explains stops
 * on the way. Whether it is open is the parent's business: the back press, the backdrop and the
 * button on the card all just call `onClose`.
 */
import { StyleSheet, View, type ViewStyle } from 'react-native';
import Animated, { FadeIn } from 'react-native-reanimated';
import Svg, { Path } from 'react-native-svg';
import { useDebounceBackPress } from '@/app/back-press/use-debounce-back-press';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { placesLabels as texts } from '../../places-labels';

const BACKDROP = 'rgba(0, 0, 0, 0.6)';
const SPARKLE = '#E9A23B';
/**
 * The size of the triangle drawn in the card. Its path is written in these same units and has no
 * view box to scale it, so a change here needs the path changed too.
 */
const ARROW = { width: 16, height: 8 };
/** From the card's end to the arrow, which points at the button. */
const ARROW_END = 25;
/**
 * Counts for the arrow as well: its tip lies 16 + 25 + 8 = 49 from the end of the search. Changing
 * this margin alone would move the arrow away from the button.
 */
const SIDE = 16;
/** The sheet goes on below the search, under the phone's own bar. */
const BELOW_STAGE = 60;

/**
 * Mere decoration, so screen readers skip it. Its position is relative to the card.
 */
const Sparkle = ({ size, place }: { size: number; place: ViewStyle }) => (
  <View aria-hidden style={[styles.floating, place]}>
    <Svg width={size} height={size} viewBox="0 0 20 20">
      <Path
        d="M10 0q1.500 8.500 10 10q-8.500 1.500-10 10q-1.500-8.500-10-10q8.500-1.500 10-10z"
        fill={SPARKLE}
      />
    </Svg>
  </View>
);

/** Points at the button that adds a stop. The inputs, which end at `top`, stay bright and can be used. */
export function StopCoachMark({ top, onClose }: { top: number; onClose(): void }) {
  const t = useTranslate();
  const theme = useTheme();
  // By React Native's convention, true marks the press as handled, so that back closes the hint
  // and doesn't also leave the search.
  useDebounceBackPress(() => {
    onClose();
    return true;
  });
  // The card starts one arrow height below `top`, and the arrow reaches up by the same height to
  // touch the inputs. With `top` at 220, the card begins at 228 and the arrow fills the space
  // between.
  return (
    <Animated.View testID="stop-coach-mark" entering={FadeIn.duration(250)} style={StyleSheet.absoluteFill}>
      <Pressable
        testID="stop-coach-mark-backdrop"
        eventName="stop-coach-mark-backdrop"
        accessibilityRole="button"
        accessibilityLabel={t('Close')}
        onPress={onClose}
        style={[StyleSheet.absoluteFill, { bottom: -BELOW_STAGE, backgroundColor: BACKDROP }]}
      />
      <View
        style={[
          theme.style('absolute gap-3 p-5 rounded-2xl bg-surface'),
          { top: top + ARROW.height, left: SIDE, right: SIDE },
        ]}
      >
        <View aria-hidden style={[styles.floating, { top: -ARROW.height, end: ARROW_END }]}>
          <Svg {...ARROW}>
            <Path d="M0 8L8 0L16 8z" fill={theme.surface} />
          </Svg>
        </View>
        <Sparkle size={20} place={{ top: 12, end: 14 }} />
        <Sparkle size={14} place={{ bottom: 14, start: 14 }} />
        <Text textKey={texts.StopOnTheWayTitle} type="subhead-700" accessibilityRole="header" />
        <Text textKey={texts.StopOnTheWayText} type="body-3" tone="muted" />
        <Pressable
          testID="stop-coach-mark-got-it"
          eventName="stop-coach-mark-got-it"
          accessibilityRole="button"
          onPress={onClose}
          style={theme.style('self-end h-11 px-2 justify-center')}
        >
          <Text textKey="GotIt" type="subhead-700" tone="info" />
        </Pressable>
      </View>
    </Animated.View>
  );
}

const styles = StyleSheet.create({ floating: { position: 'absolute' } });
