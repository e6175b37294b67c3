import { type ComponentProps, useEffect } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import Animated, { Easing, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { useIsFrontHeld } from '@/app/routes/hold-front';
import { Screen } from '@/design/screen/Screen';
import { SheetDialog } from '@/design/sheet/SheetDialog';
import { useKeyboardControllerOff } from './use-keyboard-controller-off';

const ABOVE_MODALS = 9500;
const rising = { duration: 280, easing: Easing.out(Easing.cubic) };

type OverlayPageProps = ComponentProps<typeof Screen> & { onBack: () => void };

function RisingPage(props: OverlayPageProps) {
  useKeyboardControllerOff();
  const offset = useSharedValue(useWindowDimensions().height);
  useEffect(() => offset.set(withTiming(0, rising)), [offset]);
  const position = useAnimatedStyle(() => ({ transform: [{ translateY: offset.get() }] }));
  return (
    <View style={[StyleSheet.absoluteFill, { zIndex: ABOVE_MODALS, overflow: 'hidden' }]}>
      <SheetDialog>
        <Animated.View style={[StyleSheet.absoluteFill, position]}>
          <Screen {...props} />
        </Animated.View>
      </SheetDialog>
    </View>
  );
}

/**
 * A screen for `showOverlay`. It rises over everything, and nothing behind it can be pressed. Only what holds the front, such
 * as an SOS, comes before it: the page is hidden meanwhile, and the payment waits.
 */
export const OverlayPage = (props: OverlayPageProps) => (useIsFrontHeld() ? null : <RisingPage {...props} />);
