/*
 * Sets up the screen of one booking: the feedback and fundraising hosts outside, the map with its
 * controls within, and on top whatever opens over the ride. The map part stays mounted through the
 * whole ride. Once the post-start view applies, that part is told it is covered and
 * PostRideStartFragment is drawn over it.
 */
import { useEffect } from 'react';
import { View } from 'react-native';
import { markFirstContentFrame } from '@/app/launch/first-frame';
import { lazyHelper } from '@/app/routes/lazy-screen';
import { useRide } from '@/booking/use-ride';
import { tailwind } from '@/design/styling/utility-classes';
import { MapProvider } from '@/maps/MapProvider';
import { RideFeedbackHost } from '../../after/feedback-questions/FeedbackHost';
import { closeAnyRideSheet } from '../../shared/open-sheet';
import { useDriverCall } from '../call/use-driver-call';
import { PostRideStartFragment } from '../forms/PostRideStartFragment';
import { useHasPostStartView } from '../forms/use-has-post-start-view';
import { RideFundraising } from '../fundraising/RideFundraising';
import { RideConfirmedFragment } from './RideConfirmedFragment';
import { RideUpdates } from './RideUpdates';

/**
 * Imported on demand, so the ride screen can be drawn before the code for the sheets, the contact
 * and the questions has loaded.
 */
const RideLayers = lazyHelper<{ bookingId: string }>(
  'Nothing opens over the ride:',
  async () => (await import('./RideLayers')).RideLayers,
);

/** Follows a booking from its driver to the end of the ride. */
export function RideConfirmedView({ bookingId }: { bookingId: string }) {
  const { source } = useRide(bookingId);
  // One value drives the switch in three places: the host's hasSheet, the fragment's isCovered and
  // the post-start view itself. Tied to different values, they could show both views at once, or
  // neither.
  const isPostStart = useHasPostStartView(bookingId);
  // Before the start there is a sheet, which marks its first frame itself.
  useEffect(() => {
    if (isPostStart) markFirstContentFrame();
  }, [isPostStart]);
  // The effect does nothing on mount but return closeAnyRideSheet as its cleanup, so that runs on
  // unmount. The open sheet's name lives in the store and would otherwise outlast this screen.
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
          <RideLayers bookingId={bookingId} />
        </View>
      </RideFundraising>
    </RideFeedbackHost>
  );
}
