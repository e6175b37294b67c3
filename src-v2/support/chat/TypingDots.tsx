/*
 * Shows three pulsing dots in a bubble on support's side, read out as a single status. Each dot
 * runs the same pulse, and only its delay differs.
 */
import { View } from 'react-native';
import Animated, {
  useAnimatedStyle,
  withDelay,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import { useEndless } from '@/design/motion/use-endless';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { ChatBubble } from './ChatBubble';
import { issueChatTexts as texts } from './chat-texts';

const DIM = 0.3;
const FADE = { duration: 300 };
const delays = [0, 150, 300];

function TypingDot({ delay }: { delay: number }) {
  const theme = useTheme();
  const opacity = useEndless(DIM, () => {
    // One round takes 900 ms: 300 to brighten, 300 to dim, and 300 of rest, since the last step
    // goes from dim to dim. The delay stands outside the repeat and so counts once, which keeps
    // the dots 150 ms apart in every round.
    const pulse = withSequence(withTiming(1, FADE), withTiming(DIM, FADE), withTiming(DIM, FADE));
    return withDelay(delay, withRepeat(pulse, -1));
  });
  const pulsing = useAnimatedStyle(() => ({ opacity: opacity.get() }));
  return <Animated.View style={[theme.style('w-2 h-2 rounded-full bg-muted'), pulsing]} />;
}

/** Support is about to say something. */
export function TypingDots() {
  const t = useTranslate();
  const theme = useTheme();
  return (
    <View style={theme.style('mt-3')} accessible role="status" aria-label={t(texts.SupportIsTyping)}>
      <ChatBubble isSender={false}>
        <View style={theme.style('flex-row gap-1.5 py-1.5')}>
          {delays.map(delay => (
            <TypingDot key={delay} delay={delay} />
          ))}
        </View>
      </ChatBubble>
    </View>
  );
}
