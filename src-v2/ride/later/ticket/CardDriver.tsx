/*
 * Draws the driver's part of a booked ride's ticket. It has two faces: a card that says a driver
 * comes later, with a prompt about notifications, and a card with the driver, the car, the start
 * code and a button to call. Which one appears depends on whether the ride it has is also the
 * booking's first live ride. The call button and the call sheet share a ref, through which a press
 * opens the sheet.
 */
import { useRef } from 'react';
import { View } from 'react-native';
import { firstLiveRide } from '@/booking/booking-kind';
import { useRide } from '@/booking/use-ride';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { cardShadow } from '@/design/lists/card-shadow';
import type { SheetHandle } from '@/design/sheet/shared-refs/refs-context';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { NotificationPromptPill } from '@/notifications/permission/NotificationPromptPill';
import { AirConditioning } from '../../driver/AirConditioning';
import { DriverPhoto } from '../../driver/DriverPhoto';
import { DriverProfileLink } from '../../driver/DriverProfileLink';
import { Rating } from '../../driver/Rating';
import { useDriverPhotoUri } from '../../driver/use-driver-photo-uri';
import { VehicleNumberPlate } from '../../driver/VehicleNumberPlate';
import { vehicleInWords } from '../../driver/vehicle-in-words';
import { ticketTexts as texts } from '../../lifecycle/booked/ticket-texts';
import { Seats } from '../../shared/details/Seats';
import { CallDriver } from '../../trip/call/CallDriver';
import { StartCode } from '../../trip/header/StartCode';

/** Who drives, in which car, and the code that starts the ride. Until a driver has taken it, that is said. */
export function CardDriver({ bookingId }: { bookingId: string }) {
  const t = useTranslate();
  const theme = useTheme();
  // Both the booking and its ride can be missing at first, and the card for a later driver covers
  // that as well.
  const { booking, ride, startCode } = useRide(bookingId);
  // Stands before the early return, so that the hooks keep their order when a driver comes or
  // goes. It therefore has to take a missing ride.
  const photo = useDriverPhotoUri(ride?.driverImage);
  // A ref of its own: the ride screen below this one has a call sheet too, for its own driver.
  const callSheet = useRef<SheetHandle>(null);
  // `ride` may still be that of a driver who has given it back.
  if (!booking || !ride || firstLiveRide(booking)?.id !== ride.id) {
    // Say `ride` is "r1" and its driver gave it back: the first live ride is then "r2" or none,
    // the ids differ, and the old driver's name, number plate and start code stay hidden.
    return (
      <>
        <View
          testID="driver-comes-later"
          style={[theme.style('flex-row items-center gap-3 p-4 rounded-2xl bg-surface'), cardShadow]}
        >
          <View style={theme.style('w-12 h-12 rounded-full items-center justify-center bg-fill')}>
            <LineIcon name="user" size={24} color={theme.muted} />
          </View>
          <View style={theme.style('flex-1')}>
            <Text textKey={texts.DriverComesLater} type="subhead-3" />
            <Text textKey={texts.DriverComesLaterDescription} type="body-subtext" />
          </View>
        </View>
        <NotificationPromptPill />
      </>
    );
  }
  // Worded with the translator here, which is why it is drawn as text without translation further
  // down.
  const vehicle = vehicleInWords(t, ride.vehicleColor, ride.vehicleModel);
  // The rating is compared with undefined, so a rating of 0 would still be drawn. The start code
  // gets a fixed status, whatever the booking's own is. The call sheet is mounted with this card,
  // so it goes away together with the driver.
  return (
    <View testID="scheduled-driver" style={[theme.style('gap-4 p-4 rounded-2xl bg-surface'), cardShadow]}>
      <View style={theme.style('flex-row items-center gap-3')}>
        <DriverPhoto uri={photo} name={ride.driverName} size={52} />
        <View style={theme.style('flex-1 gap-0.5')}>
          <DriverProfileLink rideId={ride.id} vehicleServiceType={booking.vehicleServiceTierType}>
            <Text textWithoutTranslation={ride.driverName} type="subhead-700" numberOfLines={1} />
          </DriverProfileLink>
          {ride.driverRatings !== undefined && <Rating value={ride.driverRatings} />}
        </View>
        <Button
          type="secondary"
          size="md"
          textKey={texts.CallYourDriverNow}
          prefix={<LineIcon name="phone" size={18} />}
          testID="scheduled-call-driver"
          onPress={() => callSheet.current?.present()}
        />
      </View>
      <View style={theme.style('flex-row flex-wrap items-center justify-between gap-2')}>
        <View style={theme.style('shrink gap-0.5')}>
          <Text textWithoutTranslation={vehicle} type="body-1" />
          <View style={theme.style('flex-row items-center gap-2')}>
            <Seats count={booking.vehicleServiceTierSeatingCapacity} />
            {booking.isAirConditioned && <AirConditioning isOn />}
          </View>
        </View>
        <VehicleNumberPlate vehicleNumber={ride.vehicleNumber ?? ''} />
      </View>
      <StartCode otp={startCode} rideStatus="approaching" />
      <CallDriver sheetRef={callSheet} bookingId={bookingId} />
    </View>
  );
}
