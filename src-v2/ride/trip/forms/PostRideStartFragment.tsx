/*
 * Fills the screen with a page for a ride under way: a row of buttons, the header card, a picture
 * of the vehicle, and safety advice with an SOS button. The upper parts scroll together, while the
 * SOS button is a sibling below the scroll view. The picture sits behind a curtain that slides
 * away after mounting and takes up whatever height the other parts leave. The booking supplies the
 * vehicle, the app config decides on the menu button, and the menu's height pads the lower edge.
 */
import { useEffect } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withDelay, withTiming } from 'react-native-reanimated';
import { navigate } from '@/app/routes/navigate';
import { useAppSelector } from '@/app/store/hooks';
import { useRide } from '@/booking/use-ride';
import { selectAppConfig } from '@/config/selectors';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { Image } from '@/design/pictures/Image';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { defineTexts } from '@/i18n/define-texts';
import { useTranslate } from '@/i18n/translate';
import { onPostRideSosClick } from '../../safety/open-safety';
import { CallSupportButton } from '../../shared/CallSupportButton';
import { OpenMapsPill } from '../../shared/OpenMapsPill';
import { openRideSheet } from '../../shared/open-sheet';
import { RideConfirmedHeaderCard } from '../header/RideConfirmedHeaderCard';
import { useMenuHeight } from '../menu/use-menu-height';

const texts = defineTexts({
  BookingDetails: 'Booking details',
  OpenRideMenu: 'Menu',
  Safety: 'Safety',
  IncaseyoufeelunsafepleasecheckthesafetytoolsorcallPolice:
    'If you feel unsafe, use the safety tools or call the police.',
  SosCallPolice: 'SOS · Call police',
});

/** The booked vehicle on its road, which a curtain uncovers once. */
function Road({ vehicle }: { vehicle: string }) {
  const theme = useTheme();
  // The curtain has to travel the full width of the window to leave the picture, so its distance
  // is measured rather than fixed.
  const { width } = useWindowDimensions();
  // At 0 the curtain covers the whole picture, which is how the first frame looks.
  const shift = useSharedValue(0);
  // After 100 ms the curtain moves right by the window's width within a second: on a window 390
  // wide it goes from 0 to 390 and is gone after 1.1 seconds. When the width changes, as on
  // turning the phone, it moves on from where it stands to the new width, so it doesn't cover the
  // picture again.
  useEffect(() => shift.set(withDelay(100, withTiming(width, { duration: 1000 }))), [shift, width]);
  const curtain = useAnimatedStyle(() => ({ transform: [{ translateX: shift.get() }] }));
  // A basis of 0 with grow asks for no height of its own, so the picture gives way first on a
  // small phone. Hidden overflow cuts off what doesn't fit, and also the curtain once it has moved
  // aside. The curtain must stay the last child, since later children are painted over earlier
  // ones. As mere decoration, all of it is hidden from screen readers.
  return (
    <View aria-hidden style={[theme.style('grow justify-center overflow-hidden'), { flexBasis: 0 }]}>
      <View style={theme.style('items-center')}>
        <View style={theme.style('absolute bottom-4 w-52 h-52 rounded-full bg-accent')} />
        <View style={theme.style('absolute left-0 right-0 -bottom-4 h-12 bg-line')} />
        <Image image={vehicle} resizeMode="contain" style={{ width: 200, height: 120, marginTop: 104 }} />
      </View>
      <Animated.View style={[StyleSheet.absoluteFill, theme.style('bg-page'), curtain]} />
    </View>
  );
}

/** Takes the map's place once the ride has started, in cities that show no live map on board. */
export function PostRideStartFragment({ bookingId }: { bookingId: string }) {
  const t = useTranslate();
  const theme = useTheme();
  // The inset is added to the padding inside the scroll view, not to the page around it: with an
  // inset of 47 the content starts at 59 and can scroll up to the very edge.
  const { top } = useSafeAreaInsets();
  // In the multimodal app the menu button is left out. The group beside it fills the row and
  // aligns to its end, so the other buttons stay in place.
  const { appType } = useAppSelector(selectAppConfig);
  // The vehicle's tier is used directly as the name of the picture, with a sedan standing in while
  // there is no booking or it names no tier.
  const { booking } = useRide(bookingId);
  return (
    <View
      testID="post-start"
      style={[
        StyleSheet.absoluteFill,
        theme.style('bg-page'),
        // On board of a rental and at stops, the menu with the chat lies over the lower edge.
        { paddingBottom: useMenuHeight(bookingId) },
      ]}
    >
      {/* Where a small phone lacks room for all of it, the call for help below stays in sight. */}
      <ScrollView contentContainerStyle={[theme.style('grow gap-3'), { paddingTop: top + 12 }]}>
        <View style={theme.style('flex-row items-center px-4')}>
          {appType !== 'multimodal' && (
            <Button
              testID="ride_confirmed_post_hamburger"
              type="secondary"
              size="md"
              accessibilityLabel={t(texts.OpenRideMenu)}
              prefix={<LineIcon name="menu" size={20} />}
              onPress={() => navigate('profileTab_homeScreen')}
            />
          )}
          <View style={theme.style('flex-1 flex-row flex-wrap items-center justify-end gap-2')}>
            <CallSupportButton bookingId={bookingId} testID="ride_confirmed_call_support" variant="mapPill" />
            <OpenMapsPill bookingId={bookingId} />
            <Button
              testID="ride_confirmed_post_booking_details"
              type="secondary"
              size="md"
              textKey={texts.BookingDetails}
              prefix={<View style={theme.style('w-1.5 h-1.5 rounded-full bg-warning')} />}
              onPress={() => openRideSheet('booking')}
            />
          </View>
        </View>
        <View style={theme.style('px-5')}>
          <RideConfirmedHeaderCard bookingId={bookingId} />
        </View>
        <Road vehicle={booking?.vehicleServiceTierType ?? 'SEDAN'} />
        <View style={theme.style('px-5 gap-1')}>
          <Text textKey={texts.Safety} type="subhead-700" accessibilityRole="header" />
          <Text
            textKey={texts.IncaseyoufeelunsafepleasecheckthesafetytoolsorcallPolice}
            type="body-4"
            tone="muted"
          />
        </View>
      </ScrollView>
      <View style={theme.style('px-5 pt-3 pb-4')}>
        <Button
          testID="ride_confirmed_post_start_sos"
          textKey={texts.SosCallPolice}
          bgColor={theme.inverse}
          textColor={theme.onInverse}
          prefix={<LineIcon name="shield" size={20} color={theme.onInverse} />}
          onPress={() => onPostRideSosClick(bookingId)}
        />
      </View>
    </View>
  );
}
