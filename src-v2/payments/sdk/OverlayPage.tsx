/*
 * Shows a page of the payment SDK above the app and takes it away while something else needs the
 * front. Two signs hide it: a hold on the front, which ends by itself, and the "set aside" flag in
 * the session, which lasts until the rider comes back. `OverlayPage` watches both and stays
 * mounted throughout, while `RisingPage` is mounted only when the page may show.
 */
import { type ComponentProps, useEffect } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import Animated, { Easing, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { onClearFront, useIsFrontHeld } from '@/app/routes/hold-front';
import { selectIsPaymentSetAside } from '@/app/session/session-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { AtHand, keepAtHand } from '@/design/at-hand/AtHand';
import { Screen } from '@/design/screen/Screen';
import { SheetDialog } from '@/design/sheet/SheetDialog';
import { defineTexts } from '@/i18n/define-texts';
import { useKeyboardControllerOff } from './use-keyboard-controller-off';

const ABOVE_MODALS = 9500;
const rising = { duration: 280, easing: Easing.out(Easing.cubic) };

const texts = defineTexts({ BackToPayment: 'Back to payment' });

const setAside = (isAside: boolean) => void dispatch(sessionActions.setPaymentSetAside(isAside));

// Registered once, as the module loads. Pressing it only clears the flag; the mounted
// `OverlayPage` sees that and draws its page again.
keepAtHand({
  id: 'payment',
  icon: 'card',
  textKey: texts.BackToPayment,
  tone: 'inverse',
  isOutOfReach: selectIsPaymentSetAside,
  waitsForFront: true,
  open: () => setAside(false),
});

type OverlayPageProps = ComponentProps<typeof Screen> & { onBack: () => void };

function RisingPage(props: OverlayPageProps) {
  useKeyboardControllerOff();
  // The height counts only on the first render, as the start of the rise: on a window 800 high the
  // page moves from 800 to 0 in 280 ms.
  const offset = useSharedValue(useWindowDimensions().height);
  useEffect(() => offset.set(withTiming(0, rising)), [offset]);
  const position = useAnimatedStyle(() => ({ transform: [{ translateY: offset.get() }] }));
  return (
    <View style={[StyleSheet.absoluteFill, { zIndex: ABOVE_MODALS, overflow: 'hidden' }]}>
      <SheetDialog>
        <Animated.View style={[StyleSheet.absoluteFill, position]}>
          <AtHand cover="payment">
            <Screen {...props} />
          </AtHand>
        </Animated.View>
      </SheetDialog>
    </View>
  );
}

/**
 * A screen for `showOverlay`. It rises over everything, and nothing behind it can be pressed. The page is
 * hidden, and the payment waits, while something holds the front, such as an SOS; and when the rider follows
 * a message or opens help, until they press "Back to payment".
 */
export function OverlayPage(props: OverlayPageProps) {
  const isHeld = useIsFrontHeld();
  const isAside = useAppSelector(selectIsPaymentSetAside);
  // An SOS doesn't set the payment aside, so the page returns as soon as the hold ends. Anything
  // else that clears the front does. The flag is reset on unmount, or the next payment would start
  // out hidden.
  useEffect(() => {
    const stopGivingWay = onClearFront(({ isSos }) => isSos || setAside(true));
    return () => {
      stopGivingWay();
      setAside(false);
    };
  }, []);
  // Unmounting the page, instead of making it invisible, also ends its hold on the keyboard
  // controller and lets it rise anew on return.
  return isHeld || isAside ? null : <RisingPage {...props} />;
}
