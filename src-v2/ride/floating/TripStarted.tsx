/*
 * Tells the rider that the trip has started, with a short animation on a badge. A flag in the
 * store for the booking decides whether it still shows, and the timer hook, the swipe and the
 * animation's end share one callback that sets it.
 */
import { View } from 'react-native';
import { Directions, Gesture, GestureDetector } from 'react-native-gesture-handler';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { selectTripStartedLottieShown } from '@/booking/store/booking-selectors';
import { bookingActions } from '@/booking/store/booking-slice';
import { LottieWithFallback } from '@/design/animations/LottieWithFallback';
import { Image } from '@/design/pictures/Image';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { Badge } from './Badge';
import { useShownOnce } from './use-shown-once';

/**
 * Shared by the animation and its fallback picture, so that the text below stays in place
 * whichever is drawn.
 */
const SIZE = { width: 64, height: 34 };

/** An auto-rickshaw has set off with the rider, who can swipe this away. */
export function TripStarted({ bookingId }: { bookingId: string }) {
  const theme = useTheme();
  const wasShown = useAppSelector(state => selectTripStartedLottieShown(state, bookingId));
  // It may run more than once for a booking, which does no harm: it sets the same flag to true
  // again.
  const markShown = () =>
    void dispatch(bookingActions.setTripStartedLottieShown({ id: bookingId, payload: true }));
  const isShown = useShownOnce(wasShown, 7000, markShown);
  // The callback dispatches to the store, so it has to run on the JS thread and not as a worklet
  // on the UI thread.
  const swipeDown = Gesture.Fling().direction(Directions.DOWN).runOnJS(true).onEnd(markShown);
  if (!isShown) return null;
  return (
    <GestureDetector gesture={swipeDown}>
      <View>
        <Badge color={theme.success}>
          <LottieWithFallback
            name="zv_ic_trip_started"
            fallback={<Image image="zv_ic_auto_trip_started" resizeMode="contain" style={SIZE} />}
            autoPlay
            loop={false}
            onAnimationFinish={markShown}
            style={SIZE}
          />
          <Text textKey="TripStarted" type="body-700" tone="onInverse" />
        </Badge>
      </View>
    </GestureDetector>
  );
}
