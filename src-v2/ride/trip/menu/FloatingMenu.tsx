import { View } from 'react-native';
import Animated, { FadeIn, FadeOut } from 'react-native-reanimated';
import { selectCurrentLocationCoords } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { store } from '@/app/store/store';
import { isChatOffered } from '@/chat/start-chat';
import { CallButton } from '@/chat/view/ContactButtons';
import { RoundButton } from '@/chat/view/RoundButton';
import { selectAppConfig } from '@/config/selectors';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { hapticEffect } from '@/design/press/haptics';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { openGoogleMapsNavigation, openGoogleMapsWalking } from '@/links/sharing/google-maps';
import { isRideOtpForBooking } from '../../booking/booking-kind';
import { openRideSheet } from '../screen/open-sheet';
import { shareTrip } from '../share/share-trip';
import { useRide } from '../use-ride';
import { ChatEntryButton } from './ChatEntryButton';
import { DirectionsButton } from './DirectionsButton';
import { useMenuHeight } from './use-menu-height';

const withHaptic = (action: () => unknown) => () => {
  hapticEffect('selection');
  action();
};

interface FloatingMenuProps {
  bookingId: string;
  handleOnPressCall(): void;
}

/** What a waiting rider wants at hand, at the bottom of the screen wherever the sheet is. */
export function FloatingMenu({ bookingId, handleOnPressCall }: FloatingMenuProps) {
  const t = useTranslate();
  const theme = useTheme();
  const { booking, ride, source } = useRide(bookingId);
  const { enableShareRide } = useAppSelector(selectAppConfig).flowConfig;
  const height = useMenuHeight(bookingId);
  if (!ride || height === 0) return null;

  const walkToPickup = () => {
    const rider = selectCurrentLocationCoords(store.getState())?.coords;
    // Without a position of ours, the maps app starts from its own.
    if (!rider) return openGoogleMapsNavigation(source, undefined, 'walking');
    openGoogleMapsWalking({
      originLat: rider.latitude,
      originLng: rider.longitude,
      destinationLat: source?.lat,
      destinationLng: source?.lng,
    });
  };
  const call = withHaptic(handleOnPressCall);
  return (
    <Animated.View
      testID="floating-menu"
      entering={FadeIn.delay(200)}
      exiting={FadeOut}
      style={[
        theme.style(
          'absolute left-0 right-0 bottom-0 flex-row items-center gap-2 px-4 border-t border-line bg-surface',
        ),
        { height },
      ]}
    >
      {isChatOffered() ? (
        <>
          <ChatEntryButton
            sessionId={bookingId}
            handleOnPressChat={withHaptic(() => openRideSheet('chat'))}
          />
          <CallButton handleOnPressCall={call} />
        </>
      ) : (
        <View style={theme.style('flex-1')}>
          <Button
            textKey="CallDriver"
            testID="floating_menu_call"
            eventName="floating_menu_call"
            onPress={call}
          />
        </View>
      )}
      {!isRideOtpForBooking(booking?.tripCategory) && (
        <DirectionsButton handleOnDirectionsPress={withHaptic(walkToPickup)} />
      )}
      {enableShareRide && (
        <RoundButton
          testID="floating_menu_share"
          accessibilityLabel={t('ShareRide')}
          size={48}
          onPress={withHaptic(() => shareTrip(ride.id))}
        >
          <LineIcon name="share" size={20} />
        </RoundButton>
      )}
    </Animated.View>
  );
}
