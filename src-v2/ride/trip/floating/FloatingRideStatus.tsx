import { useState } from 'react';
import type { SharedValue } from 'react-native-reanimated';
import { useAppSelector } from '@/app/store/hooks';
import { selectDriverAssignedShown } from '@/booking/store/booking-selectors';
import { useRide } from '@/booking/use-ride';
import { selectAppConfig } from '@/config/selectors';
import { FloatingView } from '@/design/sheet-position/FloatingView';
import { stageTable } from '../stage/stage-table';
import { useRideStatus } from '../stage/use-ride-status';
import { DriverArrivedWrapper } from './DriverArrived';
import { DriverAssigned } from './DriverAssigned';
import { TripStarted } from './TripStarted';
import { WaitTimerButton } from './WaitTimerButton';

interface FloatingRideStatusProps {
  bookingId: string;
  sheetAnimatedPosition: SharedValue<number>;
}

/** How much of the badge stands over the sheet's edge; the rest lies behind the sheet. */
const ABOVE_SHEET = 73;

/** The round badge on the edge of the ride's sheet: the driver has arrived and waits, the ride has begun. */
export function FloatingRideStatus({ bookingId, sheetAnimatedPosition }: FloatingRideStatusProps) {
  const { booking } = useRide(bookingId);
  const { badge: badgeOfStage } = stageTable[useRideStatus(bookingId)];
  const wasAssignedShown = useAppSelector(state => selectDriverAssignedShown(state, bookingId));
  const { showAutoTripStartedLottie } = useAppSelector(selectAppConfig).flowConfig;
  const isAuto = booking?.vehicleServiceTierType === 'AUTO_RICKSHAW';
  // Once begun, the greeting runs to its end, though the next stage has no badge.
  const [hasBegun, setHasBegun] = useState(false);
  if (badgeOfStage === 'driverAssigned' && !hasBegun) setHasBegun(true);
  const badge = badgeOfStage ?? (hasBegun && !wasAssignedShown ? 'driverAssigned' : undefined);
  return (
    <FloatingView
      key={badge}
      sheetAnimatedPosition={sheetAnimatedPosition}
      verticalPosition={ABOVE_SHEET}
      hideUntilPositioned
      style={{ position: 'absolute', left: 0, right: 0 }}
    >
      {badge === 'driverArrived' && (
        <WaitTimerButton>
          <DriverArrivedWrapper bookingId={bookingId} />
        </WaitTimerButton>
      )}
      {badge === 'driverAssigned' && isAuto && <DriverAssigned bookingId={bookingId} />}
      {badge === 'tripStarted' && isAuto && showAutoTripStartedLottie && (
        <TripStarted bookingId={bookingId} />
      )}
    </FloatingView>
  );
}
