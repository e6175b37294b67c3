/*
 * Shows a green badge with a text and a picture for up to seven seconds, once for each booking.
 * The store holds whether it was shown: `useShownOnce` reads that and, when its time is up, calls
 * back to set it.
 */
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { Image } from '@/design/pictures/Image';
import { Text } from '@/design/text/Text';
import { colors } from '@/design/tokens/colors';
import { selectTripStartedLottieShown } from '../../booking/booking-selectors';
import { bookingActions } from '../../booking/booking-slice';
import { Badge } from './Badge';
import { useShownOnce } from './use-shown-once';

/** An auto-rickshaw has set off with the rider. */
export function TripStarted({ bookingId }: { bookingId: string }) {
  const wasShown = useAppSelector(state => selectTripStartedLottieShown(state, bookingId));
  // Leaving before the 7000 ms are over stops the timer without setting the flag, so the badge is
  // due again at the next mount.
  const isShown = useShownOnce(wasShown, 7000, () =>
    dispatch(bookingActions.setTripStartedLottieShown({ id: bookingId, payload: true })),
  );
  if (!isShown) return null;
  return (
    <Badge color={colors.green700}>
      <Text textKey="TripStarted" type="body-700" style={{ color: colors.white }} />
      <Image image="zv_ic_auto_trip_started" resizeMode="contain" style={{ width: 76, height: 42 }} />
    </Badge>
  );
}
