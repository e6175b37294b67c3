/*
 * Slides the children in an inner animated view of their own, so that entering and leaving don't
 * interfere with the outer view's translation, which follows the sheet.
 */
import Animated, { SlideInDown, SlideOutDown } from 'react-native-reanimated';
import { SheetDockedView, type SheetDockedViewProps } from './SheetDockedView';

const entering = SlideInDown.springify().damping(50).stiffness(400).mass(1);
const exiting = SlideOutDown.duration(1500);

/** A docked view that comes from below and leaves downwards. */
export const FloatingView = ({ children, ...rest }: SheetDockedViewProps) => (
  <SheetDockedView {...rest}>
    <Animated.View pointerEvents="box-none" entering={entering} exiting={exiting}>
      {children}
    </Animated.View>
  </SheetDockedView>
);
