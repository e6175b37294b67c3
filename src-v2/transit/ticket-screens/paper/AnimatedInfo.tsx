/*
 * Draws a large figure with a caption over a green gradient that keeps moving, and uses it for the
 * time that a ticket has left. AnimatedTimer reads the clock and passes finished text to
 * AnimatedInfo, which has no clock itself. The gradient is a component of its own that takes no
 * props and lies behind the texts.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { useEachSecond } from '@/app/time/use-each-second';
import { useEndlessProgress } from '@/design/motion/use-endless-progress';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import type { TextKey } from '@/i18n/english';
import { formatTimeFromSeconds } from '@/i18n/formats/times';
import type { AnyTextKey } from '@/i18n/translate';
import type { TranslationArg } from '@/i18n/translation-args';
import { expiryDateAndTime } from '../../tickets/data/validity';
import { MONO, usePaperWidth } from '../../tickets/paper';
import { ticketTexts as texts } from '../../tickets/ticket-texts';

/**
 * Reads the same from both ends and is deepest in the middle. The outer colour is also the card's
 * background, so the part that the gradient leaves bare while it moves shows no edge.
 */
const GREENS = ['#DFEDE2', '#CFE8D0', '#A5DBA3', '#8ED18B', '#A5DBA3', '#CFE8D0', '#DFEDE2'] as const;
const INK = { color: '#12401C' };
const SWEEP_MS = 3200;

interface AnimatedInfoProps {
  subInfoTextKey: TextKey;
  /** The large text. Without it, the first argument is shown as it is. */
  mainInfoTextKey?: AnyTextKey;
  /**
   * If there is no mainInfoTextKey, the first one goes through String(), so it has to be a string
   * or a number: an object would read "[object Object]".
   */
  mainInfoArgs: readonly TranslationArg[];
  testID?: string;
}

function MovingGradient() {
  const width = usePaperWidth();
  const progress = useEndlessProgress(SWEEP_MS);
  // Moves from half a width on the right to half a width on the left: at a width of 320, progress
  // 0 gives 160 and progress 1 gives -160. The style is computed on the UI thread, so the movement
  // needs no render. The card's overflow-hidden cuts off what sticks out.
  const sweeping = useAnimatedStyle(() => ({
    transform: [{ translateX: width * (0.5 - progress.get()) }],
  }));
  return (
    <Animated.View style={[StyleSheet.absoluteFill, sweeping]}>
      <LinearGradient colors={GREENS} start={{ x: 0, y: 0 }} end={{ x: 1, y: 0 }} style={{ flex: 1 }} />
    </Animated.View>
  );
}

/** A large figure with its caption, on a green that keeps moving. */
export function AnimatedInfo({ subInfoTextKey, mainInfoTextKey, mainInfoArgs, testID }: AnimatedInfoProps) {
  const theme = useTheme();
  return (
    <View
      testID={testID}
      style={[theme.style('items-center py-2.5 rounded-2xl overflow-hidden'), { backgroundColor: GREENS[0] }]}
    >
      <MovingGradient />
      <Text textKey={subInfoTextKey} type="body-7" style={INK} />
      <Text
        textKey={mainInfoTextKey}
        args={mainInfoArgs}
        textWithoutTranslation={mainInfoTextKey ? undefined : String(mainInfoArgs[0])}
        style={[MONO, INK, { fontSize: 32, lineHeight: 40 }]}
      />
    </View>
  );
}

/** How long a ticket is still valid. It alone is looked at each second. A train's is ridden on after that. */
export function AnimatedTimer({ validTill }: { validTill: string }) {
  const seconds = useEachSecond(() => expiryDateAndTime(validTill).remainingTime);
  // At 0 the whole box goes, caption included, instead of standing at zero.
  if (seconds === 0) return null;
  const left = formatTimeFromSeconds(seconds);
  return <AnimatedInfo testID="ticket-timer" subInfoTextKey={texts.TicketValidFor} mainInfoArgs={[left]} />;
}
