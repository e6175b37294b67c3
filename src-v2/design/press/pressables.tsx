import { type Ref, use } from 'react';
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
import { notePress } from '@/app/async/watch-press';
import { askAnyway } from '@/app/http/too-many-requests';
import { letSpaceBarPress } from '@/platform/keyboard-focus/space-bar';
import { keepDragsFromPressing } from '@/platform/pointer/drags';
import { IsLeavingContext } from './is-leaving';

letSpaceBarPress();
keepDragsFromPressing();

/** Every press of the app is logged under a stable name. */
export interface ClickLogging {
  /**
   * Mostly the same as the control's `testID`. Whoever wraps a press in a
   * component of their own passes one on.
   */
  eventName?: string;
  eventProps?: Record<string, unknown>;
}

type Press = ((event: GestureResponderEvent) => void) | null | undefined;

function useLogged(onPress: Press, prefix: ClickPrefix, { eventName, eventProps }: ClickLogging) {
  const isLeaving = use(IsLeavingContext);
  if (!onPress) return undefined;
  return (event: GestureResponderEvent) => {
    // A second tap meant what lay under the finger before the sheet began to move.
    if (isLeaving()) return;
    askAnyway();
    notePress();
    withLogEvent(onPress, prefix, eventName, eventProps)(event);
  };
}

/** Browsers don't understand `accessibilityState`: say it with `aria-checked` and the like. */
type Understood<Props> = Omit<Props, 'accessibilityState'>;

export type PressableProps = Understood<KitPressableProps> & ClickLogging & { ref?: Ref<View> };

export const Pressable = ({ onPress, testID, eventName, eventProps, ...rest }: PressableProps) => (
  <KitPressable
    {...rest}
    testID={testID}
    onPress={useLogged(onPress, 'PRESSABLE_CLICK', { eventName, eventProps })}
  />
);

/** The kit's own pressable, which logs nothing. */
export { KitPressable as RNPressable };

export const TouchableOpacity = ({
  onPress,
  testID,
  eventName,
  eventProps,
  ...rest
}: Understood<KitTouchableOpacityProps> & ClickLogging) => (
  <KitTouchableOpacity
    {...rest}
    testID={testID}
    onPress={useLogged(onPress, 'TOUCHABLE_OPACITY_CLICK', { eventName, eventProps })}
  />
);

export const TouchableWithoutFeedback = ({
  onPress,
  testID,
  eventName,
  eventProps,
  ...rest
}: KitTouchableWithoutFeedbackProps & ClickLogging) => (
  <KitTouchableWithoutFeedback
    {...rest}
    testID={testID}
    onPress={useLogged(onPress, 'TOUCHABLE_WITHOUT_FEEDBACK_CLICK', { eventName, eventProps })}
  />
);
