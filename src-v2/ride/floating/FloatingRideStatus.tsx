import { type ReactNode, useEffect, useState } from 'react';
import { View } from 'react-native';
import type { SharedValue } from 'react-native-reanimated';
import { useAppSelector } from '@/app/store/hooks';
import { selectBookingWithId, selectDriverAssignedShown } from '@/booking/store/booking-selectors';
import { useRide } from '@/booking/use-ride';
import { selectAppConfig } from '@/config/selectors';
import { FloatingView } from '@/design/sheet-position/FloatingView';
import { useTranslate } from '@/i18n/translate';
import { screenReader } from '@/platform/screen-reader/screen-reader';
import { stageTable } from '../stage/stage-table';
import { useRideStatus } from '../stage/use-ride-status';
import { DriverArrivedWrapper } from './DriverArrived';
import { DriverAssigned } from './DriverAssigned';
import { TripStarted } from './TripStarted';
import { WaitTimerButton } from './WaitTimerButton';

/** Who follows somebody else's ride has nothing to press there, but hears that the driver has arrived. */
function ArrivalForFollower({ driver, children }: { driver?: string; children: ReactNode }) {
  const t = useTranslate();
  const words = `${driver ?? t('Driver')} ${t('CabHasArrived')}`;
  useEffect(() => screenReader.announce(words), [words]);
  return (
    <View accessible accessibilityLabel={words} role="img">
      {children}
    </View>
  );
}

interface FloatingRideStatusProps {
  bookingId: string;
  sheetAnimatedPosition: SharedValue<number>;
}

/** How much of the badge stands over the sheet's edge; the rest lies behind the sheet. */
const ABOVE_SHEET = 73;

/** The round badge on the edge of the ride's sheet: the driver has arrived and waits, the ride has begun. */
export function FloatingRideStatus({ bookingId, sheetAnimatedPosition }: FloatingRideStatusProps) {
  const { booking, ride } = useRide(bookingId);
  const { badge: badgeOfStage } = stageTable[useRideStatus(bookingId)];
  const wasAssignedShown = useAppSelector(state => selectDriverAssignedShown(state, bookingId));
  const { showAutoTripStartedLottie } = useAppSelector(selectAppConfig).flowConfig;
  const isFollowed = useAppSelector(state => selectBookingWithId(state, bookingId).isFollowed);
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
      {badge === 'driverArrived' &&
        (isFollowed ? (
          <ArrivalForFollower driver={ride?.driverName}>
            <DriverArrivedWrapper bookingId={bookingId} />
          </ArrivalForFollower>
        ) : (
          <WaitTimerButton>
            <DriverArrivedWrapper bookingId={bookingId} />
          </WaitTimerButton>
        ))}
      {badge === 'driverAssigned' && isAuto && <DriverAssigned bookingId={bookingId} />}
      {badge === 'tripStarted' && isAuto && showAutoTripStartedLottie && (
        <TripStarted bookingId={bookingId} />
      )}
    </FloatingView>
  );
}
