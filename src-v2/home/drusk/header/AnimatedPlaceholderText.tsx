import { StyleSheet } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { useIsVisible } from '@/app/session/use-is-visible';
import { useSearchTextCycleAnimation } from '@/design/motion/use-search-text-cycle-animation';
import { Text } from '@/design/text/Text';
import { HOME_FONT_FAMILY } from '../home-font';

interface AnimatedPlaceholderTextProps {
  /** The same list at every render, or the cycle starts over. */
  texts: readonly string[];
  enabled: boolean;
  disabled: boolean;
}

/** What the search bar says: one hint after the other, while the screen is in front. */
export function AnimatedPlaceholderText({ texts, enabled, disabled }: AnimatedPlaceholderTextProps) {
  const isVisible = useIsVisible();
  const { displayedText, textOpacity } = useSearchTextCycleAnimation(texts, enabled && isVisible);
  const fading = useAnimatedStyle(() => ({ opacity: disabled ? 1 : textOpacity.get() }));
  return (
    <Animated.View aria-hidden testID="home_search_hint" style={[styles.place, fading]}>
      <Text
        textWithoutTranslation={displayedText}
        type="subhead-4"
        numberOfLines={2}
        style={[styles.text, { color: disabled ? '#ebe7e7' : '#f9f9f9' }]}
      />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  place: { flex: 1, marginEnd: 8 },
  text: { fontFamily: HOME_FONT_FAMILY, fontSize: 17, letterSpacing: -0.1 },
});
