/*
 * Shows a popup for one of three moments of a taxi leg. The exported component picks by status: a
 * finished ride gets its fare, rating and way onward, while the other statuses share one popup
 * about the driver. Both take the same props and the same picture, and both use PopUpModalConfig
 * as a notice.
 */
import { useAppSelector } from '@/app/store/hooks';
import { wayToPay } from '@/booking/booking-kind';
import { selectBookingDetailsWithId } from '@/booking/store/booking-selectors';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { Image } from '@/design/pictures/Image';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { formatInOwnCurrency } from '@/i18n/formats/money';
import { useTranslate } from '@/i18n/translate';
import { screenTexts } from '../../live/screen-texts';
import { VehiclePicture } from '../pieces/VehiclePicture';
import { PopUpModalConfig } from '../sheets/PopUpModalConfig';
import type { AutoAndCabStatusProps } from './popup-rules';
import { popupTexts as texts } from './popup-texts';

/**
 * Both tables are keyed by the leg's mode, so a new mode needs an entry in each. The words are
 * text keys and are translated before they go into a sentence.
 */
const WORDS = { auto: texts.autoWord, cab: texts.cabWord, bike: texts.bikeWord };
const PICTURES = { auto: 'auto', cab: 'sedan', bike: 'bike' } as const;

/**
 * Prefers the picture given for the vehicle and falls back to a drawing. Its box of 220 by 132
 * equals the default size of VehiclePicture, so the popup has the same layout with either.
 */
const pictureOf = ({ mode, vehicleIconUrl }: AutoAndCabStatusProps) =>
  vehicleIconUrl ? (
    <Image
      image={vehicleIconUrl}
      resizeMode="contain"
      style={{ width: 220, height: 132, alignSelf: 'center' }}
    />
  ) : (
    <VehiclePicture name={PICTURES[mode]} />
  );

/**
 * A status other than 'driver-arrived' is worded as a driver having been assigned.
 */
function DriverVehicleStatePopupUI(props: AutoAndCabStatusProps) {
  const t = useTranslate();
  const { status, mode, otpValue, vehicleNumber = '' } = props;
  const isHere = status === 'driver-arrived';
  // Picks both sentences by whether there is a code. Without one, the texts that don't mention a
  // code are used, so the empty string passed in its place below is never meant to be read.
  const [assigned, arrived] = otpValue
    ? [texts.AutoCabAssigned, texts.AutoCabArrived]
    : [texts.AutoCabAssignedWithoutCode, texts.AutoCabArrivedWithoutCode];
  return (
    <PopUpModalConfig
      isNotice
      testID={`popup-${status}`}
      picture={pictureOf(props)}
      title={t(isHere ? texts.DriverArrivedExclamation : texts.DriverAssignedExclamation)}
      message={
        isHere
          ? t(arrived, [t(WORDS[mode]), vehicleNumber, otpValue ?? ''])
          : t(assigned, [t(WORDS[mode]), otpValue ?? ''])
      }
      onClosePress={props.onClosePress}
    >
      <Button testID="trip-details-button" textKey={texts.TripDetails} onPress={props.onTripDetailsPress} />
    </PopUpModalConfig>
  );
}

/**
 * Keyed by what wayToPay returns. An undefined entry leaves the popup without a message, and the
 * const assertion keeps 'PaymentInApp' a literal that can serve as a text key.
 */
const payment = {
  cash: texts.PayDirectlyToTheDriverPeriod,
  inApp: 'PaymentInApp',
  notKnown: undefined,
} as const;

/**
 * The fare is drawn only if it is truthy, so neither a missing fare nor one of 0 appears as an
 * amount.
 */
function RideCompletePopupUI(props: AutoAndCabStatusProps) {
  const t = useTranslate();
  const theme = useTheme();
  const booking = useAppSelector(state => selectBookingDetailsWithId(state, props.bookingId));
  // If the store has no booking with this id, the popup uses the wording for cash, which tells the
  // rider to pay the driver.
  const way = booking ? wayToPay(booking) : 'cash';
  return (
    <PopUpModalConfig
      isNotice
      testID="popup-ride-complete"
      picture={pictureOf(props)}
      title={t(texts.RideComplete)}
      message={payment[way] && t(payment[way])}
      onClosePress={props.onClosePress}
    >
      {!!props.fare && (
        <Text
          textWithoutTranslation={formatInOwnCurrency(props.fare)}
          type="title-800"
          style={theme.style('text-center')}
        />
      )}
      <Button
        testID="rate-this-ride-button"
        textKey={texts.RateThisRide}
        prefix={<LineIcon name="star" size={18} color={theme.onPrimary} />}
        onPress={props.onRateThisRidePress}
      />
      <Button
        type="clear"
        testID="next-transit-button"
        textKey={screenTexts.GoToNextTransit}
        onPress={props.onGoToNextTransitPress}
      />
    </PopUpModalConfig>
  );
}

/** Says that a taxi leg has a driver, that the driver is at the pickup, or that the ride is over. */
export const AutoAndCabStatusModal = (props: AutoAndCabStatusProps) =>
  props.status === 'ride-complete' ? (
    <RideCompletePopupUI {...props} />
  ) : (
    <DriverVehicleStatePopupUI {...props} />
  );
