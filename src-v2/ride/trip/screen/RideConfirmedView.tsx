import { useEffect } from 'react';
import { View } from 'react-native';
import { useIsFirstScreenStanding } from '@/app/launch/use-is-first-screen-standing';
import { useAppSelector } from '@/app/store/hooks';
import { selectFeatureFlags } from '@/config/selectors';
import { tailwind } from '@/design/styling/utility-classes';
import { MapProvider } from '@/maps/MapProvider';
import { RideFeedbackHost } from '../../after/feedback-questions/FeedbackHost';
import { useDriverCall } from '../call/use-driver-call';
import { DriverContact } from '../contact/DriverContact';
import { PostRideStartFragment } from '../forms/PostRideStartFragment';
import { UpgradeOverlay } from '../forms/UpgradeOverlay';
import { RideFundraising } from '../fundraising/RideFundraising';
import { useRide } from '../use-ride';
import { closeAnyRideSheet } from './open-sheet';
import { RideConfirmedFragment } from './RideConfirmedFragment';
import { RideConfirmedModals } from './RideConfirmedModals';
import { RideUpdates } from './RideUpdates';

/** Follows a booking from its driver to the end of the ride. */
export function RideConfirmedView({ bookingId }: { bookingId: string }) {
  const { source, ride } = useRide(bookingId);
  const hasPostStartView = useAppSelector(state => selectFeatureFlags(state).postRideStartFragment);
  const isPostStart = hasPostStartView && (ride?.status === 'INPROGRESS' || ride?.status === 'COMPLETED');
  const isStanding = useIsFirstScreenStanding();
  useEffect(() => closeAnyRideSheet, []);
  const { triggerCall: handleCallClick } = useDriverCall(bookingId);
  const start = source?.lat && source.lng ? { latitude: source.lat, longitude: source.lng } : undefined;
  return (
    <RideFeedbackHost bookingId={bookingId} hasSheet={!isPostStart}>
      <RideFundraising bookingId={bookingId}>
        <View testID="ride-screen" style={tailwind.style('flex-1 overflow-hidden')}>
          <RideUpdates bookingId={bookingId} />
          <MapProvider mapId="MapAfterRide" initialCoordinate={start}>
            <RideConfirmedFragment bookingId={bookingId} isCovered={isPostStart} onCall={handleCallClick} />
          </MapProvider>
          {isPostStart && <PostRideStartFragment bookingId={bookingId} />}
          {isStanding && (
            <>
              <DriverContact bookingId={bookingId} />
              <RideConfirmedModals bookingId={bookingId} />
              <UpgradeOverlay bookingId={bookingId} />
            </>
          )}
        </View>
      </RideFundraising>
    </RideFeedbackHost>
  );
}
