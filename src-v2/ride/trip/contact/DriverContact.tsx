import { useEffect } from 'react';
import { View } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { useRide } from '@/booking/use-ride';
import { isChatOffered } from '@/chat/start-chat';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { tailwind } from '@/design/styling/utility-classes';
import { useTranslate } from '@/i18n/translate';
import { useDriverPhotoUri } from '../../driver/use-driver-photo-uri';
import { CallDriver } from '../call/CallDriver';
import { requestMicrophonePermission } from '../call/in-app/microphone-permission';
import { selectCallOptions, useDriverCall } from '../call/use-driver-call';
import { useHasPostStartView } from '../forms/use-has-post-start-view';
import { FloatingMenu } from '../menu/FloatingMenu';
import { DriverChat } from './DriverChat';

/** Leaves the row of the map's own buttons free. */
const BELOW_PILLS = 52;
/** The hint that hangs under the Safety pill as the first ride begins. */
const HINT_HEIGHT = 76;
/** Where there is no map on board: between the ride's title and the way to an SOS. */
const ON_ROAD = '42%';

/** All the ways in which rider and driver reach each other on the ride screen. */
export function DriverContact({ bookingId }: { bookingId: string }) {
  const t = useTranslate();
  const { top } = useSafeAreaInsets();
  const { ride } = useRide(bookingId);
  const hasNoMap = useHasPostStartView(bookingId);
  const isHintDue = useAppSelector(({ session }) => !session.hasSafetyBannerShown);
  const hint = isHintDue && ride?.status === 'INPROGRESS' ? HINT_HEIGHT : 0;
  const { callSheet, triggerCall } = useDriverCall(bookingId);
  const driver = { name: ride?.driverName ?? t('Driver'), photoUri: useDriverPhotoUri(ride?.driverImage) };

  const takesCalls = useAppSelector(state => selectCallOptions(state).includes('IN_APP')) && !!ride;
  useEffect(() => {
    // Asks for the microphone now, not only when the driver calls.
    if (takesCalls) void requestMicrophonePermission();
  }, [takesCalls]);

  return (
    <>
      <View
        pointerEvents="box-none"
        style={[
          tailwind.style('absolute left-4 right-4 gap-2'),
          { top: hasNoMap ? ON_ROAD : Math.max(top, 16) + BELOW_PILLS + hint },
        ]}
      >
        {ride && isChatOffered() && (
          <DriverChat bookingId={bookingId} ride={ride} driver={driver} onCall={triggerCall} />
        )}
      </View>
      <FloatingMenu bookingId={bookingId} handleOnPressCall={triggerCall} />
      <CallDriver sheetRef={callSheet} bookingId={bookingId} />
    </>
  );
}
