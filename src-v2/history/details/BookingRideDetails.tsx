/*
 * Gathers the facts of one ride in a panel: payment method, driver, vehicle, ride id, pet ride,
 * and distance with time. Rows without a value are left out, and the last block is kept for
 * completed bookings. The payment part is a component of its own that may render nothing, while
 * the figures are formatted here and laid out by RideDistanceAndTime.
 */
import { View } from 'react-native';
import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import type { RideAPIEntity } from '@/api/entities/rides/rides';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { LineIcon } from '@/design/icons/LineIcon';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { formatDistanceWithUnit } from '@/i18n/formats/distance';
import { useTranslate } from '@/i18n/translate';
import { PaymentCardBrandLogo } from '@/payments/cards/PaymentCardBrandLogo';
import { useDueOfRide } from '@/payments/dues/use-clear-dues';
import { formatReceiptTimestamp } from '@/payments/refunds/refund-times';
import { rideSeconds } from '@/ride/fares/bill/compute-fare-breakdown';
import { isFeePaidLater } from '@/ride/fares/bill/ride-bill';
import { Panel } from '../Panel';
import { RideIdRow } from '../RideIdRow';
import { AmountRow } from '../receipt/AmountRow';
import { getInstrumentBrand, getInstrumentLabel } from '../receipt/instrument-label';
import { pastRideTexts as texts } from './details-texts';
import { RideDistanceAndTime } from './RideDistanceAndTime';

/**
 * Shows how the ride was paid and, where known, when the payment was started. Cash gets a plain
 * icon, as it has no card brand; other instruments get the logo of their brand.
 */
function PaymentMethodSummary({
  paymentInstrument,
  cardInfo,
}: Pick<BookingAPIEntity, 'paymentInstrument' | 'cardInfo'>) {
  const theme = useTheme();
  const format = useAppSelector(state => selectAppConfig(state).flowConfig.defaultTimeFormate);
  // Without a label there is nothing to name, so the whole block goes. The return stands after the
  // hooks because React needs them to run in the same order on each render.
  if (!getInstrumentLabel(cardInfo, paymentInstrument)) return null;
  const isCash = paymentInstrument?.instrumentType === 'Cash';
  // Comes from the card info, so a payment without it has no time line under its label.
  const paymentStamp = formatReceiptTimestamp(cardInfo?.paymentInitiatedAt, format);
  return (
    <View style={theme.style('flex-row justify-between gap-4 pb-3 border-b border-fill')}>
      <Text textKey={texts.PaymentMethod} type="body" tone="muted" />
      <View style={theme.style('items-end')}>
        <View style={theme.style('flex-row items-center gap-2')}>
          {isCash ? (
            <LineIcon name="cash" size={20} color={theme.success} />
          ) : (
            <PaymentCardBrandLogo
              cardBrand={getInstrumentBrand(cardInfo, paymentInstrument)}
              width={31}
              height={20}
            />
          )}
          <Text textWithoutTranslation={getInstrumentLabel(cardInfo, paymentInstrument)} type="body-1" />
        </View>
        {paymentStamp && (
          <Text
            textWithoutTranslation={`${paymentStamp.date} • ${paymentStamp.time}`}
            type="body-6"
            tone="muted"
          />
        )}
      </View>
    </View>
  );
}

/**
 * Zero is treated like a missing distance: 0 gives undefined and the column drops the value, while
 * 3200 is formatted as a distance given in metres.
 */
const inMetres = (metres?: number) => (metres ? formatDistanceWithUnit(metres, 'Meter') : undefined);

interface BookingRideDetailsProps {
  booking: BookingAPIEntity;
  ride: RideAPIEntity;
}

/** How a ride was paid, who drove it, and how far and long it went. */
export function BookingRideDetails({ booking, ride }: BookingRideDetailsProps) {
  const t = useTranslate();
  const theme = useTheme();
  // A number plate is compared at a glance, so it stays on one line.
  const plate = ride.vehicleNumber?.replaceAll(' ', '\u00a0');
  // Missing parts are dropped before joining, so the dot appears only between two known values.
  // With no model the row holds the plate alone, and with neither the text is empty and the row is
  // left out.
  const vehicle = [ride.vehicleModel, plate].filter(Boolean).join(' • ');
  // Passed on as it is: the tag decides whether the distance column shows the booked or the driven
  // distance, and how the time column is labelled.
  const category = booking.tripCategory?.tag;
  // A ride with an amount still due shows no payment method, since naming one would suggest that
  // it has been paid. The same goes for a fee that is paid later with another ride.
  const isUnpaid = useDueOfRide(ride.id) > 0;
  return (
    <Panel>
      {!isFeePaidLater(booking) && !isUnpaid && (
        <PaymentMethodSummary paymentInstrument={booking.paymentInstrument} cardInfo={booking.cardInfo} />
      )}
      {!!ride.driverName && <AmountRow label={t(texts.RideDriver)} value={ride.driverName} />}
      {!!vehicle && <AmountRow label={t(texts.RideVehicle)} value={vehicle} />}
      <RideIdRow id={ride.shortRideId ?? ride.id} testID="copy-ride-id" />
      {booking.isPetRide && (
        <View style={theme.style('flex-row items-center gap-2')}>
          <LineIcon name="paw" size={18} />
          <Text textKey={texts.WasPetRide} type="body" />
        </View>
      )}
      {booking.status === 'COMPLETED' && (
        <RideDistanceAndTime
          tripCategory={category}
          actualDistance={inMetres(ride.chargeableRideDistance)}
          estimatedDistance={inMetres(booking.estimatedDistance)}
          rideSeconds={rideSeconds(booking)}
          estimatedDuration={booking.estimatedDuration}
        />
      )}
    </Panel>
  );
}
