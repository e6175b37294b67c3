/*
 * Draws a floating, centred button that hands its press to the caller and moves up with the
 * keyboard, so that it stays in reach while the rider types.
 */
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { useAppKeyboardAnimation } from '@/design/motion/use-app-keyboard-animation';
import { useTheme } from '@/design/theme/theme';
import { favouritesTexts } from '@/places/favourites/favourites-texts';

const ID = 'favourites-locate-on-map-button';

/** Lets the rider pick a place on the map instead of typing it. Rises with the keyboard. */
export function LocateOnMapButton({ onPress }: { onPress(): void }) {
  const theme = useTheme();
  const { height } = useAppKeyboardAnimation();
  // Measured from the button's resting place: a keyboard height of 0 puts it 10 lower, and a
  // height of 300 puts it 290 higher. Reading the shared value in here moves it without rendering
  // again.
  const rising = useAnimatedStyle(() => ({ transform: [{ translateY: 10 - height.get() }] }));
  return (
    <Animated.View style={[theme.style('absolute bottom-10 self-center'), rising]}>
      <Button
        size="md"
        testID={ID}
        textKey={favouritesTexts.Locateonmap}
        bgColor={theme.inverse}
        textColor={theme.onInverse}
        prefix={<LineIcon name="pin" size={18} color={theme.onInverse} />}
        style={theme.style('px-4 rounded-full')}
        onPress={onPress}
      />
    </Animated.View>
  );
}
