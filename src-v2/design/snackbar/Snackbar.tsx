/*
 * Shows a notice that slides in at the top and asks its host to remove it through `onDismiss`,
 * either when its time is up or after its action has run. It keeps no state of its own: it stays
 * until the host stops rendering it.
 */
import { useEffect, useEffectEvent } from 'react';
import { View } from 'react-native';
import Animated, { FadeIn, FadeOut, SlideInUp, SlideOutUp } from 'react-native-reanimated';
import { useSafeAreaInsets as useDeviceInsets } from 'react-native-safe-area-context';
import { RNPressable } from '../press/pressables';
import { tailwind } from '../styling/utility-classes';
import { Text } from '../text/Text';
import type { SnackbarOptions } from './snackbar-host';

/**
 * The height left for the status bar within the notice. With a top inset of 0 the notice begins at
 * 0 - 24 = -24, above the screen's edge; with 24 or more it begins at 0.
 */
const STATUS_BAR = 24;
const slideIn = SlideInUp.springify().damping(50).stiffness(400).mass(1);
const slideOut = SlideOutUp.duration(400);

interface SnackbarProps extends SnackbarOptions {
  onDismiss: () => void;
}

/** A notice over the top edge of the screen. */
export function Snackbar({
  message,
  action,
  backgroundColor = '#323232',
  duration = 3000,
  persist = false,
  actionTextColor = '#4CAF50',
  headingTextColor = '#FFFFFF',
  onDismiss,
}: SnackbarProps) {
  const { top } = useDeviceInsets();
  // Calls the latest `onDismiss` without being a dependency of the effect, so a host that passes a
  // new function at each render doesn't start the time again.
  const dismiss = useEffectEvent(onDismiss);
  // A changed `persist` or `duration` clears the old timer and begins anew; a new message alone
  // doesn't. With `persist` no timer is set.
  useEffect(() => {
    if (persist) return;
    const timer = setTimeout(dismiss, duration);
    return () => clearTimeout(timer);
  }, [persist, duration]);

  // Serves both the whole notice and its button. It dismisses a persistent notice too.
  const runAction = () => {
    action?.onPress();
    onDismiss();
  };
  // The outer pressable lets a tap anywhere on the notice run the action, and is disabled if there
  // is none. It is kept from screen readers and the Tab key, which leaves them the labelled button
  // alone.
  return (
    <Animated.View
      entering={FadeIn.duration(200)}
      exiting={FadeOut.duration(200)}
      role="alert"
      aria-live="assertive"
      style={[
        tailwind.style('absolute left-0 right-0'),
        // The top of the notice is left empty for the status bar. Where there is none, that part lies above
        // the screen.
        { top: Math.min(0, top - STATUS_BAR), minHeight: 90, zIndex: 999 },
        { backgroundColor, borderBottomLeftRadius: 10, borderBottomRightRadius: 10 },
        { boxShadow: '0 4px 12px rgba(0, 0, 0, 0.25)' },
      ]}
    >
      <RNPressable accessible={false} tabIndex={-1} disabled={!action} onPress={runAction}>
        <Animated.View
          entering={slideIn}
          exiting={slideOut}
          style={tailwind.style('flex-row items-start gap-4 px-4 pb-4')}
        >
          <Text
            textWithoutTranslation={message}
            type="callout"
            numberOfLines={1}
            style={[tailwind.style('flex-1'), { color: headingTextColor, marginTop: 40 }]}
          />
          {action && (
            <View style={{ marginTop: 36 }}>
              <RNPressable
                testID="snackbar-action-button"
                accessibilityRole="button"
                hitSlop={12}
                onPress={runAction}
                style={tailwind.style('py-1')}
              >
                <Text
                  textWithoutTranslation={action.label}
                  type="callout"
                  style={{ color: actionTextColor }}
                />
              </RNPressable>
            </View>
          )}
        </Animated.View>
      </RNPressable>
    </Animated.View>
  );
}
