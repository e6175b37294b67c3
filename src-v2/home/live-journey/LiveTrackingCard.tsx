/*
 * Draws the card that leads to a live journey: a pulsing badge, two lines of text and a chevron.
 * `useLiveTrackingCard` joins the press feedback with one endless value from 0 to 1, from which
 * the ring's size and opacity are both derived. The caller owns what a press does and gives the
 * prefix of the test ids. The card is exported through `createVariantComponent`, with `base` as
 * its one variant.
 */
import { StyleSheet, View } from 'react-native';
import Animated, {
  Easing,
  ReduceMotion,
  useAnimatedStyle,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import { createVariantComponent } from '@/config/create-variant-component';
import { LineIcon } from '@/design/icons/LineIcon';
import { useEndless } from '@/design/motion/use-endless';
import { Pressable } from '@/design/press/pressables';
import { usePressFeedback } from '@/design/press/use-press-feedback';
import { Text } from '@/design/text/Text';
import { ModeIcon } from '@/transit/modes/ModeIcon';
import { HOME_FONT_FAMILY } from '../drusk/home-font';
import { liveJourneyTexts as texts } from './live-journey-texts';
import { CARD_HEIGHT } from './room-above-tabs';

interface LiveTrackingCardProps {
  onPress(): void;
  testIdPrefix: string;
}

const CARD_RADIUS = 20;
const BADGE_SIZE = 40;
const BADGE_GLYPH_SIZE = 18;
const GREEN = '#039630';
const PULSE_MS = 1800;
const PULSE = { duration: PULSE_MS, easing: Easing.out(Easing.quad) };
/**
 * The ring grows from 40 to 62, which is 11 beyond the badge on each side. That just fits the
 * card, which is 64 high with a border of 1 and clips what overflows; a larger scale would be cut
 * off.
 */
const PULSE_MAX_SCALE = 1.55;

/** How the card moves: it shrinks under a press, and rings spread from it unless motion is reduced. */
function useLiveTrackingCard() {
  const pressFeedback = usePressFeedback();
  // Repeats without end and without reversing, so each round jumps from 1 back to 0. The jump
  // isn't seen, since the ring is fully transparent at 1 and hidden behind the disc at 0.
  const pulse = useEndless(0, () =>
    withRepeat(withTiming(1, PULSE), -1, false, undefined, ReduceMotion.System),
  );
  // Halfway, at 0.5, the opacity is 0.16 and the scale 1.275; at 1 they are 0 and 1.55.
  const pulseStyle = useAnimatedStyle(() => ({
    opacity: 0.32 * (1 - pulse.get()),
    transform: [{ scale: 1 + (PULSE_MAX_SCALE - 1) * pulse.get() }],
  }));
  return { ...pressFeedback, pulseStyle };
}

function BaseCard({ onPress, testIdPrefix }: LiveTrackingCardProps) {
  const { pressHandlers, pressStyle, pulseStyle } = useLiveTrackingCard();
  return (
    <Animated.View style={[styles.shadow, pressStyle]}>
      <Pressable
        testID={`${testIdPrefix}_card`}
        eventName="drusk_live_tracking_card_press"
        accessibilityRole="button"
        onPress={onPress}
        {...pressHandlers}
        style={styles.card}
      >
        <View style={styles.badge}>
          <Animated.View style={[StyleSheet.absoluteFill, styles.disc, styles.untouched, pulseStyle]} />
          <View style={[styles.badge, styles.disc]}>
            <ModeIcon type="bus" size={BADGE_GLYPH_SIZE} color="#FFFFFF" />
          </View>
        </View>
        <View style={styles.texts}>
          <Text
            testID={`${testIdPrefix}_title`}
            textKey={texts.JourneyInProgress}
            numberOfLines={1}
            style={styles.title}
          />
          <Text textKey={texts.TapToTrackYourJourney} type="body-6" numberOfLines={1} tone="muted" />
        </View>
        <LineIcon name="chevron-right" size={20} />
      </Pressable>
    </Animated.View>
  );
}

/** Tells of the journey under way, and leads to it. */
export const LiveTrackingCard = createVariantComponent<LiveTrackingCardProps, 'base'>({
  name: 'liveTrackingCard',
  variants: { base: BaseCard },
});

/**
 * `CARD_HEIGHT` is also what `useRoomAboveTabs` reserves, so the height stays fixed here.
 * `minWidth: 0` lets long texts be cut short instead of pushing out the chevron.
 */
const styles = StyleSheet.create({
  shadow: {
    borderRadius: CARD_RADIUS,
    backgroundColor: '#FFFFFF',
    boxShadow: '0 4px 18px rgba(0, 0, 0, 0.18)',
  },
  card: {
    height: CARD_HEIGHT,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingStart: 12,
    paddingEnd: 18,
    borderWidth: 1,
    borderColor: '#F1F1F3',
    borderRadius: CARD_RADIUS,
    overflow: 'hidden',
  },
  badge: { width: BADGE_SIZE, height: BADGE_SIZE, alignItems: 'center', justifyContent: 'center' },
  disc: { borderRadius: BADGE_SIZE / 2, backgroundColor: GREEN },
  title: { fontFamily: HOME_FONT_FAMILY, fontSize: 15.5, lineHeight: 20, letterSpacing: 0.1 },
  untouched: { pointerEvents: 'none' },
  texts: { flex: 1, minWidth: 0 },
});
