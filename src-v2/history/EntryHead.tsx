/*
 * Draws the head of a history entry: a picture, the name of the service, the cost, the date and
 * time, and a badge for the type of ride. What it shows depends on whether the entry has a
 * booking: with one, the cost comes from the adjusted receipt and the badge appears; without one,
 * the entry's own price is used.
 */
import { View } from 'react-native';
import { DrawnPicture } from '@/design/pictures/DrawnPicture';
import { findDrawnPicture } from '@/design/pictures/drawn-picture-names';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { amountText } from '@/i18n/formats/money';
import { useTranslate } from '@/i18n/translate';
import { toReceiptBooking } from '@/ride/fares/bill/ride-bill';
import { RideTypeBadge } from '@/ride/later/trip/TripTypeBadge';
import { rideTypeOf } from '@/ride/shared/ride-kind';
import { modeOfTravel } from '@/transit/modes/modes';
import type { BookingDetailCardProps } from './entries/history-entry';
import { historyTexts } from './history-texts';
import { buildReceiptView } from './receipt/receipt-view';

/**
 * The first name with a drawn picture wins: the entry's icon, then the booked service tier, then
 * the modes of the journey's legs in their order. Names without a drawing are passed over, down to
 * the sedan.
 */
function pictureOf({ vehicleIconUrl, bookingDetail, journeyInfoResp }: BookingDetailCardProps) {
  const modes = journeyInfoResp?.legs.map(({ travelMode }) => modeOfTravel(travelMode)?.picture) ?? [];
  const names = [vehicleIconUrl, bookingDetail?.vehicleServiceTierType, ...modes];
  return names.map(name => name && findDrawnPicture(name)).find(Boolean) || 'sedan';
}

/**
 * The vehicle, the time, whether it was a rental or a trip out of town, and what a ride or a journey has cost in
 * the end: after refunds, or the fee of a cancelled one.
 */
export function EntryHead({ entry }: { entry: BookingDetailCardProps }) {
  const t = useTranslate();
  const { date, time, price, currency, bookingDetail } = entry;
  // A price that can't be read becomes NaN. That fails the `amount > 0` test below just as zero
  // does, so no amount is drawn.
  const amount = bookingDetail
    ? buildReceiptView(toReceiptBooking(bookingDetail), 'ADJUSTED').newTotal
    : Number(price);
  return (
    <View style={tailwind.style('flex-row items-center gap-3')}>
      <View aria-hidden style={tailwind.style('w-16 h-11')}>
        <DrawnPicture name={pictureOf(entry)} />
      </View>
      <View style={tailwind.style('flex-1')}>
        <View style={tailwind.style('flex-row items-center gap-3')}>
          <Text
            textWithoutTranslation={entry.vehicleServiceTier || t(historyTexts.PublicTransportJourney)}
            type="callout"
            numberOfLines={2}
            style={tailwind.style('flex-1')}
          />
          {amount > 0 && <Text textWithoutTranslation={amountText(amount, currency)} type="subhead-700" />}
        </View>
        <Text
          textWithoutTranslation={[date, time].filter(Boolean).join(' • ')}
          type="body-subtext"
          numberOfLines={1}
        />
        {bookingDetail && <RideTypeBadge rideType={rideTypeOf(bookingDetail)} />}
      </View>
    </View>
  );
}
