/*
 * Shows a badge when an auto-rickshaw has taken the ride, and records in the store that this
 * booking's badge was shown.
 */
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { selectDriverAssignedShown } from '@/booking/store/booking-selectors';
import { bookingActions } from '@/booking/store/booking-slice';
import { Image } from '@/design/pictures/Image';
import { Badge } from './Badge';
import { useShownOnce } from './use-shown-once';

const YELLOW = '#FFD45D';

/** An auto-rickshaw has taken the ride. */
export function DriverAssigned({ bookingId }: { bookingId: string }) {
  const wasShown = useAppSelector(state => selectDriverAssignedShown(state, bookingId));
  // FloatingRideStatus reads the same flag: once it is set, the badge no longer outlives its stage
  // there.
  const isShown = useShownOnce(wasShown, 5000, () =>
    dispatch(bookingActions.setDriverAssignedShown({ id: bookingId, payload: true })),
  );
  if (!isShown) return null;
  return (
    <Badge color={YELLOW}>
      <Image image="zv_ic_auto_trip_started" resizeMode="contain" style={{ width: 92, height: 54 }} />
    </Badge>
  );
}
