/*
 * Builds the top of the review screen from one booking. The fare, payment and deposit lines come
 * from helpers that take the whole booking, while the two places and the vehicle picture are
 * worked out here before rendering. All of that sits in one `Pressable`, so a press anywhere on it
 * calls `onOpenDetails`. The walk card stands outside that `Pressable` and gets just the booking's
 * id, so touching it doesn't open the details.
 */
import { View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { Image } from '@/design/pictures/Image';
import { Pressable } from '@/design/press/pressables';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { getPlaceArea } from '@/places/addresses/location-transforms';
import { WalkToDestinationCard } from '../../booking/walk/WalkDirections';
import { paidFareText } from '../../fares/bill/compute-fare-breakdown';
import { depositTextsOf } from '../../fares/bill/deposit-bill';
import { usePaidText } from '../fare/use-paid-text';
import type { ReviewAndFeedbackProps } from '../view/review-props';
import { FERROX_REVIEW_FEEDBACK_SERVICE_TIER_MAPPING } from '../view/review-vehicle-images';
import { RidePath } from './RidePath';

/**
 * The fare, the vehicle and the way of the ride, in white. A press opens its details. Below it, the walk that is
 * left to the destination.
 */
export function RideSummaryHeader({ booking, onOpenDetails }: ReviewAndFeedbackProps) {
  const { fromLocation, bookingDetails } = booking;
  // A booking can lack its `fromLocation`. The empty string then keeps `from` a string, and the
  // row for the start is still rendered above the destination.
  const from = fromLocation ? getPlaceArea(fromLocation) : '';
  // A rental has no destination.
  const to =
    bookingDetails.fareProductType === 'RENTAL'
      ? undefined
      : getPlaceArea(bookingDetails.contents.toLocation);
  // A booking without a tier is looked up under `UNKNOWN_SERVICE_TYPE`. The result is checked
  // again before the `Image` is drawn, so a tier that has no entry in the mapping leaves the fare
  // with the full width of the row.
  const picture =
    FERROX_REVIEW_FEEDBACK_SERVICE_TIER_MAPPING[booking.vehicleServiceTierType ?? 'UNKNOWN_SERVICE_TYPE'];
  // This is the key of a text, not the text itself, which is why it goes to `textKey` while the
  // fare beside it is passed as finished words. Without a key the line is left out.
  const paymentKey = usePaidText(booking);
  return (
    <View style={tailwind.style('mx-5 gap-3')}>
      <Pressable
        testID="review_feedback_ride_details"
        eventName="review_feedback_ride_details"
        accessibilityRole="button"
        onPress={onOpenDetails}
        style={[tailwind.style('px-4 pt-3 pb-2 gap-1 rounded-3xl'), { backgroundColor: '#00000033' }]}
      >
        <View style={tailwind.style('flex-row items-center gap-3')}>
          <View style={tailwind.style('flex-1')}>
            <Text
              testID="final-fare"
              textWithoutTranslation={paidFareText(booking)}
              type="title-800"
              tone="onInverse"
            />
            {paymentKey && <Text textKey={paymentKey} type="body-4" tone="onInverse" />}
            {depositTextsOf(booking).map(text => (
              <Text key={text} textWithoutTranslation={text} type="body-4" tone="onInverse" />
            ))}
          </View>
          {picture && (
            <Image aria-hidden image={picture.uri} resizeMode="contain" style={{ width: 120, height: 46 }} />
          )}
        </View>
        <View style={tailwind.style('flex-row items-center gap-3')}>
          <View style={tailwind.style('pt-1')}>
            <RidePath color="#FFFFFF" />
          </View>
          <View style={tailwind.style('flex-1 gap-3')}>
            <Text textWithoutTranslation={from} type="body" tone="onInverse" numberOfLines={1} />
            <Text textWithoutTranslation={to} type="body-1" tone="onInverse" numberOfLines={1} />
          </View>
          <LineIcon name="chevron-right" size={20} color="#FFFFFF" />
        </View>
      </Pressable>
      <WalkToDestinationCard bookingId={booking.id} />
    </View>
  );
}
