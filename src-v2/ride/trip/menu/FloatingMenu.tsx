/*
 * Draws the bar at the bottom of the screen with which the rider reaches the driver. It looks the
 * ride up by booking id, and a height of 0 from useMenuHeight takes the whole bar away. Where chat
 * is offered it holds a chat button and a call button, otherwise one wide call button. Directions
 * and sharing are added by configuration, and only until the ride is in progress. Each press goes
 * through withHaptic; the parent handles the call, while chat, maps and the ride sheet are opened
 * from here.
 */
import { ScrollView, View } from 'react-native';
import Animated, { FadeIn, FadeOut } from 'react-native-reanimated';
import { selectCurrentLocationCoords } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { store } from '@/app/store/store';
import { isOnSpotOtpRide } from '@/booking/booking-kind';
import { useRide } from '@/booking/use-ride';
import { isChatOffered } from '@/chat/start-chat';
import { CallButton } from '@/chat/view/ContactButtons';
import { selectAppConfig, selectFeatureFlags } from '@/config/selectors';
import { Button } from '@/design/button/Button';
import { RoundButton } from '@/design/button/RoundButton';
import { LineIcon } from '@/design/icons/LineIcon';
import { hapticEffect } from '@/design/press/haptics';
import { useTheme } from '@/design/theme/theme';
import { sheetShadow } from '@/design/tokens/shadows';
import { useTranslate } from '@/i18n/translate';
import { openGoogleMapsNavigation, openGoogleMapsWalking } from '@/links/sharing/google-maps';
import { openDriverChat } from '../../lifecycle/reach-driver';
import { openRideSheet } from '../../shared/open-sheet';
import { ChatEntryButton } from './ChatEntryButton';
import { DirectionsButton } from './DirectionsButton';
import { useMenuHeight } from './use-menu-height';

/**
 * Returns a new handler instead of running the action, so it can be called while rendering. The
 * haptic comes first, so the tap is felt before the action opens anything, and the action's result
 * is dropped.
 */
const withHaptic = (action: () => unknown) => () => {
  hapticEffect('selection');
  action();
};

function ShareButton({ handleOnPressShare }: { handleOnPressShare(): void }) {
  const t = useTranslate();
  return (
    <RoundButton
      testID="floating_menu_share"
      accessibilityLabel={t('ShareRide')}
      size={48}
      onPress={handleOnPressShare}
    >
      <LineIcon name="share" size={20} />
    </RoundButton>
  );
}

interface FloatingMenuProps {
  bookingId: string;
  handleOnPressCall(): void;
}

/**
 * The way to the driver, and what a waiting rider wants at hand, at the bottom of
 * the screen wherever the sheet is.
 */
export function FloatingMenu({ bookingId, handleOnPressCall }: FloatingMenuProps) {
  const theme = useTheme();
  const { booking, ride, source } = useRide(bookingId);
  const tools = useAppSelector(selectFeatureFlags).rideToolCenter.duringPickup;
  const { enableShareRide } = useAppSelector(selectAppConfig).flowConfig;
  // On board, the sheet offers to share the trip.
  const isPickup = ride?.status !== 'INPROGRESS';
  // Sharing needs both the app config and the pickup tool flag; either one turned off hides the
  // button.
  const showShareButton = isPickup && enableShareRide && tools.shareToFriends;
  const showDirectionsButton = isPickup && tools.walkDirection && !isOnSpotOtpRide(booking);
  // This hook has to stay above the early return below, because React needs the same hooks to run
  // in each render.
  const height = useMenuHeight(bookingId);
  // Below this line the ride is known to exist. Returning null also unmounts the bar, which is
  // what starts its fade out.
  if (!ride || height === 0) return null;

  const handlePickupDirectionsPress = () => {
    // The position is read from the store at the moment of the press. A selector hook would draw
    // the menu anew each time the rider moves.
    const rider = selectCurrentLocationCoords(store.getState())?.coords;
    // If this app doesn't know the rider's position, the maps app uses its own.
    if (!rider) return openGoogleMapsNavigation(source, undefined, 'walking');
    openGoogleMapsWalking({
      originLat: rider.latitude,
      originLng: rider.longitude,
      destinationLat: source?.lat,
      destinationLng: source?.lng,
    });
  };
  // One handler serves both branches below, so the call feels the same with or without chat.
  const call = withHaptic(handleOnPressCall);
  return (
    <Animated.View
      testID="floating-menu"
      entering={FadeIn.delay(200)}
      exiting={FadeOut}
      style={[
        // Keep the corners round: under a plain opaque bar, Chromium without a
        // graphics card blanks the map's top.
        theme.style('absolute left-0 right-0 bottom-0 rounded-t-2xl bg-surface'),
        sheetShadow,
        { height },
      ]}
    >
      {/* On an enlarged page there is no room for all of them. */}
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={theme.style('grow items-center gap-2 px-4')}
      >
        {isChatOffered() ? (
          <>
            <ChatEntryButton
              sessionId={bookingId}
              handleOnPressChat={withHaptic(() => openDriverChat(bookingId))}
            />
            <CallButton handleOnPressCall={call} />
          </>
        ) : (
          <View style={theme.style('flex-1')}>
            <Button textKey="CallDriver" testID="floating_menu_call" onPress={call} />
          </View>
        )}
        {showDirectionsButton && (
          <DirectionsButton handleOnDirectionsPress={withHaptic(handlePickupDirectionsPress)} />
        )}
        {showShareButton && (
          <ShareButton handleOnPressShare={withHaptic(() => openRideSheet('liveTracking'))} />
        )}
      </ScrollView>
    </Animated.View>
  );
}
