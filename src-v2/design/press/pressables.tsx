import type { Ref } from 'react';
import {
  type GestureResponderEvent,
  Pressable as KitPressable,
  type PressableProps as KitPressableProps,
  TouchableOpacity as KitTouchableOpacity,
  type TouchableOpacityProps as KitTouchableOpacityProps,
  TouchableWithoutFeedback as KitTouchableWithoutFeedback,
  type TouchableWithoutFeedbackProps as KitTouchableWithoutFeedbackProps,
  type View,
} from 'react-native';
import { type ClickPrefix, withLogEvent } from '@/app/analytics/click-events';
import { letSpaceBarPress } from '@/platform/keyboard-focus/space-bar';
import { keepDragsFromPressing } from '@/platform/pointer/drags';

letSpaceBarPress();
keepDragsFromPressing();

/** Every press of the app is logged under a stable name, in most places the same as `testID`. */
export interface ClickLogging {
  eventName?: string;
  eventProps?: Record<string, unknown>;
}

type Press = ((event: GestureResponderEvent) => void) | null | undefined;

const logged = (onPress: Press, prefix: ClickPrefix, { eventName, eventProps }: ClickLogging) =>
  onPress
    ? (event: GestureResponderEvent) => withLogEvent(onPress, prefix, eventName, eventProps)(event)
    : undefined;

/** Browsers don't understand `accessibilityState`: say it with `aria-checked` and the like. */
type Understood<Props> = Omit<Props, 'accessibilityState'>;

export type PressableProps = Understood<KitPressableProps> & ClickLogging & { ref?: Ref<View> };

export const Pressable = ({ onPress, eventName, eventProps, ...rest }: PressableProps) => (
  <KitPressable {...rest} onPress={logged(onPress, 'PRESSABLE_CLICK', { eventName, eventProps })} />
);

/** The kit's own pressable, which logs nothing. */
export { KitPressable as RNPressable };

export const TouchableOpacity = ({
  onPress,
  eventName,
  eventProps,
  ...rest
}: Understood<KitTouchableOpacityProps> & ClickLogging) => (
  <KitTouchableOpacity
    {...rest}
    onPress={logged(onPress, 'TOUCHABLE_OPACITY_CLICK', { eventName, eventProps })}
  />
);

export const TouchableWithoutFeedback = ({
  onPress,
  eventName,
  eventProps,
  ...rest
}: KitTouchableWithoutFeedbackProps & ClickLogging) => (
  <KitTouchableWithoutFeedback
    {...rest}
    onPress={logged(onPress, 'TOUCHABLE_WITHOUT_FEEDBACK_CLICK', { eventName, eventProps })}
  />
);
